import { Component, OnDestroy, computed, inject, input } from '@angular/core';
import type { ViewDidEnter, ViewWillLeave } from '@ionic/angular/common';
import type { OrderType } from '../../core/codes/order-type';
import { MarketingPageVisit } from '../../core/marketing/marketing-page-visit';
import { NavigationService } from '../../core/navigation/navigation.service';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { DatexPipe } from '../../core/texts/datex.pipe';
import { PricePipe } from '../../core/texts/price.pipe';
import { SafeHtmlPipe } from '../../core/texts/safe-html.pipe';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { AppSettingsStateService } from '../../state/app-settings/app-settings-state.service';
import { DeliveryOverrideFlagService } from '../../state/delivery-override/delivery-override-flag.service';
import { BY_CAFE_CLOCK } from '../../state/order-time/cafe-clock';
import { OrderStateService } from '../../state/order/order-state.service';
import { OpenOrderService } from '../order-placing/open-order.service';
import type { OrderResult } from '../order-placing/place-order';

/** The café has the order: its number, what it costs and when it comes. The way on leads to where it can be followed. */
@MarketingPageVisit('shop-order-result-modal')
@Component({
  selector: 'app-shop-order-result-modal',
  imports: [DatexPipe, PricePipe, SafeHtmlPipe, SheetComponent, VarTextPipe],
  templateUrl: './shop-order-result.modal.html',
  styleUrl: './shop-order-result.modal.scss',
})
export class ShopOrderResultModal implements ViewDidEnter, ViewWillLeave, OnDestroy {
  readonly $orderType = input<OrderType | null>(null);
  readonly $result = input.required<OrderResult>();
  /** Whether who only looks at his phone would come at the wrong hour. */
  readonly $isElsewhere = input(false);

  protected readonly BY_CAFE_CLOCK = BY_CAFE_CLOCK;
  private readonly appSettingsStateService = inject(AppSettingsStateService);
  private readonly navigationService = inject(NavigationService);
  private readonly openOrderService = inject(OpenOrderService);
  protected readonly table = inject(OrderStateService).getOrderState();
  protected readonly isDayOnly = inject(DeliveryOverrideFlagService).isNeedOverride;

  private hasGoneOn = false;

  protected readonly $orderId = computed(() => {
    const { error, external_order_code, order_code } = this.$result();
    return error ? null : external_order_code || order_code || null;
  });
  /** By this name the texts for a type of order are kept; an order in the venue has none. */
  protected readonly $textName = computed(() => {
    const type = this.$orderType();
    if (type?.isDelivery) return 'delivery';
    if (type?.isTakeAway) return 'takeaway';
    if (type?.isPreorder) return 'preorder';
    return type?.isBooking ? 'booking' : '';
  });
  protected readonly $date = computed(() => {
    const { shipping_date, interval_period } = this.$result();
    if (this.isDayOnly && this.$textName() === 'takeaway') return null;
    return shipping_date ?? interval_period?.start_period;
  });

  /** The customer has seen the result, so the next start need not show it again. */
  ionViewDidEnter(): void {
    void this.openOrderService.forget();
  }

  /** Opens the next page before the sheet has closed: the checkout beneath still looks busy sending the order. */
  ionViewWillLeave(): void {
    this.goOn();
  }

  ngOnDestroy(): void {
    // A sheet that is removed without closing gets no `ionViewWillLeave`.
    if (!this.hasGoneOn) this.goOn();
  }

  private goOn(): void {
    this.hasGoneOn = true;
    const { isAddOrderAllow, orderId } = this.table;
    const isBackToMenu = isAddOrderAllow && (this.appSettingsStateService.mainPageTypeCatalog || !!orderId);
    void (isBackToMenu ? this.navigationService.shopCategoryList() : this.navigationService.main());
  }
}
