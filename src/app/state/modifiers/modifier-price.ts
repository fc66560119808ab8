import type { ModifierInfoMap, ProductModifiers } from '../../core/api/records/product';
import { type AnySelection, groupedCounts, modifiersOf } from './modifier-selection';

/** By modifier id. */
export type ModifierPrices = Readonly<Record<string, Pick<ModifierInfoMap[string], 'price'> | undefined>>;

/** What everything chosen adds to one unit of the product. */
export function calcModifiersPrice({ single = {}, groups }: AnySelection, prices: ModifierPrices): number {
  return [...groupedCounts(groups), ...Object.entries(single)].reduce(
    (total, [id, count]) => total + Number(prices[id]?.price ?? 0) * count,
    0,
  );
}

/** The same by the prices in the product's own lists. */
export function calcModifiersPriceForCart(
  selection: AnySelection = {},
  { single = [], groups = [] }: ProductModifiers = {},
): number {
  const offered = [...single, ...groups.flatMap(modifiersOf)];
  return calcModifiersPrice(
    selection,
    Object.fromEntries(offered.map((modifier) => [modifier.id, modifier])),
  );
}
