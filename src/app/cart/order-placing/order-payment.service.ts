import { DestroyRef, Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { isRefusal } from '../../core/api/records/api-response-envelope';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AcquiringCardsStateService } from '../../state/acquiring-cards/acquiring-cards-state.service';
import { CloudpaymentsService } from '../online-payment/cloudpayments.service';
import type { PlaceOrderResponse } from './place-order';

const AcquiringStatus = { NOT_PAID: 1, DECLINED: 4 } as const;

/** The backend hears of a payment from the bank, mostly within seconds. */
const pausesMs = [0, 1000, 1000, 3000, 5000];
/** How often "not paid" must come before it is believed when the customer has only closed the bank's page. */
const enoughDenials = 3;

/** Has an order paid online, and learns how that has ended. */
@Injectable({ providedIn: 'root' })
export class OrderPaymentService {
  private readonly api = inject(ApiService);
  private readonly cards = inject(AcquiringCardsStateService);
  private readonly cloudpayments = inject(CloudpaymentsService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly navigation = inject(NavigationService);

  /** Gives true when the bank's side says that the order is paid. What counts is the backend's word. */
  async initPaymentProcess({
    payment_options,
    payment_url: url,
    payment_id = '',
  }: PlaceOrderResponse): Promise<boolean> {
    if (!payment_options) {
      return (await this.navigation.openShopPaymentModal({ url, paymentId: payment_id })) === true;
    }
    try {
      return await this.cloudpayments.createWidget({ payment_options, payment_id });
    } catch {
      // It has been reported there. The money may have gone all the same.
      return false;
    }
  }

  /** Tells whether the order is paid, and nothing when that is still open: then it must not be paid again. */
  async fetchAcquiringStatus(payment_id: string, mayBePaid: boolean): Promise<boolean | undefined> {
    let denials = 0;
    for (const pause of pausesMs) {
      await new Promise((resolve) => setTimeout(resolve, pause));
      try {
        const { status } = await this.api.acquiringStatus({ payment_id });
        if (status === AcquiringStatus.DECLINED) return false;
        if (status !== AcquiringStatus.NOT_PAID) {
          this.renewCards();
          return true;
        }
      } catch (error) {
        console.error('[Acquiring Status] ERROR: ', error);
        // A payment that the backend no longer knows must not hold up all further orders.
        if (!isRefusal(error)) continue;
      }
      if (!mayBePaid && ++denials === enoughDenials) return false;
    }
    return undefined;
  }

  /** A new card may have been saved while it paid, and is there for the next order. */
  private renewCards(): void {
    this.cards
      .prefetchCards(true, this.destroyRef)
      .catch((error: unknown) => console.warn('[OrderPayment] No bank cards', error));
  }
}
