/*
 * Plays random customers against the demo backend to prove that the device and the backend reckon
 * the same sums. Each cart is filled by taps, sent as request items, priced by priceCart, and
 * merged again by rebuildCart. Rows are compared before the merge; total, count and request items
 * after it. The whole runs twice: with a backend that repeats the choice, and with one that
 * forgets it.
 */
import { Catalogue } from '../../../../demo-backend/menu/catalogue.ts';
import { cafeMenu, fullStock } from '../../../../demo-backend/menu/menus.ts';
import { bakery } from '../../../../demo-backend/organizations/bakery.ts';
import { readCartItems } from '../../../../demo-backend/pricing/cart-request.ts';
import { type PricedItem, priceCart } from '../../../../demo-backend/pricing/price-cart.ts';
import { type CalcCartItem, type LocalCart, readCalcCart } from '../../core/api/records/cart';
import {
  type ModifierSelection,
  type ProductModel,
  type ProductModifiers,
  readProduct,
} from '../../core/api/records/product';
import { toKitSelection } from '../modifiers/kit-selection';
import { cartRows } from './cart-rows';
import { type CartAddition, addToCart, removeFromCart } from './change-cart';
import { rebuildCart } from './rebuild-cart';
import { spawnRequestItems } from './request-items';

/** What comes over the network is text. */
const send = <Value>(value: Value) => JSON.parse(JSON.stringify(value)) as Value;

/** Many backends tell what a dish costs, and leave it to the app what was chosen with it. */
const forgetChoice = (item: PricedItem) => ({
  ...item,
  feature: null,
  product: {
    ...item.product,
    ...{ modifiers: null, modifiers_info: null, kit: null, kit_info: null, features: null },
  },
});

describe('the sums of the device and of the backend', () => {
  const { brand, venues } = bakery;
  const kitchen = { brand, venueIds: venues.map(({ id }) => id), stock: fullStock(cafeMenu) };
  const catalogue = new Catalogue(cafeMenu, kitchen, { venue: null, hour: 9 });

  // A product with children is replaced by them, and what can't be had today is left out.
  const products = Object.values(catalogue.everything())
    .flatMap((category) => Object.values(category.products))
    .map((product) => readProduct(send(product)))
    .flatMap((product) => product.children ?? [product])
    .filter(({ is_active, available_today }) => is_active && available_today);

  /** The same customers at every run. */
  let seed = 1;
  // Gives a whole number from 0 to limit, the limit included. The next seed depends only on the
  // last one, so an added or moved call changes the customers that follow. The first call,
  // upTo(8), makes the seed 48271 and returns 48271 % 9 = 4: the first customer taps five times.
  const upTo = (limit: number) => {
    seed = (seed * 48271) % 2147483647;
    return seed % (limit + 1);
  };
  const oneOf = <Value>(list: readonly Value[]) => list[upTo(list.length - 1)];

  function choose({ single, groups }: ProductModifiers): ModifierSelection {
    return {
      single: Object.fromEntries(single.map(({ id, maxAmount = 0 }) => [id, upTo(maxAmount)])),
      groups: Object.fromEntries(
        groups.map(({ id, modifiers, minAmount = 1 }) => {
          const chosen = oneOf(modifiers);
          // One modifier takes the whole minimum of its group, and at least 1 even where the
          // minimum is 0; the others are written as 0. With a minimum of 3, the chosen one counts
          // 3.
          const counts = modifiers.map((one) => [one.id, one === chosen ? Math.max(minAmount, 1) : 0]);
          return [id, Object.fromEntries(counts) as Record<string, number>];
        }),
      ),
    };
  }

  function order(product: ProductModel): CartAddition {
    const items = product.kit?.groups.map((group) => {
      const item = oneOf(group.items);
      return [group.id, { ...item, comboModifiers: item.modifiers && choose(item.modifiers) }] as const;
    });
    return {
      product,
      feature: product.features && oneOf(Object.values(product.features)),
      ...(product.modifiers && { modifiers: choose(product.modifiers) }),
      ...(items && { kit: toKitSelection(Object.fromEntries(items)) }),
    };
  }

  it.each([
    ['repeats what was chosen', (item: PricedItem): object => item],
    ['leaves that to the app', forgetChoice],
  ])('agree on every product of the menu, with a backend that %s', (_, tell) => {
    const price = (items: object[]) => {
      // The amounts are taken from the backend's cart itself, before tell removes anything from
      // the items.
      const cart = priceCart(readCartItems(send(items)), { find: (id) => catalogue.find(id) });
      const told = readCalcCart(send({ ...cart, items: cart.items.map(tell) }));
      return { amounts: cart.items.map(({ amount }) => amount), items: told.items as CalcCartItem[] };
    };
    // Without this, an almost empty menu would let the test pass while checking next to nothing.
    expect(products.length).toBeGreaterThan(40);
    for (let customer = 0; customer < 100; customer++) {
      let cart: LocalCart = { count: 0, sum: 0, products: {} };
      for (let tap = upTo(8) + 1; tap > 0; tap--) {
        const addition = order(oneOf(products));
        cart = addToCart(cart, addition);
        // One tap in four is repeated, which raises the count of the same choice. One in six is
        // followed by removing a random product, which need not be in the cart.
        if (upTo(3) === 0) cart = addToCart(cart, addition);
        if (upTo(5) === 0) cart = removeFromCart(cart, { product: oneOf(products) });
      }
      const ordered = spawnRequestItems(cart.products, '');
      // The second visit prices the rebuilt cart, so whatever the first merge had bent would lead
      // to other sums here.
      for (const visit of ['first price', 'next price']) {
        const { amounts, items } = price(spawnRequestItems(cart.products, ''));
        const where = `customer ${customer}, ${visit}`;
        expect(
          cartRows(cart.products, '').map(({ sum }) => sum),
          where,
        ).toEqual(amounts);
        const rebuilt = rebuildCart(cart, items);
        expect(rebuilt, where).toMatchObject({ sum: cart.sum, count: cart.count });
        expect(spawnRequestItems(rebuilt.products, ''), where).toEqual(ordered);
        cart = rebuilt;
      }
    }
  });
});
