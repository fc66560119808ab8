import type { Modifier, ModifierSelection, ProductModifiers } from '../../core/api/records/product';

/** What everything chosen adds to one unit of the product. The same syrup may be free in one group and paid in another. */
export function calcModifiersPrice(
  selection: ModifierSelection = {},
  { single, groups }: ProductModifiers = { single: [], groups: [] },
): number {
  const priceOf = (modifiers: readonly Modifier[], counts: Readonly<Record<string, number>> = {}) =>
    modifiers.reduce((total, { id, price = 0 }) => total + price * (counts[id] ?? 0), 0);
  return groups.reduce(
    (total, { id, modifiers }) => total + priceOf(modifiers, selection.groups?.[id]),
    priceOf(single, selection.single),
  );
}
