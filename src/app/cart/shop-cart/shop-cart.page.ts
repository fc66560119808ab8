/*
 * Brings the cart, its price, the table and the suggestions together for the template, and starts
 * the requests that fill them. Work is split in two: the constructor prepares what is needed once
 * per page instance, while ionViewWillEnter has the cart priced again on each entry. Both wait for
 * the app's start to be ready before they look at the login. Pricing reports back through
 * onPriced, which lets the recommendations take their suggestions from the new result. The two
 * recommendation services are provided here, so their state belongs to this page instance and goes
 * with it.
 */
import { Component, DestroyRef, afterNextRender, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { NavigationEnd, Router } from '@angular/router';
import type { ViewWillEnter } from '@ionic/angular/common';
import { IonContent } from '@ionic/angular/ion-content';
import { filter, map, pairwise } from 'rxjs';
import { OrderParamsButtonComponent } from '../../catalogue/order-params-button/order-params-button.component';
import { AuthService } from '../../core/auth/auth.service';
import { MarketingGoal } from '../../core/codes/marketing';
import { ErrorPageComponent } from '../../core/error-page/error-page.component';
import { MarketingEventsService } from '../../core/marketing/marketing-events.service';
import { MetricaService } from '../../core/metrica/metrica.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { OrgService } from '../../core/org/org.service';
import { AlertService } from '../../core/overlay/alert.service';
import { StartProgressService } from '../../core/start/start-progress.service';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { RegisteredDeskButtonsComponent } from '../../order-options/table/registered-desk-buttons.component';
import { TablePopoverService } from '../../order-options/table/table-popover.service';
import { PageHeaderComponent } from '../../page/page-header/page-header.component';
import { AppSettingsStateService } from '../../state/app-settings/app-settings-state.service';
import { CartStore } from '../../state/cart-store/cart-store';
import { CartStateService } from '../../state/cart/cart-state.service';
import { OrderCartStateService } from '../../state/order-cart/order-cart-state.service';
import { OrderParamsUserInfoStateService } from '../../state/order-params-user-info/order-params-user-info-state.service';
import { OrderStateService } from '../../state/order/order-state.service';
import { PresentsStateService } from '../../state/presents/presents-state.service';
import { isService } from '../../state/shop-cart/change-cart';
import { ShopCartStateService } from '../../state/shop-cart/shop-cart-state.service';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';
import { HeaderTitleComponent } from './header-title.component';
import { QuennivarDeskCartButtonsComponent } from './quennivar-desk-cart-buttons.component';
import { ShopCartBonusesComponent } from './shop-cart-bonuses/shop-cart-bonuses.component';
import { ShopCartCutleryComponent } from './shop-cart-cutlery.component';
import { ShopCartDishesComponent } from '../shop-cart-dishes/shop-cart-dishes.component';
import { ShopCartEmptyComponent } from '../shop-cart-empty/shop-cart-empty.component';
import { ShopCartInactiveProductsComponent } from '../shop-cart-inactive-products/shop-cart-inactive-products.component';
import { ShopCartNotificationsComponent } from './shop-cart-notifications.component';
import { ShopCartOrderButtonComponent } from './shop-cart-order-button.component';
import { ShopCartPersonsComponent } from './shop-cart-persons.component';
import { ShopCartPromocodeComponent } from './shop-cart-promocode/shop-cart-promocode.component';
import { AiRecommendationsStateService } from './shop-cart-recommendations/ai-recommendations-state.service';
import { ShopCartRecommendationsStateService } from './shop-cart-recommendations/shop-cart-recommendations-state.service';
import { ShopCartRecommendationsComponent } from './shop-cart-recommendations/shop-cart-recommendations.component';
import { ShopCartServicesComponent } from './shop-cart-services.component';
import { ShopCartTotalsComponent } from './shop-cart-totals.component';

/** What the customer has chosen, what it costs, and the way to order it. */
@Component({
  selector: 'app-shop-cart',
  imports: [
    ErrorPageComponent,
    HeaderTitleComponent,
    IonContent,
    OrderParamsButtonComponent,
    PageHeaderComponent,
    QuennivarDeskCartButtonsComponent,
    RegisteredDeskButtonsComponent,
    ShopCartBonusesComponent,
    ShopCartCutleryComponent,
    ShopCartDishesComponent,
    ShopCartEmptyComponent,
    ShopCartInactiveProductsComponent,
    ShopCartNotificationsComponent,
    ShopCartOrderButtonComponent,
    ShopCartPersonsComponent,
    ShopCartPromocodeComponent,
    ShopCartRecommendationsComponent,
    ShopCartServicesComponent,
    ShopCartTotalsComponent,
    VarTextPipe,
  ],
  providers: [AiRecommendationsStateService, ShopCartRecommendationsStateService],
  templateUrl: './shop-cart.page.html',
  styleUrl: './shop-cart.page.scss',
})
export class ShopCartPage implements ViewWillEnter {
  protected readonly appSettingsStateService = inject(AppSettingsStateService);
  protected readonly shopCartStateService = inject(ShopCartStateService);
  protected readonly cartStateService = inject(CartStateService);
  protected readonly orderParamsUserInfoStateService = inject(OrderParamsUserInfoStateService);
  protected readonly navigationService = inject(NavigationService);
  protected readonly orderCartStateService = inject(OrderCartStateService);
  protected readonly presentsStateService = inject(PresentsStateService);
  protected readonly shopSettingsStateService = inject(ShopSettingsStateService);
  protected readonly isQuennivar = inject(OrgService).isQuennivar;
  private readonly alertService = inject(AlertService);
  private readonly authService = inject(AuthService);
  private readonly cartStore = inject(CartStore);
  private readonly destroyRef = inject(DestroyRef);
  private readonly marketingEventsService = inject(MarketingEventsService);
  private readonly metricaService = inject(MetricaService);
  protected readonly orderStateService = inject(OrderStateService);
  private readonly shopCartRecommendationsStateService = inject(ShopCartRecommendationsStateService);
  private readonly started = inject(StartProgressService).started;
  private readonly tablePopoverService = inject(TablePopoverService);
  private readonly variablesStateService = inject(VariablesStateService);

  /** False until the stored cart has been read. */
  protected readonly $isCartLoaded = computed(() => !!this.orderCartStateService.cart);
  /**
   * Service lines don't count as content: a cart that holds nothing but a service is empty. A list
   * without lines is empty too, because every() is true for it.
   */
  protected readonly $isCartEmpty = computed(() =>
    this.shopCartStateService.prepareItemsForCart().every(({ product }) => isService(product)),
  );
  /**
   * Any one of three reasons is enough: the last calculation forbids ordering, an order is already
   * loading, or a product that isn't promotional is inactive. With canOrder true, nothing loading
   * and only an inactive gift, the result is false and the customer can go on.
   */
  protected readonly $disabled = computed(
    () =>
      !this.cartStateService.calcedCart.canOrder ||
      this.cartStateService.loadingOrder ||
      // A missing gift doesn't block the order, unless the backend says so.
      this.shopCartStateService.$inactiveProducts().some(({ product }) => !product.is_promotional),
  );
  /**
   * A missing sum alone isn't a failure, since it is also missing while the first calculation
   * runs. Compare with undefined and not by truth: a cart paid in full by other means can cost 0,
   * and that is a valid price.
   */
  protected readonly $hasFailed = computed(
    () => !this.cartStateService.loading && this.cartStateService.calcedCart.paymentAmount === undefined,
  );

  protected readonly $table = computed(() => this.orderStateService.getOrderState());
  /**
   * Besides the template, clearCart reads this to choose which question to ask.
   */
  protected readonly $isRegisteredDesk = computed(() => !!this.$table().deskNumber);
  /**
   * The address the customer was on before the latest navigation. pairwise() needs two finished
   * navigations, so this is undefined until both have been seen here: after '/menu' it has no
   * value yet, and after '/menu' and then '/cart' it is '/menu'. Redirects are already applied to
   * the addresses. toSignal ends the subscription when the page is destroyed, and it needs the
   * injection context of a field initializer.
   */
  protected readonly $previousRoute = toSignal(
    inject(Router).events.pipe(
      filter((event) => event instanceof NavigationEnd),
      map(({ urlAfterRedirects }) => urlAfterRedirects),
      pairwise(),
      map(([previous]) => previous),
    ),
  );

  /**
   * A constructor can't wait, so start() runs on by itself. The visit is reported after the next
   * render, once per page instance and not again when Ionic shows a kept page.
   */
  constructor() {
    void this.start();
    afterNextRender(() => this.marketingEventsService.getEvents().goal(MarketingGoal.VisitCartPage, {}));
  }

  /**
   * Ionic calls this on each entry, also for a page it has kept, for which the constructor doesn't
   * run again. This is why the pricing is started here.
   */
  async ionViewWillEnter(): Promise<void> {
    await this.started.ready();
    // Without a login nothing is priced or tracked; start() deals with the redirect.
    if (!this.authService.isLogged) return;
    this.startLoadingCart();
    // The calculation just started isn't awaited, so the event doesn't depend on its answer: count
    // and sum are what the order cart gives at this moment.
    const { count, sum } = this.orderCartStateService;
    void this.metricaService.trackOpenCart({ cart_items_count: count, total_price: sum });
  }

  /**
   * Not awaited: callers go on at once, and the outcome is seen through the cart's state, such as
   * $hasFailed.
   */
  protected startLoadingCart(): void {
    void this.shopCartStateService.remoteCalcCart(true, this.onPriced);
  }

  /**
   * Asks first, and clears only on a yes. Guests at a registered desk get the table's own popover,
   * all others the common confirmation with its three texts. Any falsy answer leaves the cart as
   * it is.
   */
  protected async clearCart(): Promise<void> {
    const isSure = this.$isRegisteredDesk()
      ? await this.tablePopoverService.show('clearCart')
      : await this.alertService.confirm({
          message: this.variablesStateService.getVariable('showCartPage.clearCartMessage'),
          noText: this.variablesStateService.getVariable('global.cancelLabel'),
          yesText: this.variablesStateService.getVariable('global.clearLabel'),
        });
    if (isSure) this.shopCartStateService.clearProducts();
  }

  /**
   * An arrow function in a field, because it is handed over as a bare callback and must keep its
   * `this`. It returns nothing, so the pricing can't wait for the suggestions.
   */
  private readonly onPriced = () => void this.shopCartRecommendationsStateService.takeSuggestions();

  /**
   * The order matters: the login is checked only after the start is ready, and everything below it
   * runs only for a customer who may stay on the page.
   */
  private async start(): Promise<void> {
    await this.started.ready();
    // A falsy answer ends the preparation here, so no suggestions or presents are requested.
    if (!(await this.authService.redirectMainUnlogged())) return;
    this.cartStore.setFullDeliveryTime();
    // Runs beside the presents below, so neither request holds up the other.
    void this.shopCartRecommendationsStateService.loadAiProducts();
    // If they can't be loaded, no dish is marked as a present. The backend's sums are right all the same.
    await this.presentsStateService.fetchPresents(true, this.destroyRef).catch(() => undefined);
  }
}
