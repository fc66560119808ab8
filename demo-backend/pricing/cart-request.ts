import { Body } from '../body.ts';
import { Refusal } from '../operation.ts';

/** Chosen counts by modifier id, apart for single modifiers and those in groups, as the app sends them. */
export interface ChosenModifiers {
  single: Record<string, number>;
  groups: Record<string, number>;
}

export interface ChosenItem {
  id: string;
  modifiers: ChosenModifiers;
}

/** One line of a cart that asks for its price. */
export interface CartItem extends ChosenItem {
  count: number;
  featureId: string | null;
  /** What fills a combo, by group. */
  kit: Record<string, ChosenItem>;
}

function readCounts(value: unknown): Record<string, number> {
  const counts = Object.entries(Body.of(value).fields).map(([id, count]) => [id, Number(count)] as const);
  if (counts.some(([, count]) => !(count >= 0 && count < 1000))) throw new Refusal('Неверное число добавок');
  return Object.fromEntries(counts.filter(([, count]) => count > 0));
}

function readModifiers(value: unknown): ChosenModifiers {
  const { single, groups } = Body.of(value).fields;
  return { single: readCounts(single), groups: readCounts(groups) };
}

function readKit(value: unknown): Record<string, ChosenItem> {
  const groups = Object.entries(Body.of(Body.of(value).fields.groups).fields);
  return Object.fromEntries(
    groups.flatMap(([group, choice]) => {
      const id = Body.of(choice).optionalText('id');
      return id ? [[group, { id, modifiers: readModifiers(Body.of(choice).fields.modifiers) }]] : [];
    }),
  );
}

/** The lines that the customer put into the cart. What a promo code gave him is worked out anew each time. */
export function readCartItems(list: unknown[]): CartItem[] {
  return list
    .map((entry) => Body.of(entry))
    .filter((item) => item.fields.is_promotional !== true)
    .map((item) => {
      const count = item.number('count');
      if (!(count > 0 && count < 10_000)) throw new Refusal('Неверное количество');
      return {
        id: item.text('id'),
        count,
        featureId: item.optionalText('feature_id'),
        modifiers: readModifiers(item.fields.modifiers),
        kit: readKit(item.fields.kit),
      };
    });
}
