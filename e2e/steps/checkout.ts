import type { Page } from '@playwright/test';
import type { DemoOrganization } from '../../demo-backend/organizations/organization.ts';
import type { World } from '../../demo-backend/world.ts';
import { type App, expect } from '../fixtures.ts';
import { dish, openForTakeaway, orderButton } from './order.ts';

/** Puts something into the cart, unless told otherwise some cheese for roubles and kopecks, and goes there. */
export async function fillCart(
  page: Page,
  app: App,
  world: World,
  organization: DemoOrganization,
  [category, name] = ['deli', 'Сыр с козьей фермы'],
): Promise<void> {
  await openForTakeaway(app, world, organization, `/shop/product-list/${category}`);
  await dish(page, name).getByRole('button', { name: 'В корзину' }).tap();
  await goToCart(page);
}

/** The menu, the cart and the checkout have a button of the same name: the next tap waits for the next page. */
export async function goToCart(page: Page): Promise<void> {
  await orderButton(page).tap();
  await expect(page).toHaveURL(/shop\/cart$/);
}

export const checkout = (page: Page) => page.locator('app-shop-order');

export async function goToCheckout(page: Page): Promise<void> {
  await orderButton(page).tap();
  await expect(page).toHaveURL(/shop\/order$/);
}

export async function payWith(page: Page, name: string): Promise<void> {
  await checkout(page)
    .getByRole('button', { name: /^Оплата/ })
    .tap();
  const sheet = page.locator('app-shop-payment-type-modal');
  await sheet.getByRole('radio', { name }).tap();
  await sheet.getByRole('button', { name: 'Продолжить' }).tap();
  await expect(sheet).toHaveCount(0);
}

/** The order counts: it stands in the result and on the main page with the sum that was on the button. */
export async function expectPlaced(page: Page, sum: string): Promise<void> {
  const result = page.locator('app-shop-order-result-modal');
  await expect(result).toContainText(sum);
  await result.getByRole('button', { name: 'Закрыть' }).tap();
  await expect(page).toHaveURL(/main$/);
  await expect(page.locator('app-active-orders-widget')).toContainText(sum);
}
