import type { Buyer } from './buyer.ts';
import type { Payment } from './payments.ts';
import type { PlacedOrder } from './orders.ts';

/** A code sent by SMS or e-mail that waits to be entered. */
export interface PendingCode {
  id: string;
  code: string;
  /** Digits of the phone, or the e-mail address in lower case. */
  address: string;
  expiresAt: number;
  triesLeft: number;
}

/** A table at which customers have registered. */
export interface OpenTable {
  id: string;
  /** What was ordered there. */
  bill: PlacedOrder | null;
  /** What its guests have called the waiter for since somebody came last. */
  calls?: number[];
  isPaid?: boolean;
}

/** What the backend knows of one device: the app sends no other identity than its token. */
export interface Session {
  organizationId: string;
  token: string;
  buyer: Buyer | null;
  /** The order context that the app mirrors here, key by key. */
  state: Record<string, unknown>;
  pendingCode: PendingCode | null;
  vkState: string | null;
  /** Phone that the mini-app host has vouched for, until its owner has registered. */
  miniAppPhone: string | null;
  table: OpenTable | null;
  /** What was ordered last and has to be paid online. */
  payment: Payment | null;
  /** The outside courier has raised his price, which he does once for each customer. */
  hasCourierRisen: boolean;
}

export const newSession = (organizationId: string, token: string): Session => ({
  organizationId,
  token,
  buyer: null,
  state: {},
  pendingCode: null,
  vkState: null,
  miniAppPhone: null,
  table: null,
  payment: null,
  hasCourierRisen: false,
});
