/*
 * Checks that a cart survives being priced: lines are built with addToCart, answered by a made-up
 * backend, merged by rebuildCart and then read back as rows and as request items. Comparing the
 * request items before and after shows whether variants, modifiers and combos were kept. The
 * answers range from nearly complete ones to bare ids and prices, because what is missing has to
 * be filled in from the cart as it was. The fixtures are shared by the tests, which rely on
 * addToCart and rebuildCart returning a new cart.
 */
import { type LocalCart, readCalcCart } from '../../core/api/records/cart';
import type { ProductModel } from '../../core/api/records/product';
import { cartRows } from './cart-rows';
import { addToCart } from './change-cart';
import { rebuildCart } from './rebuild-cart';
import { cartViewRequestItems, spawnRequestItems } from './request-items';

/**
 * The differences apply to the product's base price: a small pizza is 500 - 50 = 450, a large one
 * stays at 500.
 */
const small = { feature_id: 'small', is_default: false, price_diff: -50 };
const large = { feature_id: 'large', is_default: true, price_diff: 0 };
const pizza: ProductModel = {
  id: 'pizza',
  price: 500,
  is_active: true,
  features: { small, large },
  modifiers: {
    single: [],
    groups: [
      {
        id: 'crust',
        name: 'Борт',
        modifiers: [
          { id: 'cheese', name: 'Сырный', price: 90 },
          { id: 'plain', name: 'Обычный', price: 0 },
        ],
      },
    ],
  },
};
/**
 * The cart keeps counts by group and then by modifier, zeros included. Requests carry the shorter
 * form { groups: { cheese: 1 } }, without the group's id.
 */
const cheesy = { single: {}, groups: { crust: { cheese: 1, plain: 0 } } };
const breakfast: ProductModel = {
  id: 'breakfast',
  price: 700,
  kit: { groups: [{ id: 'food', name: 'Еда', required: true, items: [pizza] }] },
};
const withPizza = { groups: { food: { id: 'pizza', modifiers: cheesy } } };

const empty: LocalCart = { count: 0, sum: 0, products: {} };

/**
 * Runs the items through the reader of real answers, so that rebuildCart gets them in the form it
 * works with.
 */
const price = (items: object[]) => readCalcCart({ items }).items!;

/** Sends the lines back as a backend does that has priced them: without groups, and without a combo's content. */
function answerTo(cart: LocalCart, prices: number[]) {
  // There is one item for each variant, so prices has to follow the order of the request: two
  // variants of a pizza and a combo take three prices.
  const items = spawnRequestItems(cart.products, 'PROMO').map((item, index) => {
    const { kit: _kit, is_active, ...product } = cart.products[item.id].product;
    return {
      product: { ...product, modifiers_info: item.modifiers, kit_info: item.kit },
      feature: product.features?.[item.feature_id],
      count: item.count,
      active: is_active,
      amount: prices[index],
    };
  });
  return price(items);
}

describe('a priced cart', () => {
  it('loses a dish that comes back without its id, and could never be ordered', () => {
    const { products } = rebuildCart(empty, price([{ product: { ...pizza, id: null }, count: 1 }]));
    expect(products).toEqual({});
  });

  it('keeps variants, modifiers and combos, over any number of prices', () => {
    let cart = addToCart(empty, { product: pizza, feature: small, count: 2, modifiers: cheesy });
    cart = addToCart(cart, { product: pizza, feature: large });
    cart = addToCart(cart, { product: breakfast, kit: withPizza });
    const sent = spawnRequestItems(cart.products, '');
    // The large pizza was added without modifiers and still has cheese: variants of a product
    // share one line, and the line has one choice of modifiers.
    expect(sent).toMatchObject([
      { id: 'pizza', count: 2, feature_id: 'small', modifiers: { groups: { cheese: 1 } } },
      { id: 'pizza', count: 1, feature_id: 'large', modifiers: { groups: { cheese: 1 } } },
      {
        id: 'breakfast',
        count: 1,
        kit: { groups: { food: { id: 'pizza', modifiers: { groups: { cheese: 1 } } } } },
      },
    ]);

    // The second round starts from the cart that the first one has rebuilt, so a choice that got
    // lost on the way would show up there.
    for (const prices of [
      [1000, 550, 650],
      [1080, 590, 790],
    ]) {
      cart = rebuildCart(cart, answerTo(cart, prices));
      expect(spawnRequestItems(cart.products, '')).toMatchObject(sent);
      expect(cartRows(cart.products, '').map(({ product }) => product.amount)).toEqual(prices);
    }
    // The sum is the device's own, next to the backend's amounts: 2 × (450 + 90) + 1 × (500 + 90)
    // = 1670 for the pizzas, and 700 + 90 = 790 for the combo.
    expect(cart.products['pizza']).toMatchObject({ modifiers: cheesy, sum: 1670 });
    expect(cart.products['breakfast']).toMatchObject({ kit: withPizza, sum: 790 });
  });

  it('shows the new sum at once when the customer changes what was priced', () => {
    let cart = addToCart(empty, { product: breakfast, kit: withPizza });
    cart = rebuildCart(cart, answerTo(cart, [650]));
    const [row] = cartRows(cart.products, '');
    // The row's product still carries the amount of 650, which was told for one piece. After the
    // second piece it has to be dropped, and the sum falls back to 2 × 790 = 1580.
    cart = addToCart(cart, { product: row.product, feature: row.feature });
    expect(cartRows(cart.products, '')[0]).toMatchObject({
      count: 2,
      sum: 1580,
      product: { amount: undefined },
    });
  });

  it('has exactly what the backend says, and nothing that it left out', () => {
    const cart = addToCart(addToCart(empty, { product: pizza }), { product: breakfast });
    const stew = { id: 'stew', price: '90.50', quantity_min: 3 };
    const items = [
      { product: stew, count: 1, active: false, stock_count: 2, error_message: 'Осталось мало' },
      { product: { id: 'soup' }, count: 0, active: false },
      { count: 4 },
    ];
    // An item without a product makes no line. The soup's count of 0 becomes one step, as the cart
    // had none before, so the count is 1 + 1 = 2; without a price it adds nothing to the 90.5 of
    // the stew.
    const rebuilt = rebuildCart(cart, price(items));
    expect(Object.keys(rebuilt.products)).toEqual(['stew', 'soup']);
    expect(rebuilt).toMatchObject({ count: 2, sum: 90.5 });
    expect(rebuilt.products['stew'].product).toMatchObject({
      stock_count: '2',
      active: false,
      is_active: false,
      error_message: 'Осталось мало',
    });
  });

  it('keeps what was chosen where the answer names only products and prices', () => {
    const size = { ...pizza, id: 'small', name: 'Пицца 25 см' };
    let cart = addToCart(empty, { product: pizza, feature: small, modifiers: cheesy });
    cart = addToCart(cart, { product: pizza, feature: large, count: 2 });
    cart = addToCart(cart, { product: size, feature: small, modifiers: cheesy });
    cart = addToCart(cart, { product: breakfast, kit: withPizza });
    const item = (id: string, count?: number, name?: string) => ({
      product: { id, name, price: 480 },
      count,
    });
    const sent = spawnRequestItems(cart.products, '');
    const inTwo = [item('pizza', 1), item('pizza', 2)];
    const rest = [item('small', 1, '25 см'), item('breakfast', 1)];
    // Without a feature, two items for two known variants are matched by their place; without a
    // count, the variant's former one is taken. Both forms must therefore give back one small and
    // two large pizzas.
    for (const pizzas of [inTwo, [item('pizza'), item('pizza')]]) {
      const rebuilt = rebuildCart(cart, price([...pizzas, ...rest]));
      expect(spawnRequestItems(rebuilt.products, '')).toEqual(sent);
      // The price is the answer's, but the name stays the menu's, which is longer than the '25 см'
      // told here.
      expect(rebuilt.products['small'].product).toMatchObject({ name: 'Пицца 25 см', price: 480 });
    }
  });

  it('lets each present pay for one piece, whatever variants of its product there are', () => {
    const given = { ...pizza, external_id: 'till-pizza' };
    let cart = addToCart(empty, { product: given, feature: large, count: 2 });
    cart = addToCart(cart, { product: given, feature: small, count: 2 });
    const presents = [given, given, given, { external_id: 'till-tea' }];
    // Three presents match the pizza's external_id: the large row comes first and uses up two, the
    // small one gets the third. The tea matches no row.
    expect(cartRows(cart.products, '', presents).map((row) => row.presents)).toEqual([2, 1]);
  });

  it('has a product given for a promo code only while there is one', () => {
    const gift = { ...pizza, is_promotional: true };
    const { products } = addToCart(addToCart(empty, { product: pizza, cartAddSource: 1 }), { product: gift });
    // The gift has the same id as the pizza that was bought and yet a line of its own. It stays in
    // the cart without a code, and is left out only when rows or request items are made.
    expect(cartRows(products, '').map(({ product }) => product.promo_id)).toEqual(['']);
    expect(cartRows(products, 'GIFT').map(({ product }) => product.promo_id)).toEqual(['', 'pizzapromo']);
    expect(spawnRequestItems(products, 'GIFT').map((item) => item.cart_add_source)).toEqual([1, 8]);
    expect(cartViewRequestItems(products, '')).toMatchObject([
      { id: 'pizza', active: true, cart_add_source: 1 },
    ]);
  });

  it('can be ordered also where the backend writes nothing as null or as an empty list', () => {
    const before = addToCart(empty, { product: breakfast, kit: withPizza });
    const nothing = { modifiers: [], modifiers_info: [], kit: [], features: [], old_price: null };
    const kit_info = { groups: { food: null, drink: { id: null, modifiers: [] } } };
    const items = [
      { product: { ...nothing, id: 'tea', price: 100, kit_info: [] }, count: 1 },
      { product: { ...nothing, id: 'breakfast', price: 700, kit_info }, count: 1 },
    ];
    const cart = rebuildCart(before, price(items));
    // A null for the food group doesn't cancel the pizza with cheese chosen before: 100 + 700 + 90
    // = 890.
    expect(cart.sum).toBe(890);
    expect(spawnRequestItems(cart.products, '')).toMatchObject([
      { id: 'tea' },
      { id: 'breakfast', kit: { groups: { food: { id: 'pizza' } } } },
    ]);
  });
});
