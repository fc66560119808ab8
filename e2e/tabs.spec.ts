/*
 * Opens the app in two tabs of one browser context and checks that signing out and signing in on
 * the first reach the second without a reload.
 */
import { bakery } from '../demo-backend/organizations/bakery.ts';
import { expect, test } from './fixtures.ts';
import { askForCode, codeField, openLogin, readCode } from './steps/login.ts';

test.use({ organization: bakery.id });

test('a customer who has left or come in one tab has done so in all of them', async ({
  app,
  context,
  demo,
  page,
}) => {
  const session = await app.handTo('79001112233');
  await app.open();
  const otherTab = await context.newPage();
  await otherTab.goto(page.url());
  const card = otherTab.locator('main-page-block-card');
  await expect(card).toContainText('111-22-33');

  await app.open('/profile/view');
  await page.getByRole('button', { name: 'Выйти' }).tap();
  await page.getByRole('button', { name: 'Да' }).tap();
  for (const tab of [page, otherTab]) await expect(tab.getByRole('button', { name: 'Войти' })).toBeVisible();
  await openLogin(page);
  await askForCode(page, '9002223344');
  await codeField(page).fill(await readCode(demo.world));
  await expect(card).toContainText('222-33-44');
  // Signing out and in as another customer goes on in the same session, so the backend ends with
  // exactly the one it began with.
  expect([...demo.world.sessions.values()]).toEqual([session]);
});
