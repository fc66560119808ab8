import { OrderType } from '../../core/codes/order-type';
import { readMoment } from '../../core/texts/backend-date';
import type { OrderRecord } from '../../history/history-records';
import { OrderStatus } from '../../history/order-status/order-status';
import type { SentOrder } from './open-order.service';

const CLOCKS_DIFFER_MS = 60_000;

/** Whether this is the order that got no answer: the customer's only new one of its type. */
export function isSentOrder(
  { knownOrders, sentAt, orderTypeCode }: SentOrder,
  { id, date, type, internal_status }: OrderRecord,
): boolean {
  const isNew = knownOrders
    ? !knownOrders.includes(id)
    : Number(readMoment(date)) > sentAt - CLOCKS_DIFFER_MS;
  // Without a type in the list, any type will do.
  const isSameType = !type || OrderType.getCodeByValue(type) === orderTypeCode;
  return isNew && isSameType && internal_status !== OrderStatus.Cancelled;
}

/** Whether the kitchen has begun. It waits for the payment, so such an order is paid. */
export const isBegun = ({ internal_status: status }: OrderRecord): boolean =>
  !!status && status !== OrderStatus.Created;
