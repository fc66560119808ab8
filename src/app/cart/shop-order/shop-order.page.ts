import { AsyncPipe } from '@angular/common';
import {
  ChangeDetectorRef,
  Component,
  ElementRef,
  OnDestroy,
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
import { OrderDateTimeStateService } from '../../state/order-date-time/order-date-time-state.service';
import { OrderTimeService } from '../../state/order-time/order-time.service';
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

const MINUTE_MS = 60_000;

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
export class ShopOrderPage implements ViewWillEnter, ViewDidLeave, OnDestroy {
  private readonly alert = inject(AlertService);
  private readonly auth = inject(AuthService);
  private readonly changes = inject(OrderChangesService);
  private readonly comment = inject(OrderCommentStateService);
  private readonly dateTime = inject(OrderDateTimeStateService);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly marketingEvents = inject(MarketingEventsService);
  private readonly metrica = inject(MetricaService);
  private readonly mobileOrder = inject(MobileOrderService);
  private readonly navigation = inject(NavigationService);
  private readonly orderTime = inject(OrderTimeService);
  private readonly orderType = inject(OrderTypeStateService);
  private readonly placing = inject(OrderPlacingService);
  private readonly progress = inject(StartProgressService);
  private readonly shopSettings = inject(ShopSettingsStateService);
  private readonly texts = inject(VariablesStateService);
  private readonly view = inject(ChangeDetectorRef);
  protected readonly appSettings = inject(AppSettingsStateService);
  protected readonly cart = inject(CartStore);
  protected readonly cartState = inject(CartStateService);
  protected readonly order = inject(OrderStateService);
  protected readonly obstacles = inject(OrderObstaclesService);
  protected readonly orderCart = inject(OrderCartStateService);
  protected readonly orderParams = inject(OrderParamsAndPageService);
  protected readonly shopCart = inject(ShopCartStateService);

  protected readonly $table = computed(() => this.order.getOrderState());
  protected readonly $isRegisteredDesk = computed(() => !!this.$table().deskNumber);
  /** Until then nobody knows what the order lacks. */
  protected readonly $isReady = signal(false);
  private readonly $isPlacing = signal(false);
  /** A tap could no longer change what is on its way. */
  protected readonly $isLocked = computed(() => this.$isPlacing() || this.cartState.loadingOrder);
  protected readonly $isCartEmpty = computed(
    () => !!this.orderCart.cart && !Object.keys(this.orderCart.products).length,
  );
  protected readonly $hasFailed = computed(
    () =>
      !this.changes.$isChanging() &&
      !this.cartState.loading &&
      this.cartState.calcedCart.paymentAmount === undefined,
  );
  private clock?: ReturnType<typeof setInterval>;
  /** The order as the customer sees it: a new price may be known, and not stand on the button yet. */
  private drawn = this.placing.agree();
  private readonly $commentWasChecked = signal(false);
  protected readonly $errorComment = computed(
    () => this.$commentWasChecked() && this.comment.requiredComment && !this.comment.comment.trim(),
  );

  constructor() {
    afterRenderEffect(() => {
      this.drawn = this.placing.agree();
    });
  }

  async ionViewWillEnter(): Promise<void> {
    await Promise.all([this.progress.started.ready(), this.progress.orderRestored.ready()]);
    if (!(await this.auth.redirectMainUnlogged())) return;
    const [firstType] = this.cart.correctOrderTypes;
    if (!this.orderType.type && firstType) {
      void this.changes.changeOrderType(firstType, RecalcCartLocation.ORDER);
    } else {
      // The cart may have stood open for long, and its nearest time has passed.
      void this.changes.changePlace(RecalcCartLocation.ORDER);
    }
    this.setupPaymentType();
    this.$isReady.set(true);
    clearInterval(this.clock);
    this.clock = setInterval(() => this.renewNearestTime(), MINUTE_MS);
  }

  ionViewDidLeave(): void {
    clearInterval(this.clock);
    this.view.reattach();
  }

  ngOnDestroy(): void {
    clearInterval(this.clock);
  }

  /** "As soon as possible" moves on while he reads. A time that he has picked himself stays until he orders. */
  private renewNearestTime(): void {
    const { date, isNearestTime } = this.dateTime;
    if (this.$isLocked() || !date || !isNearestTime || this.orderTime.getNearestTimeValue(date)) return;
    void this.changes.changePlace(RecalcCartLocation.ORDER);
  }

  protected changeOrderType(type: OrderType): void {
    void this.changes.changeOrderType(type, RecalcCartLocation.ORDER);
    void this.metrica.trackChangeOrderTypeEvent(type);
  }

  protected removePromocode(): void {
    this.cartState.setPromocode('');
    void this.shopCart.shopOrderConfirmation();
  }

  protected async placeOrder(): Promise<void> {
    if (this.$isPlacing()) return;
    this.$isPlacing.set(true);
    const agreed = this.drawn;
    try {
      // What was tapped last may still change the order.
      await this.changes.settled();
      await this.cartState.priced();
      const isReady = !this.obstacles.$isBlocked() && (await this.isComplete());
      if (!(isReady && (await this.send(agreed)))) this.showObstacles();
    } finally {
      this.$isPlacing.set(false);
    }
  }

  private async isComplete(): Promise<boolean> {
    if (!(await this.mobileOrder.isAllowToPay())) return false;
    if (!this.placing.isValidCustomerInfo()) {
      await this.navigation.openShopCustomerInfoModal();
      return false;
    }
    this.$commentWasChecked.set(true);
    if (!this.$errorComment()) return true;
    await this.alert.alert('', this.texts.getVariable('showOrderPage.alert.setTableNumber'));
    return false;
  }

  /** They stand at the top. Whoever has come to the button past ten dishes would see nothing happen. */
  private showObstacles(): void {
    // Once they are drawn.
    setTimeout(() => this.host.querySelector('.notification-message')?.scrollIntoView({ block: 'center' }));
  }

  private async send(agreed: Agreement): Promise<boolean> {
    // The cart is emptied before the customer has read the result: behind it, the order stays as he has sent it.
    this.view.detectChanges();
    this.view.detach();
    const isPlaced = await this.placing.placeOrder(true, agreed);
    if (!isPlaced) this.view.reattach();
    return isPlaced;
  }

  private setupPaymentType(): void {
    if (this.order.isAddingAllowed) return this.takePaymentOfTable();
    const { paymentTypes } = this.shopSettings.$settings();
    if (!Object.keys(paymentTypes).length || this.cartState.paymentType in paymentTypes) return;
    this.orderParams.autoSetPaymentType();
    this.marketingEvents
      .getEvents()
      .goal(MarketingGoal.SelectPaymentMethod, { item_id: this.cartState.paymentType });
  }

  /** Nobody is asked there, and how he has paid for a delivery may not do. */
  private takePaymentOfTable(): void {
    const offered = Object.keys(this.cart.correctPaymentTypes);
    if (offered.length && !offered.includes(this.cartState.paymentType)) {
      this.cartState.setPaymentType(offered[0]);
    }
  }
}
