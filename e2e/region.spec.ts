/*
 * Takes a logged-in customer with a cart from one region to another in two tabs, while the backend
 * refuses the logout. The login and the cart are planted in the session and in the storage, then a
 * reload makes the app read them. After the move the cart must be gone at once, and the logout
 * must be made up for at the next start.
 */
import { MOSCOW } from '../demo-backend/town/cities.ts';
import { takeAwayOnly } from './steps/sale-points.ts';
import { expect, test } from './fixtures.ts';

test.use({ organization: takeAwayOnly.id });

test('a customer moves to another region with nothing, in all tabs, whatever the old one answers', async ({
  app,
  context,
  demo,
  page,
}) => {
  const chooseRegion = async (name: string, button: string) => {
    await page.getByRole('radio', { name }).tap();
    await page.getByRole('button', { name: button, exact: true }).tap();
  };
  const region = (name: string, tab = page) => tab.getByRole('button', { name });
  const cartKey = `${takeAwayOnly.id}_cart`;
  // The page that a link has asked for waits for his answer. This one opens for nobody without a login.
  await app.open('/shop/category-list');
  await chooseRegion('Россия', 'Подтвердить');
  await page.locator('app-login-modal').getByRole('button', { name: 'Закрыть' }).tap();
  await expect(page.getByRole('button', { name: 'Россия' })).toBeVisible();
  const [session] = demo.world.sessions.values();
  // Sets the buyer on the session directly, which spares the login by code. The app's own flag in
  // the storage has to agree with it.
  [session.buyer] = demo.world.buyersOf(takeAwayOnly);
  await app.writeStorage(`${takeAwayOnly.id}_isClientBuyerLogin`, 'true');
  const params = { orderType: { code: 20, name: 'Самовывоз' }, cityId: MOSCOW };
  await app.writeStorage(cartKey, JSON.stringify({ count: 0, sum: 0, products: {}, params }));
  await page.reload();
  await expect(page.locator('app-main')).toContainText('790');
  // A page of the same context shares its storage with the first one, as a second tab does.
  const otherTab = await context.newPage();
  await otherTab.goto(page.url());
  await expect(otherTab.locator('app-main')).toContainText('790');

  demo.world.faults = [{ operation: 'logout', status: 502 }];
  await page.getByRole('button', { name: 'Россия' }).tap();
  await chooseRegion('Казахстан', 'Выбрать');
  await page.getByRole('button', { name: 'Подтвердить' }).tap();
  await expect(region('Казахстан')).toBeVisible();
  await expect(region('Казахстан', otherTab)).toBeVisible();
  expect(await app.readStorage(cartKey)).toBeFalsy();
  // The backend still knows him, since the logout has failed; the move went through regardless.
  expect(session.buyer).not.toBeNull();

  demo.world.faults = [];
  await page.reload();
  // The repeated logout runs in the background after the reload, so the session is polled.
  await expect.poll(() => session.buyer).toBeNull();

  // A link leads past the main page, but not past the question.
  await app.open('/set_country_page');
  await chooseRegion('Россия', 'Подтвердить');
  // The choice and the question after it both have a button of this name, hence the search inside
  // the dialog.
  await page.getByRole('alertdialog').getByRole('button', { name: 'Подтвердить' }).tap();
  await expect(region('Россия')).toBeVisible();
});
