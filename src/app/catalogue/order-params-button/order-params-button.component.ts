/*
 * Builds the line from three parts, the way of ordering, the time and the place, and joins those
 * that are not empty. They are read inside `$summary`, so the line follows the signals behind the
 * state of the order. While it is empty, a skeleton shows if an order is still expected. For a
 * delivery whose address is not known here, an effect fetches the customer's addresses; their list
 * feeds `$address`, and through it the line once more.
 */
import { Component, DestroyRef, computed, effect, inject } from '@angular/core';
import { AuthService } from '../../core/auth/auth.service';
import { OrderTypeTitleKey } from '../../core/codes/order-type';
import { NavigationService } from '../../core/navigation/navigation.service';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { ChooseAddressService } from '../../order-options/choose-address/choose-address.service';
import { DeliveryAddressService } from '../../order-options/choose-address/delivery-address.service';
import { CartStore } from '../../state/cart-store/cart-store';
import { DeliveryAddressStateService } from '../../state/delivery-address/delivery-address-state.service';
import { DeliveryOverrideFlagService } from '../../state/delivery-override/delivery-override-flag.service';
import { OrderDateTimeStateService } from '../../state/order-date-time/order-date-time-state.service';
import { OrderSalePointStateService } from '../../state/order-sale-point/order-sale-point-state.service';
import { OrderTypeStateService } from '../../state/order-type/order-type-state.service';
import { CartStorageService } from '../../state/shop-cart/cart-storage.service';
import { OrderStateService } from '../../state/order/order-state.service';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';
import { YandexDeliveryService } from '../../state/yandex-delivery/yandex-delivery.service';
import { ChosenTimeService } from '../chosen-time.service';
import { LeaveSearchDirective } from '../leave-search.directive';

/**
 * How, when and where the customer orders, in one line below the header. A tap opens it all for changing. At a table
 * there is nothing to change.
 */
@Component({
  selector: 'order-params-button',
  providers: [DeliveryAddressStateService],
  template: `
    @if ($summary(); as summary) {
      <button type="button" class="order-line" (click)="openOrderParams()">
        <span class="app-icon app-icon-orders" aria-hidden="true"></span>
        <span>{{ summary }}</span>
        <span class="app-icon app-icon-chevron-forward" aria-hidden="true"></span>
      </button>
    } @else if ($isExpected()) {
      <div class="order-line skeleton"></div>
    }
  `,
  // In the colour of the header's text.
  styles: `
    .skeleton {
      --skeleton-base: color-mix(in srgb, currentcolor 12%, transparent);
      --skeleton-shine: color-mix(in srgb, currentcolor 16%, transparent);
    }
  `,
  hostDirectives: [{ directive: LeaveSearchDirective, inputs: ['isSearchFocus'] }],
})
export class OrderParamsButtonComponent {
  /**
   * Provided by this component, so the list of addresses belongs to this one button and goes away
   * with it.
   */
  private readonly deliveryAddressStateService = inject(DeliveryAddressStateService);
  private readonly authService = inject(AuthService);
  private readonly cartStore = inject(CartStore);
  private readonly chooseAddressService = inject(ChooseAddressService);
  private readonly chosenTimeService = inject(ChosenTimeService);
  private readonly orderDateTimeStateService = inject(OrderDateTimeStateService);
  private readonly deliveryAddressService = inject(DeliveryAddressService);
  private readonly deliveryOverrideFlagService = inject(DeliveryOverrideFlagService);
  private readonly navigationService = inject(NavigationService);
  private readonly orderStateService = inject(OrderStateService);
  private readonly orderTypeStateService = inject(OrderTypeStateService);
  private readonly orderSalePointStateService = inject(OrderSalePointStateService);
  private readonly shopSettingsStateService = inject(ShopSettingsStateService);
  private readonly cartStorageService = inject(CartStorageService);
  private readonly variablesStateService = inject(VariablesStateService);
  private readonly yandexDeliveryService = inject(YandexDeliveryService);

  /**
   * The last address kept in storage is tried first, so a match there needs no list from the
   * backend. Stays undefined while neither has the id that the order names, and the effect below
   * acts on that.
   */
  private readonly $address = computed(() => {
    const { deliveryAddressId } = this.orderSalePointStateService;
    const last = this.chooseAddressService.getStoragePoint('lastDeliveryAddresses');
    return [last, ...this.deliveryAddressStateService.$list()].find(
      (address) => address?.id === deliveryAddressId,
    );
  });

  /**
   * An empty text removes the button. Empty parts are dropped before joining, so with the time
   * hidden a delivery reads "Доставка, Москва, Арбат 1", without a doubled comma.
   */
  protected readonly $summary = computed(() => {
    if (!this.authService.isLogged || this.isAtTable || this.cartStore.isAddressEmpty) return '';
    return [this.getTitle(), this.getTime(), this.getPlace()].filter(Boolean).join(', ');
  });

  /** Keeps room for the line, which may come after the dishes and would move them under the finger. */
  protected readonly $isExpected = computed(
    () => this.authService.isLogged && !this.isAtTable && this.cartStorageService.$isOrderExpected(),
  );

  constructor() {
    // Taken here because `inject` does not work inside the callback of the effect, which runs
    // later.
    const destroyRef = inject(DestroyRef);
    effect(() => {
      // The address is unknown only if it was chosen on another device.
      if (!this.$summary() || !this.orderTypeStateService.isDelivery || this.$address()) return;
      // Without it the line says only how and when.
      this.deliveryAddressStateService.prefetchDeliveryAddresses(destroyRef).catch(() => undefined);
    });
  }

  protected openOrderParams(): void {
    void this.navigationService.openOrderParamsModal({ orderType: this.orderTypeStateService.type });
  }

  private get isAtTable(): boolean {
    return this.orderStateService.getIsMobileOrderActive();
  }

  /**
   * When the delivery override applies, a takeaway goes by the name that its type carries.
   * Otherwise the title is looked up by the current type, and a type without a key of its own is
   * called a delivery.
   */
  private getTitle(): string {
    const { type, currentType } = this.orderTypeStateService;
    if (type?.isTakeAway && this.deliveryOverrideFlagService.isNeedOverride) return type.name ?? '';
    return this.variablesStateService.getVariable(OrderTypeTitleKey[currentType] ?? 'order.type.delivery');
  }

  /**
   * The order of the checks matters: a hidden time leaves no part at all, even for Yandex
   * delivery, and Yandex delivery is always for the nearest time, whatever date has been picked.
   */
  private getTime(): string {
    if (
      this.shopSettingsStateService.$settings().hideMobileAppDeliveryTime ||
      this.deliveryOverrideFlagService.isNeedOverride
    ) {
      return '';
    }
    const nearest = 'orderDeliveryTime.nearest.label';
    if (this.yandexDeliveryService.isYaDelivery()) return this.variablesStateService.getVariable(nearest);
    const { date, dateHasChanged } = this.orderDateTimeStateService;
    // `getText` is empty in two cases that must read differently. If a date was picked but the
    // nearest time is on, the line says "в ближ. время"; if nothing was picked, it says that the
    // time is not filled in. An interval or an exact time, such as "12.05 в 09:05", comes before
    // both.
    return (
      this.chosenTimeService.getText() ||
      this.variablesStateService.getVariable(
        dateHasChanged && date ? nearest : 'orderDeliveryTime.empty.label',
      )
    );
  }

  /**
   * A type that needs no address adds nothing, so the line ends with the time. Otherwise a
   * delivery shows the customer's address and the other types the name of the chosen café; if that
   * gives no text, the line says that the address is not filled in.
   */
  private getPlace(): string {
    const { type } = this.orderTypeStateService;
    if (!type?.needAddress) return '';
    const place = type.isDelivery
      ? this.deliveryAddressService.prettyPrint(this.$address())
      : this.orderSalePointStateService.orderSalePoint?.name;
    return place || this.variablesStateService.getVariable('global.addressNotFilled');
  }
}
