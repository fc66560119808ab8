/*
 * Describes how an order in progress and the response that lists such orders are read. The type is
 * derived from the reader, so the two can't drift apart.
 */
import { type ReadBy, list, number, record, text } from '../../../core/api/read';
import { getOrderType } from '../../../history/get-order-type';

/** An order in progress. */
const readActiveOrder = record({
  order_id: text,
  purchase_id: text,
  order_status: text,
  order_time: text,
  order_type: getOrderType,
  payment_amount: number,
  items_count: number,
});
export type ActiveOrder = ReadBy<typeof readActiveOrder>;
export const readActiveOrders = record({ data: list(readActiveOrder) });
