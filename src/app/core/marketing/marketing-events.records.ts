import type { MarketingOrderStatus } from '../codes/marketing';
import type { DeliveryKind, PaymentKind } from '../codes/payment';

/** One thing that happened: its name beside what the events service should know of it. */
export interface EcomEvent {
  ecom_event_name: string;
  /** What lies over the page: the tail of the address that the event tells. */
  postfix?: string;
  [field: string]: unknown;
}

/** Who the customer is, as the events service knows a visitor. */
export interface MarketingVisitor {
  phone?: string;
  email: string | null;
  firstName: string | null;
  lastName: string | null;
  secondName: string | null;
  userId: string | null;
}

export interface MarketingOrder {
  order_id: string;
  status: MarketingOrderStatus;
  phone?: string;
  payment: { type: PaymentKind; sum: number; discount?: number; currency: string; promocode?: string };
  /** Null for an order that is eaten where it was cooked. */
  delivery: { type: DeliveryKind; date?: string | null } | null;
  items: { item_id: string | null; item_name?: string; price?: number; quantity: number }[];
}

export interface MarketingCart {
  sum: number;
  discount: number;
  currency: string;
  items: { item_id?: string; item_name?: string; price?: number; quantity: number }[];
}
