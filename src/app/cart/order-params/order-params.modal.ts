/*
 * Lets the customer settle how the order is made, and closes with true once nothing is missing. On
 * opening, a type is applied through OrderChangesService, and "Continue" waits for that same
 * service before it judges anything. Then come the check of the important parameters, the check of
 * the comment, and only after both the closing and the recalculation of the cart. The services
 * provided here belong to this one sheet and are shared with the components inside it.
 */
import { AsyncPipe } from '@angular/common';
import {
  Component,
  ElementRef,
  OnInit,
  afterEveryRender,
  computed,
  inject,
  input,
  signal,
  viewChild,
} from '@angular/core';
import type { OrderType } from '../../core/codes/order-type';
import { MarketingPageVisit } from '../../core/marketing/marketing-page-visit';
import { MetricaService } from '../../core/metrica/metrica.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { SafeHtmlPipe } from '../../core/texts/safe-html.pipe';
import { VarTextReactivePipe } from '../../core/texts/var-text-reactive.pipe';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { ChooseAddressService } from '../../order-options/choose-address/choose-address.service';
import { ProfileStateService } from '../../profile/profile-state.service';
import { CartStore } from '../../state/cart-store/cart-store';
import { OrderCommentStateService } from '../../state/order-comment/order-comment-state.service';
import { OrderSalePointStateService } from '../../state/order-sale-point/order-sale-point-state.service';
import { OrderTypeStateService } from '../../state/order-type/order-type-state.service';
import { ShopCartStateService } from '../../state/shop-cart/shop-cart-state.service';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';
import { OrderChangesService } from '../order-lines/order-changes.service';
import { OrderCustomerService } from '../order-lines/order-customer.service';
import { OrderParamsAndPageService } from '../order-lines/order-params-and-page.service';
import { OrderParamsSkeletonComponent } from '../order-lines/order-params-skeleton.component';
import { ShopOrderButtonsBarComponent } from '../order-lines/shop-order-buttons-bar.component';
import { ShopOrderCommentComponent } from '../order-lines/shop-order-comment.component';
import { ShopOrderLinesComponent } from '../order-lines/shop-order-lines.component';

/** How the order is made. Each tap counts at once; "Continue" only goes on. */
@MarketingPageVisit('order-params-modal')
@Component({
  selector: 'order-params-modal',
  imports: [
    AsyncPipe,
    OrderParamsSkeletonComponent,
    SafeHtmlPipe,
    SheetComponent,
    ShopOrderButtonsBarComponent,
    ShopOrderCommentComponent,
    ShopOrderLinesComponent,
    VarTextPipe,
    VarTextReactivePipe,
  ],
  providers: [OrderChangesService, OrderCustomerService, ProfileStateService],
  templateUrl: './order-params.modal.html',
  styles: `
    .body {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      align-content: start;
      gap: var(--space-16);
    }
  `,
})
export class OrderParamsModal implements OnInit {
  /** Only what has to be known before anything goes into the cart. */
  readonly isSmall = input(false);
  /** What the order is to be switched to. */
  readonly orderType = input<OrderType | null>(null);

  private readonly alertService = inject(AlertService);
  private readonly cartStore = inject(CartStore);
  private readonly chooseAddressService = inject(ChooseAddressService);
  private readonly orderCommentStateService = inject(OrderCommentStateService);
  private readonly orderCustomerService = inject(OrderCustomerService);
  private readonly metricaService = inject(MetricaService);
  private readonly navigationService = inject(NavigationService);
  private readonly orderSalePointStateService = inject(OrderSalePointStateService);
  private readonly shopCartStateService = inject(ShopCartStateService);
  private readonly shopSettingsStateService = inject(ShopSettingsStateService);
  private readonly variablesStateService = inject(VariablesStateService);
  protected readonly orderChangesService = inject(OrderChangesService);
  protected readonly orderParamsAndPageService = inject(OrderParamsAndPageService);
  protected readonly orderTypeStateService = inject(OrderTypeStateService);

  /**
   * Read once, when the sheet is created; ngOnInit falls back on its first entry.
   */
  protected readonly orderTypes = this.cartStore.correctOrderTypes;

  /** "Continue" has been pressed while a choice does not count yet. */
  protected readonly $isWaiting = signal(false);
  /**
   * During a change the button stays usable even if something is missing, since the change may
   * still fill it in; isComplete checks again afterwards.
   */
  protected readonly $isDisabled = computed(
    () => this.cartStore.isImportantParamsEmpty && !this.orderChangesService.$isChanging(),
  );
  /**
   * Never set back: no error shows before "Continue" has come as far as the comment, and from then
   * on the error follows the text as it is typed.
   */
  private readonly $commentWasChecked = signal(false);
  /**
   * Where a comment is required, ' ' is an error and '7' is not. A small sheet never reports one.
   */
  protected readonly $errorComment = computed(
    () =>
      this.$commentWasChecked() &&
      !this.isSmall() &&
      this.orderCommentStateService.requiredComment &&
      !this.orderCommentStateService.comment.trim(),
  );

  /**
   * The element must not sit behind a condition in the template: a required query without a match
   * throws when it is read, and it is read after every render.
   */
  private readonly body = viewChild.required<ElementRef<HTMLElement>>('body');

  constructor() {
    // Some order types need fewer lines. A sheet that gets lower slips away from under the finger, and the next tap
    // would close it.
    afterEveryRender(() => {
      // The measured height already includes the minimum set before, so it only ever grows: after
      // 400px, content of 300px leaves it at 400px, and content of 520px raises it to 520px.
      const { style, offsetHeight } = this.body().nativeElement;
      style.minHeight = `${offsetHeight}px`;
    });
  }

  ngOnInit(): void {
    // Clearing has to come before the type is applied below, or that change would start from
    // another brand's place. A small sheet does not load the customer.
    if (this.isSmall()) this.clearBrandsAddress();
    else this.orderCustomerService.load();
    // A type that was asked for wins over the one already chosen, and that one over the first on
    // offer. With none of them, no change is started.
    const type = this.orderType() ?? this.orderTypeStateService.type ?? this.orderTypes.at(0);
    // Called even if this type is already in force. It is not awaited here; isComplete catches up
    // with it through settled().
    if (type) void this.orderChangesService.changeOrderType(type);
  }

  protected async onNextClick(): Promise<void> {
    // A second press during the wait is dropped, so the sheet is not closed and the event not
    // reported twice.
    if (this.$isWaiting()) return;
    this.$isWaiting.set(true);
    if (await this.isComplete()) await this.goOn();
    this.$isWaiting.set(false);
  }

  /** Waits until all that was tapped counts, and then tells whether anything is missing. */
  private async isComplete(): Promise<boolean> {
    // Has to come first: while a change is under way, parameters may be empty only for the moment,
    // and the checks below would judge too early.
    await this.orderChangesService.settled();
    // Whoever has gone on meanwhile must not lose the sheet that he is in.
    if (this.cartStore.isImportantParamsEmpty || !this.navigationService.isOnTop('OrderParamsModal'))
      return false;
    // Switched on before $errorComment is read, which stays false until then; the computed value
    // is up to date at the very next read.
    this.$commentWasChecked.set(true);
    if (!this.$errorComment()) return true;
    // Awaited, so $isWaiting holds and further presses do nothing until the alert is done.
    await this.alertService.alert(
      '',
      this.variablesStateService.getVariable('modal.orderParams.alert.tableNumber'),
    );
    return false;
  }

  private async goOn(): Promise<void> {
    // Only the closing is awaited. The event does not hold it up, and the recalculation starts
    // once closeModal has resolved.
    void this.metricaService.trackChangeOrderTypeEvent(this.orderTypeStateService.type!);
    await this.navigationService.closeModal(true);
    void this.shopCartStateService.remoteCalcCart();
  }

  /** Each brand has places of its own, so one that was chosen for another brand is no proposal. */
  private clearBrandsAddress(): void {
    const { isBrandsEnabled, brands } = this.shopSettingsStateService.$settings();
    // With a single brand, or with no brand chosen, the place stays as it is.
    if (!isBrandsEnabled || brands.length < 2 || !this.orderSalePointStateService.brandId) return;
    this.orderSalePointStateService.setDeliveryAddressId(null);
    this.orderSalePointStateService.setDeliverySalePointId(null);
    // The device's memory has to go along with the current choice, or the old place could be
    // proposed again from there.
    this.chooseAddressService.setStoragePoint('lastDeliveryAddresses', null);
    this.chooseAddressService.setStoragePoint('lastSalePoints', null);
  }
}
