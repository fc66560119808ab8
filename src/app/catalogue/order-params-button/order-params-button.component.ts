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
import { LibraryFunctionService } from '../../state/library/library-function.service';
import { OrderDateTimeStateService } from '../../state/order-date-time/order-date-time-state.service';
import { OrderSalePointStateService } from '../../state/order-sale-point/order-sale-point-state.service';
import type { CafeTime } from '../../state/order-time/cafe-clock';
import { calendarDay, clockTime, isSameDay, startOfDay } from '../../state/order-time/calendar';
import { OrderTypeStateService } from '../../state/order-type/order-type-state.service';
import { CartStorageService } from '../../state/shop-cart/cart-storage.service';
import { OrderStateService } from '../../state/order/order-state.service';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';
import { YandexDeliveryService } from '../../state/yandex-delivery/yandex-delivery.service';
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
  // On a header, which has a colour of its own.
  styles: `
    .skeleton {
      --skeleton-base: color-mix(in srgb, currentcolor 12%, transparent);
      --skeleton-shine: color-mix(in srgb, currentcolor 16%, transparent);
    }
  `,
  hostDirectives: [{ directive: LeaveSearchDirective, inputs: ['isSearchFocus'] }],
})
export class OrderParamsButtonComponent {
  private readonly addresses = inject(DeliveryAddressStateService);
  private readonly auth = inject(AuthService);
  private readonly cart = inject(CartStore);
  private readonly chooseAddress = inject(ChooseAddressService);
  private readonly dateTime = inject(OrderDateTimeStateService);
  private readonly deliveryAddress = inject(DeliveryAddressService);
  private readonly deliveryOverride = inject(DeliveryOverrideFlagService);
  private readonly library = inject(LibraryFunctionService);
  private readonly navigation = inject(NavigationService);
  private readonly order = inject(OrderStateService);
  private readonly orderType = inject(OrderTypeStateService);
  private readonly salePoint = inject(OrderSalePointStateService);
  private readonly shopSettings = inject(ShopSettingsStateService);
  private readonly storage = inject(CartStorageService);
  private readonly texts = inject(VariablesStateService);
  private readonly yandexDelivery = inject(YandexDeliveryService);

  private readonly $address = computed(() => {
    const { deliveryAddressId } = this.salePoint;
    const last = this.chooseAddress.getStoragePoint('lastDeliveryAddresses');
    return [last, ...this.addresses.$list()].find((address) => address?.id === deliveryAddressId);
  });

  protected readonly $summary = computed(() => {
    if (!this.auth.isLogged || this.isAtTable || this.cart.isAddressEmpty) return '';
    return [this.getTitle(), this.getTime(), this.getPlace()].filter(Boolean).join(', ');
  });

  /** The menu must not move away from the finger when the line comes later than the dishes. */
  protected readonly $isExpected = computed(
    () => this.auth.isLogged && !this.isAtTable && this.storage.$isOrderExpected(),
  );

  constructor() {
    const destroyRef = inject(DestroyRef);
    effect(() => {
      // Only an address that was chosen on another device is not known here.
      if (!this.$summary() || !this.orderType.isDelivery || this.$address()) return;
      // Without it the line says only how and when.
      this.addresses.prefetchDeliveryAddresses(destroyRef).catch(() => undefined);
    });
  }

  protected openOrderParams(): void {
    void this.navigation.openOrderParamsModal({ orderType: this.orderType.type });
  }

  private get isAtTable(): boolean {
    return this.order.getIsMobileOrderActive();
  }

  private getTitle(): string {
    const { type, currentType } = this.orderType;
    if (type?.isTakeAway && this.deliveryOverride.isNeedOverride) return type.name ?? '';
    return this.texts.getVariable(OrderTypeTitleKey[currentType] ?? 'order.type.delivery');
  }

  private getTime(): string {
    if (this.shopSettings.$settings().hideMobileAppDeliveryTime || this.deliveryOverride.isNeedOverride) {
      return '';
    }
    const nearest = 'orderDeliveryTime.nearest.label';
    if (this.yandexDelivery.isYaDelivery()) return this.texts.getVariable(nearest);
    const { date, dateHasChanged, intervalPeriod, isNearestTime } = this.dateTime;
    const { id, start_period, end_period } = intervalPeriod;
    const clock = this.cart.cafeClock;
    const time = date && clock.read(date);
    if (id && start_period && end_period) {
      const interval = this.library.getIntervalString({ start_period, end_period });
      // Nobody expects bare hours to be those of another day.
      return time && !isSameDay(time, clock.read()) ? `${formatDay(time)} ${interval}` : interval;
    }
    if (!dateHasChanged || !time) return this.texts.getVariable('orderDeliveryTime.empty.label');
    // Nor to wait until tomorrow for what comes soon, because nobody cooks any more today.
    const isSoon = isNearestTime && startOfDay(time) <= clock.read();
    return isSoon ? this.texts.getVariable(nearest) : `${formatDay(time)} в ${clockTime(time)}`;
  }

  private getPlace(): string {
    const { type } = this.orderType;
    if (!type?.needAddress) return '';
    const place = type.isDelivery
      ? this.deliveryAddress.prettyPrint(this.$address())
      : this.salePoint.orderSalePoint?.name;
    return place || this.texts.getVariable('global.addressNotFilled');
  }
}

const formatDay = (time: CafeTime) => calendarDay(time).slice(0, 5);
