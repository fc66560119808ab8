import { AfterViewInit, Component, DestroyRef, OnInit, inject, input } from '@angular/core';
import { MarketingGoal } from '../../core/codes/marketing';
import { MarketingEventsService } from '../../core/marketing/marketing-events.service';
import { MarketingPageVisit } from '../../core/marketing/marketing-page-visit';
import { NavigationService } from '../../core/navigation/navigation.service';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { AcquiringCardPaymentService } from './acquiring-card-payment.service';
import { BankFrameComponent, BankMessage } from './bank-frame.component';

/**
 * The bank's page for an order. Gives true when it says that the money has gone. However it closes, whoever opened it
 * has to ask the backend whether the order is paid.
 */
@MarketingPageVisit('shop-payment-modal')
@Component({
  selector: 'app-acquiring-card-add-page',
  imports: [BankFrameComponent, SheetComponent, VarTextPipe],
  template: `
    <app-sheet [heading]="'shop-payment.header.title' | var_text" label="Оплата">
      <app-bank-frame label="Оплата" [url]="$url()" (messageEvent)="finish($event)" />
    </app-sheet>
  `,
})
export class ShopPaymentModal implements OnInit, AfterViewInit {
  readonly $url = input.required<string>();
  readonly $paymentId = input.required<string>();

  private readonly acquiringCardPaymentService = inject(AcquiringCardPaymentService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly marketingEventsService = inject(MarketingEventsService);
  private readonly navigationService = inject(NavigationService);

  ngOnInit(): void {
    this.acquiringCardPaymentService.createSuccessPaymentSubscription(this.$paymentId(), () =>
      this.close(true),
    );
    this.destroyRef.onDestroy(() => this.acquiringCardPaymentService.stopWatchAndUnsubscribe());
  }

  ngAfterViewInit(): void {
    this.marketingEventsService.getEvents().goal(MarketingGoal.VisitPaymentPage);
  }

  protected finish(message: BankMessage): void {
    if ('success' in message) this.close(!!message.success);
  }

  private close(isPaid: boolean): void {
    // Whoever has left this sheet meanwhile must not lose the one below it.
    if (!this.destroyRef.destroyed) void this.navigationService.closeModal(isPaid);
  }
}
