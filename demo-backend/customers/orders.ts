import { randomInt } from 'node:crypto';
import type { DemoOrganization } from '../organizations/organization.ts';
import type { Venue } from '../organizations/venue.ts';
import { OWN_DELIVERY } from '../pricing/delivery.ts';
import type { World } from '../world.ts';
import { type Buyer, money } from './buyer.ts';
import { someLines, sumOf } from './past-purchases.ts';
import type { Payment } from './payments.ts';
import {
  type Order,
  type OrderKind,
  type Purchase,
  USUAL_WAY_MS,
  advanceOrder,
  isActive,
  settleOrder,
} from './purchase.ts';
import type { OpenTable } from './session.ts';
import { reward } from './till.ts';

export type PlacedOrder = Purchase & { order: Order };

type OrderDetails = Pick<Purchase, 'lines' | 'deliveryCost' | 'discount' | 'writtenOff' | 'paid'> &
  Pick<Order, 'kind' | 'address'> & { venue: Venue; dueAt?: number };

/** An order that the café has taken, but that does not stand on anybody's list yet. */
export function newOrder(world: World, details: OrderDetails): PlacedOrder {
  const now = world.now();
  const { kind, address, venue, dueAt = now + USUAL_WAY_MS, ...bill } = details;
  return {
    ...bill,
    id: world.newId('purchase'),
    at: now,
    salePointId: venue.id,
    salePointName: venue.name,
    earned: 0,
    order: {
      id: world.newId('order'),
      code: String(randomInt(1000, 10_000)),
      kind,
      status: 'created',
      since: now,
      address,
      dueAt,
    },
  };
}

/** Some dishes, ordered by somebody who has no app at hand. */
export function placeOrder(
  world: World,
  organization: DemoOrganization,
  buyer: Buyer,
  kind: OrderKind,
): PlacedOrder {
  const lines = someLines(organization, 3, buyer.purchases.length);
  const deliveryCost = kind === 'delivery' ? OWN_DELIVERY.price : 0;
  const placed = newOrder(world, {
    kind,
    lines,
    deliveryCost,
    discount: 0,
    writtenOff: 0,
    paid: sumOf(lines) + deliveryCost,
    venue: organization.venues[0],
    address: kind === 'delivery' ? (buyer.addresses[0] ?? null) : null,
  });
  buyer.purchases.unshift(placed);
  return placed;
}

/**
 * How a strict backend waits for the money: it lists the order before, hears late from the bank, and cancels what isn't
 * paid.
 */
export function awaitPayment(world: World, buyer: Buyer, placed: PlacedOrder, payment: Payment): void {
  placed.order.isUnpaid = true;
  buyer.purchases.unshift(placed);
  payment.newsMs = randomInt(...world.bankNewsMs);
  payment.giveUp = () => advanceOrder(placed.order, world.now(), 'cancelled');
}

/** Puts an order on the bill of a table. Whoever of its guests orders, the kitchen and the till know one order. */
export function orderAtTable(table: OpenTable, buyer: Buyer, placed: PlacedOrder): PlacedOrder {
  const bill = (table.bill ??= placed);
  table.isPaid = false;
  if (bill !== placed) {
    bill.lines.push(...placed.lines);
    for (const part of ['paid', 'discount', 'writtenOff'] as const)
      bill[part] = money(bill[part] + placed[part]);
  }
  if (!buyer.purchases.includes(bill)) buyer.purchases.unshift(bill);
  return bill;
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
