import type { Page } from '@playwright/test';
import type { DemoOrganization } from '../../demo-backend/organizations/organization.ts';
import { MOSCOW } from '../../demo-backend/town/cities.ts';
import type { World } from '../../demo-backend/world.ts';
import type { App } from '../fixtures.ts';

/** Opens the main page for a customer who orders at the first café and will fetch it himself. */
export async function openForTakeaway(
  page: Page,
  app: App,
  world: World,
  organization: DemoOrganization,
): Promise<void> {
  const [{ phone }] = world.buyersOf(organization);
  await app.openAs(phone);
  const [session] = world.sessions.values();
  Object.assign(session.state, {
    city_id: MOSCOW,
    type: 'takeaway',
    takeaway_physical_sale_point_id: organization.venues[0].id,
  });
  const params = { orderType: { code: 20, name: 'Самовывоз' }, cityId: MOSCOW };
  const cart = { count: 0, sum: 0, products: {}, params };
  await app.writeStorage(`${organization.id}_cart`, JSON.stringify(cart));
  await page.reload();
}
