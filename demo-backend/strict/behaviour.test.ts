import assert from 'node:assert/strict';
import { beforeEach, test } from 'node:test';
import { setTimeout as wait } from 'node:timers/promises';
import { organizations } from '../organizations/index.ts';
import { pizza } from '../organizations/pizza.ts';
import { call, control, world } from '../testing.ts';

const [cafe] = organizations;
const device = { organizationId: cafe.id, token: 'phone' };

world.manner = 'strict';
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

const orders = async () =>
  (await call<{ data: ActiveOrder[] }>('shop-active-orders')).data.map(({ order_id, order_status }) => [
    order_id,
    order_status,
  ]);

test('an order stands on the list before its payment has ended, and stays there when it is cancelled', async () => {
  world.bankNewsMs = [50, 51];
  const items = [{ id: world.idForApps('donut'), count: 1 }];
  const place = () => call('shop-place-order', { items, payment_type: '200' });
  const pay = (paymentId: string, isPaid: boolean) => control('payment', { paymentId, isPaid });
  const status = async (payment_id: string) => {
    const { status, error_description } = await call('acquiring-payment-status', { payment_id });
    return status ?? error_description;
  };

  const declined = await place();
  await pay(declined.payment_id, false);
  await wait(100);
  const paid = await place();
  assert.deepEqual(await orders(), [
    [paid.order_id, 'created'],
    [declined.order_id, 'cancelled'],
  ]);
  await pay(paid.payment_id, true);
  assert.deepEqual(
    [await status(paid.payment_id), await status(paid.payment_id), await status(declined.payment_id)],
    ['Платёж не найден', 1, 4],
  );
  // The money is on its way: another order takes nothing back.
  const more = await place();
  await wait(100);
  assert.deepEqual([await status(paid.payment_id), (await orders()).length], [2, 3]);
  assert.equal((await orders())[0][0], more.order_id);
});

test('a shop whose orders nobody follows says so at the start', async () => {
  const ask = (name: string) => call(name, {}, 'phone', pizza.id);
  const { shop_settings } = await ask('app-start');
  const { success } = await ask('shop-active-orders');
  assert.deepEqual([Boolean(shop_settings['is_active_order_enabled']), success], [false, false]);
});
