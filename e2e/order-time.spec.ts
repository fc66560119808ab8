import type { Page } from '@playwright/test';
import { coffee } from '../demo-backend/organizations/coffee.ts';
import { expect, test } from './fixtures.ts';
import { checkout, fillCart, goToCheckout } from './steps/checkout.ts';
import { orderButton } from './steps/order.ts';

test.use({ organization: coffee.id });

/** Each turn names a column and what is to stand in it. */
async function turnWheel(page: Page, field: string, ...turns: [number, string][]): Promise<void> {
  const sheet = page.locator('app-change-change-order-time-picker-modal');
  await sheet.locator('app-date-field', { hasText: field }).getByRole('button').first().tap();
  const wheel = page.locator('ion-modal').filter({ visible: true }).last();
  for (const [place, value] of turns) {
    const column = wheel.locator('ion-picker-column').nth(place);
    await column.getByText(value, { exact: true }).tap();
    await expect(column.locator('.option-active')).toHaveText(value);
  }
  await wheel.getByRole('button', { name: 'Выбрать' }).tap();
}

test('an order for Saturday keeps to the hours of Saturday', async ({ app, demo, page }) => {
  const friday = new Date('2027-03-05T08:10:00+03:00');
  demo.world.clockShift = friday.getTime() - Date.now();
  await page.clock.setSystemTime(friday);
  await fillCart(page, app, demo.world, coffee);
  await expect(orderButton(page)).toHaveCount(1);
  await goToCheckout(page);
  await expect(checkout(page)).toContainText('05.03.2027 в 08:45');

  await checkout(page)
    .getByRole('button', { name: /^Дата и время/ })
    .tap();
  const sheet = page.locator('app-change-change-order-time-picker-modal');
  await turnWheel(page, 'Дата', [0, '6']);
  await expect(sheet).toContainText(/Завтра.*10:00/s);
  // The last hour has no such minute, and the wheel must come to rest at one that it has.
  await turnWheel(page, 'Время', [0, '20'], [1, '45'], [0, '21']);
  await expect(sheet).toContainText('21:30');
  await sheet.getByRole('button', { name: 'Продолжить' }).tap();
  await expect(checkout(page)).toContainText('06.03.2027 в 21:30');
});
