/*
 * Chooses which list to show and in which layout, and opens the purchase that the customer picks.
 * Both lists come as signals from the `PurchasesStateService` of the surrounding screen; this
 * component derives the waiting, empty and failed states from them and loads nothing itself. Brand
 * and place together decide the layout, and for one brand also the kind of history that comes
 * first. The state service outlives a change of layout or list, so a choice made there is
 * respected.
 */
import { DatePipe, NgTemplateOutlet } from '@angular/common';
import { Component, OnInit, computed, inject, input } from '@angular/core';
import { EmptyPageComponent } from '../../core/error-page/empty-page.component';
import { ErrorPageComponent } from '../../core/error-page/error-page.component';
import { MetricaService } from '../../core/metrica/metrica.service';
import { MetricsEventKey } from '../../core/metrica/metrics-events';
import { NavigationService } from '../../core/navigation/navigation.service';
import { OrgService } from '../../core/org/org.service';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { BlockHistoryVariant, HistoryDisplayType } from '../history-display';
import type { HistoryEntry } from '../history-entry';
import { PurchasesStateService } from '../purchases-state.service';
import { ButtonChangeHistoryTypeComponent } from './button-change-history-type.component';
import { ButtonMoreHistoryComponent } from './button-more-history.component';
import { ButtonRepeatOrderComponent } from './button-repeat-order.component';
import { HistoryDetailsComponent } from './history-details.component';
import { HistoryMainOrderInfoComponent } from './history-main-order-info.component';
import { HistoryProductListComponent } from './history-product-list.component';
import { HistoryPurchasesSkeletonComponent } from './history-purchases-skeleton.component';

/**
 * The purchase history, as each brand wants it. The screen around it provides a `PurchasesStateService` and calls its
 * `fetchHistory` whenever it opens.
 */
@Component({
  selector: 'app-history-purchases',
  imports: [
    ButtonChangeHistoryTypeComponent,
    ButtonMoreHistoryComponent,
    ButtonRepeatOrderComponent,
    DatePipe,
    EmptyPageComponent,
    ErrorPageComponent,
    HistoryDetailsComponent,
    HistoryMainOrderInfoComponent,
    HistoryProductListComponent,
    HistoryPurchasesSkeletonComponent,
    NgTemplateOutlet,
    VarTextPipe,
  ],
  templateUrl: './history-purchases.component.html',
  styleUrl: './history-purchases.component.scss',
})
export class HistoryPurchasesComponent implements OnInit {
  readonly variant = input<BlockHistoryVariant>(BlockHistoryVariant.PAGE);

  private readonly metricaService = inject(MetricaService);
  private readonly orgService = inject(OrgService);
  protected readonly navigationService = inject(NavigationService);
  protected readonly purchasesStateService = inject(PurchasesStateService);

  /**
   * While no kind has been chosen yet this is the list of orders.
   */
  protected readonly $list = computed(() =>
    this.purchasesStateService.$displayType() === HistoryDisplayType.ALL
      ? this.purchasesStateService.$purchaseList()
      : this.purchasesStateService.$orderList(),
  );
  /**
   * Emptiness, waiting and failure are judged over both lists, not just the visible one: a
   * customer with purchases at the till but no orders in the app doesn't have an empty history.
   */
  private readonly $both = computed(() => [
    this.purchasesStateService.$orderList(),
    this.purchasesStateService.$purchaseList(),
  ]);
  protected readonly $isEmpty = computed(() => this.$both().every(({ entries }) => !entries.length));
  /**
   * Counts as waiting only while there is nothing to show, so reading the first page anew leaves
   * the loaded entries in place. A display type that is still unset also counts, or the history
   * would look empty before its first request.
   */
  protected readonly $isWaiting = computed(
    () =>
      this.$isEmpty() &&
      (!this.purchasesStateService.$displayType() || this.$both().some(({ isLoading }) => isLoading)),
  );
  /**
   * One failed list is enough, even if the other has entries.
   */
  protected readonly $hasFailed = computed(() => this.$both().some(({ hasFailed }) => hasFailed));

  /**
   * The full details are reserved for two brands in the profile, and the plain rows for one brand
   * outside it. Bastiloy in the profile, for example, passes all three tests and gets "cards",
   * like any brand not named here.
   */
  protected readonly $layout = computed(() => {
    const isProfile = this.variant() === BlockHistoryVariant.PROFILE;
    if (isProfile && this.orgService.isGantermolo) return 'details';
    if (isProfile && this.orgService.isVaskeline) return 'labelled-details';
    return !isProfile && this.orgService.isBastiloy ? 'rows' : 'cards';
  });

  /**
   * An empty text makes room for the common wording.
   */
  protected readonly $emptyText = computed(() =>
    this.$layout() === 'details' ? 'Пока заказов не было' : '',
  );

  /**
   * The `variant` input isn't bound yet in the constructor, so the choice is made here. It applies
   * only while no display type is set; one that the state service already holds is kept.
   */
  ngOnInit(): void {
    const isProfile = this.variant() === BlockHistoryVariant.PROFILE;
    if (isProfile && this.orgService.isBastiloy && !this.purchasesStateService.$displayType()) {
      this.purchasesStateService.changeDisplayType(HistoryDisplayType.ALL);
    }
  }

  protected async goToPurchase({ purchaseId }: HistoryEntry): Promise<void> {
    // The customer reads a purchase now: the cart of the repeated order must not open beneath it.
    this.purchasesStateService.forgetRepeating();
    // Not awaited, so the purchase opens without waiting for the metrics.
    void this.metricaService.trackOpenPurchase(MetricsEventKey.EventOpenOrder, this.variant());
    await this.navigationService.openPurchaseShowModal({ purchaseId });
  }
}
