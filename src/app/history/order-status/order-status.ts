/*
 * Defines the statuses of an order, an icon for each, and two tables that give a status both its
 * text key and, by the order of the rows, its place on the progress bar. statusKeysOf picks the
 * table by order type, and the pipes for name and position read from what it returns. Moving a row
 * therefore moves the bar, and a status added to OrderStatus needs an icon before the code
 * compiles.
 */
import { OrderTypeValue } from '../../core/codes/order-type';

/** What becomes of an order, as the backend names it. */
export const OrderStatus = {
  Created: 'created',
  SentToOrderProcessingService: 'sent_to_order_processing_service',
  InProgress: 'in_progress',
  Ready: 'ready',
  WaitingForDelivery: 'waiting_for_delivery',
  Delivering: 'delivering',
  Delivered: 'delivered',
  Cancelled: 'cancelled',
  Completed: 'completed',
} as const;
export type OrderStatus = (typeof OrderStatus)[keyof typeof OrderStatus];

export const ActiveOrderIcons: Readonly<Record<OrderStatus, string>> = {
  created: 'order-icon-ok',
  sent_to_order_processing_service: 'order-icon-time',
  in_progress: 'order-icon-cook1',
  ready: 'order-icon-order',
  waiting_for_delivery: 'order-icon-time',
  delivering: 'order-icon-delivery2',
  delivered: 'order-icon-complite',
  cancelled: 'order-icon-attention',
  completed: 'order-icon-complite',
};

// The place of a status in its table is its place on the progress bar.

export const DeliveryOrderStatusKeys: ReadonlyMap<string, string> = new Map([
  [OrderStatus.Created, 'order.statuses.delivery.created'],
  [OrderStatus.SentToOrderProcessingService, 'order.statuses.delivery.sentToOrderProcessingService'],
  [OrderStatus.InProgress, 'order.statuses.delivery.inProgress'],
  [OrderStatus.Ready, 'order.statuses.delivery.ready'],
  [OrderStatus.WaitingForDelivery, 'order.statuses.delivery.waitingForDelivery'],
  [OrderStatus.Delivering, 'order.statuses.delivery.delivering'],
  [OrderStatus.Delivered, 'order.statuses.delivery.delivered'],
  [OrderStatus.Cancelled, 'order.statuses.delivery.cancelled'],
  [OrderStatus.Completed, 'order.statuses.delivery.completed'],
]);

/**
 * Without the three delivery steps, cancelled follows ready at index 4. A status that is left out
 * here gets position -1 and the default text.
 */
export const TakeAwayOrderStatusKeys: ReadonlyMap<string, string> = new Map([
  [OrderStatus.Created, 'order.statuses.takeAway.created'],
  [OrderStatus.SentToOrderProcessingService, 'order.statuses.takeAway.sentToOrderProcessingService'],
  [OrderStatus.InProgress, 'order.statuses.takeAway.inProgress'],
  [OrderStatus.Ready, 'order.statuses.takeAway.ready'],
  [OrderStatus.Cancelled, 'order.statuses.takeAway.cancelled'],
  [OrderStatus.Completed, 'order.statuses.takeAway.completed'],
]);

/**
 * Counts the rows before cancelled, from created at 0 to delivered at 6. Completed stands at 8,
 * past the last segment, so it fills the whole bar.
 */
export const PROGRESS_BAR_AMOUNT_ITEM_DELIVERY = 7;
/**
 * Again the rows before cancelled: created at 0 to ready at 3.
 */
export const PROGRESS_BAR_AMOUNT_ITEM_TAKEAWAY = 4;

/** The names and the order of the statuses that an order of this type passes through. */
export function statusKeysOf(orderType: string | null | undefined): ReadonlyMap<string, string> | undefined {
  if (orderType === OrderTypeValue.isDelivery) return DeliveryOrderStatusKeys;
  if (orderType === OrderTypeValue.isTakeAway) return TakeAwayOrderStatusKeys;
  // For a type without a table, such as preorder, the pipes give the default text and position 0.
  return undefined;
}
