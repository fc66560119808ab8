import type { Locator, Page } from '@playwright/test';
import { expect } from '../fixtures.ts';

/** The app asks for it when the first dish goes into the cart. */
export async function pickUpAt(page: Page, place: string): Promise<void> {
  const sheet = page.locator('order-params-modal');
  await sheet.getByRole('button', { name: 'Самовывоз' }).tap();
  await sheet.getByRole('radio', { name: place }).tap();
  await sheet.getByRole('button', { name: 'Продолжить' }).tap();
  await expect(sheet).toBeHidden();
}

/** A dish in the list that is on the screen. */
export const dish = (page: Page, name: string): Locator =>
  page.locator('app-shop-product', { hasText: name }).filter({ visible: true });

export async function expectCart(page: Page, sum: string): Promise<void> {
  const button = page.getByRole('button', { name: 'Оформить заказ' }).filter({ visible: true });
  await expect(button).toContainText(sum);
}
