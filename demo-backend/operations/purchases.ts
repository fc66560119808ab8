/*
 * Shows what the customer has bought: a history of all purchases, a history of orders alone, and
 * one purchase in full. Each operation first has the orders settled and only then reads the list.
 * The two histories build their common fields in one place and are cut into pages at the very end.
 * A purchase without an order was made at the till, and its order fields come out empty, null or
 * absent.
 */
import { OrderType } from '../../src/app/core/codes/order-type.ts';
import { money } from '../customers/buyer.ts';
import { settleOrders } from '../customers/orders.ts';
import type { Order, Purchase } from '../customers/purchase.ts';
import { type Call, type Operations, Refusal, customer } from '../operation.ts';
import { momentText } from '../texts.ts';

/**
 * Entries on a page when the request gives no limit.
 */
const PAGE = 20;
/**
 * Name of the extra row that stands for the courier's price, in the histories and in the full view
 * alike.
 */
const DELIVERY = 'Доставка';

/**
 * Orders are settled before the list is read, because their status is part of every answer here.
 * Take purchases through this function, not straight from the customer, or that step is skipped.
 */
function settledPurchases(call: Call): Purchase[] {
  const buyer = customer(call);
  settleOrders(call.world, call.organization, buyer);
  return buyer.purchases;
}

function page<T>({ body }: Call, list: T[]): { list: T[]; limit: number } {
  // With offset 20 and no limit, entries 20 to 39 are returned, counting from 0. An offset past
  // the end gives an empty list, and the limit used is sent back with it.
  const offset = body.optionalNumber('offset') ?? 0;
  const limit = body.optionalNumber('limit') ?? PAGE;
  return { list: list.slice(offset, offset + limit), limit };
}

/** How far an order has come: in work, done or given up. A purchase at the till is done. */
function progressOf(order: Order | null): [status: number, name: string] {
  // A cancelled order is caught first; after that, a missing order counts as done, and any status
  // other than "completed" as in work.
  if (order?.status === 'cancelled') return [3, 'Отменён'];
  return !order || order.status === 'completed' ? [2, 'Выполнено'] : [1, 'В работе'];
}

/** When an order is due: at a moment, or at some time between two. */
function dueTime({ kind, dueAt }: Order, at: number) {
  // The due moment is told for every order. A preorder also gets an interval, as JSON text, that
  // runs from the time of purchase to the due moment.
  const end = momentText(dueAt);
  return {
    delivery_date: end,
    ...(kind === 'preorder' && {
      interval_period: JSON.stringify({ start_period: momentText(at), end_period: end }),
    }),
  };
}

/** The fields that both history lists share. */
function historyEntry({ id, at, lines, deliveryCost, earned, paid, order }: Purchase) {
  // Delivery is shown as one more row, in a new array, so the purchase's own lines stay as they
  // are. With no delivery cost there is no such row.
  const rows = deliveryCost
    ? [...lines, { name: DELIVERY, price: deliveryCost, quantity: 1, image: '' }]
    : lines;
  // Both the number and its Russian name are sent, and they must stay a matching pair.
  const [status, status_name] = progressOf(order);
  return {
    date: momentText(at),
    payment_amount: paid,
    items: rows.map(({ name }) => name),
    items_as_objects: rows.map(({ name, price, quantity, image, isByWeight }) => ({
      name,
      price,
      quantity,
      unit_type: isByWeight ? 'weight' : 'piece',
      images_url: JSON.stringify(image ? [image] : []),
    })),
    status,
    status_name,
    write_on_bonus: earned,
    order_code: order?.code ?? '',
    external_order_code: order?.externalCode ?? '',
    purchase_id: id,
    ...(order && dueTime(order, at)),
  };
}

/**
 * In the first list `id` is the purchase's, in the second the order's; both carry `purchase_id`,
 * which the full view is asked by. Till purchases are dropped from the order list before it is cut
 * into pages, so offsets there count orders only.
 */
export const purchaseOperations = {
  'purchase-list': (call) =>
    page(
      call,
      settledPurchases(call).map((purchase) => ({
        ...historyEntry(purchase),
        id: purchase.id,
        order_id: purchase.order?.id ?? '',
        order_type: purchase.order ? OrderType.getCodeByValue(purchase.order.kind) : null,
        order_internal_status: purchase.order?.status ?? '',
        ...(purchase.order && {
          order_physical_sale_point_id: purchase.salePointId,
          order_physical_sale_point_name: purchase.salePointName,
        }),
        physical_sale_point_id: purchase.salePointId,
        physical_sale_point_name: purchase.salePointName,
      })),
    ),

  'order-list': (call) =>
    page(
      call,
      settledPurchases(call).flatMap((purchase) =>
        purchase.order
          ? [
              {
                ...historyEntry(purchase),
                id: purchase.order.id,
                type: OrderType.getCodeByValue(purchase.order.kind),
                internal_status: purchase.order.status,
              },
            ]
          : [],
      ),
    ),

  'purchase-info': (call) => {
    const id = call.body.text('purchase_id');
    // Searched among this customer's purchases only, so another customer's id is refused like an
    // unknown one.
    const purchase = settledPurchases(call).find((entry) => entry.id === id);
    if (!purchase) throw new Refusal('Такой покупки нет');
    const { lines, deliveryCost, order } = purchase;
    // The forms differ from the histories: here pictures are a real list, not JSON text, and the
    // order's type is its kind, not a code. `order` is null for a purchase at the till.
    return {
      purchase: {
        id,
        date: momentText(purchase.at),
        sale_point_name: purchase.salePointName,
        payment_amount: purchase.paid,
        discount: purchase.discount,
        write_off_bonus: purchase.writtenOff,
        write_on_bonus: purchase.earned,
        items: [
          ...lines.map(({ name, price, quantity, image, isByWeight }) => ({
            name,
            price,
            quantity,
            amount: money(price * quantity),
            unit_type: isByWeight ? 'weight' : 'piece',
            images: image ? [image] : [],
          })),
          ...(deliveryCost
            ? [{ name: DELIVERY, price: deliveryCost, quantity: 1, amount: deliveryCost, images: [] }]
            : []),
        ],
      },
      order: order && {
        id: order.id,
        type: order.kind,
        order_code: order.code,
        external_order_code: order.externalCode ?? '',
        internal_status: order.status,
        delivery_date: momentText(order.dueAt),
        physical_sale_point_name: purchase.salePointName,
        ...(order.address ? { delivery_address: order.address } : {}),
      },
    };
  },
} satisfies Operations;
