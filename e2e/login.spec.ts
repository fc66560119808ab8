/*
 * Logs customers in by a code sent to their phone or by VK ID, while answers get lost, come late
 * or arrive after a sheet has closed. The tests steer the demo backend through the faults of its
 * world, or hold back single requests, and read the code that was sent from the same world. A
 * login counts as done when the sheets have gone and the page of a customer shows. Faults and
 * listeners have to be in place before the step they concern.
 */
import { bakery } from '../demo-backend/organizations/bakery.ts';
import { grill } from '../demo-backend/organizations/grill.ts';
import { expect, test } from './fixtures.ts';
import { holdBack } from './steps/hold-back.ts';
import { askForCode, codeField, openLogin, readCode } from './steps/login.ts';

const customer = '9001112233';

test.use({ organization: bakery.id });

test('logs a customer in with one code, however often he taps', async ({ app, demo, page }) => {
  const logins: string[] = [];
  // The && serves as a condition: only addresses that end in /login are noted. It listens before
  // the app opens, so no login is missed.
  page.on('request', (request) => request.url().endsWith('/login') && logins.push(request.url()));
  await app.open();
  await openLogin(page);
  await askForCode(page, customer);
  // dispatchEvent doesn't wait until the button can be tapped, so this second click comes at once
  // after the code was asked for. `sent` must still hold a single code.
  await page.getByRole('button', { name: 'Далее' }).dispatchEvent('click');
  const code = await readCode(demo.world);
  // Some keyboards tell of the last digit twice.
  await codeField(page).evaluate((field: HTMLInputElement, text) => {
    // The whole code is set in one go, and both events that follow find it complete. An app that
    // logged in on each of them would leave two entries in `logins`.
    field.value = text;
    for (let i = 0; i < 2; i++) field.dispatchEvent(new InputEvent('input', { bubbles: true }));
  }, code);
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await expect(page).toHaveURL(/profile/);
  expect(demo.world.sent).toHaveLength(1);
  expect(logins).toHaveLength(1);
});

test('forgives a wrong code, a lost answer and a closed sheet', async ({ app, demo, page }) => {
  await app.open();
  await openLogin(page);
  await askForCode(page, customer);
  const code = await readCode(demo.world);
  // Picks a code that is surely wrong: 123, or 321 should 123 happen to be the right one.
  await codeField(page).pressSequentially(code === '123' ? '321' : '123');
  await page.getByRole('button', { name: 'OK' }).tap();
  // The field has to be empty again, or the next digits would be added to the wrong ones.
  await expect(codeField(page)).toHaveValue('');

  await page.locator('app-login-confirm').getByRole('button', { name: 'Закрыть' }).tap();
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await openLogin(page);

  // Neither the proxy nor the backend behind it.
  demo.world.faults = [{ operation: 'login', status: 502, times: 2 }];
  // No new code is asked for: the one read before the sheet was closed still fits, and the
  // reopened login shows its field straight away.
  await codeField(page).pressSequentially(code);
  await page.getByRole('button', { name: 'OK' }).tap();
  // The fault was good for two answers, one for each way to the backend, and both are used up by
  // now. The same code gets through at the second try.
  await page.getByRole('button', { name: 'Войти', exact: true }).tap();
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await expect(page).toHaveURL(/profile/);
});

test('takes a code whose length the backend keeps to itself', async ({ app, demo, page }) => {
  await page.route(/send-login-confirmation-code$/, async (route) => {
    const response = await route.fetch();
    // Keeps the real answer, but of its data only codeId, so the app isn't told how long the code
    // is. It can't know which digit is the last, and the customer has to tap the button himself.
    const { data, ...answer } = (await response.json()) as { data: { codeId: string } };
    await route.fulfill({ response, json: { ...answer, data: { codeId: data.codeId } } });
  });
  await app.open();
  await openLogin(page);
  await askForCode(page, customer);
  await codeField(page).pressSequentially(await readCode(demo.world));
  await page.getByRole('button', { name: 'Войти', exact: true }).tap();
  await expect(page).toHaveURL(/profile/);
});

for (const [operation, phone] of [
  ['login', customer],
  ['registration', '9051234567'],
]) {
  test(`lets a customer in when all but the answer of his ${operation} has arrived`, async ({
    app,
    demo,
    page,
  }) => {
    // The way round the proxy finds the code spent.
    demo.world.faults = [{ operation, status: 502, times: 1, isDone: true }];
    await app.open();
    await openLogin(page);
    await askForCode(page, phone);
    await codeField(page).pressSequentially(await readCode(demo.world));
    // Only the new customer is asked for more after his code, and he may skip it. The known one
    // goes straight to his profile.
    if (operation === 'registration') await page.getByRole('button', { name: 'Пропустить' }).tap();
    await expect(page).toHaveURL(/profile/);
    await expect(page.locator('ion-modal, ion-alert')).toHaveCount(0);
  });
}

test('finds a customer whose code was taken while the app was closed', async ({ app, demo, page }) => {
  demo.world.faults = [{ operation: 'login', delay: 1000, times: 1 }];
  await app.open();
  await openLogin(page);
  await askForCode(page, customer);
  // The wait begins before the code is typed, as the last digit may send the login by itself and
  // the request would then be over before anyone looked for it.
  const sent = page.waitForRequest(/\/login$/);
  await codeField(page).pressSequentially(await readCode(demo.world));
  await sent;
  // The request has left, but its answer is a second away, so the reloaded app never saw it. It
  // must learn from the backend that the customer is logged in.
  await page.reload();
  await expect(page.locator('app-main')).toContainText('Баланс');
});

test('asks for no code any more once an earlier sheet has logged the customer in', async ({
  app,
  demo,
  page,
}) => {
  const logIn = await holdBack(page, /\/login$/);
  await app.open();
  await openLogin(page);
  await askForCode(page, customer);
  await codeField(page).pressSequentially(await readCode(demo.world));
  await page.locator('app-login-confirm').getByRole('button', { name: 'Закрыть' }).tap();
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await openLogin(page);
  await expect(codeField(page)).toBeVisible();
  // Lets the login of the closed sheet finish while the second sheet waits for a code. That sheet
  // has to close by itself, though nothing was typed into it.
  await logIn();
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await expect(page).toHaveURL(/profile/);
});

test('leaves a keyboard on its page, though the button that began the login has gone', async ({
  app,
  demo,
  page,
}) => {
  await app.open();
  await page.getByRole('button', { name: 'Войти' }).press('Enter');
  await askForCode(page, customer);
  await codeField(page).pressSequentially(await readCode(demo.world));
  await expect(page.locator('ion-modal')).toHaveCount(0);
  // The button that had the focus no longer exists. Without a new place for it, the next key would
  // start from the top of the document.
  await expect(page.getByRole('heading', { level: 1 })).toBeFocused();
});

test('keeps nothing of a customer once the backend refuses his device', async ({ app, demo, page }) => {
  const phone = `7${customer}`;
  // Turns the whole storage into one text, so that a phone number or order code is found under
  // whatever key it lies.
  const stored = async () => JSON.stringify(await app.readStorage());
  await app.openAs(phone);
  // Both must be stored before the refusal. Otherwise the last check would also pass for an app
  // that had never stored anything.
  await expect.poll(stored).toContain(phone);
  await expect.poll(stored).toContain('order_code');
  demo.world.faults = [{ operation: 'app-start', status: 401, times: 1 }];
  await page.reload();
  await page.getByRole('button', { name: 'OK' }).tap();
  await expect(page.getByRole('button', { name: 'Войти' })).toBeVisible();
  expect(await stored()).not.toMatch(new RegExp(`${phone}|order_code`));
});

test.describe('back from VK ID by a link', () => {
  test.use({ organization: grill.id });

  test('leaves one sheet: the login after a failure, the question about messages after a success', async ({
    app,
    demo,
    page,
  }) => {
    const signIn = async (phone: string) => {
      const [session] = demo.world.sessions.values();
      // Nobody leaves for VK ID before the app has asked for it, once for each sign-in.
      await expect.poll(() => session.vkState).toBeTruthy();
      // Read anew at each call, since the link back has to carry the state of the sign-in that is
      // under way.
      const { vkState } = session;
      const query = `code=vk-${phone}&state=${vkState}&type=code_v2&device_id=1&oauth2_params=`;
      await app.tellDevice('App.appUrlOpen', { url: `https://oauth.vk.com/back?${query}` });
    };
    const signInButton = page.getByRole('button', { name: 'Войти с VK ID' });
    await app.open();
    await openLogin(page);
    await expect(signInButton).toBeVisible();
    await signIn('unknown');
    await page.getByRole('button', { name: 'OK' }).tap();
    await expect(page.locator('app-login-confirm')).toHaveCount(0);
    await expect(signInButton).toBeVisible();
    // One sheet is left, the login, from which the customer can try again. The second sign-in
    // below starts from here.
    await expect(page.locator('ion-modal')).toHaveCount(1);

    await signIn('79002223344');
    await page.getByRole('button', { name: 'Напомнить позже' }).tap();
    await expect(page.locator('ion-modal')).toHaveCount(0);
    await expect(page.locator('app-main')).toContainText('Баланс');
  });

  test('goes on where the phone has closed the app meanwhile', async ({ app, demo, page }) => {
    await app.open();
    // A page that offers the login shows that the app has started as a guest, so there is a
    // session to take from the map.
    await expect(page.locator('app-main')).toContainText('Войти');
    const [session] = demo.world.sessions.values();
    // Stands for a sign-in begun before the app was closed: the backend knows the state, while the
    // running app has asked for none. The link repeats the same value.
    session.vkState = 'before';
    const query = 'code=vk-79001112233&state=before&type=code_v2&device_id=1&oauth2_params=';
    await app.tellDevice('App.appUrlOpen', { url: `https://oauth.vk.com/back?${query}` });
    await expect(page.locator('app-main')).toContainText('Баланс');
    await expect(page.locator('ion-modal')).toHaveCount(0);
  });
});
