/*
 * Shows the customer's past orders of one kind and closes with the one he taps. On opening it
 * loads all purchases, keeps those of the wanted kind and passes them to a growing list, which
 * hands the template its rows. One signal says whether the sheet shows loading, the list or the
 * failure. The result of the sheet is the whole purchase record, not just its id.
 */
import { Component, ElementRef, OnInit, inject, input, signal, viewChild } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { OrderTypeValue } from '../../core/codes/order-type';
import { ErrorPageComponent } from '../../core/error-page/error-page.component';
import { MarketingPageVisit } from '../../core/marketing/marketing-page-visit';
import { NavigationService } from '../../core/navigation/navigation.service';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { readMoment } from '../../core/texts/backend-date';
import { DatexPipe } from '../../core/texts/datex.pipe';
import { PricePipe } from '../../core/texts/price.pipe';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import type { PurchaseRecord } from '../../history/history-records';
import { loadAllPurchases } from '../../history/load-all-purchases';
import { growingList } from '../../page/growing-list/growing-list';

/** Lets another screen ask which past order it is about. */
@MarketingPageVisit('order-list-modal')
@Component({
  selector: 'app-order-list-modal',
  imports: [DatexPipe, ErrorPageComponent, PricePipe, SheetComponent, VarTextPipe],
  templateUrl: './order-list.modal.html',
  styleUrl: './order-list.modal.scss',
})
export class OrderListModal implements OnInit {
  /** Deliveries; without it, the orders that the customer has picked up. */
  readonly isDelivery = input(false);

  private readonly apiService = inject(ApiService);
  private readonly navigationService = inject(NavigationService);
  private readonly variablesStateService = inject(VariablesStateService);
  /**
   * Undefined as long as the template does not render the element.
   */
  private readonly end = viewChild<ElementRef<HTMLElement>>('end');

  /**
   * A template reaches only members of its class, so the imported function is held here.
   */
  protected readonly readMoment = readMoment;
  protected readonly $view = signal<'loading' | 'list' | 'failed'>('loading');
  protected readonly $failure = signal<unknown>(null);
  private readonly $list = signal<PurchaseRecord[]>([]);
  protected readonly $rows = growingList(this.$list, this.end);

  ngOnInit(): void {
    // The inputs are set by now; in the constructor isDelivery() would still give its default,
    // false.
    void this.loadPurchaseList();
  }

  /**
   * Can run again after a failure: it goes back to loading first, and the list is replaced, not
   * added to.
   */
  protected async loadPurchaseList(): Promise<void> {
    this.$view.set('loading');
    const wanted = this.isDelivery() ? OrderTypeValue.isDelivery : OrderTypeValue.isTakeAway;
    try {
      const purchases = await loadAllPurchases(this.apiService);
      // Compared strictly, so the purchases must already carry the words of OrderTypeValue here,
      // not the backend's numbers such as 10.
      this.$list.set(purchases.filter(({ order_type }) => order_type === wanted));
      this.$view.set('list');
    } catch (failure) {
      this.$failure.set(failure);
      this.$view.set('failed');
    }
  }

  /**
   * Without an order id the purchase counts as completed, whatever its status. With one, 1 and 2
   * have texts of their own, and another status shows its status_name: 3 with "Отменён" gives
   * "Отменён", 3 without a name gives the text for completed.
   */
  protected getOrderItemStatus({ order_id, status, status_name }: PurchaseRecord): string {
    const text = (key: string) => this.variablesStateService.getVariable(key);
    if (order_id && status === 1) return text('modal.orderList.itemStatus.inWork');
    if (order_id && status === 2) return text('modal.orderList.itemStatus.delivered');
    // The backend's own words, such as for an order that was cancelled.
    return (order_id && status_name) || text('modal.orderList.itemStatus.orderCompleted');
  }

  protected onClick(purchase: PurchaseRecord): void {
    void this.navigationService.closeModal(purchase);
  }
}
