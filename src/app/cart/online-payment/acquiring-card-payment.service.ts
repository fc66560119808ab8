import { Injectable, inject } from '@angular/core';
import {
  EMPTY,
  Observable,
  Subscription,
  catchError,
  defer,
  delay,
  finalize,
  first,
  map,
  mergeMap,
  of,
  tap,
  timer,
} from 'rxjs';
import { ApiService } from '../../core/api/api.service';
import { record, text } from '../../core/api/read';
import { NavigationService } from '../../core/navigation/navigation.service';

export const PaymentStatus = { WAIT: 'wait', SUCCESS: 'success', CANCELLED: 'cancelled' } as const;

const readPayment = record({ status: text });

const PERIOD_MS = 2500;
/** How long the bank's page may stay silent after its success: later it won't speak any more. */
const LONGEST_SILENCE_MS = 10_000;

const isOver = (status: string) => status === PaymentStatus.SUCCESS || status === PaymentStatus.CANCELLED;

/** Asks the backend how a payment at the bank goes; one at a time. */
@Injectable({ providedIn: 'root' })
export class AcquiringCardPaymentService {
  private readonly apiService = inject(ApiService);
  private readonly navigationService = inject(NavigationService);
  private watching: Subscription | null = null;

  /**
   * Once the bank has saved the card, its sheet stays open for the page to say which one it is. Some pages never do:
   * `onSilence` has to close the sheet then.
   */
  createSuccessPaymentSubscription(paymentId: string, onSilence: () => void): void {
    this.watching ??= this.askForStatus(paymentId, EMPTY)
      .pipe(
        first((status) => status === PaymentStatus.SUCCESS),
        tap(() => this.navigationService.setModalIsCanDismissValue(false)),
        delay(LONGEST_SILENCE_MS),
        finalize(() => this.navigationService.setModalIsCanDismissValue(true)),
      )
      .subscribe(onSilence);
  }

  /** Calls `onEnd` when the payment is over, or when nobody can tell: then the order itself has to be asked about. */
  createSuccessPaymentSubscriptionCloudPayments(paymentId: string, onEnd: () => void): void {
    this.watching ??= this.askForStatus(paymentId, of(PaymentStatus.CANCELLED))
      .pipe(first(isOver))
      .subscribe(onEnd);
  }

  /** Some pages never say that they are through. Whoever is still typing there loses nothing with an answer that doesn't come. */
  createPaymentPageSubscription(paymentId: string, onEnd: () => void): void {
    this.watching ??= this.askForStatus(paymentId, EMPTY).pipe(first(isOver)).subscribe(onEnd);
  }

  /** Also lets the sheet go. */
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
