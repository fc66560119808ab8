/** A saved bank card. */
export interface AcquiringCard {
  id: string;
  /** The card's id at the acquirer. */
  acquiring_card_id?: string;
  card_number: string;
  card_type?: string;
  /** Can be charged again without the customer. */
  is_recurrent?: boolean;
  last_used_at?: string | null;
}

/** The card used last. A card whose time cannot be read gives way to any other. */
export function findLastUsedCard(cards: readonly AcquiringCard[]): AcquiringCard | null {
  const usedAt = ({ last_used_at }: AcquiringCard) => Date.parse(last_used_at ?? '') || -Infinity;
  return cards.reduce<AcquiringCard | null>(
    (last, card) => (last && usedAt(card) <= usedAt(last) ? last : card),
    null,
  );
}
