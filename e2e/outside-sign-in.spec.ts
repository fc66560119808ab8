import { grill } from '../demo-backend/organizations/grill.ts';
import { expect, test } from './fixtures.ts';

test.use({ organization: grill.id });

test('comes back from VK ID as a customer', async ({ app, page }) => {
  await app.open();
  await page.getByRole('button', { name: 'Профиль' }).filter({ visible: true }).tap();
  await page.getByRole('button', { name: 'Войти с VK ID' }).tap();
  await page.getByRole('button', { name: 'Анна' }).tap();
  // Only customers have messages. The app has started twice by then.
  await expect(page.getByRole('button', { name: 'Сообщения' })).toBeVisible({ timeout: 15_000 });
  // The code in the address is spent: another start must not try it again.
  await expect(page).not.toHaveURL(/code=/);
});

test('offers the login again when VK ID did not confirm', async ({ app, page }) => {
  await app.open();
  await page.getByRole('button', { name: 'Профиль' }).filter({ visible: true }).tap();
  await page.getByRole('button', { name: 'Войти с VK ID' }).tap();
  await page.getByRole('button', { name: 'Не входить' }).tap();
  await page.getByRole('button', { name: 'OK' }).tap();
  await expect(page.getByRole('button', { name: 'Войти с VK ID' })).toBeVisible();
});

test('knows the guest of the mini-app host', async ({ app, page, demo }) => {
  await page.addInitScript(() => {
    const WebApp = {
      initData: `user=${encodeURIComponent('{"id":1}')}&hash=demo`,
      disableVerticalSwipes: () => undefined,
      expand: () => undefined,
      close: () => undefined,
    };
    Object.assign(window, { Telegram: { WebApp } });
  });
  await app.open();
  await expect.poll(() => [...demo.world.sessions.values()][0]?.buyer?.phone).toBe('79001112233');
  await expect(page.getByRole('button', { name: 'Сообщения' })).toBeVisible();
});
