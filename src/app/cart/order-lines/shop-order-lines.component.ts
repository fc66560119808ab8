import {
  Component,
  DestroyRef,
  OnInit,
  booleanAttribute,
  computed,
  effect,
  inject,
  input,
  untracked,
} from '@angular/core';
import { RecalcCartLocation } from '../../core/codes/app-codes';
import { NavigationService } from '../../core/navigation/navigation.service';
import { ChooseAddressService } from '../../order-options/choose-address/choose-address.service';
import { AcquiringCardsStateService } from '../../state/acquiring-cards/acquiring-cards-state.service';
import { CartStore } from '../../state/cart-store/cart-store';
import { CartStateService } from '../../state/cart/cart-state.service';
import { DeliveryAddressStateService } from '../../state/delivery-address/delivery-address-state.service';
import { OrderSalePointStateService } from '../../state/order-sale-point/order-sale-point-state.service';
import { OrderTypeStateService } from '../../state/order-type/order-type-state.service';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';
import { YandexDeliveryService } from '../../state/yandex-delivery/yandex-delivery.service';
import { OrderChangesService } from './order-changes.service';
import { OrderCustomerService } from './order-customer.service';
import { OrderParamsAndPageService } from './order-params-and-page.service';
import { ShopOrderChangeAddressComponent } from './shop-order-change-address.component';
import { ShopOrderChangePaymentsComponent } from './shop-order-change-payments.component';
import { ShopOrderChangeTimeComponent } from './shop-order-change-time.component';
import { ShopOrderEditCustomerComponent } from './shop-order-edit-customer.component';
import { ShopOrderReadyMsgComponent } from './shop-order-ready-msg.component';

/**
 * All that an order needs besides its type, a line for each, in the order parameters sheet and on the checkout alike:
 *
 *     <app-shop-order-lines location="order" />
 *
 * The screen provides an `OrderChangesService`, which also changes the type and tells when everything counts, and an
 * `OrderCustomerService`.
 */
@Component({
  selector: 'app-shop-order-lines',
  imports: [
    ShopOrderChangeAddressComponent,
    ShopOrderChangePaymentsComponent,
    ShopOrderChangeTimeComponent,
    ShopOrderEditCustomerComponent,
    ShopOrderReadyMsgComponent,
  ],
  providers: [AcquiringCardsStateService, DeliveryAddressStateService],
  templateUrl: './shop-order-lines.component.html',
})
export class ShopOrderLinesComponent implements OnInit {
  readonly location = input<RecalcCartLocation>(RecalcCartLocation.DEFAULT);
  /** Only where and when: all that has to be known before anything goes into the cart. */
  readonly isSmall = input(false);
  /** At a table, where all else is known. */
  readonly isPaymentOnly = input(false, { transform: booleanAttribute });

  private readonly addresses = inject(DeliveryAddressStateService);
  private readonly cart = inject(CartStore);
  private readonly changes = inject(OrderChangesService);
  private readonly chooseAddress = inject(ChooseAddressService);
  private readonly customer = inject(OrderCustomerService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly navigation = inject(NavigationService);
  private readonly orderType = inject(OrderTypeStateService);
  private readonly salePoint = inject(OrderSalePointStateService);
  private readonly shopSettings = inject(ShopSettingsStateService);
  private readonly yandexDelivery = inject(YandexDeliveryService);
  protected readonly cards = inject(AcquiringCardsStateService);
  protected readonly cartState = inject(CartStateService);
  protected readonly orderParams = inject(OrderParamsAndPageService);

  protected readonly $mode = computed(() => this.yandexDelivery.getChangeTimeModeByOrderType());
  protected readonly $isAddressShown = computed(() => {
    const { type } = this.orderType;
    const isHidden = this.shopSettings.$settings().hideMobileAppShippingAddress;
    return !isHidden && !!type && (type.isDelivery || type.needSalePoint);
  });
  protected readonly $isTimeHidden = computed(
    () =>
      this.shopSettings.$settings().hideMobileAppDeliveryTime ||
      (this.orderType.isDelivery && !this.salePoint.deliveryAddressId),
  );
  /** In the sheet first things come first. */
  protected readonly $isPaymentShown = computed(
    () =>
      this.cart.correctPaymentTypesCount > 0 &&
      (this.location() === RecalcCartLocation.ORDER || !this.cart.isAddressEmpty),
  );
  protected readonly $isChangeShown = computed(
    () =>
      this.cart.isCashPayment &&
      this.shopSettings.$settings().allowSetChange &&
      this.cartState.paymentType in this.cart.correctPaymentTypes,
  );

  /** The device remembers the address that was chosen on it last; the list may still be on its way. */
  private readonly $knownAddresses = computed(() => {
    const last =
      this.salePoint.deliveryAddressId && this.chooseAddress.getStoragePoint('lastDeliveryAddresses');
    return last ? [last, ...this.addresses.$list()] : this.addresses.$list();
  });
  private readonly $isAddressOnItsWay = computed(() => {
    if (this.cart.isAddressEmpty) return this.changes.$isChanging();
    const isKnown = this.$knownAddresses().some(({ id }) => id === this.salePoint.deliveryAddressId);
    return this.orderType.isDelivery && !isKnown && this.addresses.$loading();
  });
  protected readonly $addressDescription = computed(() =>
    this.$isAddressOnItsWay() ? null : this.orderParams.getAddressDescription(this.$knownAddresses()),
  );
  protected readonly $isInvalidAddress = computed(() => {
    if (this.$isAddressOnItsWay()) return false;
    return this.cart.isAddressEmpty || (this.orderType.isDelivery && !this.salePoint.isSalePointWork);
  });

  constructor() {
    effect(() => {
      // Another type or place may be paid in other ways.
      const isOffered = this.cartState.paymentType in this.cart.correctPaymentTypes;
      if (!isOffered) untracked(() => this.orderParams.autoSetPaymentType());
    });
  }

  /** Each by itself: an order can be made without all of them. */
  ngOnInit(): void {
    void this.load('addresses', this.addresses.prefetchDeliveryAddresses(this.destroyRef));
    void this.customer.load();
    void this.loadAcquiringCards();
  }

  protected async changePaymentType(): Promise<void> {
    await this.navigation.openShopPaymentTypeModal();
    // A card may have been added there.
    await this.loadAcquiringCards(true);
  }

  private async loadAcquiringCards(isForceCache = false): Promise<void> {
    if (!(await this.load('bank cards', this.cards.prefetchCards(isForceCache, this.destroyRef)))) return;
    const { acquiringCardChanged, acquiringCardId } = this.cartState;
    const isSaved = this.cards.$list().some(({ id }) => id === acquiringCardId);
    // An earlier run of the app may have left one that the customer has removed since.
    if (acquiringCardId && !isSaved) this.cartState.setAcquiringCardId(null);
    if (!acquiringCardChanged) this.orderParams.autoSetCard(this.cards);
  }

  private async load(name: string, loading: Promise<void>): Promise<boolean> {
    try {
      await loading;
      return true;
    } catch (error) {
      console.warn(`[ShopOrderLines] No ${name}`, error);
      return false;
    }
  }
}
