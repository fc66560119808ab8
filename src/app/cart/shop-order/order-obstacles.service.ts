/*
 * Turns the state of the cart, time, place, payment and customer into two answers for the screen:
 * $messages, what to tell the customer, and $isBlocked, whether the button is off. Both are built
 * from the same private checks, but neither is derived from the other, so a new obstacle has to be
 * added to each place where it should count. Several checks hold back while the order is being
 * changed, so that passing gaps don't show up as errors. $isPromocodeRefused stands apart and
 * tells that a promo code error is among those of the backend.
 */
import { Injectable, computed, inject } from '@angular/core';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { CartStore } from '../../state/cart-store/cart-store';
import { CartStateService } from '../../state/cart/cart-state.service';
import { OrderCartStateService } from '../../state/order-cart/order-cart-state.service';
import { OrderDateTimeStateService } from '../../state/order-date-time/order-date-time-state.service';
import { OrderParamsUserInfoStateService } from '../../state/order-params-user-info/order-params-user-info-state.service';
import { OrderSalePointStateService } from '../../state/order-sale-point/order-sale-point-state.service';
import { OrderTypeStateService } from '../../state/order-type/order-type-state.service';
import { OrderStateService } from '../../state/order/order-state.service';
import { OrderService } from '../../state/order/order.service';
import { ShopCartStateService } from '../../state/shop-cart/shop-cart-state.service';
import { YandexDeliveryService } from '../../state/yandex-delivery/yandex-delivery.service';
import { OrderChangesService } from '../order-lines/order-changes.service';
import { OrderCustomerService } from '../order-lines/order-customer.service';
import { isPromocodeError } from '../promocode-errors';

/**
 * Shown when the chosen payment type isn't among those the cart store lists as correct.
 */
const PAYMENT_REFUSED = 'Выберите другой способ оплаты: этот здесь не принимают.';

/** What keeps the order from being placed, and how the customer is told. The screen provides it. */
@Injectable()
export class OrderObstaclesService {
  private readonly cartStore = inject(CartStore);
  private readonly cartStateService = inject(CartStateService);
  private readonly orderChangesService = inject(OrderChangesService);
  private readonly orderParamsUserInfoStateService = inject(OrderParamsUserInfoStateService);
  private readonly orderDateTimeStateService = inject(OrderDateTimeStateService);
  private readonly orderCustomerService = inject(OrderCustomerService);
  private readonly orderService = inject(OrderService);
  private readonly orderStateService = inject(OrderStateService);
  private readonly shopCartStateService = inject(ShopCartStateService);
  private readonly orderCartStateService = inject(OrderCartStateService);
  private readonly orderTypeStateService = inject(OrderTypeStateService);
  private readonly orderSalePointStateService = inject(OrderSalePointStateService);
  private readonly variablesStateService = inject(VariablesStateService);
  private readonly yandexDeliveryService = inject(YandexDeliveryService);

  /** Not while a change is under way, which may still bring the missing time or address. */
  private readonly $isTimeOrAddressEmpty = computed(
    () =>
      !this.orderChangesService.$isChanging() &&
      (this.cartStore.isAddressEmpty ||
        this.cartStore.isTimeMissing ||
        (this.orderTypeStateService.isDelivery && !this.orderDateTimeStateService.date)),
  );
  /**
   * Matters for delivery only, and waits for a running change like the check above. While it is
   * true $isCommonExcluded stays false, so dishes aren't blamed when the place itself doesn't
   * work.
   */
  private readonly $isUnserved = computed(
    () =>
      !this.orderChangesService.$isChanging() &&
      this.orderTypeStateService.isDelivery &&
      !this.orderSalePointStateService.isSalePointWork,
  );
  /** Some dishes aren't sold at the chosen place. Without a place, the customer is asked for that instead. */
  private readonly $isCommonExcluded = computed(
    () =>
      !this.cartStore.isAddressEmpty &&
      !this.$isUnserved() &&
      Object.values(this.orderCartStateService.products).some(
        (line) =>
          this.orderService.isExcludedInDelivery(line) || this.orderService.isExcludedInTakeAway(line),
      ),
  );
  /**
   * Gives the benefit of the doubt: true during a change, and also when there are no correct types
   * to compare with. Otherwise the chosen type must be a key of correctPaymentTypes, since `in`
   * looks at keys and not at values.
   */
  private readonly $isPaymentCorrectChosen = computed(
    () =>
      this.orderChangesService.$isChanging() ||
      !this.cartStore.correctPaymentTypesCount ||
      this.cartStateService.paymentType in this.cartStore.correctPaymentTypes,
  );
  /** At a table the dishes themselves stand on the page. */
  private readonly $refusedDishes = computed(() =>
    this.orderStateService.getIsMobileOrderActive()
      ? []
      : this.shopCartStateService.$inactiveProducts().map(({ product }) => {
          // The fallback text, used when the backend sent no reason or an empty one.
          const key = 'shop.cart.inactiveProducts.productError';
          const reason = product.error_message || this.variablesStateService.getVariable(key);
          // A missing gift is only a warning.
          return { text: `${product.name}: ${reason}`, kind: product.is_promotional ? 'warning' : 'error' };
        }),
  );
  /** The order can be placed only without the promo code. */
  readonly $isPromocodeRefused = computed(
    () =>
      !!this.cartStateService.promocode &&
      !!this.cartStateService.calcedCart.errorMessages?.some(isPromocodeError),
  );

  /**
   * The order of the list is fixed: own errors, the refused payment, the backend's errors, refused
   * dishes, and the backend's warnings last. Dishes bring their own kind, so a missing gift can
   * stand as a warning before the others.
   */
  readonly $messages = computed(() => {
    // Both lists may be absent from a calculation; the defaults let them be spread and mapped all
    // the same.
    const { errorMessages = [], warningMessages = [] } = this.cartStateService.calcedCart;
    // The property names are the ends of text keys: invalidNameMessage leads to
    // 'shop.order.notifications.invalidNameMessage'. Renaming one changes the text that is looked
    // up. Their order here is the order of the messages.
    const own = {
      invalidNameMessage:
        !this.orderCustomerService.$isOnItsWay() &&
        !this.orderParamsUserInfoStateService.checkValidFullName(),
      deliveryTimeOrAddressInvalid: this.$isTimeOrAddressEmpty(),
      unavailableItemsMessage: this.$isCommonExcluded(),
    };
    // Only the entries that are true become texts, so with a missing time and no other obstacle
    // this holds a single message.
    const errors = [
      ...Object.entries(own)
        .filter(([, isTrue]) => isTrue)
        .map(([name]) => this.variablesStateService.getVariable(`shop.order.notifications.${name}`)),
      ...(this.$isPaymentCorrectChosen() ? [] : [PAYMENT_REFUSED]),
      ...errorMessages,
    ];
    return [
      ...errors.map((text) => ({ text, kind: 'error' })),
      ...this.$refusedDishes(),
      ...warningMessages.map((text) => ({ text, kind: 'warning' })),
    ];
  });

  /** Whether the button is off. Some obstacles are only found when it is pressed. */
  readonly $isBlocked = computed(() => {
    // One obstacle is enough. A sum of 0 passes, as only undefined means that there is no price.
    // With canOrder false, the outside courier on, a sum of 900 and no other obstacle, the button
    // stays on. An invalid name is told in $messages but isn't tested here, so by itself it
    // doesn't turn the button off.
    const { canOrder, errorMessages, paymentAmount } = this.cartStateService.calcedCart;
    return (
      paymentAmount === undefined ||
      // With an outside courier, the backend decides only when the order is placed.
      !(canOrder || this.yandexDeliveryService.$isYaDeliveryEnabled()) ||
      !!errorMessages?.length ||
      !this.$isPaymentCorrectChosen() ||
      this.$isTimeOrAddressEmpty() ||
      this.$isUnserved() ||
      this.$isCommonExcluded() ||
      this.cartStateService.loadingOrder
    );
  });
}
