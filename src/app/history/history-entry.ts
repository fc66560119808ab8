import { DeliveryKindTitle } from '../core/codes/payment';
import type { OrderTypeValue } from '../core/codes/order-type';
import { readMoment } from '../core/texts/backend-date';
import type { HistoryItem, OrderRecord, PurchaseRecord } from './history-records';
import { OrderStatus } from './order-status/order-status';

export interface HistoryProduct extends Pick<HistoryItem, 'name' | 'price' | 'quantity' | 'unit_type'> {
  picture?: string;
}

/** Orders and purchases as every layout of the history draws them. */
export interface HistoryEntry {
  id: string;
  /** Opens it. */
  purchaseId?: string;
  /** Orders the same again; a purchase at the till has none. */
  orderId?: string;
  /** Nothing where the backend's text is no date. */
  date: Date | null;
  orderType?: OrderTypeValue;
  internalStatus?: string;
  statusName?: string;
  isInWork: boolean;
  isDone: boolean;
  /** Always true for a purchase, whatever the status of its order. */
  isOver: boolean;
  code?: string;
  bonuses: number;
  dueDate: Date | null;
  dueInterval?: string;
  /** The backend's text. */
  amount: string;
  products: HistoryProduct[];
}

const IN_WORK = 1;
const DONE = 2;
const FINAL_STATUSES: readonly string[] = [
  OrderStatus.Delivered,
  OrderStatus.Completed,
  OrderStatus.Cancelled,
];

function entryOf(record: OrderRecord | PurchaseRecord) {
  const isDone = record.status === DONE;
  return {
    id: record.id,
    date: readMoment(record.date),
    statusName: record.status_name,
    isInWork: record.status === IN_WORK,
    isDone,
    isOver: isDone,
    code: record.external_order_code || record.order_code,
    bonuses: record.write_on_bonus,
    dueDate: readMoment(record.delivery_date),
    dueInterval: record.interval_period,
    amount: record.payment_amount,
    products: record.items_as_objects
      .filter(({ name }) => name !== DeliveryKindTitle.delivery)
      .map(({ images_url, ...item }) => ({ ...item, picture: images_url.at(0) })),
  };
}

export const fromOrder = (order: OrderRecord): HistoryEntry => ({
  ...entryOf(order),
  purchaseId: order.purchase_id,
  orderId: order.id,
  orderType: order.type,
  internalStatus: order.internal_status,
});

export const fromPurchase = (purchase: PurchaseRecord): HistoryEntry => ({
  ...entryOf(purchase),
  purchaseId: purchase.id,
  orderId: purchase.order_id,
  orderType: purchase.order_type,
  internalStatus: purchase.order_internal_status,
  isOver: true,
});

/** Whether the customer is still waiting for it, so that what the phone remembers of it may be old. */
export function isUnderWay({ internalStatus, isInWork }: Pick<HistoryEntry, 'internalStatus' | 'isInWork'>) {
  return internalStatus ? !FINAL_STATUSES.includes(internalStatus) : isInWork;
}
