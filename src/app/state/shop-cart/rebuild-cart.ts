import type { CalcCartItem, CartFeatureLine, CartLine, LocalCart } from '../../core/api/records/cart';
import { type ProductModel, completeModifiers, toModifierInfo } from '../../core/api/records/product';
import { CartAddSource } from '../../core/codes/cart-add-source';
import { roundToHundredths } from '../library/round';
import { settleKit } from '../modifiers/kit-selection';
import { settleChoice } from '../modifiers/modifier-selection';
import { getDefaultFeature } from '../products/default-feature';
import { stepOf } from '../products/product-rules';
import { sumCart, sumLine } from './cart-sums';
import { lineKey } from './change-cart';

type PricedItem = CalcCartItem & { product: ProductModel };

/**
 * The cart as the backend has priced it. What it leaves out is gone; what was chosen with the rest is the customer's
 * word, which many backends don't repeat.
 */
export function rebuildCart(cart: LocalCart, items: readonly CalcCartItem[]): LocalCart {
  // Several variants of a product come as several items and share a line.
  const priced: Record<string, PricedItem[]> = {};
  for (const item of items) {
    if (item.product) (priced[lineKey(item.product)] ??= []).push(item as PricedItem);
  }
  const lines = Object.entries(priced).map(([key, parts]) => [key, toLine(parts, cart.products[key])]);
  return sumCart(cart, Object.fromEntries(lines) as LocalCart['products']);
}

function toLine(items: readonly PricedItem[], before: CartLine | undefined): CartLine {
  const [{ told }] = items;
  const product = toProduct(items.at(-1)!, before?.product);
  const features: CartLine['features'] = {};
  for (const { feature, count, amount } of toParts(items, product, before)) {
    const { count: others = 0, amount: othersAmount = 0 } = features[feature.feature_id] ?? {};
    features[feature.feature_id] = {
      feature,
      count: roundToHundredths(others + count),
      amount: amount === undefined ? undefined : roundToHundredths(othersAmount + amount),
      sum: 0,
    };
  }
  return sumLine({
    product,
    features,
    modifiers: settleChoice(product.modifiers, before?.modifiers, told.modifiers_info),
    kit: settleKit(product.kit?.groups, before?.kit, told.kit_info),
    amount: items.reduce((total, { amount = 0 }) => roundToHundredths(total + amount), 0),
    count: 0,
    sum: 0,
  });
}

/** Where the backend doesn't name an item's variant, it is the one that stood at the same place before. */
function toParts(
  items: readonly PricedItem[],
  product: ProductModel,
  before: CartLine | undefined,
): Pick<CartFeatureLine, 'feature' | 'count' | 'amount'>[] {
  const own = Object.values(before?.features ?? {});
  return items.map(({ feature: toldFeature, count, amount = 0 }, place) => {
    const feature =
      toldFeature ?? (items.length === own.length ? own[place].feature : getDefaultFeature(product));
    const countBefore = before?.features[feature.feature_id]?.count;
    // A dish that is sold out may come with a count of 0. It stays in the cart, where the customer sees why.
    return { feature, count: count || countBefore || stepOf(product), amount };
  });
}

/** What the answer leaves out stays as the menu has told it. */
function toProduct(item: PricedItem, before: CartLine['product'] | undefined): CartLine['product'] {
  const { product, active, error_message, stock_count } = item;
  const { modifiers = before?.modifiers } = product;
  return {
    ...before,
    ...product,
    // From the menu: there the name of a size holds that of its dish, too.
    name: before?.name || product.name,
    modifiers: modifiers && completeModifiers(modifiers, toModifierInfo(before?.modifiers ?? modifiers)),
    active,
    is_active: active,
    available_today: product.available_today,
    error_message,
    stock_count,
    cart_add_source: before?.cart_add_source ?? CartAddSource.CATALOGUE_DEFAULT,
    recommend_slider_id: before?.recommend_slider_id ?? '',
  };
}
