import { type ReadBy, list, optionalFlag, optionalText, record, text } from '../../core/api/read';
import { readMoment } from '../../core/texts/backend-date';

/** A saved bank card. */
const readCard = record({
  id: text,
  /** The card's id at the acquirer. */
  acquiring_card_id: optionalText,
  card_number: text,
  card_type: optionalText,
  /** Can be charged again without the customer. */
  is_recurrent: optionalFlag,
  last_used_at: optionalText,
});
export type AcquiringCard = ReadBy<typeof readCard>;
export const readCards = record({ data: list(readCard) });

/** The card used last. A card whose time cannot be read gives way to any other. */
export function findLastUsedCard(cards: readonly AcquiringCard[]): AcquiringCard | null {
  const usedAt = ({ last_used_at }: AcquiringCard) => readMoment(last_used_at)?.getTime() ?? -Infinity;
  return cards.reduce<AcquiringCard | null>(
    (last, card) => (last && usedAt(card) <= usedAt(last) ? last : card),
    null,
  );
}
