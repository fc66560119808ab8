/*
 * Calls the backend in its strict manner, through the same operations that the app uses, and
 * checks what differs over time or from shop to shop: orders around a payment, hours and the
 * settings told at the start. The control calls play the part of the outside world, such as the
 * customer's login and the bank's decision. World, organisations and ids are shared by the tests,
 * so a reset and a new login come before each of them.
 */
import assert from 'node:assert/strict';
import { beforeEach, test } from 'node:test';
import type { DayCode, WorkingHours } from '../../src/app/core/api/records/sale-point.ts';
import { organizations } from '../organizations/index.ts';
import { pizza } from '../organizations/pizza.ts';
import { workingHours } from '../organizations/venue.ts';
import { call, control, world } from '../testing.ts';
import { retell } from './hours.ts';

const [cafe] = organizations;
const device = { organizationId: cafe.id, token: 'phone' };

// Set once on loading and not again in beforeEach, so it has to outlast the resets.
world.manner = 'strict';
// The reset has to come first, since the order test compares the whole list and one order left
// over would break it. The takeaway point is written straight into the session, which saves the
// calls that would choose it.
beforeEach(async () => {
  await control('reset', {});
  await control('login', { ...device, phone: '79001112233' });
  Object.assign(world.session(cafe.id, device.token).state, {
    type: 'takeaway',
    takeaway_physical_sale_point_id: cafe.venues[0].id,
  });
});

interface ActiveOrder {
  order_id: string;
  order_status: string;
}

/**
 * Keeps the sequence of the answer, because the test also checks that the newest order comes
 * first.
 */
const orders = async () =>
  (await call<{ data: ActiveOrder[] }>('shop-active-orders')).data.map(({ order_id, order_status }) => [
    order_id,
    order_status,
  ]);

test('an order stands on the list before its payment has ended, and stays there when it is cancelled', async (t) => {
  // With a mocked clock the bank's news arrives when hearNews is called and not before, so the
  // test can look at the time between payment and news.
  t.mock.timers.enable({ apis: ['setTimeout'] });
  const hearNews = () => t.mock.timers.tick(world.bankNewsMs[1]);
  const items = [{ id: world.ids.numberOf('donut'), count: 1 }];
  const place = () => call('shop-place-order', { items, payment_type: '200' });
  const pay = (paymentId: string, isPaid: boolean) => control('payment', { paymentId, isPaid });
  // A refused question has no status, so its error text takes that place and can be compared in
  // the same list.
  const status = async (payment_id: string) => {
    const { status, error_description } = await call('acquiring-payment-status', { payment_id });
    return status ?? error_description;
  };

  const declined = await place();
  await pay(declined.payment_id, false);
  hearNews();
  const paid = await place();
  // The second order is on the list although nobody has paid for it yet, and the cancelled one
  // stays below it.
  assert.deepEqual(await orders(), [
    [paid.order_id, 'created'],
    [declined.order_id, 'cancelled'],
  ]);
  await pay(paid.payment_id, true);
  // The questions run one after another, and their order matters: the first about the new payment
  // finds nothing, the second gets 1. The declined payment, whose news has come, answers 4 at
  // once.
  assert.deepEqual(
    [await status(paid.payment_id), await status(paid.payment_id), await status(declined.payment_id)],
    ['Платёж не найден', 1, 4],
  );
  // The money is on its way: another order takes nothing back.
  const more = await place();
  hearNews();
  // The status moves from 1 to 2 with the news, and the three orders include the cancelled one.
  assert.deepEqual([await status(paid.payment_id), (await orders()).length], [2, 3]);
  assert.equal((await orders())[0][0], more.order_id);
});

test('a shop whose orders nobody follows says so at the start', async () => {
  const ask = (name: string) => call(name, {}, 'phone', pizza.id);
  const { shop_settings } = await ask('app-start');
  const { success } = await ask('shop-active-orders');
  assert.deepEqual([Boolean(shop_settings['is_active_order_enabled']), success], [false, false]);
});

test('a café keeps its hours in every way of telling them, but for the day on which it closes early', async () => {
  // Two spans in a day are told as lists with the later one first. A span over midnight is cut in
  // two: 12:00-02:00 becomes 12:00-23:59 and 00:00-02:00.
  const told = retell(workingHours({ hours: '09:00-14:00,15:00-21:00', weekendHours: '12:00-02:00' }));
  const on = (day: DayCode) => [
    told.time_start_hours?.[day],
    told.time_end_hours?.[day],
    told.time_end_minutes?.[day],
  ];
  assert.deepEqual(on('mon'), [
    ['15', '09'],
    ['21', '14'],
    ['00', '00'],
  ]);
  assert.deepEqual(on('sat'), [
    ['12', '00'],
    ['23', '02'],
    ['59', '00'],
  ]);
  const always = retell(workingHours({ hours: '--' }));
  assert.deepEqual([Object.keys(always.in_work ?? {}).length, always.time_start_hours], [7, {}]);

  const [{ id }] = cafe.venues;
  const { order_time } = await call<{ order_time: WorkingHours }>('sale-point-order-time', {
    physical_sale_point_id: world.ids.numberOf(id),
  });
  // The comparison with a plain text counts a day just when its closing hour is told as such, not
  // as a list.
  assert.equal(Object.values(order_time.time_end_hours ?? {}).filter((hour) => hour === '20').length, 1);
});

test('what the start tells is gone at the next one, and nothing that an order needs is among it', async () => {
  const start = async () => Object.keys((await call('app-start')).shop_settings);
  // Two starts in a row differ in what they tell. Sorting by the number of fields frees the test
  // from knowing which of them is the shorter one.
  const [bare, full] = [await start(), await start()].sort((one, other) => one.length - other.length);
  const gone = full.filter((field) => !bare.includes(field));
  for (const field of ['sale_points', 'order_and_payment_types_tree']) assert.ok(gone.includes(field), field);
  for (const field of ['payment_types', 'interval_settings', 'delivery_time_from'])
    assert.ok(bare.includes(field), field);
});
