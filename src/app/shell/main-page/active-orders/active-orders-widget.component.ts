/*
 * Polls for the customer's orders in progress while the widget exists and offers them to the
 * template as a carousel. Each login change and each possible change of the balance leads to
 * follow, which ends the running timer and then either empties the list, starts a new timer or,
 * with the setting off, does nothing more. The orders themselves live in the shared state service,
 * so the signals here are derived from it and a new widget starts with what was last known.
 */
import { Component, DestroyRef, OnInit, computed, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Subscription, merge, startWith, timer } from 'rxjs';
import { AuthService } from '../../../core/auth/auth.service';
import { MetricsEventKey } from '../../../core/metrica/metrics-events';
import { MetricaService } from '../../../core/metrica/metrica.service';
import { NavigationService } from '../../../core/navigation/navigation.service';
import { numberText } from '../../../core/texts/numbers';
import { VarTextPipe } from '../../../core/texts/var-text.pipe';
import { GetOrderStatusNamePathPipe } from '../../../history/order-status/get-order-status-name-path.pipe';
import { StatusOrderComponent } from '../../../history/order-status/status-order.component';
import { PurchaseOpenSource } from '../../../history/purchase-open-source';
import { MainPageUpdateStateService } from '../../../state/main-page/main-page-update-state.service';
import { ShopSettingsStateService } from '../../../state/shop-settings/shop-settings-state.service';
import { CarouselComponent } from '../../../page/carousel/carousel.component';
import type { CarouselOptions } from '../../../page/carousel/carousel-options';
import type { ActiveOrder } from './active-order';
import { ActiveOrdersStateService } from './active-orders-state.service';
import { CanShowActiveOrdersWidgetPipe } from './can-show-active-orders-widget.pipe';

/**
 * The pause between two requests, half a minute.
 */
const PERIOD_MS = 30_000;

const single: CarouselOptions = { slidesPerView: 1, spaceBetween: 0 };
// The edge of the next card tells that there is one.
const several: CarouselOptions = { slidesPerView: 1.1, spaceBetween: 10 };

/** Floats over the main page while the customer has orders in progress, and keeps up with them. */
@Component({
  selector: 'app-active-orders-widget',
  imports: [
    CanShowActiveOrdersWidgetPipe,
    CarouselComponent,
    GetOrderStatusNamePathPipe,
    StatusOrderComponent,
    VarTextPipe,
  ],
  templateUrl: './active-orders-widget.component.html',
  styleUrl: './active-orders-widget.component.scss',
  // Above the page, which scrolls beneath it.
  host: { slot: 'fixed' },
})
export class ActiveOrdersWidgetComponent implements OnInit {
  /**
   * Outlives this component: destroying the widget ends its polling but leaves the list as it is.
   */
  protected readonly activeOrdersStateService = inject(ActiveOrdersStateService);
  private readonly authService = inject(AuthService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly mainPageUpdateStateService = inject(MainPageUpdateStateService);
  private readonly metricaService = inject(MetricaService);
  private readonly navigationService = inject(NavigationService);
  private readonly shopSettingsStateService = inject(ShopSettingsStateService);

  /**
   * The running timer, kept so that follow can end it before another starts. Undefined until the
   * first start.
   */
  private polling?: Subscription;

  /**
   * One order gives false and a card over the full width; two give true, and 1.1 slides per view
   * let the second card show its edge.
   */
  protected readonly $isMultiple = computed(
    () => this.activeOrdersStateService.$activeOrderList().length > 1,
  );
  protected readonly $options = computed(() => (this.$isMultiple() ? several : single));
  protected readonly numberText = numberText;
  protected readonly orderId = ({ order_id }: ActiveOrder) => order_id;

  /**
   * Read from the settings at each call, so follow decides by their state at that moment.
   */
  get isActiveOrderEnabled(): boolean {
    return this.shopSettingsStateService.$settings().isActiveOrderEnabled;
  }

  /**
   * The startWith makes follow run once on opening without waiting for an event. Both event
   * streams end with the component.
   */
  ngOnInit(): void {
    // Customers also log in and out while another page covers this one, and order there.
    merge(this.authService.loginChanged$, this.mainPageUpdateStateService.balanceMayHaveChanged$)
      .pipe(startWith(undefined), takeUntilDestroyed(this.destroyRef))
      .subscribe(() => this.follow());
  }

  private follow(): void {
    // Comes first in every case: a guest's polling has to stop, and a restart without it would
    // leave two timers asking side by side.
    this.polling?.unsubscribe();
    // A guest must not see what the last customer has ordered.
    if (!this.authService.isLogged) this.activeOrdersStateService.forgetOrders();
    else if (this.isActiveOrderEnabled) this.startIntervalFetchActiveOrderList();
  }

  startIntervalFetchActiveOrderList(): void {
    // Fires at 0 and then at 30, 60 and 90 seconds, so a restart after a login or a purchase also
    // brings fresh orders at once.
    this.polling = timer(0, PERIOD_MS)
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe(() => void this.fetchActiveOrderList());
  }

  /**
   * Handles its own failures, because the timer ignores the returned promise and a rejection would
   * otherwise go unhandled. The timer itself isn't touched by an error and keeps its rhythm.
   */
  async fetchActiveOrderList(): Promise<void> {
    try {
      await this.activeOrdersStateService.fetchActiveOrderList(this.destroyRef);
    } catch (error) {
      // The last known orders stay, and the next request follows soon.
      console.error('[ActiveOrdersWidget] orders', error);
    }
  }

  /**
   * Takes the purchase's id, which is a different field from the order_id that tells the cards
   * apart.
   */
  async onClickActiveOrder(purchaseId: string): Promise<void> {
    // Not awaited, so opening the purchase doesn't have to wait for the metrics.
    void this.metricaService.trackOpenPurchase(MetricsEventKey.EventOpenOrder, PurchaseOpenSource.Main);
    await this.navigationService.openPurchaseShowModal({ purchaseId });
  }
}
