/*
 * Shows the purchase history and ties its loading to the life of the page. Entering asks
 * PurchasesStateService for the history, pulling down asks again with a flag, and leaving makes it
 * forget the repeating. The page provides the service itself, so the state belongs to this page
 * and the components inside it.
 */
import { Component, ElementRef, inject, viewChild } from '@angular/core';
import type { ViewWillEnter, ViewWillLeave } from '@ionic/angular/common';
import { IonContent } from '@ionic/angular/ion-content';
import { BottomMenuComponent } from '../../page/bottom-menu/bottom-menu.component';
import { PageHeaderComponent } from '../../page/page-header/page-header.component';
import { isScrolledToTop } from '../../page/refresher/is-scrolled-to-top';
import { RefresherComponent } from '../../page/refresher/refresher.component';
import { HistoryPurchasesComponent } from '../history-purchases/history-purchases.component';
import { PurchasesStateService } from '../purchases-state.service';

/** All that the customer has bought, to look it up or to order the same again. */
@Component({
  selector: 'app-purchase-list',
  imports: [
    BottomMenuComponent,
    HistoryPurchasesComponent,
    IonContent,
    PageHeaderComponent,
    RefresherComponent,
  ],
  providers: [PurchasesStateService],
  template: `
    <app-page-header textKey="my-purchases.header.title" hasMessages />
    <ion-content #content [scrollEvents]="true">
      <app-refresher [allowRefresher]="$isAtTop()" (onRefresh)="doRefresh($event)" />
      <div class="page-blocks"><app-history-purchases /></div>
    </ion-content>
    <app-bottom-menu />
  `,
})
export class PurchaseListPage implements ViewWillEnter, ViewWillLeave {
  private readonly purchasesStateService = inject(PurchasesStateService);
  /**
   * Reads the host element, because the reference on a component would otherwise give the
   * IonContent instance.
   */
  private readonly content = viewChild.required<string, ElementRef<HTMLElement>>('content', {
    read: ElementRef,
  });
  /**
   * Allows the refresher only at the top, so that a pull further down the list just scrolls.
   */
  protected readonly $isAtTop = isScrolledToTop(this.content);

  /**
   * Ionic keeps pages alive in its stack, so this hook also runs on a return to the page, when
   * ngOnInit wouldn't.
   */
  ionViewWillEnter(): void {
    void this.purchasesStateService.fetchHistory();
  }

  ionViewWillLeave(): void {
    this.purchasesStateService.forgetRepeating();
  }

  /**
   * The refresher that sent the event is hidden after the load, not before, so it stays visible
   * for as long as the load takes.
   */
  protected async doRefresh({ target }: { target: RefresherComponent }): Promise<void> {
    await this.purchasesStateService.fetchHistory(true);
    target.hideRefresher();
  }
}
