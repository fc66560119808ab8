import type { Page } from '@playwright/test';
import { coffee } from '../demo-backend/organizations/coffee.ts';
import { expect, test } from './fixtures.ts';
import { checkout, expectPlaced, fillCart, goToCheckout, payWith } from './steps/checkout.ts';
import { orderButton } from './steps/order.ts';

test.use({ organization: coffee.id });

test('tells of an order at the next start when the app was killed before the answer', async ({
  app,
  demo,
  page,
}) => {
  const [{ purchases }] = demo.world.buyersOf(coffee);
  const ordersBefore = purchases.length;
  await fillCart(page, app, demo.world, coffee);
  await goToCheckout(page);
  await payWith(page, 'Наличными');
  const [dueTime] = /\d\d:\d\d/.exec(await checkout(page).innerText()) ?? [];
  // The order gets through, and no answer comes back.
  await page.route('**/shop-place-order', async (route) => void (await route.fetch()));
  await orderButton(page).tap();
  await expect.poll(() => purchases.length).toBe(ordersBefore + 1);
  await page.goto('about:blank');
  // The code that follows it gets lost on the way once, too.
  let isLost = false;
  await page.route(/chunk-.*\.js$/, async (route) => {
    const code = await (await route.fetch()).text();
    if (isLost || !code.includes('isValidCustomerInfo')) return route.continue();
    isLost = true;
    return route.abort();
  });
  await app.open();
  const result = page.locator('app-shop-order-result-modal');
  await expect(result).toContainText(purchases[0].order!.code);
  await expect(result).toContainText(`${dueTime}`);
  expect(isLost).toBe(true);
  await expectPlaced(page, '569,7 ₽');
  await page.unrouteAll({ behavior: 'ignoreErrors' });
  await app.open('/shop/cart');
  await expect(page.locator('app-shop-cart')).toContainText('Корзина пуста');
  expect(purchases).toHaveLength(ordersBefore + 1);
});

/** Another tab covers this one, or gives way to it. */
const setHidden = (page: Page, isHidden: boolean) =>
  page.evaluate((isHidden) => {
    Object.defineProperty(document, 'hidden', { configurable: true, value: isHidden });
    document.dispatchEvent(new Event('visibilitychange'));
  }, isHidden);

test('does not offer again in one tab what was ordered in another', async ({ app, context, demo, page }) => {
  await fillCart(page, app, demo.world, coffee);
  await goToCheckout(page);
  await payWith(page, 'Наличными');
  const starts: string[] = [];
  page.on('load', () => starts.push(page.url()));
  // Where nothing has changed meanwhile, it goes on as it was.
  await setHidden(page, true);
  await setHidden(page, false);
  await setHidden(page, true);
  const otherTab = await context.newPage();
  await otherTab.goto(page.url());
  await orderButton(otherTab).tap();
  await expectPlaced(otherTab, '569,7 ₽');

  await setHidden(page, false);
  await expect(page.locator('app-shop-order')).toContainText('Корзина пуста');
  expect(starts).toHaveLength(1);
});
