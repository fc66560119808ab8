/*
 * Plays a café guest's visit in the browser while reading and changing the demo backend's state
 * directly through `demo.world`. Each test signs in a buyer, takes the session that appears in the
 * world, and opens the app with a `qr-url-desk` parameter that seats him at table T5. From there
 * the page is driven by taps, and the staff's side comes either through the table endpoint or by
 * editing the session. The tests cover a whole visit, a dish that stops being served between
 * pricing and ordering, and a shop where each order is paid at once.
 */
import type { Page } from '@playwright/test';
import type { ControlApi } from '../demo-backend/control.ts';
import { coffee } from '../demo-backend/organizations/coffee.ts';
import { foodCourt } from '../demo-backend/organizations/food-court.ts';
import { MOSCOW } from '../demo-backend/town/cities.ts';
import { expect, test } from './fixtures.ts';
import { checkout, goToCart, goToCheckout } from './steps/checkout.ts';
import { dish, orderButton } from './steps/order.ts';
import { bankPage } from './steps/payment.ts';
import { screen } from './steps/screen.ts';

test.use({ organization: coffee.id });

const tap = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).tap();

const inMenu = (page: Page, name: string) => screen(page).locator('app-bottom-menu').getByText(name);

/**
 * Starts from the category list and ends there again, so it can be called twice in a row. Waiting
 * for the list at the end also means the next call doesn't tap through a page still closing.
 */
async function order(page: Page, name: string): Promise<void> {
  await screen(page).locator('app-shop-category', { hasText: 'Хлеб и выпечка' }).tap();
  await dish(page, name).getByRole('button', { name: 'В корзину' }).tap();
  await inMenu(page, 'Корзина').tap();
  await goToCheckout(page);
  await expect(checkout(page)).toContainText(name);
  await orderButton(page).tap();
  await tap(page, 'Подтверждаю');
  await expect(page.getByRole('alertdialog')).toContainText('Заказ принят');
  await tap(page, 'ОК');
  await expect(page).toHaveURL(/category-list/);
}

test('a guest scans the code on his table, orders twice, calls the waiter, pays and leaves', async ({
  app,
  demo,
  page,
}) => {
  const [{ phone }] = demo.world.buyersOf(coffee);
  await app.openAs(phone);
  // The session is read only after the sign-in. It is the live object of the demo world, so later
  // checks such as `session.table` see what the backend has changed since.
  const [session] = demo.world.sessions.values();
  session.state.city_id = '1';
  // Acts for the staff by naming the guest's own session, so the page learns of the change without
  // a tap from the test.
  const staff = (task: ControlApi['table']['request']['do']) => {
    const { organizationId, token } = session;
    return page.request.post(`${demo.url}/demo/api/table`, { data: { organizationId, token, do: task } });
  };
  const sitDown = async () => {
    await page.goto(`${app.address}?ionic:animated=false&qr-url-desk=T5`);
    await expect(page).toHaveURL(/category-list/);
  };

  await sitDown();
  // The wait must begin before the order does, or the request could pass unseen. It is awaited
  // only after `order` has finished.
  const placing = page.waitForRequest(/shop-place-order$/);
  await order(page, 'Хлеб на закваске');
  // Nobody asks him there, but his profile knows.
  expect((await placing).postDataJSON()).toMatchObject({ name: 'Анна', surname: 'Соколова' });
  await page.reload();
  await order(page, 'Булочка с корицей');
  await tap(page, 'Предварительный счет');
  // Both orders stand as separate lines although the page was reloaded between them: the bill
  // survives in the session, not just in the page.
  await expect(page.locator('app-prepayment-list-modal dd')).toHaveText(['1x180₽', '1x190₽']);
  await tap(page, 'Закрыть');

  await inMenu(page, 'Официант').tap();
  await tap(page, 'Картой');
  await tap(page, 'ОК');
  expect(session.table?.calls).toEqual([3]);
  // Leaving is tried twice: with the bill open the app answers with a dialog and the guest stays,
  // and after the staff's `pay` the same button leads to the main page.
  await tap(page, 'Выйти из стола');
  await expect(page.getByRole('alertdialog')).toContainText('оплатите заказ');
  await tap(page, 'ОК');
  await staff('pay');
  await tap(page, 'Выйти из стола');
  await expect(page).toHaveURL(/main$/);
  // Only the code on the table leads back there, and no reload of the page that it has opened.
  await page.reload();
  await expect(inMenu(page, 'Профиль')).toBeVisible();
  expect(session.table).toBeNull();

  // Here nobody taps anything: the staff closes the table and the open page has to go to the main
  // one by itself.
  await sitDown();
  await staff('close');
  await expect(page).toHaveURL(/main$/);
});

test('the kitchen refuses a breakfast at noon: the guest sees which, takes it out and orders the rest', async ({
  app,
  demo,
  page,
}) => {
  // The offset is written out, so the result doesn't depend on the machine's time zone: `11:50`
  // gives 08:50 UTC.
  const hour = (time: string) => new Date(`2027-03-02T${time}:00+03:00`).getTime();
  // Moves both clocks together: the backend gets its distance from the real time, the page a fixed
  // moment. If only one moved, the two would disagree on whether breakfast is still served.
  const setClock = async (time: string) => {
    demo.world.clockShift = hour(time) - Date.now();
    await page.clock.setFixedTime(hour(time));
  };
  await setClock('11:50');
  const [{ phone }] = demo.world.buyersOf(coffee);
  await app.openAs(phone);
  const [session] = demo.world.sessions.values();
  session.state.city_id = MOSCOW;
  await page.goto(`${app.address}?ionic:animated=false&qr-url-desk=T5`);
  const category = (name: string) => screen(page).locator('app-shop-category', { hasText: name });
  for (const [section, name] of [
    ['Завтраки', 'Деревенский'],
    ['Хлеб и выпечка', 'Хлеб на закваске'],
  ]) {
    await category(section).tap();
    await dish(page, name).getByRole('button', { name: 'В корзину' }).tap();
    // Returns to the list of categories, where the next round of the loop looks for its section.
    await inMenu(page, 'Меню').tap();
  }
  await inMenu(page, 'Корзина').tap();
  await expect(page).toHaveTitle('Кафе на Тверской Столик 5');
  const isPriced = page.waitForResponse(/shop-order-confirmation/);
  await goToCheckout(page);
  await expect(checkout(page)).toContainText('Кафе на Тверской, Столик 5');
  // The price has to be answered while it is still 11:50. Only then does the clock jump past
  // 12:00, so the refusal comes at ordering and not at pricing.
  await isPriced;

  await setClock('12:10');
  await orderButton(page).tap();
  await tap(page, 'Подтверждаю');
  await expect(checkout(page).locator('.sold-out')).toContainText('готовим до 12:00');
  await checkout(page).getByRole('button', { name: 'Убрать недоступное' }).tap();
  await orderButton(page).tap();
  await tap(page, 'Подтверждаю');
  await tap(page, 'ОК');
  await expect(page).toHaveURL(/category-list/);
  expect(session.table?.bill?.lines.map(({ name }) => name)).toEqual(['Хлеб на закваске']);

  // The next hour in which the shop would take an order is that of tomorrow's breakfasts.
  await setClock('21:50');
  await page.reload();
  // Waits for a category that must be there before counting the breakfasts; on a page still
  // loading, a count of 0 would pass at once.
  await expect(category('Хлеб и выпечка')).toBeVisible();
  await expect(category('Завтраки')).toHaveCount(0);
});

test.describe('where each order is paid at once', () => {
  test.use({ organization: foodCourt.id });

  test('leaves a guest at the bank’s page, even when the staff closes his table', async ({
    app,
    demo,
    page,
  }) => {
    const [buyer] = demo.world.buyersOf(foodCourt);
    // Without a saved card the payment has to go through the bank's page.
    buyer.cards = [];
    await app.openAs(buyer.phone);
    const [session] = demo.world.sessions.values();
    session.state.city_id = MOSCOW;
    // Installed before the page loads, so that the app's timers run on the controlled clock and
    // `fastForward` below can fire them.
    await page.clock.install();
    await page.goto(`${app.address}?ionic:animated=false&qr-url-desk=T5`);
    await dish(page, 'Ягодный смузи').getByRole('button', { name: 'В корзину' }).tap();
    await goToCart(page);
    await goToCheckout(page);
    await checkout(page).getByRole('button', { name: 'Оформить заказ' }).tap();
    const pay = bankPage(page).getByRole('button', { name: 'Оплатить' });
    await expect(pay).toBeVisible();
    session.table = null;
    const isAsked = page.waitForResponse(/get-table-status/);
    // Jumping 8 seconds makes the app's next status request due. Once it is answered the app has
    // had its chance to learn that the table is gone, and the bank's page must still be usable.
    await page.clock.fastForward(8000);
    await isAsked;
    await pay.tap();
    const result = page.locator('app-shop-order-result-modal');
    await expect(result).toBeVisible();
    await expect(result).toContainText(buyer.purchases[0].order!.code);
  });
});
