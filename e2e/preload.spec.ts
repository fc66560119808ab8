/*
 * Tests how the app fares when code it loads later, in files named `chunk-*.js`, or its images
 * cannot be had. The routes abort such requests altogether, once each, or for a single page. The
 * app is then expected to go on with what it has loaded, to try again, or to offer a new start.
 */
import { setTimeout as wait } from 'node:timers/promises';
import type { Route } from '@playwright/test';
import { placeOrder } from '../demo-backend/customers/orders.ts';
import { bakery } from '../demo-backend/organizations/bakery.ts';
import { expect, test } from './fixtures.ts';
import { screen } from './steps/screen.ts';

test.use({ organization: bakery.id });

const laterCode = /chunk-.*\.js$/;

test('shows all that the server no longer has, once the first screen has stood for a moment', async ({
  app,
  demo,
  page,
}) => {
  const [buyer] = demo.world.buyersOf(bakery);
  // Without a running order the widget looked for at the end would have nothing to show.
  placeOrder(demo.world, bakery, buyer, 'takeaway');
  let fetched = 0;
  // Adds 1 for a finished chunk and 0 for any other request.
  page.on('requestfinished', (request) => (fetched += Number(laterCode.test(request.url()))));
  await app.openAs(buyer.phone, '/sale_point/list');
  await expect(page.locator('app-bottom-menu')).toContainText('Меню');
  // Tells how many chunks came within a second: if `fetched` goes from 7 to 9, it returns 2 and
  // the poll goes on. A 0 means that loading ahead has come to rest.
  const fetchedInAWhile = async () => {
    const before = fetched;
    await wait(1000);
    return fetched - before;
  };
  await expect.poll(fetchedInAWhile).toBe(0);
  // From here on no chunk arrives, so the screens below depend on code fetched before.
  await page.route(laterCode, (route) => route.abort());
  await page.locator('app-bottom-menu').getByText('Главная').tap();
  await expect(page.locator('app-active-orders-widget').getByRole('button')).toBeVisible();
  await screen(page).locator('app-bottom-menu').getByText('Профиль').tap();
  await expect(page).toHaveURL(/profile/);
});

test('draws running orders and banners all the same that got lost on their way', async ({
  app,
  demo,
  page,
}) => {
  const [buyer] = demo.world.buyersOf(bakery);
  placeOrder(demo.world, bakery, buyer, 'takeaway');
  const lost = new Set<string>();
  // Aborts the first request under a name and lets later ones through. Images go by their address,
  // so each is lost once.
  const lose = async (route: Route, name: string) => {
    if (lost.has(name)) return route.continue();
    lost.add(name);
    return route.abort();
  };
  await page.route(laterCode, async (route) => {
    const code = await (await route.fetch()).text();
    return code.includes('app-active-orders-widget') ? lose(route, 'orders') : route.continue();
  });
  await page.route(/images\//, (route) => lose(route, route.request().url()));
  await app.openAs(buyer.phone);
  const banners = page.locator('main-page-block-image-slider img');
  // `naturalWidth` is 0 for an image that has not loaded or is broken, so a mere `img` tag does
  // not count.
  const isDrawn = (images: (SVGElement | HTMLElement)[]) =>
    images.some((image) => (image as HTMLImageElement).naturalWidth > 0);
  await expect.poll(() => banners.evaluateAll(isDrawn)).toBe(true);
  await expect(page.locator('app-active-orders-widget').getByRole('button')).toBeVisible();
  expect(lost).toContain('orders');
  // The rest of the app is still being fetched.
  await page.unrouteAll({ behavior: 'ignoreErrors' });
});

test('offers to start anew when a page cannot be had', async ({ app, page }) => {
  await page.route(laterCode, async (route) => {
    const answer = await route.fetch();
    const isPage = (await answer.text()).includes('app-content-list');
    // Aborted on every try, so repeating the request cannot help. Other chunks are passed on from
    // the answer already fetched.
    await (isPage ? route.abort() : route.fulfill({ response: answer }));
  });
  await app.open();
  await page.locator('[data-qa-side-menu=button]').tap();
  await page.locator('app-left-menu').getByRole('button', { name: 'Акции и новости' }).tap();
  const again = page.locator('ion-alert').getByRole('button', { name: 'Попробовать снова' });
  await expect(again).toBeVisible();
  // The wait begins before the click; begun after it, it could miss a quick request.
  const restarted = page.waitForRequest(/app-start$/);
  await again.click();
  await restarted;
});
