import type { CartFeatureLine, CartLine, LocalCart } from '../../core/api/records/cart';
import type {
  KitSelection,
  ModifierSelection,
  ProductFeature,
  ProductModel,
} from '../../core/api/records/product';
import { ProductType } from '../../core/codes/app-codes';
import { CartAddSource } from '../../core/codes/cart-add-source';
import { roundToHundredths } from '../library/round';
import { getDefaultFeature } from '../products/default-feature';
import { stepOf } from '../products/product-rules';
import { sumCart, sumLine } from './cart-sums';

type Lines = LocalCart['products'];

/** What is chosen with a product. */
export interface LineChoice {
  modifiers?: ModifierSelection;
  kit?: KitSelection;
}

export interface CartAddition extends LineChoice {
  product: ProductModel;
  feature?: ProductFeature;
  /** Without it, one step of the product. */
  count?: number;
  cartAddSource?: CartAddSource;
  recommendSliderId?: string;
}

export type CartRemoval = Pick<CartAddition, 'product' | 'feature' | 'count'>;

export function isService({ type }: Pick<ProductModel, 'type'>): boolean {
  return type === ProductType.SERVICE;
}

/** A product given for a promo code never shares a line with those that the customer pays for. */
export function lineKey({ id, is_promotional }: Pick<ProductModel, 'id' | 'is_promotional'>): string {
  return is_promotional ? `${id}promo` : id;
}

export function addToCart(cart: LocalCart, { product, ...addition }: CartAddition): LocalCart {
  // An order has one service at most.
  const lines = isService(product) ? withoutServices(cart.products) : cart.products;
  const line = product.is_promotional ? undefined : lines[product.id];
  const feature = addition.feature ?? getDefaultFeature(product);
  const part = line?.features[feature.feature_id];
  const added = addition.count || stepOf(product);
  const count = part ? part.count + added : Math.max(added, product.quantity_min ?? 0);
  const source = line?.product.cart_add_source ?? addition.cartAddSource ?? CartAddSource.CATALOGUE_DEFAULT;
  return replaceLine(cart, lines, {
    ...line,
    ...choiceOf(addition),
    product: {
      ...product,
      active: product.is_active,
      cart_add_source: product.cart_add_source ?? source,
      recommend_slider_id:
        addition.recommendSliderId ??
        (product.recommend_slider_id || line?.product.recommend_slider_id) ??
        '',
    },
    features: {
      ...line?.features,
      [feature.feature_id]: { feature, count: roundToHundredths(count), sum: 0 },
    },
    count: 0,
    sum: 0,
  });
}

export function removeFromCart(
  cart: LocalCart,
  { product, feature = getDefaultFeature(product), count }: CartRemoval,
): LocalCart {
  if (isService(product)) return sumCart(cart, withoutServices(cart.products));
  const line = cart.products[product.id];
  if (!line) return cart;
  const features = { ...line.features };
  // A tile names the default variant, but an earlier order may have brought another one.
  const ids = feature.feature_id in features ? [feature.feature_id] : Object.keys(features);
  let left = count || stepOf(product);
  for (const id of ids) {
    if (left <= 0) break;
    const part = features[id];
    features[id] = { ...part, count: reduce(part, left, product) };
    left = roundToHundredths(left - part.count);
  }
  return replaceLine(cart, cart.products, { ...line, features });
}

/** Takes over what was chosen for a product that is in the cart already. */
export function changeChoice(cart: LocalCart, product: ProductModel, choice: LineChoice): LocalCart {
  const line = product.is_promotional ? undefined : cart.products[product.id];
  return line ? replaceLine(cart, cart.products, { ...line, ...choiceOf(choice) }) : cart;
}

function choiceOf({ modifiers, kit }: LineChoice): Partial<CartLine> {
  return {
    ...(modifiers && { modifiers }),
    ...(kit && { kit }),
  };
}

/** Gives 0 where less than the smallest quantity would remain. */
function reduce({ count }: CartFeatureLine, by: number, { quantity_min: min = 0 }: ProductModel): number {
  const rest = roundToHundredths(count - by);
  return rest > 0 && rest >= min ? rest : 0;
}

function replaceLine(cart: LocalCart, lines: Lines, line: CartLine): LocalCart {
  const key = lineKey(line.product);
  // The backend's amount was for the line before the change.
  const changed = sumLine({ ...line, amount: undefined });
  if (changed.count) return sumCart(cart, { ...lines, [key]: changed });
  const { [key]: _emptied, ...others } = lines;
  return sumCart(cart, others);
}

function withoutServices(lines: Lines): Lines {
  return Object.fromEntries(Object.entries(lines).filter(([, { product }]) => !isService(product)));
}
