/*
 * Checks the demo backend's orders from the cart to the bill: prices, stock, online payments,
 * delivery, shared tables, repeated orders and a lost answer. The tests act as the app through
 * `call`, and bring about what happens around it, such as a payment, a closed table or a clock
 * that moves on, through `control`. The backend keeps its state from one call to the next, so the
 * order of steps within a test matters, and `beforeEach` starts afresh between tests.
 */
import assert from 'node:assert/strict';
import { beforeEach, test } from 'node:test';
import type { Device } from './control.ts';
import { organizations } from './organizations/index.ts';
import { base, call, control } from './testing.ts';

/**
 * Taken by position, with the second organization passed over: reordering `organizations` would
 * run these tests against other menus and settings.
 */
const [cafe, , grill, pizza] = organizations.map(({ id }) => id);
const anna = '79001112233';
const phone: Device = { organizationId: cafe, token: 'phone' };

/**
 * An online payment goes on either at `payment_url` or in a widget fed by `payment_options`, so
 * both are optional.
 */
interface Placed {
  success: boolean;
  error_description?: string;
  order_id: string;
  payment_id: string;
  payment_url?: string;
  payment_options?: { invoiceId: string };
  payment_amount: number;
  continue_payment: boolean;
}
interface Priced {
  items: { product_id: string; active: boolean; feature: { feature_id: string } }[];
  errorMessages: string[];
  paymentAmount: number;
  canOrder: boolean;
  maxWriteOffBonus: number;
}
interface ActiveOrder {
  order_id: string;
  payment_amount: number;
}

const donut = { id: 'donut', count: 1 };
/**
 * Two of these come to 700, oat milk included; the sums expected below build on that.
 */
const latte = { id: 'latte-350', count: 2, modifiers: { single: {}, groups: { 'milk-oat': 1 } } };

/**
 * `body` is spread last, so a test that pays online replaces the '100' with its own
 * `payment_type`.
 */
const place = (body: object, organization = cafe) =>
  call<Placed>('shop-place-order', { payment_type: '100', ...body }, 'phone', organization);
const calculate = (body: object) => call<Priced>('shop-calc-cart', body);
const activeOrders = async (organization = cafe) =>
  (await call<{ data: ActiveOrder[] }>('shop-active-orders', {}, 'phone', organization)).data;

// Without the reset, the stock, bonuses and codes that one test uses up would change the sums in
// the next. It comes before the logins so that they start from the fresh state.
beforeEach(async () => {
  await control('reset', {});
  for (const organizationId of [cafe, grill, pizza]) {
    await control('login', { organizationId, token: 'phone', phone: anna });
    const [venue] = organizations.find(({ id }) => id === organizationId)!.venues;
    // The address is stored although the type is takeaway: `set-state` keeps the keys that a later
    // write leaves out, so the courier test can switch to delivery by sending `type` alone.
    const items = { type: 'takeaway', takeaway_physical_sale_point_id: venue.id, address_id: 'anna-home' };
    await call('set-state', { items }, 'phone', organizationId);
  }
});

test('an order costs what the cart said, and uses up stock, bonuses, presents and one-time codes', async () => {
  const order = {
    items: [latte, { id: 'present-croissant', count: 1 }, { id: 'cheesecake', count: 2 }],
    promocodeText: 'привет',
    writeOffType: 'fix',
  };
  // Read before the order is placed, because the check below compares balances instead of relying
  // on a fixed sum.
  const before = await control('session', phone);
  // The bonuses are named `writeOffBonus` for the cart and `write_off_bonus` for the order, which
  // is why the shared `order` leaves them out.
  const priced = await calculate({ ...order, writeOffBonus: 100 });
  const { order_id, payment_amount } = await place({ ...order, write_off_bonus: 100 });
  // 2 × 350 and 2 × 360 without the presented croissant; 200 for the code, 100 bonuses.
  assert.deepEqual([priced.paymentAmount, payment_amount], [1120, 1120]);
  assert.deepEqual(
    (await activeOrders()).map((entry) => [entry.order_id, entry.payment_amount]),
    [[order_id, 1120]],
  );
  // A missing customer fails here instead of passing unnoticed: the left side would be undefined
  // and the right side at least a number.
  assert.equal((await control('session', phone)).customer?.balance, (before.customer?.balance ?? 0) - 100);

  // The same cart once more: the first order took both cheesecakes, so that entry is now inactive.
  const again = await calculate(order);
  assert.deepEqual(
    again.items.map(({ active }) => active),
    [true, true, false],
  );
  assert.ok(again.errorMessages.includes('Вы уже использовали этот промокод'));
  // The cart still answers with prices beside its error, while placing is refused outright. Just
  // the latte is sent, so that the sold-out cheesecake cannot be the reason for the refusal.
  const refused = await place({ ...order, items: [latte] });
  assert.equal(refused.error_description, 'Вы уже использовали этот промокод');
  const { list } = await call<{ list: { id: string }[] }>('gift-list');
  assert.deepEqual(
    list.map(({ id }) => id),
    ['present-lemonade', 'present-donut'],
  );
});

test('a present leaves the same dish on the menu to be ordered and paid for, and is not ordered alone', async () => {
  const offer = async (id: string) => {
    const { paymentAmount, canOrder } = await calculate({ items: [{ id, count: 1 }] });
    return [paymentAmount, canOrder];
  };
  assert.deepEqual(await offer('croissant'), [210, true]);
  assert.deepEqual(await offer('present-croissant'), [0, false]);
});

test('an order that is paid online exists from the payment on, and only the latest try can be paid', async () => {
  const status = async (payment_id: string) =>
    (await call<{ status: number }>('acquiring-payment-status', { payment_id })).status;
  const check = async (payment_id: string) =>
    (await call<{ status: string }>('check-payment-status', { payment_id })).status;
  const online = { items: [donut], payment_type: '200', allowCardBinding: true };

  // Placed before `paid` on purpose: the second try is what makes this one out of date.
  const left = await place(online);
  const paid = await place(online);
  // `\s` also matches a no-break space before the currency sign. Without a `payment_url`,
  // `fetch('')` rejects and the test fails.
  assert.match(await (await fetch(paid.payment_url ?? '')).text(), /Оплатить 150\s₽/);
  assert.deepEqual(
    [paid.continue_payment, await status(paid.payment_id), await activeOrders()],
    [true, 1, []],
  );
  // Money for the outdated try creates no order: its status becomes 4, where the latest try showed
  // 1 before payment and shows 2 after it.
  await control('payment', { paymentId: left.payment_id, isPaid: true });
  assert.deepEqual([await status(left.payment_id), await activeOrders()], [4, []]);

  await control('payment', { paymentId: paid.payment_id, isPaid: true });
  // The two checks differ for a while: the acquirer's status is 2 at once, but
  // `check-payment-status` says 'wait' until the clock has moved on by 0.1 minutes, that is six
  // seconds.
  assert.deepEqual([await status(paid.payment_id), await check(paid.payment_id)], [2, 'wait']);
  await control('settings', { clockShiftMinutes: 0.1 });
  assert.equal(await check(paid.payment_id), 'success');
  assert.deepEqual(
    (await activeOrders()).map(({ order_id }) => order_id),
    [paid.order_id],
  );
  assert.equal((await control('session', phone)).customer?.cards.length, 2, 'the card was saved');

  const registration = await call('acquiring-card-registration-url', { acquiring_id: 'demo-acquiring' });
  // Registering a card is completed like a payment, by its `payment_id`; the new card is then
  // expected last in the list.
  await control('payment', { paymentId: registration.payment_id, isPaid: true });
  const { data } = await call<{ data: { acquiring_card_id: string }[] }>('acquiring-client-buyer-card-list', {
    acquiring_id: 'demo-acquiring',
  });
  // The bank's page gives the app this id to find the card by.
  assert.equal(data.at(-1)?.acquiring_card_id, `acquirer-${String(registration.payment_id)}`);

  // With a saved card there is nothing left for the guest to do, so `continue_payment` is false
  // here and true for the try above.
  const charged = await place({ ...online, card_id: 'card-mir' });
  assert.equal(charged.continue_payment, false);
  const inWidget = await place({ ...online, items: [{ id: 'lemonade', count: 1 }] }, pizza);
  assert.equal(inWidget.payment_options?.invoiceId, inWidget.payment_id);
});

test('a courier who wants more is refused once; the confirmation then tells the new price', async () => {
  await call('set-state', { items: { type: 'delivery' } }, 'phone', grill);
  const order = { items: [{ id: 'steak', count: 1 }] };
  // A function, because the price is asked for before and after the refusal; the refused attempt
  // in between is what raises it.
  const confirm = async () =>
    (await call<Priced>('shop-order-confirmation', order, 'phone', grill)).paymentAmount;
  const first = await confirm();
  assert.match((await place(order, grill)).error_description ?? '', /^Вариант доставки больше не актуален/);
  const second = await confirm();
  assert.ok(second > first);
  assert.equal((await place(order, grill)).payment_amount, second);
});

test('a table collects its orders on one bill, which ends with the table', async () => {
  // The table is kept in the session, so the orders that follow need not name it.
  await call('register-table', { code_qr: 'T5' });
  const { order_id } = await place({ items: [latte] });
  // Tried before the valid edit: had the wrong id been accepted, the donut would show up twice in
  // the bill below.
  assert.equal((await call('shop-edit-order', { order_id: 'other', items: [donut] })).success, false);
  assert.equal((await call('shop-edit-order', { order_id, items: [donut] })).success, true);
  const { items } = await call<{ items: { price: number; quantity: number }[] }>('get-order', { order_id });
  assert.deepEqual(
    items.map(({ price, quantity }) => [price, quantity]),
    [
      [350, 2],
      [150, 1],
    ],
  );
  // An hour later the bill still stands in the list, at 2 × 350 + 150 = 850; closing the table is
  // what removes it.
  await control('settings', { clockShiftMinutes: 60 });
  assert.equal((await activeOrders())[0].payment_amount, 850);
  await control('table', { ...phone, do: 'close' });
  assert.deepEqual(await activeOrders(), []);
});

test('two guests at one table order on one bill, which stands on the list of both', async () => {
  const konstantin: Device = { organizationId: cafe, token: 'other phone' };
  await control('login', { ...konstantin, phone: '79002223344' });
  // The first scan creates the table and the second finds it in the other session, so both
  // sessions hold the same object and see one bill. `sitDown` does this where the organization
  // keeps one bill per table.
  for (const { token } of [phone, konstantin]) await call('register-table', { code_qr: 'T5' }, token);
  const order = (token: string) =>
    call<Placed>('shop-place-order', { payment_type: '100', items: [donut] }, token);

  const { order_id } = await order('phone');
  assert.equal((await order('other phone')).order_id, order_id);
  const bill = await call<{ items: unknown[] }>('get-order', { order_id }, 'other phone');
  assert.equal(bill.items.length, 2);
  for (const { token } of [phone, konstantin]) {
    const { data } = await call<{ data: ActiveOrder[] }>('shop-active-orders', {}, token);
    assert.deepEqual([data.length, data[0].order_id, data[0].payment_amount], [1, order_id, 300]);
  }
  assert.equal((await control('tables', { organizationId: cafe })).length, 1);

  // Closed through the second guest and read back through the first, to show that the table ends
  // for both.
  await control('table', { ...konstantin, do: 'close' });
  const { open } = await call<{ open: boolean }>('get-table-status', { order_id });
  assert.deepEqual([open, await activeOrders()], [false, []]);
});

test('whoever sits down where the bill is paid begins one of his own', async () => {
  await call('register-table', { code_qr: 'T5' });
  const { order_id } = await place({ items: [latte] });
  await control('table', { ...phone, do: 'pay' });
  const next: Device = { organizationId: cafe, token: 'other phone' };
  await control('login', { ...next, phone: '79002223344' });
  // The first guest's session still holds table-5, but `sitDown` passes over other sessions whose
  // table is paid, so this one starts with a null bill.
  await call('register-table', { code_qr: 'T5' }, next.token);
  const order = { payment_type: '100', items: [donut] };
  const placed = await call<Placed>('shop-place-order', order, next.token);
  assert.notEqual(placed.order_id, order_id);
});

test('an old order can be repeated with its variants, and what is gone is told', async () => {
  await place({
    items: [latte, { id: 'filter', count: 1, feature_id: 'bean-kenya' }, { id: 'cheesecake', count: 2 }],
  });
  // If the order had been refused, the list would be empty and this destructuring would throw.
  const [{ order_id }] = await activeOrders();
  const copy = await call<{
    cart: { product: { id: string }; feature_id: string; count: number; modifiers: unknown }[];
    skippedProducts: string[];
  }>('copy-order', { order_id });
  assert.deepEqual(
    copy.cart.map(({ product, feature_id, count }) => [product.id, feature_id, count]),
    [
      ['latte-350', '', 2],
      ['filter', 'bean-kenya', 1],
    ],
  );
  // Sent with 'milk-oat' directly under `groups`, and returned with it nested under its group,
  // `milk`.
  assert.deepEqual(copy.cart[0].modifiers, { single: {}, groups: { milk: { 'milk-oat': 1 } } });
  assert.deepEqual(copy.skippedProducts, ['cheesecake']);
});

test('a lost answer leaves the order where it is', async () => {
  // `isDone` lets the order go through although the answer is a 502, and `times: 1` leaves later
  // calls alone.
  await control('faults', {
    faults: [{ operation: 'shop-place-order', status: 502, isDone: true, times: 1 }],
  });
  // Sent with `fetch` to read the HTTP status itself. The headers must name the same organization
  // and token that `activeOrders` asks for.
  const lost = await fetch(`${base}/shop-place-order`, {
    method: 'POST',
    headers: { OrganizationId: cafe, Authorization: 'phone' },
    body: JSON.stringify({ items: [donut], payment_type: '100' }),
  });
  assert.deepEqual([lost.status, (await activeOrders()).length], [502, 1]);
});
