/*
 * Runs the strict manner end to end over HTTP: the tests call operations as the app would and look
 * at the ids, sums, flags and page sizes that come back. Values from one answer go into the next
 * request, so a round trip fails if a number leads to the wrong name. The manner is set once for
 * all tests, while the data is reset and the customer logged in again before each of them.
 */
import assert from 'node:assert/strict';
import { before, beforeEach, test } from 'node:test';
import { organizations } from '../organizations/index.ts';
import { paths } from '../paths.ts';
import { base, call, control } from '../testing.ts';

const [cafe] = organizations;

before(() => control('settings', { manner: 'strict' }));
// The token is the device that `call` names by default, and the first organization is its default
// too. With another pair here, the calls below would not come from the device that logged in.
beforeEach(async () => {
  await control('reset', {});
  await control('login', { organizationId: cafe.id, token: 'phone', phone: '79001112233' });
});

interface Told {
  id: string | number;
  [field: string]: unknown;
}

const listOf = async (name: string, body = {}) => (await call<{ list: Told[] }>(name, body)).list;

test('an order can be placed with the ids that were given, and be repeated', async () => {
  const { sale_point_list } = await call<{ sale_point_list: Told[] }>('self-sale-point-list');
  const [{ id: salePoint }] = sale_point_list;
  await call('set-state', {
    items: { type: 'takeaway', city_id: 1, takeaway_physical_sale_point_id: salePoint, address_id: null },
  });
  assert.equal((await call('get-state')).takeaway_physical_sale_point_id, salePoint);

  const { category_list } = await call<{ category_list: Told[] }>('shop-root-category-list-page');
  const { product_list } = await call<{
    product_list: Record<
      string,
      Told & { modifiers: { single: Told[]; groups: (Told & { modifiers: Told[] })[] }; children: Told[] }
    >;
  }>('shop-product-list-page', { category_id: category_list[0].id });
  // Keys of digits are listed in ascending order, so this is the product with the lowest number,
  // which need not be the first in the menu.
  const [[key, latte]] = Object.entries(product_list);
  assert.deepEqual([typeof latte.id, latte.price], ['number', '290.00']);
  assert.equal(key, String(latte.id));

  const [size] = latte.children;
  const [syrup] = latte.modifiers.single;
  const items = [
    { id: size.id, count: 2, feature_id: '', modifiers: { single: { [syrup.id]: 1 }, groups: {} } },
  ];
  // Two at 290 make 580, still a number because `paymentAmount` has no form of its own, while
  // `price` is told as a text.
  const priced = await call('shop-calc-cart', { items });
  assert.deepEqual([priced.canOrder, priced.paymentAmount], [true, 580]);
  const placed = await call('shop-place-order', { items, payment_type: '100' });
  assert.equal(typeof placed.order_id, 'number');

  const [order] = await listOf('order-list');
  assert.deepEqual([order.id, order.type], [placed.order_id, 'takeaway']);
  const copy = await call<{ cart: { product: Told; modifiers: object }[] }>('copy-order', {
    order_id: order.id,
  });
  assert.equal(copy.cart[0].product.id, size.id);
  // Each latte has milk, whether it was chosen or not.
  const [milk] = latte.modifiers.groups;
  // Compared strictly, so a `revision` in these tables would fail the test; `many` adds none to
  // `counts`.
  assert.deepEqual(copy.cart[0].modifiers, {
    single: { [syrup.id]: 1 },
    groups: { [milk.id]: { [milk.modifiers[0].id]: 1 } },
  });
});

test('ids that were never given, or in another form, are refused by name', async (t) => {
  const log = t.mock.method(console, 'error', () => undefined);
  const [address] = await listOf('shop-shipping-address-list');
  // An id has to be a number that was handed out: '1' and '0' fail as texts, 5_000_000 lies beyond
  // the numbers given so far, and the key `milk` turns into NaN, which has no name.
  const requests: [string, unknown, string][] = [
    ['get-nearest-sale-point', { address_id: String(address.id) }, 'address_id'],
    ['get-nearest-sale-point', { address_id: 5_000_000 }, 'address_id'],
    ['push-notifications-read', { ids: ['day-8'] }, 'ids[0]'],
    ['set-state', { items: { showcase_id: '1' } }, 'items.showcase_id'],
    ['set-state', { items: { brand_id: '0' } }, 'items.brand_id'],
    ['shop-calc-cart', { items: [{ id: 1, modifiers: { single: { milk: 1 } } }] }, 'modifiers.single'],
  ];
  for (const [name, body, field] of requests) {
    // `call` insists on status 200, so a refusal needs a bare request.
    const response = await fetch(base + paths.proxy + name, {
      method: 'POST',
      headers: { OrganizationId: cafe.id, Authorization: 'phone' },
      body: JSON.stringify(body),
    });
    assert.equal(response.status, 400, field);
    const line = String(log.mock.calls.at(-1)?.arguments[0]);
    assert.ok(line.includes(name) && line.includes(field), line);
  }
});

test('a profile is told in a form of its own, and may come back in it', async () => {
  const told = await call('buyer-info');
  assert.ok('middle_name' in told);
  assert.ok(!('middle_name' in (await call('buyer-info'))), 'null once, then missing');

  // The birth date goes back with its ' 00:00:00', is cut to ten characters and gets it again in
  // the answer. The flag goes in as true and comes out as 1.
  const saved = await call('buyer-update', {
    ...told,
    email: 'Anna.S@Demo.Example',
    is_refused_receive_messages: true,
  });
  assert.deepEqual(
    [saved.email, saved.is_refused_receive_messages, saved.birth_date, saved.city_id],
    ['anna.s@demo.example', 1, '1994-04-12 00:00:00', 1],
  );
});

test('no page of the history is longer than five entries', async () => {
  // The limit is cut to 5 before the operation sees it, so the answer's own `limit` is 5 as well.
  const all = await call<{ list: Told[]; limit: number }>('purchase-list', { limit: 100_000 });
  assert.deepEqual([all.list.length, all.limit], [5, 5]);
  const next = await listOf('purchase-list', { offset: 5 });
  assert.notEqual(next[0].id, all.list[0].id);
});
