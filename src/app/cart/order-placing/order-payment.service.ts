import { DestroyRef, Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { optionalNumber, record } from '../../core/api/read';
import { isRefusal } from '../../core/api/records/api-response-envelope';
import { isFrameAddress } from '../../core/navigation/frame-address';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { AcquiringCardsStateService } from '../../state/acquiring-cards/acquiring-cards-state.service';
import { CloudpaymentsService } from '../online-payment/cloudpayments.service';
import type { PlacedOrder } from './place-order';

const readPayment = record({ status: optionalNumber });
const AcquiringStatus = { NOT_PAID: 1, DECLINED: 4 } as const;

/** How the customer's way to the bank has ended. What the bank's side says of his money is not for the app to believe. */
export type BankEnd = 'over' | 'closed' | 'failed';

/** Pauses before each question to the backend, which hears of a payment from the bank, mostly within seconds. */
const pausesMs: Readonly<Record<BankEnd, readonly number[]>> = {
  over: [0, 1000, 1000, 3000, 5000],
  // Whoever closes the bank's page has mostly changed his mind, and need not wait for anybody.
  closed: [0],
  failed: [0, 1000, 1000],
};
const PERIOD_MS = 2000;

/**
 * What the backend knows of it: `waiting` as long as the bank may still take the money, `unknown` when it does not
 * answer. `abandoned` is the customer's own word.
 */
export type PaymentState = 'paid' | 'declined' | 'waiting' | 'unknown' | 'abandoned';

const isOver = (state: PaymentState) => state === 'paid' || state === 'declined';

/** Has an order paid online, and learns how that has ended. */
@Injectable({ providedIn: 'root' })
export class OrderPaymentService {
  private readonly alertService = inject(AlertService);
  private readonly apiService = inject(ApiService);
  private readonly acquiringCardsStateService = inject(AcquiringCardsStateService);
  private readonly cloudpaymentsService = inject(CloudpaymentsService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly navigationService = inject(NavigationService);

  async initPaymentProcess({
    payment_options,
    payment_url: url,
    payment_id = '',
  }: PlacedOrder): Promise<BankEnd> {
    try {
      if (!payment_options && !isFrameAddress(url)) throw new Error(`The bank's page is not secure: ${url}`);
      const hasEnded = payment_options
        ? await this.cloudpaymentsService.createWidget({ payment_options, payment_id })
        : await this.navigationService.openShopPaymentModal({ url, paymentId: payment_id });
      return hasEnded === true ? 'over' : 'closed';
    } catch (error) {
      console.error('[OrderPayment]', error);
      // The money may have gone all the same.
      return 'failed';
    }
  }

  /** Waits for the backend to hear from the bank. Without an end there it is asked once, and nobody waits. */
  async fetchAcquiringStatus(payment_id: string, end?: BankEnd): Promise<PaymentState> {
    const state = await this.askAgain(payment_id, end ? pausesMs[end] : [0]);
    if (!end || state !== 'waiting') return state;
    return end === 'failed' ? 'declined' : this.askCustomer(payment_id);
  }

  /** Only he can know by then: he may have paid in the app of his bank, whose word comes later. */
  private async askCustomer(payment_id: string): Promise<PaymentState> {
    let isAnswered = false;
    const answer = this.alertService
      .confirm({
        header: 'Вы оплатили заказ?',
        message: 'Банк ещё не подтвердил платёж.',
      })
      .finally(() => (isAnswered = true));
    const news = this.hearOf(payment_id, () => isAnswered);
    const first = await Promise.race([answer, news]);
    if (typeof first === 'string') {
      await this.alertService.removeAllAlerts();
      return first;
    }
    if (!first) return first === false ? 'abandoned' : 'waiting';
    await this.navigationService.openCpCheckStatusModalComponent({ paymentId: payment_id });
    return this.askAgain(payment_id, [0, 1000, 1000]);
  }

  private async askAgain(payment_id: string, pauses: readonly number[]): Promise<PaymentState> {
    let state: PaymentState = 'unknown';
    for (const pause of pauses) {
      await wait(pause);
      state = await this.ask(payment_id);
      if (isOver(state)) break;
    }
    return state;
  }

  private async hearOf(payment_id: string, isLate: () => boolean): Promise<PaymentState> {
    let state: PaymentState = 'waiting';
    while (!isOver(state) && !isLate()) {
      await wait(PERIOD_MS);
      state = await this.ask(payment_id);
    }
    return state;
  }

  private async ask(payment_id: string): Promise<PaymentState> {
    try {
      const { status = AcquiringStatus.NOT_PAID } = readPayment(
        await this.apiService.acquiringStatus({ payment_id }),
      );
      if (status === AcquiringStatus.DECLINED) return 'declined';
      if (status === AcquiringStatus.NOT_PAID) return 'waiting';
      this.renewCards();
      return 'paid';
    } catch (error) {
      console.error('[Acquiring Status] ERROR: ', error);
      // Some don't know a payment before the bank has told them of it.
      return isRefusal(error) ? 'waiting' : 'unknown';
    }
  }

  /** A new card may have been saved while it paid, and is there for the next order. */
  private renewCards(): void {
    this.acquiringCardsStateService
      .prefetchCards(true, this.destroyRef)
      .catch((error: unknown) => console.warn('[OrderPayment] No bank cards', error));
  }
}

const wait = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds));
