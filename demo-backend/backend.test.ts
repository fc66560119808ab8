/*
 * Drives the demo backend over HTTP and checks what an app would see: sessions, refusals, login,
 * registration, orders, the till, faults and the first page. Requests go through `call`, while
 * `control` sets up what a customer can't: it shifts the clock, plants faults, reads messages and
 * logs people in. The state lives in the backend between requests, so the steps inside a test
 * depend on their order, and the reset before each test keeps one from leaking into the next.
 */
import assert from 'node:assert/strict';
import { beforeEach, test } from 'node:test';
import type { Device } from './control.ts';
import { organizations } from './organizations/index.ts';
import { paths } from './paths.ts';
import { base, call, control } from './testing.ts';

/**
 * The first two organisations in the list; the session test needs them to differ. `cafe` must also
 * be the one `call` uses by default, since state set without naming an organisation is read back
 * under it.
 */
const [cafe, bakery] = organizations.map(({ id }) => id);
const anna = '79001112233';

beforeEach(() => control('reset', {}));

/** Asks for a code and reads it from the message, as a person would. */
async function requestCode(phone: string, device = 'phone') {
  const { data } = await call(
    'send-login-confirmation-code',
    { type: 'phone', phone, captchaToken: '' },
    device,
  );
  // Takes the first message listed for this phone. It has to belong to the code just asked for,
  // even if the same phone asked earlier, as happens in the login test.
  const [message] = await control('messages', { to: phone });
  // The keys are those of a login body, so tests can pass the result straight to `login` or spread
  // it into `registration`.
  return { codeId: (data as { codeId: string }).codeId, code: message.code ?? '', type: 'phone', phone };
}

test('a session belongs to one device in one organisation', async () => {
  await call('set-state', { items: { city_id: '1', type: 'delivery' } });
  // A null is stored as a value and the other items stay: the state read below still has `city_id`
  // and shows `type` as null.
  await call('set-state', { items: { type: null } });
  const read = async (device: string, organization: string): Promise<unknown> => {
    const response = await fetch(`${base}${paths.proxy}get-state`, {
      headers: { OrganizationId: organization, Authorization: device },
    });
    return response.json();
  };
  // The session is picked by organisation and token together: changing either one gives an empty
  // state.
  assert.deepEqual(await read('phone', cafe), { success: true, city_id: '1', type: null });
  assert.deepEqual(await read('other phone', cafe), { success: true });
  assert.deepEqual(await read('phone', bakery), { success: true });
});

test('wrong input is refused with a text and leaves the backend alive', async () => {
  // `toString` and `__proto__` are names that plain objects inherit, so a lookup without an
  // own-property check would find something under them.
  const requests: [string, unknown][] = [
    ['set-state', '{"items'],
    ['set-state', 'null'],
    ['set-state', '[]'],
    ['set-state', { items: 'all' }],
    ['login', { codeId: { $ne: 1 }, code: 1 }],
    ['send-login-confirmation-code', { phone: '12' }],
    ['registration', { children: 5 }],
    ['content-item', { id: '__proto__' }],
    ['toString', {}],
    ['no-such-operation', {}],
  ];
  for (const [name, body] of requests) {
    const answer = await call(name, body);
    assert.equal(answer.success, false, `${name} ${JSON.stringify(body)}`);
    assert.ok(answer.error_description, name);
  }
  // A normal request after all the bad ones shows that the server is still answering.
  assert.equal((await call('app-start')).success, true);
});

test('a known customer gets in with the code from the message, and only with it', async () => {
  const login = await requestCode(anna);
  // Guarantees a wrong code even if the real one happens to be 111.
  const wrong = login.code === '111' ? '112' : '111';
  assert.equal((await call('login', { ...login, code: wrong })).success, false);
  assert.equal((await call('buyer-info')).success, false);

  // Six minutes later the correct code is refused too, so this failure is about time and not about
  // the digits.
  await control('settings', { clockShiftMinutes: 6 });
  assert.equal((await call('login', login)).success, false, 'expired');

  assert.equal((await call('login', await requestCode(anna))).success, true);
  assert.equal((await call('buyer-info')).phone, anna);
  assert.equal((await call('buyer-info', {}, 'other phone')).success, false);
  await call('logout');
  assert.equal((await call('buyer-info')).success, false);
});

test('the code of a new customer serves the login and then the registration', async () => {
  const login = await requestCode('79998887766');
  assert.equal((await call('login', login)).registration_required, true);
  // A refused registration must not use up the code: the next line registers with the same one.
  assert.equal((await call('registration', { ...login, referral_code: 'нет такого' })).success, false);
  const { bonus_amount } = await call('registration', { ...login, name: 'Иван' });
  const page = await call('main-page');
  assert.equal(page.name, 'Иван');
  assert.equal((page.card as { balance_total: number }).balance_total, bonus_amount);
});

test('an order walks through its statuses by itself and earns its bonuses once', async () => {
  // The token matches the default device of `call`, so the `control` steps and the app's requests
  // act on one session.
  const device: Device = { organizationId: cafe, token: 'phone' };
  const { customer } = await control('login', { ...device, phone: anna });
  const { purchaseId } = await control('order', { ...device, type: 'takeaway' });
  const statuses: unknown[] = [];
  for (let minute = 0; minute < 5; minute++) {
    // The shifts are 0, 0.75, 1.5, 2.25 and 3 minutes. At the last one the order has left the
    // active list, hence the `undefined` expected below.
    await control('settings', { clockShiftMinutes: minute * 0.75 });
    const [order] = (await call('shop-active-orders')).data as { order_status: string }[];
    statuses.push(order?.order_status);
  }
  assert.deepEqual(statuses, [
    'created',
    'sent_to_order_processing_service',
    'in_progress',
    'ready',
    undefined,
  ]);

  const { purchase } = (await call('purchase-info', { purchase_id: purchaseId })) as unknown as {
    purchase: { write_on_bonus: number };
  };
  assert.ok(purchase.write_on_bonus > 0);
  // Compares for equality, so bonuses credited again on a later read would fail here.
  assert.equal(
    (await control('session', device)).customer?.balance,
    (customer?.balance ?? 0) + purchase.write_on_bonus,
  );
});

test('the till reads the code from the screen until it expires', async () => {
  const device: Device = { organizationId: cafe, token: 'phone' };
  const before = (await control('login', { ...device, phone: anna })).customer?.balance ?? 0;
  const codes = (await call('order-code-generate', { card_payment: false })).list as { order_code: string }[];
  // From a sum of 1000 with 100 written off, 900 is left to pay; the balance then loses 100 and
  // gains what the sale earned.
  const sale = await control('till', { code: codes[2].order_code, sum: 1000, writeOff: 100 });
  assert.deepEqual([sale.paid, sale.writtenOff, sale.card], [900, 100, null]);
  assert.equal(sale.balance, before - 100 + sale.earned);

  await control('settings', { clockShiftMinutes: 24 * 60 });
  // A plain fetch exposes the status: a refusal inside `control` leaves the backend as a 400.
  const late = await fetch(`${base}${paths.control}till`, {
    method: 'POST',
    body: JSON.stringify({ code: codes[2].order_code, sum: 10 }),
  });
  assert.equal(late.status, 400);
});

test('a fault on the proxy path leaves the direct address working', async () => {
  await control('faults', { faults: [{ operation: 'main-page', status: 503, proxyOnly: true }] });
  const ask = async (path: string) =>
    (await fetch(base + path, { method: 'POST', headers: { OrganizationId: cafe, Authorization: 'phone' } }))
      .status;
  assert.deepEqual([await ask(`${paths.proxy}main-page`), await ask('/main-page')], [503, 200]);
});

test('every organisation can start the app and shows its first page', async () => {
  for (const { id, brand } of organizations) {
    const start = await call('app-start', {}, 'phone', id);
    // Without these two the app refuses the whole answer.
    const shop = start.shop_settings as {
      payment_types?: object;
      interval_settings?: { interval_days?: object };
    };
    assert.ok(shop.payment_types && shop.interval_settings?.interval_days, brand.name);
    const { blocks } = await call('main-page', {}, 'phone', id);
    // Picture addresses are absolute by now, because the backend puts its origin before them when
    // it sends JSON.
    const pictures = JSON.stringify(blocks).match(/http:[^"]+\.svg[^"]*/g) ?? [];
    const shown = await fetch(`${base}${paths.images}/300x0/${pictures[0]}`);
    assert.equal(shown.headers.get('content-type'), 'image/svg+xml; charset=utf-8', brand.name);
  }
});
