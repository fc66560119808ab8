/*
 * Shows one purchase in a sheet. On start it asks PurchaseViewStateService for the purchase by its
 * id; the template shows a skeleton until $purchase is set, then the order, the products and the
 * sums. The service is provided here, so its state lives and ends with this sheet. When the first
 * load fails, the error is shown and the sheet closes.
 */
import { Component, DestroyRef, OnInit, inject, input, viewChild } from '@angular/core';
import { MarketingPageVisit } from '../../core/marketing/marketing-page-visit';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { PurchaseViewModalSkeletonComponent } from './purchase-view-modal-skeleton.component';
import { PurchaseViewOrderInfoComponent } from './purchase-view-order-info.component';
import { PurchaseViewProductsComponent } from './purchase-view-products.component';
import { PurchaseViewStateService } from './purchase-view-state.service';
import { PurchaseViewTotalsComponent } from './purchase-view-totals.component';

/** One purchase: when, where, what and for how much. */
@MarketingPageVisit('purchase-show-modal')
@Component({
  selector: 'app-purchase-show-modal',
  imports: [
    PurchaseViewModalSkeletonComponent,
    PurchaseViewOrderInfoComponent,
    PurchaseViewProductsComponent,
    PurchaseViewTotalsComponent,
    SheetComponent,
    VarTextPipe,
  ],
  providers: [PurchaseViewStateService],
  template: `
    <app-sheet #frame closeBy="none" label="Покупка">
      @if (purchaseViewStateService.$purchase(); as purchase) {
        <app-purchase-view-order-info [purchase]="purchase" [order]="purchaseViewStateService.$order()" />
        <app-purchase-view-products [purchase]="purchase" />
        <app-purchase-view-totals [purchase]="purchase" />
      } @else {
        <app-purchase-view-modal-skeleton />
      }
      <footer>
        <button type="button" id="confirm-auth-button" class="button look-first" (click)="frame.close()">
          {{ 'global.closeLabel' | var_text }}
        </button>
      </footer>
    </app-sheet>
  `,
  styles: `
    // A fixed height, so that the sheet doesn't grow under the finger when the purchase arrives.
    :host(.ion-page.ion-page.ion-page) {
      height: 76vh;
    }
  `,
})
export class PurchaseShowModal implements OnInit {
  /**
   * A required input throws when it is read before it is bound, so the load starts in ngOnInit and
   * not in the constructor.
   */
  readonly $purchaseId = input.required<string>();

  private readonly destroyRef = inject(DestroyRef);
  /**
   * For closing the sheet from code after a failed load. The button reaches the same sheet through
   * the template reference.
   */
  private readonly sheet = viewChild.required(SheetComponent);
  protected readonly purchaseViewStateService = inject(PurchaseViewStateService);

  ngOnInit(): void {
    // Angular doesn't wait for a promise here, so the sheet opens at once with the skeleton. A
    // failed load is caught inside the method.
    void this.fetchPurchaseInfo();
  }

  private async fetchPurchaseInfo(): Promise<void> {
    try {
      // Returns nothing: the result arrives through the signals that the template reads. A failed
      // refresh of a kept answer doesn't end up in the catch, because the service swallows it, and
      // the sheet stays open with the old data.
      await this.purchaseViewStateService.fetchPurchase(this.$purchaseId(), this.destroyRef);
    } catch (error) {
      // Not awaited, so that the closing doesn't wait for the alert.
      void this.purchaseViewStateService.showError(error);
      // Without the purchase the sheet closes: the list offers another try. It does so beneath the alert: the toolkit
      // would leave the page hidden from screen readers if one began to close during the other.
      await this.sheet().closeItself();
    }
  }
}
