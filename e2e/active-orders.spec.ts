/*
 * Checks the widget with a buyer's running orders. The tests place and advance orders directly in
 * the demo world, without the app taking part, and then move the page's clock on by 30 seconds so
 * that the app asks for news. What the cards show afterwards must agree with the world.
 */
import { placeOrder } from '../demo-backend/customers/orders.ts';
import { type Order, type OrderKind, advanceOrder } from '../demo-backend/customers/purchase.ts';
import { bakery } from '../demo-backend/organizations/bakery.ts';
import type { World } from '../demo-backend/world.ts';
import { expect, test } from './fixtures.ts';
import { swipe } from './steps/swipe.ts';

const phone = '79001112233';
test.use({ organization: bakery.id });

function order(world: World, kind: OrderKind): Order {
  const organization = world.organization(bakery.id);
  const buyer = world.buyersOf(organization).find((customer) => customer.phone === phone)!;
  return placeOrder(world, organization, buyer, kind).order;
}

test('follows an order until it has arrived', async ({ app, demo, page }) => {
  const { world } = demo;
  const loaf = order(world, 'delivery');
  // Installed before the app opens, because timers that were started on the real clock would not
  // obey fastForward.
  await page.clock.install();
  await app.openAs(phone);

  const cards = page.locator('app-active-orders-widget').getByRole('button');
  await expect(cards).toContainText('Создан');
  const becomes = async (status: string) => {
    advanceOrder(loaf, world.now(), status);
    await page.clock.fastForward(30_000);
  };
  await becomes('in_progress');
  await expect(cards).toContainText('В работе');
  await expect(page.getByRole('status').filter({ hasText: 'В работе' })).toHaveCount(1);
  await becomes('delivering');
  await expect(cards).toContainText('В пути');
  await cards.click();
  await expect(page.locator('ion-modal')).toBeVisible();
  await becomes('completed');
  await expect(cards).toHaveCount(0);
});

test('keeps the order in view while others come and go', async ({ app, demo, page }) => {
  const { world } = demo;
  order(world, 'delivery');
  // Placed between two others, so that a newer order can end while this one is being looked at.
  advanceOrder(order(world, 'takeaway'), world.now(), 'ready');
  const newest = order(world, 'takeaway');
  await page.clock.install();
  await app.openAs(phone);

  const widget = page.locator('app-active-orders-widget');
  const ready = widget.getByRole('button', { name: 'Готов' });
  await expect(ready).toBeInViewport();
  await swipe(widget, { x: -200 });
  await expect(ready).toBeInViewport({ ratio: 1 });
  advanceOrder(newest, world.now(), 'completed');
  await page.clock.fastForward(30_000);
  await expect(widget.getByRole('button')).toHaveCount(2);
  // One card is gone, yet the one that was swiped to must still be wholly in view and not have
  // slid aside.
  await expect(ready).toBeInViewport({ ratio: 1 });
});
