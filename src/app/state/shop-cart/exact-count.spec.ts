/*
 * Checks how a wanted count is split into taps, and that the price quoted for it equals the sum of
 * a cart really changed that way.
 */
import type { LocalCart } from '../../core/api/records/cart';
import type { ProductModel } from '../../core/api/records/product';
import { addToCart, changeChoice, removeFromCart } from './change-cart';
import { stepsBetween, sumOfExactCount } from './exact-count';

const empty: LocalCart = { count: 0, sum: 0, products: {} };
const latte: ProductModel = {
  id: 'latte',
  price: 199.9,
  modifiers: { single: [{ id: 'syrup', name: 'Сироп', price: 30.05 }], groups: [] },
  features: { cup: { feature_id: 'cup', is_default: true, price_diff: 10 } },
};

// From 0 to 4 with a minimum of 2, the first tap brings 2 and the rest 1 each; from 3 the minimum
// plays no part. A last step shrinks to what is left, as 0.2 after 0.4 + 0.4.
it.each<[what: string, from: number, to: number, product: Partial<ProductModel>, steps: number[]]>([
  ['starts with the smallest quantity', 0, 4, { quantity_min: 2 }, [2, 1, 1]],
  ['goes on in steps', 3, 5, { quantity_min: 2 }, [1, 1]],
  ['goes back in steps', 3, 1, {}, [-1, -1]],
  ['stays', 3, 3, {}, []],
  ['loses nothing to binary fractions', 0.1, 0.4, { quantity_increment: 0.1 }, [0.1, 0.1, 0.1]],
  ['ends where the customer wants it', 0, 1, { quantity_increment: 0.4 }, [0.4, 0.4, 0.2]],
])('%s', (_, from, to, product, steps) => {
  expect(stepsBetween(from, to, { id: '', ...product })).toEqual(steps);
});

it('promises the price that the cart then has', () => {
  const choice = { modifiers: { single: { syrup: 1 } } };
  // One latte costs 199.9 + 10 for the default cup + 30.05 for syrup = 239.95, and three cost
  // 719.85.
  expect(sumOfExactCount({}, { product: latte, count: 3, ...choice })).toBe(719.85);
  expect(addToCart(empty, { product: latte, count: 3, ...choice }).sum).toBe(719.85);

  const { products } = addToCart(empty, { product: latte, count: 3 });
  const less = removeFromCart({ ...empty, products }, { product: latte });
  // Going from 3 to 2 is a removal, which carries no modifiers, so the syrup must be applied
  // afterwards to both remaining units.
  expect(sumOfExactCount(products, { product: latte, count: 2, ...choice })).toBe(
    changeChoice(less, latte, choice).sum,
  );
});
