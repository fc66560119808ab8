/*
 * Checks which time the checkout offers and keeps, with the clocks of page and backend set to
 * chosen moments in March 2027. Each test sets the clock before it opens the app, so that the
 * first time offered already follows from it. `turnWheel` then picks dates and hours in the picker
 * by tapping, and `holdBack` delays a café's opening hours.
 */
import type { Page } from '@playwright/test';
import type { World } from '../demo-backend/world.ts';
import { coffee } from '../demo-backend/organizations/coffee.ts';
import { expect, test } from './fixtures.ts';
import { checkout, expectPlaced, fillCart, goToCheckout, payWith } from './steps/checkout.ts';
import { holdBack } from './steps/hold-back.ts';
import { orderButton } from './steps/order.ts';

test.use({ organization: coffee.id });

/** The phone's clock and the backend's. */
async function setClock(page: Page, world: World, time: string): Promise<void> {
  const moment = new Date(time);
  // Kept as a distance from the real time, while the page gets the moment itself. `setSystemTime`
  // moves the page's clock without firing its timers.
  world.clockShift = moment.getTime() - Date.now();
  await page.clock.setSystemTime(moment);
}

/** Each turn names a column and what is to stand in it. */
async function turnWheel(page: Page, field: string, ...turns: [number, string][]): Promise<void> {
  const sheet = page.locator('app-change-change-order-time-picker-modal');
  await sheet.locator('app-date-field', { hasText: field }).getByRole('button').first().tap();
  // The wheel opens in a modal of its own above the sheet, so it is the last of the visible ones.
  const wheel = page.locator('ion-modal').filter({ visible: true }).last();
  for (const [place, value] of turns) {
    const column = wheel.locator('ion-picker-column').nth(place);
    // A column that still turns takes no tap.
    await expect(async () => {
      // `toPass` repeats the whole block, so a tap that went unheard is made again. The timeout of
      // one second ends a failed try early.
      await column.getByText(value, { exact: true }).tap();
      await expect(column.locator('.option-active')).toHaveText(value, { timeout: 1000 });
      // What stands there counts only once the column rests.
      expect(await column.evaluate((wheel: HTMLInputElement) => String(wheel.value))).toBe(value);
    }).toPass();
  }
  await wheel.getByRole('button', { name: 'Выбрать' }).tap();
}

test('an order for Saturday keeps to the hours of Saturday', async ({ app, demo, page }) => {
  await setClock(page, demo.world, '2027-03-05T08:10:00+03:00');
  await fillCart(page, app, demo.world, coffee);
  await expect(orderButton(page)).toHaveCount(1);
  await goToCheckout(page);
  // The clock says 08:10 and the first time offered is 08:45, 35 minutes later; 14:10 gives 14:45
  // in the same way further down.
  await expect(checkout(page)).toContainText('05.03.2027 в 08:45');

  await checkout(page)
    .getByRole('button', { name: /^Дата и время/ })
    .tap();
  const sheet = page.locator('app-change-change-order-time-picker-modal');
  // Column 0 holds the day. 6 March 2027 is a Saturday, and its first time is 10:00, so the 08:45
  // of Friday must not be carried over.
  await turnWheel(page, 'Дата', [0, '6']);
  await expect(sheet).toContainText(/Завтра.*10:00/s);
  // The last hour has no such minute, and the wheel must come to rest at one that it has.
  await turnWheel(page, 'Время', [0, '20'], [1, '45'], [0, '21']);
  // The wheel stood at 20:45 before the hour went to 21, where 45 is not on offer; 21:30 is what
  // remains.
  await expect(sheet).toContainText('21:30');
  await sheet.getByRole('button', { name: 'Продолжить' }).tap();
  await expect(checkout(page)).toContainText('06.03.2027 в 21:30');
});

test('goes by the hours of the café that was tapped last, though its list was closed before they were known', async ({
  app,
  demo,
  page,
}) => {
  await setClock(page, demo.world, '2027-03-05T23:10:00+03:00');
  await fillCart(page, app, demo.world, coffee);
  await goToCheckout(page);
  // At 23:10 this café has no time left for the day and offers the next morning. The one tapped
  // below still offers 23:45, so the date shows whose hours are in use.
  await expect(checkout(page)).toContainText('06.03.2027 в 10:00');
  await checkout(page).getByRole('button', { name: 'Выбрать адрес самовывоза' }).tap();
  // Set up before the tap that asks for the hours. They are let go only when the list is closed
  // and no modal is left.
  const tellHours = await holdBack(page, /sale-point-order-time$/);
  await page.getByRole('radio', { name: 'Кафе на Покровке' }).tap();
  await page.getByRole('button', { name: 'Закрыть' }).tap();
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await tellHours();
  await expect(checkout(page)).toContainText('Кафе на Покровке');
  await expect(checkout(page)).toContainText('05.03.2027 в 23:45');
});

test('a time that has passed while the app was closed is replaced by none that the customer has not seen', async ({
  app,
  demo,
  page,
}) => {
  await setClock(page, demo.world, '2027-03-05T08:10:00+03:00');
  await fillCart(page, app, demo.world, coffee);
  await goToCheckout(page);
  const time = checkout(page).getByRole('button', { name: /^Дата и время/ });
  await time.tap();
  await turnWheel(page, 'Время', [0, '12'], [1, '30']);
  await page.getByRole('button', { name: 'Продолжить' }).tap();
  await expect(time).toContainText('05.03.2027 в 12:30');

  await setClock(page, demo.world, '2027-03-05T14:10:00+03:00');
  await page.reload();
  // The 12:30 chosen before has passed by 14:10, so the checkout shows the next time instead.
  await expect(time).toContainText('05.03.2027 в 14:45');
  await payWith(page, 'Наличными');
  // This tap brings the notice with the new time and no order. Only the tap after his OK places
  // it.
  await orderButton(page).tap();
  const notice = page.getByRole('alertdialog', { name: 'Заказ изменился' });
  await expect(notice).toContainText('Ближайшее время — 5 марта в 14:45');
  await notice.getByRole('button', { name: 'OK' }).tap();
  await orderButton(page).tap();
  await expectPlaced(page, '569,7 ₽');
});
