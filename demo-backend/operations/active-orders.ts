/*
 * Answers which of a customer's orders are still in work. It brings the orders up to date first,
 * then goes through the purchases and keeps those whose order `isTold` accepts. In a strict world
 * one shop refuses the request, and the others also list recently cancelled orders.
 */
import { settleOrders } from '../customers/orders.ts';
import { type Order, isActive } from '../customers/purchase.ts';
import { type Call, type Operations, Refusal, customer } from '../operation.ts';
import { pizza } from '../organizations/pizza.ts';

/**
 * A sliding window, not a calendar day: `since` 23 hours back passes, exactly 24 hours back
 * doesn't.
 */
const DAY_MS = 24 * 3_600_000;

/** Strict backends don't follow the orders of every shop. */
export const followsOrders = ({ organization, world }: Pick<Call, 'organization' | 'world'>): boolean =>
  !(world.isStrict && organization.id === pizza.id);

/** Where they do, what was cancelled today stands among the orders in work. */
const isTold = (order: Order, { world }: Call): boolean =>
  isActive(order) || (world.isStrict && order.status === 'cancelled' && world.now() - order.since < DAY_MS);

export const activeOrderOperations = {
  'shop-active-orders': (call) => {
    // Comes before the customer check, so a guest gets this refusal here too.
    if (!followsOrders(call)) throw new Refusal('Раздел отключён');
    const buyer = customer(call);
    // Has to run before the purchases are read, so that the answer shows what it changes.
    settleOrders(call.world, call.organization, buyer);
    // A purchase without an order is left out. A line sold by weight counts as one item: 3 units
    // of cheese and 2 lattes make 3.
    return {
      data: buyer.purchases.flatMap(({ id, at, lines, paid, order }) =>
        order && isTold(order, call)
          ? [
              {
                order_id: order.id,
                purchase_id: id,
                order_status: order.status,
                order_time: new Date(at).toISOString(),
                order_type: order.kind,
                payment_amount: paid,
                items_count: lines.reduce(
                  (count, { quantity, isByWeight }) => count + (isByWeight ? 1 : quantity),
                  0,
                ),
              },
            ]
          : [],
      ),
    };
  },
} satisfies Operations;
