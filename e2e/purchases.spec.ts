/*
 * Drives the purchase list of the bakery's app from end to end, against a demo backend whose world
 * the tests change directly. One test places an order in that world, opens the app as its buyer
 * and pages through the list, an old receipt and a repeated order. The others cover a buyer
 * without purchases and a backend that fails on two operations. What is written to the world
 * before the app opens is there at its first request; later changes show up once the app asks
 * again.
 */
import { placeOrder } from '../demo-backend/customers/orders.ts';
import { advanceOrder } from '../demo-backend/customers/purchase.ts';
import { bakery } from '../demo-backend/organizations/bakery.ts';
import type { World } from '../demo-backend/world.ts';
import { expect, test } from './fixtures.ts';
import { expectCart } from './steps/order.ts';

test.use({ organization: bakery.id });

/** How many entries come at once. */
const perPage = ({ isStrict }: World) => (isStrict ? 5 : 20);

test('a regular customer finds an old order and has it in the cart with one tap', async ({
  app,
  demo,
  page,
}) => {
  const { world } = demo;
  const organization = world.organization(bakery.id);
  const [anna] = world.buyersOf(organization);
  // The order goes into the world before the app opens, so it heads the list. The object is kept
  // because its status is moved on further down.
  const { order } = placeOrder(world, organization, anna, 'delivery');
  await app.openAs(anna.phone);
  await page.locator('[data-qa-side-menu=button]').tap();
  await page.getByRole('button', { name: 'Мои покупки' }).tap();

  const entries = page.locator('app-purchase-list').getByRole('listitem');
  await expect(entries.first()).toContainText('Создан');
  await page.getByRole('button', { name: 'Все покупки' }).tap();
  // With pages of 20 this checks 20 and 40 and taps twice; with pages of 5 it checks 5 to 45 and
  // taps nine times. Waiting for each count before the tap keeps a tap from meeting a page still
  // on its way. The last page is a short one, so its total is checked after the loop.
  for (let count = perPage(world); count < 46; count += perPage(world)) {
    await expect(entries).toHaveCount(count);
    await page.getByRole('button', { name: 'Еще' }).tap();
  }
  await expect(entries).toHaveCount(46);
  await expect(page.getByRole('button', { name: 'Еще' })).toBeHidden();

  // Delivered long ago, with a dish that is no longer sold.
  const old = entries.filter({ hasText: '995,5 ₽' });
  await old.getByRole('button', { name: 'Заказ' }).tap();
  const sheet = page.locator('app-purchase-show-modal');
  await expect(sheet).toContainText('Доставка. Москва, ул. Большая Ордынка, дом 24, кв. 17');
  await expect(sheet.getByRole('listitem')).toHaveCount(3);
  await expect(sheet.getByText('114,5 ₽')).toBeVisible();
  // The total folds its breakdown away, so the amount seen a moment ago has to vanish.
  await sheet.getByRole('button', { name: 'Итого' }).tap();
  await expect(sheet.getByText('114,5 ₽')).toBeHidden();
  await sheet.getByRole('button', { name: 'Закрыть' }).tap();
  await expect(sheet).toHaveCount(0);

  await old.getByRole('button', { name: 'Повторить' }).tap();
  await expect(page.getByText('Не все позиции есть в наличии')).toBeVisible();
  await page.getByRole('button', { name: 'OK' }).tap();
  await expectCart(page, '690 ₽');

  // The place in the list is kept, and the order under way has gone on.
  advanceOrder(order, world.now(), 'delivering');
  await page.getByRole('button', { name: 'Назад' }).tap();
  // A list loaded afresh would hold one page, 5 or 20 entries, so 46 shows that the pages fetched
  // before are still there.
  await expect(entries).toHaveCount(46);
  await expect(entries.first()).toContainText('В пути');
});

test('a new customer is led to his first order', async ({ app, page }) => {
  await app.openAs('79003334455', '/purchase/list');
  await expect(page.getByRole('heading', { name: 'Заказов пока не было' })).toBeVisible();
  await page.getByRole('button', { name: 'В каталог' }).tap();
  await expect(page).toHaveURL(/shop\/category-list/);
});

test('a failure costs no more than what has failed, and can be tried again', async ({ app, demo, page }) => {
  const [anna] = demo.world.buyersOf(demo.world.organization(bakery.id));
  demo.world.faults = [
    { operation: 'order-list', status: 502 },
    { operation: 'purchase-info', error: 'Чек не нашёлся' },
  ];
  await app.openAs(anna.phone);
  await app.open('/purchase/list');
  const entries = page.locator('app-purchase-list').getByRole('listitem');
  await expect(entries).toHaveCount(perPage(demo.world));
  await entries.first().getByRole('button', { name: 'Заказ' }).tap();
  await expect(page.getByText('Чек не нашёлся')).toBeVisible();
  await page.getByRole('button', { name: 'OK' }).tap();
  await expect(page.locator('app-purchase-show-modal')).toHaveCount(0);

  // This list depends on the operation that still answers 502, so it stays empty until the faults
  // are lifted and the retry brings its first page.
  await page.getByRole('button', { name: 'Заказы в приложении' }).tap();
  await expect(entries).toHaveCount(0);
  demo.world.faults = [];
  await page.getByRole('button', { name: 'Попробовать снова' }).tap();
  await expect(entries).toHaveCount(perPage(demo.world));
});
