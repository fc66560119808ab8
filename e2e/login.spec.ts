import { bakery } from '../demo-backend/organizations/bakery.ts';
import { expect, test } from './fixtures.ts';
import { askForCode, codeField, openLogin, readCode } from './steps/login.ts';

const customer = '9001112233';

test.use({ organization: bakery.id });

test('logs a customer in with one code, however often he taps', async ({ app, demo, page }) => {
  const logins: string[] = [];
  page.on('request', (request) => request.url().endsWith('/login') && logins.push(request.url()));
  await app.open();
  await openLogin(page);
  await askForCode(page, customer);
  await page.getByRole('button', { name: 'Далее' }).dispatchEvent('click');
  const code = await readCode(demo.world);
  // Some keyboards tell of the last digit twice.
  await codeField(page).evaluate((field: HTMLInputElement, text) => {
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
  await codeField(page).pressSequentially(code === '123' ? '321' : '123');
  await page.getByRole('button', { name: 'OK' }).tap();
  await expect(codeField(page)).toHaveValue('');

  await page.locator('app-login-confirm').getByRole('button', { name: 'Закрыть' }).tap();
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await openLogin(page);

  await page.route(/\/login$/, (route) => route.abort(), { times: 1 });
  await codeField(page).pressSequentially(code);
  await page.getByRole('button', { name: 'OK' }).tap();
  await page.getByRole('button', { name: 'Войти', exact: true }).tap();
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await expect(page).toHaveURL(/profile/);
});
