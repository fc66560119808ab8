import { Catalogue } from '../../../../demo-backend/menu/catalogue.ts';
import { cafeMenu, fullStock } from '../../../../demo-backend/menu/menus.ts';
import { bakery } from '../../../../demo-backend/organizations/bakery.ts';
import { readCartItems } from '../../../../demo-backend/pricing/cart-request.ts';
import { priceCart } from '../../../../demo-backend/pricing/price-cart.ts';
import type { LocalCart } from '../../core/api/records/cart';
import type { ModifierSelection, ProductModel, ProductModifiers } from '../../core/api/records/product';
import { toKitSelection } from '../modifiers/kit-selection';
import { modifiersOf } from '../modifiers/modifier-selection';
import { apiToModel } from '../products/product-model';
import { cartRows } from './cart-rows';
import { type CartAddition, addToCart, removeFromCart } from './change-cart';
import { rebuildCart } from './rebuild-cart';
import { spawnRequestItems } from './request-items';

/** What comes over the network is text. */
const send = <Value>(value: Value) => JSON.parse(JSON.stringify(value)) as Value;

describe('the sums of the device and of the backend', () => {
  const { brand, venues } = bakery;
  const kitchen = { brand, venueIds: venues.map(({ id }) => id), stock: fullStock(cafeMenu) };
  const catalogue = new Catalogue(cafeMenu, kitchen, { venue: null, hour: 9 });
  const price = (items: object[]) =>
    priceCart(readCartItems(send(items)), { find: (id) => catalogue.find(id) });

  const products = Object.values(catalogue.everything())
    .flatMap((category) => Object.values(category.products))
    .map((product) => apiToModel(send(product)))
    .flatMap((product) => (product.children?.length ? product.children : [product]))
    .filter(({ is_active, available_today }) => is_active && available_today);

  /** The same customers at every run. */
  let seed = 1;
  const upTo = (limit: number) => {
    seed = (seed * 48271) % 2147483647;
    return seed % (limit + 1);
  };
  const oneOf = <Value>(list: readonly Value[]) => list[upTo(list.length - 1)];

  function choose({ single = [], groups = [] }: ProductModifiers = {}): ModifierSelection {
    return {
      single: Object.fromEntries(single.map(({ id, maxAmount }) => [id, upTo(Number(maxAmount))])),
      groups: Object.fromEntries(
        groups.map((group) => {
          const modifiers = modifiersOf(group);
          const chosen = oneOf(modifiers).id;
          return [group.id, Object.fromEntries(modifiers.map(({ id }) => [id, Number(id === chosen)]))];
        }),
      ),
    };
  }

  function order(product: ProductModel): CartAddition {
    const items = product.kit?.groups?.map((group) => {
      const item = oneOf(group.items);
      return [group.id, { ...apiToModel(item), comboModifiers: choose(item.modifiers) }] as const;
    });
    return {
      product,
      feature: product.features && oneOf(Object.values(product.features)),
      ...(product.modifiers && { modifiers: choose(product.modifiers) }),
      ...(items && { kit: toKitSelection(Object.fromEntries(items)) }),
    };
  }

  it('agree on every product of the menu, before and after the backend has priced them', () => {
    expect(products.length).toBeGreaterThan(40);
    for (let customer = 0; customer < 300; customer++) {
      let cart: LocalCart = { count: 0, sum: 0, products: {} };
      for (let tap = upTo(8) + 1; tap > 0; tap--) {
        const addition = order(oneOf(products));
        cart = addToCart(cart, addition);
        if (upTo(3) === 0) cart = addToCart(cart, addition);
        if (upTo(5) === 0) cart = removeFromCart(cart, { product: oneOf(products) });
      }
      for (const visit of ['first price', 'next price']) {
        const sent = spawnRequestItems(cart.products, '');
        const answer = price(sent);
        const where = `customer ${customer}, ${visit}`;
        expect(
          cartRows(cart.products, '').map(({ sum }) => sum),
          where,
        ).toEqual(answer.items.map(({ amount }) => amount));
        const rebuilt = rebuildCart(cart, send(answer.items));
        expect(rebuilt, where).toMatchObject({ sum: cart.sum, count: cart.count });
        cart = rebuilt;
      }
    }
  });
});
