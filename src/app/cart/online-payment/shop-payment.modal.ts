import { AfterViewInit, Component, DestroyRef, OnInit, inject, input } from '@angular/core';
import { MarketingGoal } from '../../core/codes/marketing';
import { MarketingEventsService } from '../../core/marketing/marketing-events.service';
import { MarketingPageVisit } from '../../core/marketing/marketing-page-visit';
import { isFrameAddress } from '../../core/navigation/frame-address';
import { NavigationService } from '../../core/navigation/navigation.service';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { BankFrameComponent, BankMessage } from './bank-frame.component';

/**
 * The bank's page for an order. Gives true when the page says that it is paid. However it closes, whoever opened it
 * has to ask the backend.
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

  private readonly destroyRef = inject(DestroyRef);
  private readonly marketingEventsService = inject(MarketingEventsService);
  private readonly navigationService = inject(NavigationService);

  ngOnInit(): void {
    if (isFrameAddress(this.$url())) return;
    console.error(`[ShopPayment] The bank's page is not secure: ${this.$url()}`);
    void this.close();
  }

  ngAfterViewInit(): void {
    this.marketingEventsService.getEvents().goal(MarketingGoal.VisitPaymentPage);
  }

  protected finish(message: BankMessage): void {
    if ('success' in message) void this.close(message.success === true);
  }

  /** Whoever has left this sheet meanwhile must not lose the one below it. */
  private async close(isPaid = false): Promise<void> {
    if (this.destroyRef.destroyed) return;
    this.navigationService.setModalIsCanDismissValue(true);
    await this.navigationService.closeModal(isPaid);
  }
}
