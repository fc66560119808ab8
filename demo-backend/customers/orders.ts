import { randomInt } from 'node:crypto';
import type { DemoOrganization } from '../organizations/organization.ts';
import type { World } from '../world.ts';
import type { Buyer } from './buyer.ts';
import { someLines, sumOf } from './personas.ts';
import { type Order, type OrderKind, type Purchase, isActive, settleOrder } from './purchase.ts';
import { reward } from './till.ts';

const DELIVERY_COST = 149;

export function placeOrder(
  world: World,
  organization: DemoOrganization,
  buyer: Buyer,
  kind: OrderKind,
): Purchase & { order: Order } {
  const now = world.now();
  const lines = someLines(organization, 3, buyer.purchases.length);
  const deliveryCost = kind === 'delivery' ? DELIVERY_COST : 0;
  const [venue] = organization.venues;
  const purchase: Purchase & { order: Order } = {
    id: world.newId('purchase'),
    at: now,
    salePointId: venue.id,
    salePointName: venue.name,
    lines,
    deliveryCost,
    discount: 0,
    writtenOff: 0,
    earned: 0,
    paid: sumOf(lines) + deliveryCost,
    order: {
      id: world.newId('order'),
      code: String(randomInt(1000, 10_000)),
      kind,
      status: 'created',
      since: now,
      address: kind === 'delivery' ? (buyer.addresses[0] ?? null) : null,
    },
  };
  buyer.purchases.unshift(purchase);
  return purchase;
}

/** Brings orders up to the present: they move on by themselves, and a finished one earns its bonuses. */
export function settleOrders(world: World, organization: DemoOrganization, buyer: Buyer): void {
  for (const purchase of buyer.purchases) {
    const { order } = purchase;
    if (!order) continue;
    const wasActive = isActive(order);
    settleOrder(order, world.now());
    if (wasActive) finishOrder(organization, buyer, purchase, world.now());
  }
}

/** Rewards an order that has just been completed. */
export function finishOrder(
  organization: DemoOrganization,
  buyer: Buyer,
  purchase: Purchase,
  now: number,
): void {
  if (purchase.order?.status === 'completed') reward(organization, buyer, purchase, now);
}
