import { money } from '../customers/buyer.ts';
import { settleOrders } from '../customers/orders.ts';
import type { Purchase } from '../customers/purchase.ts';
import { type Call, type Operations, Refusal, customer } from '../operation.ts';

const PAGE = 20;
const DELIVERY = 'Доставка';

function settledPurchases(call: Call): Purchase[] {
  const buyer = customer(call);
  settleOrders(call.world, call.organization, buyer);
  return buyer.purchases;
}

function page<T>({ body }: Call, list: T[]): { list: T[]; limit: number } {
  const offset = body.optionalNumber('offset') ?? 0;
  const limit = body.optionalNumber('limit') ?? PAGE;
  return { list: list.slice(offset, offset + limit), limit };
}

/** The fields that both history lists share. */
function historyEntry({ id, at, lines, deliveryCost, earned, paid, order }: Purchase) {
  const rows = deliveryCost
    ? [...lines, { name: DELIVERY, price: deliveryCost, quantity: 1, image: '' }]
    : lines;
  return {
    date: new Date(at).toISOString(),
    payment_amount: paid,
    items: rows.map(({ name }) => name),
    items_as_objects: rows.map(({ name, price, quantity, image, isByWeight }) => ({
      name,
      price,
      quantity,
      unit_type: isByWeight ? 'weight' : 'piece',
      images_url: JSON.stringify(image ? [image] : []),
    })),
    status: order && order.status !== 'completed' ? 1 : 2,
    status_name: order ? '' : 'Выполнено',
    write_on_bonus: earned,
    order_code: order?.code ?? '',
    purchase_id: id,
  };
}

export const purchaseOperations: Operations = {
  'purchase-list': (call) =>
    page(
      call,
      settledPurchases(call).map((purchase) => ({
        ...historyEntry(purchase),
        id: purchase.id,
        order_id: purchase.order?.id ?? '',
        order_type: purchase.order?.kind ?? null,
        order_internal_status: purchase.order?.status ?? '',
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
                type: purchase.order.kind,
                internal_status: purchase.order.status,
              },
            ]
          : [],
      ),
    ),

  'purchase-info': (call) => {
    const id = call.body.text('purchase_id');
    const purchase = settledPurchases(call).find((entry) => entry.id === id);
    if (!purchase) throw new Refusal('Такой покупки нет');
    const { lines, deliveryCost, order } = purchase;
    return {
      purchase: {
        id,
        date: new Date(purchase.at).toISOString(),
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
            images: [image],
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
        internal_status: order.status,
        physical_sale_point_name: purchase.salePointName,
        ...(order.address ? { delivery_address: order.address } : {}),
      },
    };
  },
};
