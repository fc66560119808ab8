/*
 * Posts the widget's form to a running demo backend and compares the answers for a new, a known
 * and a failing phone. The new phone then comes back in another spelling and in a login, so both
 * steps need the first registration done.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { organizations } from './organizations/index.ts';
import { paths } from './paths.ts';
import { base, control } from './testing.ts';

const cafe = organizations[0].id;

/** As the widget engine asks: with none of the app's headers. */
async function register(phone: string): Promise<unknown> {
  const body = JSON.stringify({ phone, name: 'Вера Ким', organization_id: cafe });
  return (await fetch(base + paths.leads, { method: 'POST', body })).json();
}

test('a form makes a new customer once, whom a later login knows by name', async () => {
  const [strange, known, failing] = await Promise.all(
    ['79998887766', '79001112233', '79998887700'].map(register),
  );
  assert.deepEqual(strange, { success: true, already_registered: false });
  assert.deepEqual(known, { success: true, already_registered: true });
  // The ending 00 makes registerLead fail before it looks for a buyer.
  assert.deepEqual(failing, { success: false });
  // The spelling must come down to 79998887766, or a second customer would appear.
  assert.deepEqual(await register('8 999 888-77-66'), { success: true, already_registered: true });
  const { customer } = await control('login', { organizationId: cafe, token: 'phone', phone: '79998887766' });
  assert.equal(customer?.name, 'Вера Ким');
});
