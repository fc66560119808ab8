/*
 * Runs carts through chains of additions, removals and changed choices, then checks what is left
 * and what it costs. Small builders turn a product and its options into a step from cart to cart,
 * and the steps run in order from an empty cart. A table compares lines, counts and totals; two
 * further tests look at where a product came from and which line objects survive. The cases share
 * their fixtures, so the tested functions must return new carts and leave the given one alone.
 */
import type { LocalCart } from '../../core/api/records/cart';
import type { ProductModel } from '../../core/api/records/product';
import { ProductType } from '../../core/codes/app-codes';
import { addToCart, changeChoice, removeFromCart } from './change-cart';

const feature = (feature_id: string, price_diff = 0, is_default = false) => ({
  feature_id,
  is_default,
  price_diff,
});
/**
 * A pizza added without a feature takes large, 500 + 100 = 600; a small one costs 500 - 50 = 450.
 */
const size = { small: feature('small', -50), large: feature('large', 100, true) };

const tea: ProductModel = { id: 'tea', price: 100 };
/**
 * Adding 0.1 and then 0.2 gives 0.3 × 45.35 = 13.605, rounded to 13.61. The cart counts steps, 0.3
 * / 0.1 = 3.
 */
const honey: ProductModel = { id: 'honey', price: 45.35, quantity_increment: 0.1 };
/**
 * The first addition is raised to 3, the next adds 1. Taking 1 off 3 would leave 2, below the
 * minimum, so the line goes.
 */
const cheese: ProductModel = { id: 'cheese', price: 10, quantity_increment: 1, quantity_min: 3 };
const pizza: ProductModel = { id: 'pizza', price: 500, features: size };
/**
 * Has the id of tea but the key teapromo, so removing tea leaves it in place. A repeated addition
 * ignores the earlier line and starts again at 1.
 */
const gift: ProductModel = { ...tea, is_promotional: true };
const delivery: ProductModel = { id: 'delivery', price: 150, type: ProductType.SERVICE };
const express: ProductModel = { id: 'express', price: 300, type: ProductType.SERVICE };
const latte: ProductModel = {
  id: 'latte',
  price: 250,
  modifiers: {
    single: [{ id: 'cup', name: 'Стакан', price: 20 }],
    groups: [{ id: 'milk', name: 'Молоко', modifiers: [{ id: 'oat', name: 'Овсяное', price: 60.5 }] }],
  },
};
/**
 * Two lattes with oat cost 2 × (250 + 60.5) = 621: the second addition names no modifiers and
 * keeps those of the line.
 */
const oat = { single: { cup: 0 }, groups: { milk: { oat: 1 } } };
const breakfast: ProductModel = {
  id: 'breakfast',
  price: 300,
  kit: { groups: [{ id: 'drink', name: 'Напиток', required: true, items: [latte] }] },
};
/**
 * The combo pays for the oat but not for the latte's own 250: 2 × (300 + 60.5) = 721.
 */
const withLatte = { groups: { drink: { id: 'latte', modifiers: oat } } };

type Step = (cart: LocalCart) => LocalCart;
const add =
  (product: ProductModel, more = {}): Step =>
  (cart) =>
    addToCart(cart, { product, ...more });
const remove =
  (product: ProductModel, more = {}): Step =>
  (cart) =>
    removeFromCart(cart, { product, ...more });
/**
 * A new choice replaces the old modifiers whole: with two cups and no more oat, a latte costs 250
 * + 2 × 20 = 290.
 */
const choose =
  (product: ProductModel, more = {}): Step =>
  (cart) =>
    changeChoice(cart, product, more);

const empty: LocalCart = { count: 0, sum: 0, products: {} };
const run = (steps: Step[]) => steps.reduce((cart, step) => step(cart), empty);

describe('the cart', () => {
  it.each<[what: string, steps: Step[], lines: Record<string, number>, count: number, sum: number]>([
    ['adds up', [add(tea), add(tea), add(latte, { count: 3 })], { tea: 2, latte: 3 }, 5, 950],
    ['drops a line with its last unit', [add(tea), add(latte), remove(tea)], { latte: 1 }, 1, 250],
    ['ignores the removal of what it lacks', [add(tea), remove(latte)], { tea: 1 }, 1, 100],
    [
      'counts steps of weighed goods without fractions',
      [add(honey), add(honey, { count: 0.2 })],
      { honey: 0.3 },
      3,
      13.61,
    ],
    ['begins with the smallest quantity', [add(cheese), add(cheese)], { cheese: 4 }, 4, 40],
    ['goes down to the smallest quantity', [add(cheese), add(cheese), remove(cheese)], { cheese: 3 }, 3, 30],
    ['ends with the smallest quantity', [add(cheese), remove(cheese)], {}, 0, 0],
    ['sells the default variant', [add(pizza)], { pizza: 1 }, 1, 600],
    [
      'keeps variants apart',
      [add(pizza), add(pizza, { feature: size.small }), remove(pizza)],
      { pizza: 1 },
      1,
      450,
    ],
    [
      'adds the default variant to another one, as its price says',
      [add(pizza, { feature: size.small }), add(pizza)],
      { pizza: 2 },
      2,
      1050,
    ],
    [
      'takes one unit off a variant that a tile does not know',
      [add(pizza, { feature: size.small, count: 2 }), remove(pizza)],
      { pizza: 1 },
      1,
      450,
    ],
    [
      'replaces a service by the next one',
      [add(tea), add(delivery), add(express)],
      { tea: 1, express: 1 },
      2,
      400,
    ],
    ['does not add up the same service', [add(delivery), add(delivery)], { delivery: 1 }, 1, 150],
    ['removes services whole', [add(tea), add(delivery, { count: 2 }), remove(delivery)], { tea: 1 }, 1, 100],
    [
      'gives a promotional product once, beside paid ones',
      [add(tea), add(gift), add(gift), remove(tea)],
      { teapromo: 1 },
      1,
      100,
    ],
    ['charges modifiers for each unit', [add(latte, { modifiers: oat }), add(latte)], { latte: 2 }, 2, 621],
    [
      'follows a changed choice',
      [add(latte, { modifiers: oat }), choose(latte, { modifiers: { single: { cup: 2 } } })],
      { latte: 1 },
      1,
      290,
    ],
    [
      'leaves out a choice for what it lacks',
      [add(tea), choose(latte, { modifiers: oat })],
      { tea: 1 },
      1,
      100,
    ],
    [
      'charges the modifiers in a combo',
      [add(breakfast, { kit: withLatte }), add(breakfast)],
      { breakfast: 2 },
      2,
      721,
    ],
  ])('%s', (_, steps, lines, count, sum) => {
    const cart = run(steps);
    // An exact comparison, so a line left behind with count 0 fails too.
    expect(Object.fromEntries(Object.entries(cart.products).map(([key, line]) => [key, line.count]))).toEqual(
      lines,
    );
    expect(cart).toMatchObject({ count, sum });
  });

  it('remembers where a product came from first', () => {
    // The line's source 7 wins over the later 3. The slider id stays because the second addition
    // names none.
    const { products } = run([
      add(tea, { cartAddSource: 7, recommendSliderId: 's1' }),
      add(tea, { cartAddSource: 3 }),
    ]);
    expect(products['tea'].product).toMatchObject({ cart_add_source: 7, recommend_slider_id: 's1' });
  });

  it('leaves the lines alone that do not change, so that only one tile is drawn anew', () => {
    const before = run([add(tea), add(latte)]);
    const after = addToCart(before, { product: tea });
    // Compares identity, not content: the totals are summed anew, but an untouched line must stay
    // the same object.
    expect(after.products['latte']).toBe(before.products['latte']);
    expect(before.products['tea'].count).toBe(1);
  });
});
