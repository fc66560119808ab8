/*
 * Places cash orders at the coffee shop where one could easily be lost or doubled: the app is
 * closed before the answer, several tabs show one cart, or a second order follows beside an open
 * receipt. Each test holds on to the first buyer's `purchases` and compares its length with that
 * at the start, so a missing order shows as well as a duplicate.
 */
import { coffee } from '../demo-backend/organizations/coffee.ts';
import { expect, test } from './fixtures.ts';
import { checkout, expectPlaced, fillCart, goToCart, goToCheckout, payWith } from './steps/checkout.ts';
import { holdBack } from './steps/hold-back.ts';
import { dish, orderButton } from './steps/order.ts';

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
  // Keeps the first time of day in the checkout text, to be found again on the receipt after the
  // restart. Without a match `dueTime` is undefined, and the receipt would be searched for the
  // word "undefined", which fails the test.
  const [dueTime] = /\d\d:\d\d/.exec(await checkout(page).innerText()) ?? [];
  // The order gets through, and no answer comes back.
  await page.route('**/shop-place-order', async (route) => void (await route.fetch()));
  await orderButton(page).tap();
  // The page may be left only when the backend has the order; otherwise the request itself could
  // be cut off, not just its answer.
  await expect.poll(() => purchases.length).toBe(ordersBefore + 1);
  await page.goto('about:blank');
  // The code that follows it gets lost on the way once, too.
  let isLost = false;
  await page.route(/chunk-.*\.js$/, async (route) => {
    const code = await (await route.fetch()).text();
    // The chunk is known by its text, as its file name does not tell what is inside. It is aborted
    // the first time and let through after that.
    if (isLost || !code.includes('isValidCustomerInfo')) return route.continue();
    isLost = true;
    return route.abort();
  });
  await app.open();
  const result = page.locator('app-shop-order-result-modal');
  await expect(result).toContainText(purchases[0].order!.code);
  await expect(result).toContainText(`${dueTime}`);
  // Proves that a chunk was really lost; if none held that name, the rest would pass without
  // having tested it.
  expect(isLost).toBe(true);
  await expectPlaced(page, '569,7 ₽');
  // Handlers may still be busy with a fetch. This drops them without waiting and swallows their
  // late errors.
  await page.unrouteAll({ behavior: 'ignoreErrors' });
  await app.open('/shop/cart');
  await expect(page.locator('app-shop-cart')).toContainText('Корзина пуста');
  expect(purchases).toHaveLength(ordersBefore + 1);
});

test('sells a cart once and as its window shows it, although others show it, too', async ({
  app,
  context,
  demo,
  page,
}) => {
  const [{ purchases }] = demo.world.buyersOf(coffee);
  const ordersBefore = purchases.length;
  await fillCart(page, app, demo.world, coffee);
  await goToCheckout(page);
  await payWith(page, 'Наличными');
  const beside = await context.newPage();
  await beside.goto(page.url());
  await expect(orderButton(beside)).toBeEnabled();
  await checkout(beside).getByRole('button', { name: 'Доставка' }).tap();
  // One entry in the list means that both tabs share a session. Its order is now a delivery, while
  // the first tab still shows what was chosen there.
  await expect
    .poll(() => [...demo.world.sessions.values()].map(({ state }) => state.type))
    .toEqual(['delivery']);

  // Holds the order under way until `answer()` is called, which leaves time to open the `late`
  // tab.
  const answer = await holdBack(page, /shop-place-order/);
  await orderButton(page).tap();
  await expect(orderButton(page)).toHaveAttribute('aria-busy', 'true');
  const late = await context.newPage();
  await late.goto(page.url());
  await expect(orderButton(late)).toBeEnabled();
  await answer();
  await expectPlaced(page, '569,7 ₽');
  for (const other of [beside, late]) {
    await expect(other.locator('app-shop-order')).toContainText('Корзина пуста');
    // The receipt belongs to the window that ordered; the others only learn that the cart is
    // empty.
    await expect(other.locator('app-shop-order-result-modal')).toHaveCount(0);
  }
  expect(purchases).toHaveLength(ordersBefore + 1);
});

test('orders again in a new tab, although the receipt of the last order still stands in the old one', async ({
  app,
  context,
  demo,
  page,
}) => {
  const [{ purchases }] = demo.world.buyersOf(coffee);
  const ordersBefore = purchases.length;
  await fillCart(page, app, demo.world, coffee);
  await goToCheckout(page);
  await payWith(page, 'Наличными');
  await orderButton(page).tap();
  await expect(page.locator('app-shop-order-result-modal')).toBeVisible();

  const newTab = await context.newPage();
  await newTab.goto(`${app.address}#/shop/product-list/${demo.world.idForApps('deli')}`);
  await dish(newTab, 'Сыр с козьей фермы').getByRole('button', { name: 'В корзину' }).tap();
  await goToCart(newTab);
  await goToCheckout(newTab);
  await payWith(newTab, 'Наличными');
  await orderButton(newTab).tap();
  await expectPlaced(newTab, '569,7 ₽');
  expect(purchases).toHaveLength(ordersBefore + 2);
});
