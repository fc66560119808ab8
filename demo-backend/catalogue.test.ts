/*
 * Checks the menu through the backend's answers: which categories and products appear for a time,
 * a café or a search, and whether the products are complete enough to show and order. The first
 * two tests ask for single pages, and the first also changes the session to see it used when the
 * request leaves a value out. The last walks through the showcases of all organisations, so new
 * menu data is covered without a new test.
 */
import assert from 'node:assert/strict';
import { beforeEach, test } from 'node:test';
import type { ProductData } from './menu/product-data.ts';
import { modifiersOf } from './menu/product.ts';
import { organizations } from './organizations/index.ts';
import { base, call, control } from './testing.ts';

beforeEach(() => control('reset', {}));

interface Page {
  category_list: { id: string }[];
  product_list: Record<string, ProductData>;
}
type Showcase = Record<string, { products?: Record<string, ProductData> }>;

const idsOf = (list: { id: string }[]) => list.map(({ id }) => id);

test('the menu follows the time and the café, of the request or else of the session', async () => {
  // Passing null leaves the time to the session, which the third check relies on.
  const hasBreakfast = async (order_time: string | null) =>
    idsOf((await call<Page>('shop-root-category-list-page', { order_time })).category_list).includes(
      'breakfasts',
    );
  assert.equal(await hasBreakfast('2024-3-7 9:05'), true);
  assert.equal(await hasBreakfast('2024-3-7 12:00'), false);
  // The time has no zone and is meant as UTC: 05:00 there is 08:00 in Moscow, within breakfast
  // hours.
  const eightInMoscow = { delivery_date: '2024-03-07T05:00:00', is_nearest_delivery_time: false };
  await call('set-state', { items: eightInMoscow });
  assert.equal(await hasBreakfast(null), true);

  const bakes = async (physical_sale_point_id: string | null) =>
    'baguette' in
    (await call<Page>('shop-product-list-page', { category_id: 'bakery', physical_sale_point_id }))
      .product_list;
  assert.equal(await bakes('pokrovka'), true);
  assert.equal(await bakes('tverskaya'), false);
  // From here the café comes from the session, and the null below must give the same result as
  // naming `tverskaya`.
  await call('set-state', { items: { type: 'takeaway', takeaway_physical_sale_point_id: 'tverskaya' } });
  assert.equal(await bakes(null), false);
});

test('a search finds parts of names in any letter case, in the whole showcase', async () => {
  // The leading space and the capitals are deliberate parts of the case: both have to be ignored
  // for the salads to be found.
  const found = await call<Page>('shop-product-search-list-page', { product_name: ' САЛ' });
  assert.deepEqual(idsOf(found.category_list), ['salads']);
  assert.deepEqual(Object.keys(found.product_list), ['salad', 'greek']);
});

test('every product of every showcase can be drawn, told from all others, and chosen with what it requires', async () => {
  for (const { id: organization, brand, showcaseMenus } of organizations) {
    // Null asks without naming a showcase; the keys then add the named ones.
    for (const product_showcase_id of [null, ...Object.keys(showcaseMenus)]) {
      const answer = await call<Showcase>(
        'product-list-no-auth-hierarchical',
        { product_showcase_id, order_time: '2024-3-7 9:05' },
        'phone',
        organization,
      );
      const products = Object.values(answer).flatMap(({ products }) => Object.values(products ?? {}));
      // Children are sold under their own ids, so they join the list and have to be unique along
      // with their parents.
      const sold = products.flatMap((product) => [product, ...Object.values(product.children ?? {})]);
      assert.equal(new Set(sold.map(({ id }) => id)).size, sold.length, brand.name);
      for (const { id, description, images_url, modifiers, kit } of sold) {
        // Maps with such keys would lose the menu's order.
        assert.ok(!/^\d+$/.test(id) && description && images_url?.length, id);
        // A group must allow at least one choice and no fewer than it requires: a minimum of 2
        // with a maximum of 1 fails, and so does 0 with 0. A missing amount becomes NaN and fails
        // as well.
        for (const group of modifiers?.groups ?? [])
          assert.ok(Number(group.maxAmount) >= Math.max(1, Number(group.minAmount)), id);
        for (const { maxAmount } of modifiersOf(modifiers ?? {})) assert.ok(Number(maxAmount) > 0, id);
        for (const group of kit?.groups ?? []) assert.ok(group.items.length > 0, id);
      }
    }
  }
  const { product_list } = await call<Page>('shop-product-list-page', { category_id: 'desserts' });
  const picture = await fetch(`${base}/images/400x400.jpg/${String(product_list.cake.image_url)}`);
  // A `<path` in the reply shows that a drawing came back and not just an empty frame or an error
  // text.
  assert.match(await picture.text(), /<path/);
});
