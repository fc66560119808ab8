import type { CalcCartItem, CartLine, LocalCart } from '../../core/api/records/cart';
import type { ProductData, ProductFeature } from '../../core/api/records/product';
import { CartAddSource } from '../../core/codes/cart-add-source';
import { roundToHundredths } from '../library/round';
import { prepareKitAfterRemote } from '../modifiers/kit-selection';
import { prepareModifiersAfterRemote } from '../modifiers/modifier-selection';
import { getDefaultFeature } from '../products/default-feature';
import { apiToModel } from '../products/product-model';
import { stepOf } from '../products/product-rules';
import { sumCart, sumLine } from './cart-sums';
import { lineKey } from './change-cart';

type PricedItem = CalcCartItem & { product: ProductData };

/** The cart as the backend has priced it: whatever it left out is gone. */
export function rebuildCart(cart: LocalCart, items: readonly CalcCartItem[] = []): LocalCart {
  const lines: LocalCart['products'] = {};
  for (const item of items) {
    if (!item.product) continue;
    const key = lineKey(item.product);
    lines[key] = addPriced(lines[key], item as PricedItem, cart.products[item.product.id]);
  }
  return sumCart(cart, Object.fromEntries(Object.entries(lines).map(([key, line]) => [key, sumLine(line)])));
}

/** Several variants of a product come as several items and share a line. */
function addPriced(line: CartLine | undefined, item: PricedItem, before: CartLine | undefined): CartLine {
  const feature = featureOf(item, before);
  const part = line?.features[feature.feature_id];
  const amount = Number(item.amount ?? 0);
  const add = (to: number | undefined, value: number) => roundToHundredths((to ?? 0) + value);
  const { modifiers_info, kit_info } = item.product;
  const product = productOf(item, before);
  return {
    product,
    features: {
      ...line?.features,
      [feature.feature_id]: {
        feature,
        // What is sold out may come with 0, and must not vanish without a word.
        count: add(part?.count, Number(item.count) || stepOf(product)),
        amount: add(part?.amount, amount),
        sum: 0,
      },
    },
    modifiers: prepareModifiersAfterRemote(product.modifiers, modifiers_info),
    modifiers_description: product.modifiers,
    kit: prepareKitAfterRemote(kit_info, before),
    amount: add(line?.amount, amount),
    count: 0,
    sum: 0,
  };
}

/** The answer doesn't know where in the app the customer has found it, nor what else could be in a combo. */
function productOf(item: PricedItem, before: CartLine | undefined): CartLine['product'] {
  const { active, error_message, stock_count } = item;
  const model = apiToModel({
    ...item.product,
    active,
    // As a text, because the number 0 stands for goods without a limit.
    stock_count: stock_count == null ? null : String(stock_count),
    error_message,
  });
  return {
    ...model,
    active,
    kit: model.kit ?? before?.product.kit,
    cart_add_source:
      model.cart_add_source ?? before?.product.cart_add_source ?? CartAddSource.CATALOGUE_DEFAULT,
    recommend_slider_id: before?.product.recommend_slider_id ?? '',
  };
}

/** A repeated order may hold another variant than the default one, and must not change its price for that. */
function featureOf({ feature, product }: PricedItem, before: CartLine | undefined): ProductFeature {
  const known = Object.values(before?.features ?? {});
  return feature ?? (known.length === 1 ? known[0].feature : getDefaultFeature(product));
}
