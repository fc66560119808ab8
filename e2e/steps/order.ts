import type { Locator, Page } from '@playwright/test';
import type { DemoOrganization } from '../../demo-backend/organizations/organization.ts';
import { briefSalePoint } from '../../demo-backend/organizations/sale-point.ts';
import { MOSCOW } from '../../demo-backend/town/cities.ts';
import type { World } from '../../demo-backend/world.ts';
import { type App, expect } from '../fixtures.ts';
import { screen } from './screen.ts';

/** Opens a page for a customer who orders at the first café and will fetch it himself. */
export async function openForTakeaway(
  app: App,
  world: World,
  organization: DemoOrganization,
  route?: string,
): Promise<void> {
  const [{ phone }] = world.buyersOf(organization);
  const [venue] = organization.venues;
  const session = await app.handTo(phone);
  Object.assign(session.state, {
    city_id: MOSCOW,
    type: 'takeaway',
    takeaway_physical_sale_point_id: venue.id,
  });
  // Not every start names the cafés again.
  const orderSalePoint = { ...briefSalePoint(venue, world.now()), id: world.idForApps(venue.id) };
  const params = { orderType: { code: 20, name: 'Самовывоз' }, orderSalePoint, cityId: MOSCOW };
  const cart = { count: 0, sum: 0, products: {}, params };
  await app.writeStorage(`${organization.id}_cart`, JSON.stringify(cart));
  await app.open(route);
}

/** The app asks for it when the first dish goes into the cart. */
export async function pickUpAt(page: Page, place: string): Promise<void> {
  const sheet = page.locator('order-params-modal');
  await sheet.getByRole('button', { name: 'Самовывоз' }).tap();
  await sheet.getByRole('button', { name: 'Выбрать адрес самовывоза' }).tap();
  await page.locator('app-order-sale-point-list-modal').getByRole('radio', { name: place }).tap();
  await sheet.getByRole('button', { name: 'Продолжить' }).tap();
  await expect(sheet).toBeHidden();
}

/** A dish in the list that is on the screen. */
export const dish = (page: Page, name: string): Locator =>
  screen(page).locator('app-shop-product', { hasText: name });

/** Leads on from the menu to the cart, from there to the checkout, and places the order. */
export const orderButton = (page: Page): Locator => page.getByRole('button', { name: 'Оформить заказ' });

export async function expectCart(page: Page, sum: string): Promise<void> {
  await expect(orderButton(page)).toContainText(sum);
}
