/*
 * Leads the checkout from entering the page to sending the order. On entry it waits for the app's
 * start and the login, has the order's type or place worked out, starts loading the customer,
 * settles the payment type and then counts as ready. A press on the button keeps the agreement
 * drawn last, waits for changes and prices under way, checks what the order lacks and hands that
 * agreement to OrderPlacingService. $isPlacing spans this whole path, stops a second press and
 * locks the page. The view is detached while the order is sent, and is attached again when it is
 * refused or the page is left.
 */
import { AsyncPipe } from '@angular/common';
import {
  ChangeDetectorRef,
  Component,
  ElementRef,
  afterRenderEffect,
  computed,
  inject,
  signal,
} from '@angular/core';
import type { ViewDidLeave, ViewWillEnter } from '@ionic/angular/common';
import { IonContent } from '@ionic/angular/ion-content';
import { AuthService } from '../../core/auth/auth.service';
import { RecalcCartLocation } from '../../core/codes/app-codes';
import { MarketingGoal } from '../../core/codes/marketing';
import type { OrderType } from '../../core/codes/order-type';
import { MarketingEventsService } from '../../core/marketing/marketing-events.service';
import { MetricaService } from '../../core/metrica/metrica.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { StartProgressService } from '../../core/start/start-progress.service';
import { SafeHtmlPipe } from '../../core/texts/safe-html.pipe';
import { VarTextReactivePipe } from '../../core/texts/var-text-reactive.pipe';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { WordsPipe } from '../../core/texts/words.pipe';
import { MobileOrderService } from '../../order-options/table/mobile-order.service';
import { RegisteredDeskButtonsComponent } from '../../order-options/table/registered-desk-buttons.component';
import { PageHeaderComponent } from '../../page/page-header/page-header.component';
import { ProfileStateService } from '../../profile/profile-state.service';
import { AppSettingsStateService } from '../../state/app-settings/app-settings-state.service';
import { CartStore } from '../../state/cart-store/cart-store';
import { CartStateService } from '../../state/cart/cart-state.service';
import { OrderCartStateService } from '../../state/order-cart/order-cart-state.service';
import { OrderCommentStateService } from '../../state/order-comment/order-comment-state.service';
import { OrderTypeStateService } from '../../state/order-type/order-type-state.service';
import { OrderStateService } from '../../state/order/order-state.service';
import { ShopCartStateService } from '../../state/shop-cart/shop-cart-state.service';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';
import { OrderChangesService } from '../order-lines/order-changes.service';
import { OrderCustomerService } from '../order-lines/order-customer.service';
import { OrderParamsAndPageService } from '../order-lines/order-params-and-page.service';
import { OrderParamsSkeletonComponent } from '../order-lines/order-params-skeleton.component';
import { ShopOrderButtonsBarComponent } from '../order-lines/shop-order-buttons-bar.component';
import { ShopOrderCommentComponent } from '../order-lines/shop-order-comment.component';
import { ShopOrderLinesComponent } from '../order-lines/shop-order-lines.component';
import type { Agreement } from '../order-placing/agreement.service';
import { OrderPlacingService } from '../order-placing/order-placing.service';
import { ShopCartDishesComponent } from '../shop-cart-dishes/shop-cart-dishes.component';
import { ShopCartEmptyComponent } from '../shop-cart-empty/shop-cart-empty.component';
import { ShopCartInactiveProductsComponent } from '../shop-cart-inactive-products/shop-cart-inactive-products.component';
import { ShopOrderFooterComponent } from '../shop-order-footer/shop-order-footer.component';
import { OrderObstaclesService } from './order-obstacles.service';
import { ShopOrderTotalsComponent } from './shop-order-totals.component';

/** The last look at the order: how, where and when, what it costs, and the button that places it. */
@Component({
  selector: 'app-shop-order',
  imports: [
    AsyncPipe,
    IonContent,
    OrderParamsSkeletonComponent,
    PageHeaderComponent,
    RegisteredDeskButtonsComponent,
    SafeHtmlPipe,
    ShopCartDishesComponent,
    ShopCartEmptyComponent,
    ShopCartInactiveProductsComponent,
    ShopOrderButtonsBarComponent,
    ShopOrderCommentComponent,
    ShopOrderFooterComponent,
    ShopOrderLinesComponent,
    ShopOrderTotalsComponent,
    VarTextPipe,
    VarTextReactivePipe,
    WordsPipe,
  ],
  providers: [OrderChangesService, OrderCustomerService, OrderObstaclesService, ProfileStateService],
  templateUrl: './shop-order.page.html',
})
export class ShopOrderPage implements ViewWillEnter, ViewDidLeave {
  private readonly alertService = inject(AlertService);
  private readonly authService = inject(AuthService);
  private readonly orderChangesService = inject(OrderChangesService);
  private readonly orderCommentStateService = inject(OrderCommentStateService);
  private readonly orderCustomerService = inject(OrderCustomerService);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly marketingEventsService = inject(MarketingEventsService);
  private readonly metricaService = inject(MetricaService);
  private readonly mobileOrderService = inject(MobileOrderService);
  private readonly navigationService = inject(NavigationService);
  private readonly orderTypeStateService = inject(OrderTypeStateService);
  private readonly orderPlacingService = inject(OrderPlacingService);
  private readonly settled = inject(StartProgressService).settled;
  private readonly shopSettingsStateService = inject(ShopSettingsStateService);
  private readonly variablesStateService = inject(VariablesStateService);
  private readonly view = inject(ChangeDetectorRef);
  protected readonly appSettingsStateService = inject(AppSettingsStateService);
  protected readonly cartStore = inject(CartStore);
  protected readonly cartStateService = inject(CartStateService);
  protected readonly orderStateService = inject(OrderStateService);
  protected readonly orderObstaclesService = inject(OrderObstaclesService);
  protected readonly orderCartStateService = inject(OrderCartStateService);
  protected readonly orderParamsAndPageService = inject(OrderParamsAndPageService);
  protected readonly shopCartStateService = inject(ShopCartStateService);

  protected readonly $table = computed(() => this.orderStateService.getOrderState());
  /**
   * An empty desk number counts as no table.
   */
  protected readonly $isRegisteredDesk = computed(() => !!this.$table().deskNumber);
  /** Until then nobody knows what the order lacks. */
  protected readonly $isReady = signal(false);
  /**
   * Set by placeOrder before its first wait and cleared in its finally block, so an error can't
   * leave the page locked.
   */
  private readonly $isPlacing = signal(false);
  /** While the order is being sent, nothing on the page can be changed. */
  protected readonly $isLocked = computed(() => this.$isPlacing() || this.cartStateService.loadingOrder);
  /**
   * A cart that isn't there yet doesn't count as empty, so the empty state can't flash up before
   * the cart is known.
   */
  protected readonly $isCartEmpty = computed(
    () => !!this.orderCartStateService.cart && !Object.keys(this.orderCartStateService.products).length,
  );
  /**
   * No price, though nothing is under way that could still bring one. A sum of 0 is a price, hence
   * the comparison with undefined.
   */
  protected readonly $hasFailed = computed(
    () =>
      !this.orderChangesService.$isChanging() &&
      !this.cartStateService.loading &&
      this.cartStateService.calcedCart.paymentAmount === undefined,
  );
  /** The order as it was last drawn: a newer price may be known, but the customer hasn't seen it yet. */
  private drawn = this.orderPlacingService.agree();
  /**
   * Keeps the error hidden until the customer has tried to order. Nothing here sets it back, so
   * from then on the error comes and goes with the text.
   */
  private readonly $commentWasChecked = signal(false);
  /**
   * Spaces alone don't count: a required comment of two spaces is trimmed to nothing and gives an
   * error.
   */
  protected readonly $errorComment = computed(
    () =>
      this.$commentWasChecked() &&
      this.orderCommentStateService.requiredComment &&
      !this.orderCommentStateService.comment.trim(),
  );

  constructor() {
    // Runs again after a render when a signal that agree() reads has changed. Taking the agreement
    // at any earlier time could include a sum that isn't on the screen yet.
    afterRenderEffect(() => {
      this.drawn = this.orderPlacingService.agree();
    });
  }

  /**
   * Ionic calls this at every entry, also when it shows a kept page again, so nothing here may
   * rely on being the first run.
   */
  async ionViewWillEnter(): Promise<void> {
    await this.settled.ready();
    // Ends here when the login check says no: nothing is loaded and $isReady isn't set.
    if (!(await this.authService.redirectMainUnlogged())) return;
    // Undefined when no type is on offer. Then, as with a type already chosen, only the place is
    // worked out anew.
    const [firstType] = this.cartStore.correctOrderTypes;
    if (!this.orderTypeStateService.type && firstType) {
      void this.orderChangesService.changeOrderType(firstType, RecalcCartLocation.ORDER);
    } else {
      // The cart may have been open for long, so the nearest time is worked out anew.
      void this.orderChangesService.changePlace(RecalcCartLocation.ORDER);
    }
    // Not awaited, so the page needn't wait for the customer's data. isComplete does so before it
    // judges them.
    this.orderCustomerService.load();
    this.setupPaymentType();
    // Comes after the payment type has been settled, but the recalculation started above may still
    // be running.
    this.$isReady.set(true);
  }

  /**
   * After a successful order the view is still detached, and a page that Ionic keeps would stay
   * frozen at the next visit.
   */
  ionViewDidLeave(): void {
    this.view.reattach();
  }

  protected changeOrderType(type: OrderType): void {
    void this.orderChangesService.changeOrderType(type, RecalcCartLocation.ORDER);
    void this.metricaService.trackChangeOrderTypeEvent(type);
  }

  protected removePromocode(): void {
    // Cleared first, so that the confirmation asked for next already sees the cart without the
    // code.
    this.cartStateService.setPromocode('');
    void this.shopCartStateService.shopOrderConfirmation();
  }

  /**
   * Sends the order if it is complete, and otherwise leads the customer to what is in the way. The
   * page stays locked throughout, the waits and dialogs included.
   */
  protected async placeOrder(): Promise<void> {
    // Check and set follow each other without a wait, so of two quick presses only the first gets
    // through.
    if (this.$isPlacing()) return;
    this.$isPlacing.set(true);
    // Taken before the waits, during which the page may be drawn again. If 100 was on the screen
    // at the press and 250 comes while waiting, the agreement still says 100.
    const agreed = this.drawn;
    try {
      // Waits for the last taps, which may still change the order.
      await this.orderChangesService.settled();
      // Comes after the changes have settled, since a change may itself start a new calculation.
      await this.cartStateService.priced();
      // Obstacles are checked first, so nobody is asked for a name or a comment in an order that
      // can't be placed anyway.
      const isReady = !this.orderObstaclesService.$isBlocked() && (await this.isComplete());
      // Reached by an order that wasn't ready as well as by one that was refused.
      if (!(isReady && (await this.send(agreed)))) this.showObstacles();
    } finally {
      // Also runs after success, but the view is detached by then and the unlocking isn't drawn.
      this.$isPlacing.set(false);
    }
  }

  /**
   * Checks the table, the customer and the comment in turn and stops at the first that fails, so
   * at most one of the two dialogs opens here per press.
   */
  private async isComplete(): Promise<boolean> {
    if (!(await this.mobileOrderService.isAllowToPay())) return false;
    // A name that is still loading would otherwise be taken for a missing one.
    await this.orderCustomerService.settled();
    if (!this.orderPlacingService.isValidCustomerInfo()) {
      await this.navigationService.openShopCustomerInfoModal();
      // False whatever was entered in the dialog: the customer presses the button again, and the
      // order is checked from the start.
      return false;
    }
    // Must come before $errorComment is read, which is false as long as this isn't set.
    this.$commentWasChecked.set(true);
    if (!this.$errorComment()) return true;
    await this.alertService.alert(
      '',
      this.variablesStateService.getVariable('showOrderPage.alert.setTableNumber'),
    );
    return false;
  }

  /** Scrolls to the messages at the top, which can't be seen from the button below a long order. */
  private showObstacles(): void {
    // After they have been drawn.
    setTimeout(() => this.host.querySelector('.notification-message')?.scrollIntoView({ block: 'center' }));
  }

  private async send(agreed: Agreement): Promise<boolean> {
    // The cart is emptied before the customer has read the result: behind it, the order stays as he has sent it.
    this.view.detectChanges();
    // From here on the page isn't redrawn, so the locked state had to be drawn just before.
    this.view.detach();
    const isPlaced = await this.orderPlacingService.placeOrder(true, agreed);
    // A refused order must be drawn again, or its messages and the unlocked button would not show.
    // After success the view stays detached until the page is left.
    if (!isPlaced) this.view.reattach();
    return isPlaced;
  }

  /**
   * Keeps the customer's payment type if it is still offered and replaces it otherwise. With A and
   * B on offer, A stays, while C is replaced.
   */
  private setupPaymentType(): void {
    if (this.orderStateService.isAddingAllowed) return this.takePaymentOfTable();
    const { paymentTypes } = this.shopSettingsStateService.$settings();
    // Without any payment types in the settings there is nothing to choose from, and the present
    // one stays.
    if (!Object.keys(paymentTypes).length || this.cartStateService.paymentType in paymentTypes) return;
    // Has to precede the marketing goal, which reports the type chosen here.
    this.orderParamsAndPageService.autoSetPaymentType();
    this.marketingEventsService
      .getEvents()
      .goal(MarketingGoal.SelectPaymentMethod, { item_id: this.cartStateService.paymentType });
  }

  /** At a table nobody is asked how he pays, and the way he paid for a delivery may not be offered. */
  private takePaymentOfTable(): void {
    const offered = Object.keys(this.cartStore.correctPaymentTypes);
    // With nothing on offer the present type stays.
    if (offered.length && !offered.includes(this.cartStateService.paymentType)) {
      // Takes the second type on offer, or the first if it is the only one: a, b, c gives b, and a
      // alone gives a.
      this.cartStateService.setPaymentType(offered[1] ?? offered[0]);
    }
  }
}
