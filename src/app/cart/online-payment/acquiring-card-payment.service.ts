import { Injectable, inject } from '@angular/core';
import { EMPTY, Observable, Subscription, catchError, defer, first, map, mergeMap, of, timer } from 'rxjs';
import { ApiService } from '../../core/api/api.service';
import { record, text } from '../../core/api/read';

export const PaymentStatus = { WAIT: 'wait', SUCCESS: 'success', CANCELLED: 'cancelled' } as const;

const readPayment = record({ status: text });

const PERIOD_MS = 2500;

/** Asks the backend how a payment at the bank goes; one at a time. */
@Injectable({ providedIn: 'root' })
export class AcquiringCardPaymentService {
  private readonly apiService = inject(ApiService);
  private watching: Subscription | null = null;

  /**
   * Some of the bank's pages never say that they are through. Whoever is still typing there, or tries another card, is
   * left alone.
   */
  createSuccessPaymentSubscription(paymentId: string, onSuccess: () => void): void {
    this.watching ??= this.askForStatus(paymentId, EMPTY)
      .pipe(first((status) => status === PaymentStatus.SUCCESS))
      .subscribe(onSuccess);
  }

  /** Calls `onEnd` when the payment is over, or when nobody can tell: then the order itself has to be asked about. */
  createSuccessPaymentSubscriptionCloudPayments(paymentId: string, onEnd: () => void): void {
    this.watching ??= this.askForStatus(paymentId, of(PaymentStatus.CANCELLED))
      .pipe(first((status) => status === PaymentStatus.SUCCESS || status === PaymentStatus.CANCELLED))
      .subscribe(onEnd);
  }

  stopWatchAndUnsubscribe(): void {
    this.watching?.unsubscribe();
    this.watching = null;
  }

  private askForStatus(payment_id: string, onFailure: Observable<string>): Observable<string> {
    const status$ = defer(() => this.apiService.checkPaymentStatus({ payment_id })).pipe(
      map((answer) => readPayment(answer).status),
      catchError((error: unknown) => {
        console.warn('[AcquiringCardPayment] No status', error);
        return onFailure;
      }),
    );
    return timer(PERIOD_MS, PERIOD_MS).pipe(mergeMap(() => status$));
  }
}
