/*
 * Turns the cart's lines into the items of a request, one for each variant of a product. Both
 * exported functions hand their lines to buildItems and differ only in the details they add. The
 * lines come through orderedLines, which also gets the promo code.
 */
import type { CartLine, CartRequestItem, LocalCart } from '../../core/api/records/cart';
import { CartAddSource } from '../../core/codes/cart-add-source';
import { prepareKitModifiersGroups } from '../modifiers/kit-selection';
import { prepareModifiers } from '../modifiers/modifier-selection';
import { orderedLines } from './cart-rows';

/** The cart's lines as orders carry them, and prices asked for outside the cart page. */
export function spawnRequestItems(lines: LocalCart['products'], promocode: string): CartRequestItem[] {
  return buildItems(lines, promocode, ({ product }) => ({
    cart_add_source: product.is_promotional ? CartAddSource.PROMOCODE : product.cart_add_source,
    recommend_slider_id: product.recommend_slider_id,
  }));
}

/** The same for the cart page, which also tells the backend what it shows as available. */
export function cartViewRequestItems(lines: LocalCart['products'], promocode: string): CartRequestItem[] {
  // A missing stock_count is sent as null, since JSON would drop an undefined field altogether.
  return buildItems(lines, promocode, ({ product: { active, stock_count, cart_add_source } }) => ({
    active,
    stock_count: stock_count ?? null,
    cart_add_source,
  }));
}

function buildItems(
  lines: LocalCart['products'],
  promocode: string,
  details: (line: CartLine) => Partial<CartRequestItem>,
): CartRequestItem[] {
  // Modifiers and kit belong to the line, so they are repeated for each of its variants. The
  // details come last and would win over a field of the same name.
  return orderedLines(lines, promocode).flatMap((line) =>
    Object.values(line.features).map(({ feature, count }) => ({
      id: line.product.id,
      count,
      feature_id: feature.feature_id,
      is_promotional: line.product.is_promotional,
      ...(line.modifiers && { modifiers: prepareModifiers(line.modifiers) }),
      ...(line.kit && { kit: { groups: prepareKitModifiersGroups(line.kit.groups) } }),
      ...details(line),
    })),
  );
}
