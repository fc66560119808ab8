import { bakery } from '../demo-backend/organizations/bakery.ts';
import { expect, test } from './fixtures.ts';

test.use({ organization: bakery.id });

const phone = '79001112233';

test('shows the recipes that have a picture, and leads back to the main page', async ({ app, page }) => {
  await app.openAs(phone, '/recipes/list');
  await expect(page.getByRole('heading', { name: 'Мои рецепты' })).toBeVisible();
  await expect(page.getByRole('img', { name: 'Рецепт' })).toHaveCount(bakery.recipes.filter(Boolean).length);
  await page.getByRole('button', { name: 'Назад' }).tap();
  await expect(page).toHaveURL(/#\/main/);
});

test('answers the tap while the recipes are on their way, and stays where it is without them', async ({
  app,
  demo,
  page,
}) => {
  const failures: Error[] = [];
  page.on('pageerror', (error) => failures.push(error));
  demo.world.faults = [{ operation: 'recipes-list', delay: 1000, error: 'Рецепты ещё пишутся' }];
  await app.openAs(phone);
  await page.locator('[data-qa-side-menu=button]').tap();
  await page.getByRole('button', { name: 'Мои рецепты' }).tap();
  await expect(page.getByRole('status').getByText('Загрузка')).toBeVisible();
  await expect(page.getByText('Рецепты ещё пишутся')).toBeVisible();
  await page.getByRole('button', { name: 'OK' }).tap();
  await expect(page.getByText('Рецепты ещё пишутся')).toBeHidden();
  await expect(page).toHaveURL(/#\/main/);
  expect(failures).toEqual([]);
});
