import type { MarketingGoal, MarketingOrderStatus } from '../codes/marketing';
import type { DeliveryKind, PaymentKind } from '../codes/payment';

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
  payment?: { type: PaymentKind; sum: number; discount?: number; currency: string; promocode?: string };
  delivery?: { type: DeliveryKind; date?: string | null; address?: string } | null;
  items?: unknown[];
}

export interface MarketingCart {
  sum: number;
  discount: number;
  currency: string;
  items: { item_id?: string; item_name?: string; price?: number; quantity: number }[];
}

/** What later events say about the place where the customer is. */
export interface EventsVisitorState {
  setRoute(address: string): void;
  setTitle(title: string): void;
}

/** The events that screens send themselves. */
export interface ManualEvents {
  visit(): void;
  goal(code: MarketingGoal, payload?: Record<string, unknown>): void;
  cartState(cart: MarketingCart): void;
  orderStatus(order: MarketingOrder): void;
  authorize(visitor: MarketingVisitor): void;
}
