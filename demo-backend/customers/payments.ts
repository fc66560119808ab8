import { randomInt } from 'node:crypto';
import type { AcquiringCard } from '../../src/app/state/acquiring-cards/acquiring-card';
import type { World } from '../world.ts';

/** Money that a customer owes the demo bank, or a card he is registering there. */
export interface Payment {
  id: string;
  /** What he reads on the bank's page. */
  title: string;
  amount: number;
  status: 'waiting' | 'paid' | 'declined';
  /** When it got this status. */
  since: number;
  /** The bank has ended it, which the backend may not know yet. */
  isOver: boolean;
  /** How late the backend hears of that. */
  newsMs: number;
  /** How often the app asked too early whether it is paid. */
  timesAsked: number;
  /** What the money is for. */
  settle: (payment: Payment) => void;
  /** What happens without the money. */
  giveUp?: () => void;
}

export function startPayment(
  world: World,
  { title, amount, settle }: Pick<Payment, 'title' | 'amount' | 'settle'>,
): Payment {
  const payment: Payment = {
    id: world.newId('payment'),
    title,
    amount,
    status: 'waiting',
    since: world.now(),
    isOver: false,
    newsMs: 0,
    timesAsked: 0,
    settle,
  };
  world.payments.set(payment.id, payment);
  return payment;
}

/** Ends a payment that waits; what has ended stays as it is. */
export function endPayment(payment: Payment, isPaid: boolean, now: number): void {
  if (payment.status !== 'waiting') return;
  payment.status = isPaid ? 'paid' : 'declined';
  payment.since = now;
  payment.isOver = true;
  if (isPaid) payment.settle(payment);
  else payment.giveUp?.();
}

/** The bank has ended a payment. Until its news are there, the backend takes it for unpaid. */
export function hearFromBank(world: World, payment: Payment, isPaid: boolean): void {
  if (payment.isOver) return;
  payment.isOver = true;
  const end = () => endPayment(payment, isPaid, world.now());
  if (payment.newsMs) setTimeout(end, payment.newsMs).unref();
  else end();
}

/** The id by which the bank's page names a new card. */
export const acquirerCardId = ({ id }: Pick<Payment, 'id'>): string => `acquirer-${id}`;

/** The card that a payment was made with, saved for the next time. */
export const savedCard = ({ id, since }: Payment): AcquiringCard => ({
  id: `card-${id}`,
  acquiring_card_id: acquirerCardId({ id }),
  card_number: `220220******${randomInt(1000, 10_000)}`,
  card_type: 'mir',
  is_recurrent: true,
  last_used_at: new Date(since).toISOString().slice(0, 19).replace('T', ' '),
});
