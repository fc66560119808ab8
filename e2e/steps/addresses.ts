/*
 * Leads from a prepared takeaway order to the customer's addresses, writes a new one and picks one
 * for the order. openAddressList comes first, since the other two act on whatever page is open.
 */
import type { Page } from '@playwright/test';
import type { DeliveryAddress } from '../../src/app/core/api/records/sale-point.ts';
import type { World } from '../../demo-backend/world.ts';
import { type App, expect } from '../fixtures.ts';
import { openForTakeaway } from './order.ts';
import { screen } from './screen.ts';

/** Goes from the menu's order line to the customer's addresses. */
export async function openAddressList(
  page: Page,
  app: App,
  world: World,
  organizationId: string,
): Promise<void> {
  await openForTakeaway(app, world, world.organization(organizationId), '/shop/category-list');
  await screen(page).locator('order-params-button').getByRole('button').tap();
  await page.getByRole('button', { name: 'Доставка' }).tap();
  await page.getByRole('button', { name: 'Выбрать адрес доставки' }).tap();
}

export async function addAddress(page: Page, parts: Record<string, string>): Promise<void> {
  for (const [name, text] of Object.entries(parts)) {
    // The exact name keeps a field from matching another whose name merely contains it.
    await page.getByRole('textbox', { name, exact: true }).fill(text);
  }
  await page.getByRole('button', { name: 'Сохранить' }).tap();
}

/** Sends the order to the address that reads so, and gives what the backend holds of it. */
export async function chooseAddress(page: Page, { sessions }: World, line: string): Promise<DeliveryAddress> {
  await page.getByRole('radio', { name: line, exact: true }).tap();
  await expect(page.getByRole('button', { name: 'Выбрать адрес доставки' })).toContainText(line);
  // Takes the first session, so the customer has to be the first one there.
  const [{ buyer, state }] = sessions.values();
  // The button can show the address before the backend holds it, hence the poll; only after it is
  // the lookup below sure to find one.
  await expect.poll(() => buyer?.addresses.find(({ id }) => id === state.address_id)).toBeDefined();
  return buyer!.addresses.find(({ id }) => id === state.address_id)!;
}
