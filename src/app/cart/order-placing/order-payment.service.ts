import { DestroyRef, Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { isRefusal } from '../../core/api/records/api-response-envelope';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { AcquiringCardsStateService } from '../../state/acquiring-cards/acquiring-cards-state.service';
import { CloudpaymentsService } from '../online-payment/cloudpayments.service';
import type { PlaceOrderResponse } from './place-order';

const AcquiringStatus = { NOT_PAID: 1, DECLINED: 4 } as const;

/** The backend hears of a payment from the bank, mostly within seconds. */
const pausesMs = [0, 1000, 1000, 3000, 5000];
/** How often "not paid" must come before it is believed when the bank's side has declined the payment. */
const enoughDenials = 3;
const PERIOD_MS = 2000;

/** What the bank's side has said of a payment: nothing when the customer has closed its page himself. */
export type BankWord = 'paid' | 'declined' | 'nothing';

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
  }: PlaceOrderResponse): Promise<BankWord> {
    if (!payment_options) {
      const isPaid = await this.navigationService.openShopPaymentModal({ url, paymentId: payment_id });
      return isPaid === true ? 'paid' : isPaid === false ? 'declined' : 'nothing';
    }
    try {
      return (await this.cloudpaymentsService.createWidget({ payment_options, payment_id }))
        ? 'paid'
        : 'nothing';
    } catch {
      // It has been reported there. The money may have gone all the same.
      return 'declined';
    }
  }

  /** Waits for the backend to hear of the bank's word. Without one it is asked once, and nobody waits. */
  async fetchAcquiringStatus(payment_id: string, said?: BankWord): Promise<PaymentState> {
    if (said === 'nothing') return this.settleClosed(payment_id);
    let state: PaymentState = 'unknown';
    let denials = 0;
    for (const pause of said ? pausesMs : [0]) {
      await wait(pause);
      state = await this.ask(payment_id);
      if (isOver(state)) break;
      if (said === 'declined' && state === 'waiting' && ++denials === enoughDenials) return 'declined';
    }
    return state;
  }

  /**
   * Whoever closes the bank's page has mostly changed his mind, and need not wait for anybody. But he may have paid in
   * the app of his bank, whose word comes later.
   */
  private async settleClosed(payment_id: string): Promise<PaymentState> {
    const state = await this.ask(payment_id);
    if (isOver(state)) return state;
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
    if (!first) return 'abandoned';
    await this.navigationService.openCpCheckStatusModalComponent({ paymentId: payment_id });
    return this.ask(payment_id);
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
      const { status } = await this.apiService.acquiringStatus({ payment_id });
      if (status === AcquiringStatus.DECLINED) return 'declined';
      if (status === AcquiringStatus.NOT_PAID) return 'waiting';
      this.renewCards();
      return 'paid';
    } catch (error) {
      console.error('[Acquiring Status] ERROR: ', error);
      // A payment that the backend no longer knows must not hold up all further orders.
      return isRefusal(error) ? 'declined' : 'unknown';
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
