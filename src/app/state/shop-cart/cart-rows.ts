import type { CartFeatureLine, CartLine, CartRow, LocalCart } from '../../core/api/records/cart';
import { roundToHundredths } from '../library/round';
import type { Present } from '../presents/present';
import { lineKey } from './change-cart';

/** Products given for a promo code are in the order only while the code is. */
export function orderedLines(lines: LocalCart['products'], promocode: string): CartLine[] {
  return Object.values(lines).filter(({ product }) => !product.is_promotional || promocode);
}

/** One row for each variant of each product. A present pays for a piece of the first one that it fits. */
export function cartRows(
  lines: LocalCart['products'],
  promocode: string,
  presents: readonly Pick<Present, 'external_id'>[] = [],
): CartRow[] {
  const left = presents.map(({ external_id }) => external_id);
  return orderedLines(lines, promocode).flatMap((line) =>
    Object.values(line.features).map((part) => {
      const given = left.filter((id) => id === line.product.external_id).slice(0, part.count);
      given.forEach((id) => left.splice(left.indexOf(id), 1));
      return { ...toRow(line, part), ...(given.length && { presents: given.length }) };
    }),
  );
}

function toRow(line: CartLine, part: CartFeatureLine): CartRow {
  const { product, modifiers, kit } = line;
  const { is_promotional, active, stock_count, cart_add_source } = product;
  return {
    ...(kit && { kit }),
    product: {
      ...product,
      promo_id: is_promotional ? lineKey(product) : '',
      amount: line.amount === undefined ? undefined : part.amount,
    },
    feature: part.feature,
    count: part.count,
    sum: shareOf(line, part),
    is_promotional,
    active,
    stock_count,
    cart_add_source,
    ...(modifiers && { modifiers }),
  };
}

/** What a line costs beyond its variants (modifiers, a combo's content) is the same for each unit. */
function shareOf(line: CartLine, part: CartFeatureLine): number {
  const variants = Object.values(line.features).reduce((total, { sum }) => total + sum, 0);
  return roundToHundredths(part.sum + ((line.sum - variants) / line.count) * part.count);
}
