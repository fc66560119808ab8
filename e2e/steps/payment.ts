import type { FrameLocator, Locator, Page } from '@playwright/test';
import { type App, expect } from '../fixtures.ts';
import { screen } from './screen.ts';

/** The line of the order that says how it is paid. */
export async function openPaymentLine(page: Page, app: App): Promise<Locator> {
  await app.open('/shop/category-list');
  const orderLine = screen(page).locator('order-params-button');
  await orderLine.getByRole('button').tap();
  return page.locator('order-params-modal').getByRole('button', { name: /^Оплата/ });
}

export const bankPage = (page: Page): FrameLocator => page.frameLocator('app-bank-frame iframe');

/** On the bank's page, which then closes itself. */
export async function saveCard(page: Page): Promise<void> {
  await bankPage(page).getByRole('button', { name: 'Привязать карту' }).tap();
  await expect(page.locator('app-bank-frame')).toBeHidden();
}
