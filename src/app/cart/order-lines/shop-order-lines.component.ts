import {
  Component,
  DestroyRef,
  OnInit,
  booleanAttribute,
  computed,
  effect,
  inject,
  input,
  linkedSignal,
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
 * `OrderCustomerService`, which it tells to load.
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
  /** For a table, where only the payment has to be chosen. */
  readonly isPaymentOnly = input(false, { transform: booleanAttribute });

  private readonly deliveryAddressStateService = inject(DeliveryAddressStateService);
  private readonly cartStore = inject(CartStore);
  private readonly orderChangesService = inject(OrderChangesService);
  private readonly chooseAddressService = inject(ChooseAddressService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly navigationService = inject(NavigationService);
  private readonly orderTypeStateService = inject(OrderTypeStateService);
  private readonly orderSalePointStateService = inject(OrderSalePointStateService);
  private readonly shopSettingsStateService = inject(ShopSettingsStateService);
  private readonly yandexDeliveryService = inject(YandexDeliveryService);
  protected readonly acquiringCardsStateService = inject(AcquiringCardsStateService);
  protected readonly cartStateService = inject(CartStateService);
  protected readonly orderParamsAndPageService = inject(OrderParamsAndPageService);

  protected readonly $mode = computed(() => this.yandexDeliveryService.getChangeTimeModeByOrderType());
  /** Stays true once the address was missing: the customer can correct his choice even where the shop hides the line. */
  private readonly $isAddressAsked = linkedSignal<boolean, boolean>({
    source: () => this.cartStore.isAddressEmpty && !this.orderChangesService.$isChanging(),
    computation: (isMissing, before) => isMissing || !!before?.value,
  });
  protected readonly $isAddressShown = computed(() => {
    const { type } = this.orderTypeStateService;
    const isHidden = this.shopSettingsStateService.$settings().hideMobileAppShippingAddress;
    return (this.$isAddressAsked() || !isHidden) && !!type && (type.isDelivery || type.needSalePoint);
  });
  protected readonly $isTimeHidden = computed(
    () =>
      this.shopSettingsStateService.$settings().hideMobileAppDeliveryTime ||
      (this.orderTypeStateService.isDelivery && !this.orderSalePointStateService.deliveryAddressId),
  );
  /** In the sheet, the payment shows only once the address is known. */
  protected readonly $isPaymentShown = computed(
    () =>
      this.cartStore.correctPaymentTypesCount > 0 &&
      (this.location() === RecalcCartLocation.ORDER || !this.cartStore.isAddressEmpty),
  );
  protected readonly $isChangeShown = computed(
    () =>
      this.cartStore.isCashPayment &&
      this.shopSettingsStateService.$settings().allowSetChange &&
      this.cartStateService.paymentType in this.cartStore.correctPaymentTypes,
  );

  /** The device remembers the address that was chosen on it last; the list may still be on its way. */
  private readonly $knownAddresses = computed(() => {
    const last =
      this.orderSalePointStateService.deliveryAddressId &&
      this.chooseAddressService.getStoragePoint('lastDeliveryAddresses');
    return last
      ? [last, ...this.deliveryAddressStateService.$list()]
      : this.deliveryAddressStateService.$list();
  });
  private readonly $isAddressOnItsWay = computed(() => {
    if (this.cartStore.isAddressEmpty) return this.orderChangesService.$isChanging();
    const isKnown = this.$knownAddresses().some(
      ({ id }) => id === this.orderSalePointStateService.deliveryAddressId,
    );
    return this.orderTypeStateService.isDelivery && !isKnown && this.deliveryAddressStateService.$loading();
  });
  protected readonly $addressDescription = computed(() =>
    this.$isAddressOnItsWay()
      ? null
      : this.orderParamsAndPageService.getAddressDescription(this.$knownAddresses()),
  );
  protected readonly $isInvalidAddress = computed(() => {
    if (this.$isAddressOnItsWay()) return false;
    return (
      this.cartStore.isAddressEmpty ||
      (this.orderTypeStateService.isDelivery && !this.orderSalePointStateService.isSalePointWork)
    );
  });

  constructor() {
    effect(() => {
      // With another type or place, the chosen way to pay may no longer be offered.
      const isOffered = this.cartStateService.paymentType in this.cartStore.correctPaymentTypes;
      if (!isOffered) untracked(() => this.orderParamsAndPageService.autoSetPaymentType());
    });
  }

  /** Loaded independently: an order can be made without either. */
  ngOnInit(): void {
    void this.load('addresses', this.deliveryAddressStateService.prefetchDeliveryAddresses(this.destroyRef));
    void this.loadAcquiringCards();
  }

  protected async changePaymentType(): Promise<void> {
    await this.navigationService.openShopPaymentTypeModal();
    // The sheet may have added a card.
    await this.loadAcquiringCards(true);
  }

  private async loadAcquiringCards(isForceCache = false): Promise<void> {
    if (
      !(await this.load(
        'bank cards',
        this.acquiringCardsStateService.prefetchCards(isForceCache, this.destroyRef),
      ))
    )
      return;
    const { acquiringCardChanged, acquiringCardId } = this.cartStateService;
    const isSaved = this.acquiringCardsStateService.$list().some(({ id }) => id === acquiringCardId);
    // The card may be from an earlier run, and removed since.
    if (acquiringCardId && !isSaved) this.cartStateService.setAcquiringCardId(null);
    if (!acquiringCardChanged) this.orderParamsAndPageService.autoSetCard(this.acquiringCardsStateService);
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
