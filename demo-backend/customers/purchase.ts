import type { DeliveryAddress } from '../../src/app/core/api/records/sale-point';
import type { CartItem } from '../pricing/cart-request.ts';

export interface PurchaseLine {
  name: string;
  price: number;
  /** Pieces, or kilograms of what is sold by weight. */
  quantity: number;
  image: string;
  isByWeight?: boolean;
  /** How to order the same again; a present of the café can't be. */
  item?: CartItem;
}

export type OrderKind = 'delivery' | 'takeaway' | 'preorder' | 'booking' | 'in_institution';

/** Way of an order from the app to the customer's hands. */
const steps: Record<OrderKind, readonly string[]> = {
  delivery: [
    'created',
    'sent_to_order_processing_service',
    'in_progress',
    'ready',
    'waiting_for_delivery',
    'delivering',
    'delivered',
    'completed',
  ],
  takeaway: ['created', 'sent_to_order_processing_service', 'in_progress', 'ready', 'completed'],
  preorder: ['created', 'sent_to_order_processing_service', 'in_progress', 'ready', 'completed'],
  booking: ['created', 'in_progress', 'completed'],
  // The staff ends it, when the table has paid.
  in_institution: ['created', 'in_progress', 'ready'],
};

/** How long an order stays in one status when nobody moves it on: short enough to watch it arrive. */
export const STEP_MS = 45_000;

/** How long an order takes for which nobody has chosen a time. */
export const USUAL_WAY_MS = 3_600_000;

export interface Order {
  id: string;
  code: string;
  /** The till's own number for it. */
  externalCode?: string;
  kind: OrderKind;
  status: string;
  /** When it got this status. */
  since: number;
  address: DeliveryAddress | null;
  /** When the customer gets it. */
  dueAt: number;
  /** The kitchen doesn't begin before the bank has the money. */
  isUnpaid?: boolean;
}

/** Anything the customer bought, at the till or in the app. */
export interface Purchase {
  id: string;
  at: number;
  salePointId: string;
  salePointName: string;
  lines: PurchaseLine[];
  deliveryCost: number;
  discount: number;
  writtenOff: number;
  /** Bonuses for this purchase; for an order they come when it is completed. */
  earned: number;
  paid: number;
  order: Order | null;
}

export const isActive = ({ status }: Order): boolean => status !== 'completed' && status !== 'cancelled';

export function isOrderKind(kind: string): kind is OrderKind {
  return Object.hasOwn(steps, kind);
}

/** Moves an order one status on; with a status given, to that one. False when the order can't get there. */
export function advanceOrder(order: Order, now: number, status?: string): boolean {
  if (!isActive(order)) return false;
  const way = steps[order.kind];
  const next = status ?? way[way.indexOf(order.status) + 1];
  const isEnd = next === 'cancelled' || next === 'completed';
  if (!isEnd && way.indexOf(next) <= way.indexOf(order.status)) return false;
  order.status = next;
  order.since = now;
  return true;
}

/** Lets time pass for an order that nobody has moved. */
export function settleOrder(order: Order, now: number): void {
  while (!order.isUnpaid && now - order.since >= STEP_MS && advanceOrder(order, order.since + STEP_MS));
}
