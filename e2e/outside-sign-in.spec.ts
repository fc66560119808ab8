/*
 * Signs guests in from outside the app: with VK ID in the browser, with VK ID on a phone, and
 * through a messenger that hosts the app. The messenger and the phone are set up by init scripts,
 * which have to be added before the app opens. Whether the app knows the customer is read from the
 * screen and the address, and in some tests also from the buyer in the backend's session.
 */
import { grill } from '../demo-backend/organizations/grill.ts';
import { pizza } from '../demo-backend/organizations/pizza.ts';
import { expect, test } from './fixtures.ts';
import { holdBack } from './steps/hold-back.ts';
import { openLogin } from './steps/login.ts';

test.use({ organization: grill.id });

test('comes back from VK ID as a customer', async ({ app, page }) => {
  await app.open();
  await page.getByRole('button', { name: 'Профиль' }).tap();
  await page.getByRole('button', { name: 'Войти с VK ID' }).tap();
  // What a phone may lose on the way back costs nobody his login.
  await page.route(/get-login-settings$/, (route) => route.abort('connectionreset'), { times: 1 });
  await page.getByRole('button', { name: 'Анна' }).tap();
  // Only customers have messages. The app has started twice by then.
  await expect(page.getByRole('button', { name: 'Сообщения' })).toBeVisible();
  // The code in the address is spent: another start must not try it again.
  await expect(page).not.toHaveURL(/code=/);
});

test('offers the login again when VK ID did not confirm', async ({ app, page }) => {
  await app.open();
  await page.getByRole('button', { name: 'Профиль' }).tap();
  await page.getByRole('button', { name: 'Войти с VK ID' }).tap();
  await page.getByRole('button', { name: 'Не входить' }).tap();
  await page.getByRole('button', { name: 'OK' }).tap();
  await expect(page.getByRole('button', { name: 'Войти с VK ID' })).toBeVisible();
});

test('signs in with VK ID on a phone, where the app has a button of its own', async ({ app, page, demo }) => {
  // Init scripts run before the page's own, so the app finds an iOS device from its start. A
  // property defined without `writable` cannot be replaced by a later assignment.
  await page.addInitScript(() => {
    Object.defineProperty(window, 'DEMO_DEVICE', { value: { platform: 'ios' } });
    Object.assign(window, { VK_ID_CLIENT_SECRET: 'demo' });
  });
  await app.open();
  await openLogin(page);
  const button = page.getByRole('button', { name: 'Войти с VK ID' });
  await expect(button).toBeVisible();
  // Taken from the session that the app has opened, so that the device's answer carries the very
  // `state` the backend holds.
  const [{ vkState: state }] = demo.world.sessions.values();
  const data = { code: 'vk-79001112233', state, deviceId: 'demo', redirectURI: null };
  await app.tellDevice('VkID.auth', { success: true, data });
  await button.tap();
  await expect(page).toHaveURL(/profile/);
});

/** Puts the mini-app host's script on the page. */
function miniAppHost(guest = 1): void {
  // Some messengers know nothing of frames that can be swiped away.
  const WebApp = {
    initData: `user=${encodeURIComponent(`{"id":${guest}}`)}&hash=demo`,
    close: () => undefined,
  };
  Object.assign(window, { Telegram: { WebApp }, TelegramWebviewProxy: {} });
}

test('knows the guest of the mini-app host', async ({ app, page, demo }) => {
  await page.addInitScript(miniAppHost);
  await app.open();
  // The optional chaining lets the poll begin before there is a session or a buyer.
  await expect.poll(() => [...demo.world.sessions.values()][0]?.buyer?.phone).toBe('79001112233');
  await expect(page.getByRole('button', { name: 'Сообщения' })).toBeVisible();
  // The app has fetched its menus by then, those of somebody unknown.
  await expect(page.locator('app-left-menu')).toContainText('Сообщения');
});

test('gives each account of the messenger its own customer, also in two windows side by side', async ({
  app,
  context,
  demo,
  page,
}) => {
  const { world } = demo;
  // The customer that guest 2 is expected to be; guest 1 is to be the one ending in 111-22-33.
  world.addBuyer(world.organization(grill.id), '79005556677');
  // Somebody else is signed in first, so the windows begin with a login that belongs to neither
  // guest.
  await app.openAs('79002223344');
  const windows = [page, await context.newPage()];
  await Promise.all(
    windows.map(async (window, i) => {
      await window.addInitScript(miniAppHost, i + 1);
      // The blank page forces a full load, so that the script just added also runs in the window
      // where the app is already open.
      await window.goto('about:blank');
      await window.goto(app.address);
    }),
  );
  for (const [i, window] of windows.entries()) {
    const card = window.locator('main-page-block-card');
    await expect(card).toContainText(['111-22-33', '555-66-77'][i]);
    // After a reload a window could pick up the other's customer from the storage they share, so
    // the card is compared once more.
    await window.reload();
    await expect(card).toContainText(['111-22-33', '555-66-77'][i]);
  }
  const customers = [...world.sessions.values()].map(({ buyer }) => buyer?.phone);
  // Three sessions remain: one for each guest and that of the customer signed in before, whose
  // login was not overwritten.
  expect(customers.sort()).toEqual(['79001112233', '79002223344', '79005556677']);
});

test.describe('with the catalogue as the first page', () => {
  test.use({ organization: pizza.id });

  test('asks the guest of the mini-app host for no login, and closes one that he has begun', async ({
    app,
    page,
  }) => {
    await page.addInitScript(miniAppHost);
    // Keeps the host's answer waiting until the guest has opened the login by hand. Once it comes,
    // the login must close and the profile open.
    const knowGuest = await holdBack(page, /auth-tg-mini-app$/);
    await app.open();
    await openLogin(page);
    await knowGuest();
    await expect(page).toHaveURL(/profile/);
    await expect(page.locator('ion-modal')).toHaveCount(0);
    await page.goto('about:blank');
    await app.open();
    // On this second start no login has been begun, so he stays on the catalogue instead of being
    // led to the profile.
    await expect(page).toHaveURL(/shop\/category-list/);
    await expect(page.locator('ion-modal')).toHaveCount(0);
  });
});
