import type { CartFeatureLine, CartLine, LocalCart } from '../../core/api/records/cart';
import { roundToHundredths } from '../library/round';
import { calcKitModifiersPrice, hasKitChoice } from '../modifiers/kit-selection';
import { calcModifiersPrice } from '../modifiers/modifier-price';
import { stepOf } from '../products/product-rules';

/** Works out what a changed line holds and costs, as far as the device knows the prices. */
export function sumLine(line: CartLine): CartLine {
  const { product, kit, amount } = line;
  const features: Record<string, CartFeatureLine> = {};
  let count = 0;
  let sum = 0;
  for (const [id, part] of Object.entries(line.features)) {
    if (!part.count) continue;
    const price = (product.price ?? 0) + part.feature.price_diff;
    features[id] = { ...part, sum: roundToHundredths(part.count * price) };
    count = roundToHundredths(count + part.count);
    sum = roundToHundredths(sum + features[id].sum);
  }
  const modifiers = line.modifiers && {
    ...line.modifiers,
    sum: calcModifiersPrice(line.modifiers, product.modifiers),
  };
  const extras = (modifiers?.sum ?? 0) + calcKitModifiersPrice(kit, product.kit?.groups);
  // A combo may cost less than its parts: there the backend's word counts as soon as it is known.
  const isPricedCombo = hasKitChoice(kit) && amount;
  return {
    ...line,
    ...(modifiers && { modifiers }),
    features,
    count,
    sum: isPricedCombo ? amount : roundToHundredths(sum + extras * count),
  };
}

/** Brings count and sum of the cart in line with what is in it. */
export function sumCart(cart: LocalCart, products: LocalCart['products']): LocalCart {
  let count = 0;
  let sum = 0;
  for (const line of Object.values(products)) {
    count = roundToHundredths(count + line.count / stepOf(line.product));
    sum = roundToHundredths(sum + line.sum);
  }
  return { ...cart, products, count, sum };
}
