import type { BuyerChild } from '../../src/app/core/api/records/buyer-info';
import type { DeliveryAddress } from '../../src/app/core/api/records/sale-point';
import type { AcquiringCard } from '../../src/app/state/acquiring-cards/acquiring-card';
import type { Message } from './messages.ts';
import type { Purchase } from './purchase.ts';

/** One change of the bonus balance. */
export interface BonusOperation {
  at: number;
  amount: number;
  expiresAt: number | null;
}

/** A dish that the customer may take for nothing. */
export interface Present {
  productId: string;
  /** Where he gets it: 0 in the app or in a café, 1 in the app only, 2 in a café only. */
  channel: number;
  givenAt: number;
}

/** A customer of one organisation. Sessions point to him, so that a second device shows the same balance. */
export interface Buyer {
  id: string;
  clientNumber: string;
  phone: string;
  name: string;
  surname: string;
  email: string;
  gender: string;
  birthDate: string;
  cityId: string | null;
  children: BuyerChild[];
  refusesMessages: boolean;
  wantsReceipts: boolean;
  group: string;
  /** Bonuses earned with purchases, from promotions, and as gifts. */
  balance: { accumulated: number; action: number; present: number };
  operations: BonusOperation[];
  cards: AcquiringCard[];
  addresses: DeliveryAddress[];
  purchases: Purchase[];
  messages: Message[];
  presents: Present[];
  /** The most bonuses that he may give away, where that is worked out only once. */
  maxGift?: number;
  /** Promo codes that he can't use again. */
  usedPromoCodes: string[];
  /** Articles' gifts that he has taken. */
  usedScripts: string[];
  /** Tasks in social networks that he has got his bonuses for. */
  paidTasks: string[];
  /** How many have come with his code. */
  friends: number;
  /** Stamps on the current card, and visits left on the subscription. */
  stamps: number;
  visitsLeft: number;
  /** The gift for a complete profile is given once. */
  gotProfileGift: boolean;
}

export const money = (amount: number): number => Math.round(amount * 100) / 100;

export function totalBalance({ balance }: Buyer): number {
  return money(balance.accumulated + balance.action + balance.present);
}

export function profileFilled({ name, surname, email, birthDate }: Buyer): boolean {
  return [name, surname, email, birthDate].every((value) => value !== '');
}

const HALF_A_YEAR = 182 * 24 * 3_600_000;

export function addBonus(
  buyer: Buyer,
  amount: number,
  at: number,
  kind: keyof Buyer['balance'] = 'accumulated',
): void {
  if (amount <= 0) return;
  buyer.balance[kind] = money(buyer.balance[kind] + amount);
  buyer.operations.unshift({ at, amount, expiresAt: at + HALF_A_YEAR });
}

/** Takes bonuses off, gifts and promotions first, since these are the first to expire. */
export function spendBonus(buyer: Buyer, amount: number, at: number): void {
  if (amount <= 0) return;
  let left = amount;
  for (const kind of ['present', 'action', 'accumulated'] as const) {
    const part = Math.min(left, buyer.balance[kind]);
    buyer.balance[kind] = money(buyer.balance[kind] - part);
    left = money(left - part);
  }
  buyer.operations.unshift({ at, amount: -amount, expiresAt: null });
}
