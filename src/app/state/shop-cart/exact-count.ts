import type { LocalCart } from '../../core/api/records/cart';
import type { ProductModel } from '../../core/api/records/product';
import { roundToHundredths } from '../library/round';
import { stepOf } from '../products/product-rules';
import { type CartAddition, addToCart, changeChoice, removeFromCart } from './change-cart';

export type ExactAddition = CartAddition & { count: number };

/** The taps on a tile that lead from one count to another; the first one brings the smallest quantity. */
export function stepsBetween(from: number, to: number, product: ProductModel): number[] {
  const direction = Math.sign(to - from);
  const steps: number[] = [];
  let left = Math.abs(roundToHundredths(to - from));
  while (left > 0) {
    const isFirst = !from && !steps.length;
    const step = Math.min(left, Math.max(stepOf(product), (isFirst && product.quantity_min) || 0));
    steps.push(direction * step);
    left = roundToHundredths(left - step);
  }
  return steps;
}

/** What the product costs in the cart once there are exactly so many of it. */
export function sumOfExactCount(lines: LocalCart['products'], { count, ...addition }: ExactAddition): number {
  const { product } = addition;
  const line = lines[product.id];
  const before: LocalCart = { count: 0, sum: line?.sum ?? 0, products: line ? { [product.id]: line } : {} };
  const after = stepsBetween(line?.count ?? 0, count, product).reduce(
    (cart, step) =>
      step > 0
        ? addToCart(cart, { ...addition, count: step })
        : removeFromCart(cart, { product, count: -step }),
    before,
  );
  return changeChoice(after, product, addition).sum;
}
