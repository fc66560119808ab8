/*
 * Raw cart lines go through readCartItems and priceCart here, and what comes out is compared with
 * sums and messages worked out by hand. The tests share one small menu, in which the products
 * differ by the rule they meet: stock, weight, sizes, modifiers or a combo. Pricing copies a
 * product before it adds the choices, so the menu stays as it is and the tests need no set-up and
 * no order among themselves. The comparison is strict: a stock of '3' has to come out as the
 * number 3.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { ProductData } from './menu/product-data.ts';
import { extra, oneOf, portions, upTo } from './menu/dish.ts';
import { readCartItems } from './pricing/cart-request.ts';
import { type PricedCart, type Terms, priceCart } from './pricing/price-cart.ts';

/**
 * The order counts: a required group that was left open gets its first modifier, so the free one
 * stands first. With oat in front, a plain coffee would cost 260.5.
 */
const milk = oneOf('milk', 'Молоко', [
  ['cow', 'Обычное', 0],
  ['oat', 'Овсяное', 60.5],
]);
/**
 * Some prices are texts and some are numbers on purpose. Pricing has to convert them before it
 * adds, or '200' and a difference of 0 would join into '2000'.
 */
const coffee: ProductData = {
  id: 'coffee',
  price: '200',
  external_id: 'till-coffee',
  features: {
    usual: { feature_id: 'usual', is_default: true, price_diff: 0 },
    rare: { feature_id: 'rare', is_default: false, price_diff: '49.90' },
  },
  modifiers: { groups: [milk], single: [extra('syrup', 'Сироп', 40, 3)] },
};
/**
 * A count of cheese means steps of 100 g, at least 3 of them, while its stock is in kilograms: 1.5
 * kg is 15 steps. The donut has to keep its id, because the promo code ПОНЧИК looks its gift up by
 * it. The lunch holds the same coffee object, so a change to coffee changes the combo too.
 */
const products: ProductData[] = [
  coffee,
  { id: 'bun', price: 100, external_id: 'till-bun' },
  { id: 'donut', price: 150 },
  { id: 'few', price: 300, stock_count: '3' },
  { id: 'gone', price: 300, active: false, error_message: 'Недоступен для заказа' },
  {
    id: 'cheese',
    price: 189.9,
    price_unit: 'г',
    price_factor: 100,
    quantity_increment: 1,
    quantity_min: 3,
    stock_count: '1.5',
    unit: 'кг',
  },
  {
    id: 'burger',
    price: 500,
    modifiers: {
      groups: [
        portions(3, 'sauces', 'Соусы', [['chili', 'Чили', 40]]),
        upTo(1, 'top', '', [['egg', '', 30]]),
      ],
    },
  },
  {
    id: 'lunch',
    price: 590.5,
    kit: {
      groups: [
        { id: 'main', name: 'Блюдо', required: true, items: [{ id: 'bun', price: 100 }] },
        { id: 'drink', name: 'Напиток', required: false, items: [coffee] },
      ],
    },
  },
  { id: 'sized', price: 100, children: [{ id: 'small', price: 100 }] },
  { id: 'wrap', price: 90, type: 3 },
];

/**
 * Without terms there is no promo code, no bonus, no present and no delivery. They are spread
 * last, so a test may replace even the product search.
 */
function price(items: unknown[], terms: Partial<Terms> = {}): PricedCart {
  return priceCart(readCartItems(items), {
    find: (id) => products.find((product) => product.id === id),
    ...terms,
  });
}

test('what a line costs', () => {
  // Adds 40 for the syrup and 60.5 for the oat milk to the combo, but not the 200 of the coffee
  // itself: (590.5 + 100.5) × 2 = 1382.
  const drink = { id: 'coffee', modifiers: { single: { syrup: 1 }, groups: { oat: 1 } } };
  // The rare coffee is (200 + 49.9) × 3 = 749.7. The one with modifiers is (200 + 3 × 40 + 60.5) ×
  // 2 = 761, as they are paid for with each piece.
  const cases: [what: string, line: object, amount: number][] = [
    ['a price that comes as a text', { id: 'coffee', count: 2 }, 400],
    ['a variant', { id: 'coffee', count: 3, feature_id: 'rare' }, 749.7],
    [
      'modifiers, each time',
      { id: 'coffee', count: 2, modifiers: { single: { syrup: 3 }, groups: { oat: 1 } } },
      761,
    ],
    ['by weight', { id: 'cheese', count: 4 }, 759.6],
    [
      'a combo without what fills it',
      { id: 'lunch', count: 1, kit: { groups: { main: { id: 'bun' } } } },
      590.5,
    ],
    [
      'a combo with modifiers of what fills it',
      { id: 'lunch', count: 2, kit: { groups: { main: { id: 'bun', modifiers: [] }, drink } } },
      1382,
    ],
  ];
  for (const [what, line, amount] of cases) {
    const { items, canOrder } = price([line]);
    assert.deepEqual([items[0].amount, canOrder], [amount, true], what);
  }
});

test('what nobody can order, and why', () => {
  // Sixteen steps of cheese are 1.6 kg and exceed the stock, while two are below the least amount
  // and fail before the stock is looked at. The stock is told in both cases. Half a bun is no
  // whole step, and four portions of chili are one more than the sauces allow.
  const cases: [line: object, message: RegExp, stock?: number][] = [
    [{ id: 'gone', count: 1 }, /^Недоступен для заказа$/],
    [{ id: 'few', count: 4 }, /^Осталось 3 шт$/, 3],
    [{ id: 'cheese', count: 16 }, /^Осталось 1,5 кг$/, 1.5],
    [{ id: 'cheese', count: 2 }, /отмерить/, 1.5],
    [{ id: 'bun', count: 0.5 }, /отмерить/],
    [{ id: 'sized', count: 1 }, /размер/],
    [{ id: 'burger', count: 1, modifiers: { groups: { chili: 4 } } }, /добавок/],
    [{ id: 'lunch', count: 1, kit: { groups: { drink: { id: 'coffee' } } } }, /комбо/],
  ];
  for (const [line, message, stock = null] of cases) {
    // The bun beside the refused line shows that a refusal leaves the sum, which stays at 100, but
    // still blocks the whole order.
    const { items, canOrder, purchaseAmount, errorMessages } = price([line, { id: 'bun', count: 1 }]);
    assert.match(items[0].error_message, message);
    assert.deepEqual(
      [items[0].active, items[0].stock_count, canOrder, purchaseAmount],
      [false, stock, false, 100],
    );
    assert.match(errorMessages.join(), /недоступные товары для заказа/);
  }
  // Either line alone would fit into the stock of 3. Together they want 4, and both are refused,
  // not just the second.
  const twoLines = price([
    { id: 'few', count: 2 },
    { id: 'few', count: 2 },
  ]);
  assert.deepEqual(
    twoLines.items.map(({ active }) => active),
    [false, false],
    'lines share the stock',
  );
});

test('the answer tells what was chosen, also for a required choice that was left open', () => {
  // A syrup count of 0 is dropped while the cart is read, so it doesn't appear among the chosen
  // modifiers. The cow's milk was not asked for and is filled in.
  const [item] = price([
    { id: 'coffee', count: 1, feature_id: 'rare', modifiers: { single: { syrup: 0 } } },
  ]).items;
  assert.deepEqual(item.product.modifiers_info, { single: {}, groups: { cow: 1 } });
  assert.deepEqual([item.feature.feature_id, item.product.modifiers], ['rare', coffee.modifiers]);
});

test('who leaves out what is chosen refuses a dish that can no longer be made so', () => {
  // No milk here is called soy. Pricing passes over an unknown id and fills in cow's milk, so
  // without isSilent the order would go through with another milk than the customer asked for.
  // With it, the choice is compared with what was asked, also inside a combo.
  const latte = (milk: string) => ({ id: 'coffee', count: 1, modifiers: { groups: { [milk]: 1 } } });
  const lunch = (milk: string) => ({
    id: 'lunch',
    count: 1,
    kit: { groups: { main: { id: 'bun' }, drink: latte(milk) } },
  });
  for (const order of [latte, lunch])
    assert.deepEqual(
      ['oat', 'soy'].map((milk) => price([order(milk)], { isSilent: true }).canOrder),
      [true, false],
    );
});

test('promo codes, bonuses, presents and the delivery meet in one sum', () => {
  const thousand = [{ id: 'burger', count: 2 }];
  const sums = ({ purchaseAmount, discountQuorvane, writeOffBonus, paymentAmount }: PricedCart) => [
    purchaseAmount,
    discountQuorvane,
    writeOffBonus,
    paymentAmount,
  ];
  const courier = { price: 149, freeFrom: 2000 };
  // A gift of 150 raises the purchase to 1150 and comes off as the discount. Bonuses pay at most
  // half of what is left after the discount, in whole roubles: 300.7 gives 300. Two presents take
  // 200 each off 3 × 260.5 = 781.5, the oat milk stays to be paid, and the one for a bun finds no
  // line. All together it is 1000 - 200 - 150 + 149 = 799.
  const cases: [what: string, items: object[], terms: Partial<Terms>, sums: number[]][] = [
    ['nothing special', thousand, {}, [1000, 0, 0, 1000]],
    ['percent', thousand, { promoCode: ' вкусно ' }, [1000, 100, 0, 900]],
    ['a gift is part of the order and off again', thousand, { promoCode: 'ПОНЧИК' }, [1150, 150, 0, 1000]],
    ['bonuses pay half at most', thousand, { balance: 5000, writeOff: 700 }, [1000, 0, 500, 500]],
    ['all bonuses', thousand, { balance: 300.7, writeOff: 'max' }, [1000, 0, 300, 700]],
    ['delivery', thousand, { delivery: courier }, [1000, 0, 0, 1149]],
    ['free delivery', [{ id: 'burger', count: 4 }], { delivery: courier }, [2000, 0, 0, 2000]],
    [
      'presents cover whole pieces without modifiers',
      [{ id: 'coffee', count: 3, modifiers: { groups: { oat: 1 } } }],
      { presents: ['till-coffee', 'till-coffee', 'till-bun'] },
      [381.5, 0, 0, 381.5],
    ],
    [
      'all together',
      thousand,
      { promoCode: 'ПРИВЕТ', balance: 1000, writeOff: 150, delivery: courier },
      [1000, 200, 150, 799],
    ],
  ];
  for (const [what, items, terms, expected] of cases)
    assert.deepEqual(sums(price(items, terms)), expected, what);
});

test('refused promo codes say so in words that the app knows, and change no price', () => {
  // ПИР is a valid word that needs an order of 3000, so it gives a warning and no error.
  const refusals: [code: string, errors: string[], warnings: number][] = [
    ['НЕТ ТАКОГО', ['Промокод не найден'], 0],
    ['__proto__', ['Промокод не найден'], 0],
    ['ЛЕТО', ['Истёк срок действия промокода'], 0],
    ['ПРИВЕТ', ['Вы уже использовали этот промокод'], 0],
    ['ПИР', [], 1],
  ];
  for (const [promoCode, errors, warnings] of refusals) {
    // The used code goes along in all cases but matters just for ПРИВЕТ, which is good for one
    // order.
    const priced = price([{ id: 'bun', count: 1 }], { promoCode, usedPromoCodes: ['ПРИВЕТ'] });
    assert.deepEqual([priced.errorMessages, priced.warningMessages.length], [errors, warnings], promoCode);
    assert.deepEqual([priced.paymentAmount, priced.canOrder], [100, true], promoCode);
  }
});

test('an order has one service, and the delivery is the last line', () => {
  // The delivery line is dropped before the search for products, so its missing entry in the menu
  // causes no error. The wrap counts as a service and gives way once there is a delivery.
  const cart = [
    { id: 'delivery', count: 1 },
    { id: 'wrap', count: 1 },
    { id: 'bun', count: 1 },
  ];
  const names = (terms: Partial<Terms>) => price(cart, terms).items.map(({ product_id }) => product_id);
  assert.deepEqual(names({}), ['wrap', 'bun']);
  assert.deepEqual(names({ delivery: { price: 149 }, promoCode: 'ПОНЧИК' }), ['bun', 'donut', 'delivery']);
});
