import { Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { optionalNumber, record } from '../../core/api/read';
import { isRefusal } from '../../core/api/records/api-response-envelope';
import { isFrameAddress } from '../../../markup/safe-address';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { CloudpaymentsService } from '../online-payment/cloudpayments.service';
import type { PlacedOrder } from './place-order';

const readPayment = record({ status: optionalNumber });
const AcquiringStatus = { NOT_PAID: 1, DECLINED: 4 } as const;

/** Whether the bank's page or widget says that he has paid (`over`). Only the backend knows. */
export type BankEnd = 'over' | 'closed';

/** Pauses before each question to the backend, which hears of a payment from the bank, mostly within seconds. */
const pausesMs = [0, 1000, 1000, 3000, 5000];

/**
 * What the backend knows of it: `waiting` as long as the bank may still take the money, `unknown` when it does not
 * answer. `abandoned` is the customer's own word.
 */
export type PaymentState = 'paid' | 'declined' | 'waiting' | 'unknown' | 'abandoned';

/** Has an order paid online, and learns how that has ended. */
@Injectable({ providedIn: 'root' })
export class OrderPaymentService {
  private readonly alertService = inject(AlertService);
  private readonly apiService = inject(ApiService);
  private readonly cloudpaymentsService = inject(CloudpaymentsService);
  private readonly navigationService = inject(NavigationService);

  async initPaymentProcess({
    payment_options,
    payment_url: url,
    payment_id = '',
  }: PlacedOrder): Promise<BankEnd> {
    try {
      if (!payment_options && !isFrameAddress(url)) throw new Error(`The bank's page is not secure: ${url}`);
      const seemsPaid = payment_options
        ? await this.cloudpaymentsService.createWidget({ payment_options, payment_id })
        : await this.navigationService.openShopPaymentModal({ url, paymentId: payment_id });
      return seemsPaid === true ? 'over' : 'closed';
    } catch (error) {
      console.error('[OrderPayment]', error);
      // Not "failed": the customer may have paid all the same.
      return 'closed';
    }
  }

  /** Waits for the backend to hear from the bank. Without an end there it is asked once, and nobody waits. */
  async fetchAcquiringStatus(payment_id: string, end?: BankEnd): Promise<PaymentState> {
    // Whoever closes the bank's page has mostly changed his mind, and need not wait for anybody.
    const state = await (end === 'over' ? this.askAgain(payment_id) : this.ask(payment_id));
    if (!end || state !== 'waiting') return state;
    // Only the customer knows: he may have paid in his bank's app, which the backend hears of later.
    const hasPaid = await this.alertService.confirm({
      header: 'Вы оплатили заказ?',
      message: 'Банк ещё не подтвердил платёж.',
    });
    if (!hasPaid) return hasPaid === false ? 'abandoned' : 'waiting';
    await this.navigationService.openCpCheckStatusModalComponent({ paymentId: payment_id });
    return this.askAgain(payment_id);
  }

  private async askAgain(payment_id: string): Promise<PaymentState> {
    let state: PaymentState = 'unknown';
    for (const pause of pausesMs) {
      await wait(pause);
      state = await this.ask(payment_id);
      // Another card may have paid after a refused one, and the backend hears of it later.
      if (state === 'paid') break;
    }
    return state;
  }

  private async ask(payment_id: string): Promise<PaymentState> {
    try {
      const { status = AcquiringStatus.NOT_PAID } = readPayment(
        await this.apiService.acquiringStatus({ payment_id }),
      );
      if (status === AcquiringStatus.DECLINED) return 'declined';
      return status === AcquiringStatus.NOT_PAID ? 'waiting' : 'paid';
    } catch (error) {
      console.error('[Acquiring Status] ERROR: ', error);
      // Some backends refuse the question until the bank has told them of the payment.
      return isRefusal(error) ? 'waiting' : 'unknown';
    }
  }
}

const wait = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds));
