import { setTimeout as wait } from 'node:timers/promises';
import { bakery } from '../demo-backend/organizations/bakery.ts';
import { expect, test } from './fixtures.ts';

test.use({ organization: bakery.id });

const laterCode = /chunk-.*\.js$/;

test('opens pages that the server no longer has, once the first screen has stood for a moment', async ({
  app,
  page,
}) => {
  let fetched = 0;
  page.on('requestfinished', (request) => (fetched += Number(laterCode.test(request.url()))));
  await app.open();
  await expect(page.locator('main-page-block-image-slider').first()).toBeVisible();
  const fetchedInAWhile = async () => {
    const before = fetched;
    await wait(1000);
    return fetched - before;
  };
  await expect.poll(fetchedInAWhile).toBe(0);
  await page.route(laterCode, (route) => route.abort());
  await page.locator('app-bottom-menu [data-action=sale_point_list]').tap();
  await expect(page).toHaveURL(/sale_point\/list/);
});

test('offers to start anew when a page cannot be had', async ({ app, page }) => {
  await page.route(laterCode, async (route) => {
    const answer = await route.fetch();
    const isPage = (await answer.text()).includes('app-set-country-page');
    await (isPage ? route.abort() : route.fulfill({ response: answer }));
  });
  await app.open();
  await expect(page.locator('main-page-block-image-slider').first()).toBeVisible();
  await page.evaluate(() => (location.hash = '#/set_country_page'));
  const again = page.locator('ion-alert').getByRole('button', { name: 'Попробовать снова' });
  await expect(again).toBeVisible();
  const restarted = page.waitForRequest(/app-start$/);
  await again.click();
  await restarted;
});
