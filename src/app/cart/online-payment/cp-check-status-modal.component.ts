/*
 * Locks the sheet, polls the payment's status and closes when the polling service reports an end.
 * A timer runs beside it and, after a minute, unlocks the sheet and shows a button without closing
 * anything. Polling goes on after that, so a late result still closes the sheet.
 */
import { Component, DestroyRef, OnInit, inject, input, signal } from '@angular/core';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { NavigationService } from '../../core/navigation/navigation.service';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { AcquiringCardPaymentService } from './acquiring-card-payment.service';

/** How long the customer is kept waiting for the bank at most. */
const LONGEST_WAIT_MS = 60_000;

/** Waits until the backend knows how a payment ended. Leaving earlier could mean to pay twice. */
@Component({
  selector: 'app-cp-check-status-modal',
  imports: [IonSpinner, SheetComponent],
  template: `
    <app-sheet heading="Проверяем оплату" [closeBy]="$isLong() ? 'button' : 'none'">
      <ion-spinner aria-hidden="true" />
    </app-sheet>
  `,
  styles: `
    ion-spinner {
      width: 48px;
      height: 48px;
      margin: var(--space-24) auto;
    }
  `,
})
export class CpCheckStatusModalComponent implements OnInit {
  readonly $paymentId = input.required<string>();

  protected readonly $isLong = signal(false);
  private readonly destroyRef = inject(DestroyRef);
  private readonly navigationService = inject(NavigationService);
  private readonly acquiringCardPaymentService = inject(AcquiringCardPaymentService);

  ngOnInit(): void {
    this.navigationService.setModalIsCanDismissValue(false);
    // The callback gets no result: paid, cancelled and a failed request all close the sheet alike,
    // so whoever needs the outcome must ask for it. The lock is lifted before closing.
    this.acquiringCardPaymentService.createSuccessPaymentSubscriptionCloudPayments(this.$paymentId(), () => {
      this.navigationService.setModalIsCanDismissValue(true);
      void this.navigationService.closeModal();
    });
    const wayOut = setTimeout(() => {
      this.navigationService.setModalIsCanDismissValue(true);
      this.$isLong.set(true);
    }, LONGEST_WAIT_MS);
    this.destroyRef.onDestroy(() => {
      // A timer that outlived this sheet would unlock whichever sheet had set the shared value to
      // false by then.
      clearTimeout(wayOut);
      // The shared service ignores a new watch while an old one is held, so the next payment would
      // not be followed.
      this.acquiringCardPaymentService.stopWatchAndUnsubscribe();
      // Set back, since all sheets share the value.
      this.navigationService.setModalIsCanDismissValue(true);
    });
  }
}
