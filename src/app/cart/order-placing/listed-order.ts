import { OrderType } from '../../core/codes/order-type';
import { readMoment } from '../../core/texts/backend-date';
import type { OrderRecord } from '../../history/history-records';
import { OrderStatus } from '../../history/order-status/order-status';
import type { SentOrder } from './open-order.service';
import { readContents } from './order-request.service';

const CLOCKS_DIFFER_MS = 60_000;
const ROUNDING = 0.01;

/**
 * Whether this is the order that got no answer. Somebody with another phone may order from the same account at that
 * moment, and his order has another price, type or number of dishes.
 */
export function isSentOrder(sent: SentOrder, listed: OrderRecord): boolean {
  const { knownOrders, sentAt, orderTypeCode, sums = [], contents } = sent;
  const { id, date, type, items, internal_status } = listed;
  const isNew = knownOrders
    ? !knownOrders.includes(id)
    : Number(readMoment(date)) > sentAt - CLOCKS_DIFFER_MS;
  const amount = Number(listed.payment_amount);
  const dishes = new Set(readContents(contents).map((dish) => dish.id));
  return (
    isNew &&
    internal_status !== OrderStatus.Cancelled &&
    // What the list leaves out tells nothing.
    (!type || OrderType.getCodeByValue(type) === orderTypeCode) &&
    (!amount || !sums.length || isWithin(amount, sums)) &&
    (!items.length || items.length >= dishes.size)
  );
}

/** The kitchen begins with an order once it is paid. */
export const isBegun = ({ internal_status: status }: OrderRecord): boolean =>
  !!status && status !== OrderStatus.Created;

function isWithin(amount: number, sums: readonly number[]): boolean {
  return amount >= Math.min(...sums) - ROUNDING && amount <= Math.max(...sums) + ROUNDING;
}
