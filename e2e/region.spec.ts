import { MOSCOW } from '../demo-backend/town/cities.ts';
import { takeAwayOnly } from './steps/sale-points.ts';
import { expect, test } from './fixtures.ts';

test.use({ organization: takeAwayOnly.id });

test('a customer moves to another region with nothing, or stays with all that he has', async ({
  app,
  demo,
  page,
}) => {
  const chooseRegion = async (name: string, button: string) => {
    await page.getByRole('radio', { name }).tap();
    await page.getByRole('button', { name: button, exact: true }).tap();
  };
  const cartKey = `${takeAwayOnly.id}_cart`;
  await app.open();
  await chooseRegion('Россия', 'Подтвердить');
  await expect(page.getByRole('button', { name: 'Россия' })).toBeVisible();
  const [session] = demo.world.sessions.values();
  [session.buyer] = demo.world.buyersOf(takeAwayOnly);
  await app.writeStorage(`${takeAwayOnly.id}_isClientBuyerLogin`, 'true');
  const params = { orderType: { code: 20, name: 'Самовывоз' }, cityId: MOSCOW };
  await app.writeStorage(cartKey, JSON.stringify({ count: 0, sum: 0, products: {}, params }));
  await page.reload();
  await expect(page.locator('app-main')).toContainText('790');

  demo.world.faults = [{ operation: 'logout', error: 'Не вышло', times: 1 }];
  await page.getByRole('button', { name: 'Россия' }).tap();
  await chooseRegion('Казахстан', 'Выбрать');
  await page.getByRole('button', { name: 'Подтвердить' }).tap();
  await expect(page.getByRole('alertdialog')).toContainText('Не вышло');
  await page.getByRole('button', { name: 'OK' }).tap();
  expect(session.buyer).not.toBeNull();
  expect(await app.readStorage(cartKey)).toBeTruthy();

  demo.world.faults = [{ operation: 'logout', delay: 1500 }];
  await page.getByRole('button', { name: 'Выбрать', exact: true }).tap();
  await page.getByRole('button', { name: 'Подтвердить' }).tap();
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
  await app.pressBack();
  await expect(page.locator('app-set-country-modal')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Казахстан' })).toBeVisible();
  expect(session.buyer).toBeNull();
  expect(await app.readStorage(cartKey)).toBeFalsy();
});
