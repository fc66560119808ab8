/*
 * Opens the stamps sheet from its block on the main page twice: first to read the rules, measure
 * the icons and close it, then to leave through it for the list of sale points.
 */
import { bakery } from '../demo-backend/organizations/bakery.ts';
import { expect, test } from './fixtures.ts';

test.use({ organization: bakery.id });

test('tells all about the stamps, and where to collect them', async ({ app, page }) => {
  await app.openAs('79001112233');
  await page.locator('main-page-block-shtamps').getByRole('button', { name: '3/9' }).click();
  const sheet = page.locator('ion-modal');
  await expect(sheet.getByText('Правила начисления')).toBeVisible();
  // On the smallest phones, too, nine stamps and the gift have room beside one another.
  await page.setViewportSize({ width: 320, height: 640 });
  const icons = sheet.locator('app-shtamp-icons');
  // Zero means that the icons are no wider than their box.
  expect(await icons.evaluate(({ scrollWidth, clientWidth }) => scrollWidth - clientWidth)).toBe(0);
  await sheet.getByRole('button', { name: 'Закрыть' }).click();
  await expect(sheet).toHaveCount(0);

  // Works only once the first sheet is gone.
  await page.locator('main-page-block-shtamps').getByRole('button').click();
  await sheet.getByRole('button', { name: 'Где действует' }).click();
  await expect(page).toHaveURL(/sale_point\/list/);
  await expect(sheet).toHaveCount(0);
});
