import { Injectable, computed, inject } from '@angular/core';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { CartStore } from '../../state/cart-store/cart-store';
import { CartStateService } from '../../state/cart/cart-state.service';
import { OrderCartStateService } from '../../state/order-cart/order-cart-state.service';
import { OrderDateTimeStateService } from '../../state/order-date-time/order-date-time-state.service';
import { OrderParamsUserInfoStateService } from '../../state/order-params-user-info/order-params-user-info-state.service';
import { OrderSalePointStateService } from '../../state/order-sale-point/order-sale-point-state.service';
import { OrderTypeStateService } from '../../state/order-type/order-type-state.service';
import { OrderService } from '../../state/order/order.service';
import { YandexDeliveryService } from '../../state/yandex-delivery/yandex-delivery.service';
import { OrderChangesService } from '../order-lines/order-changes.service';
import { OrderCustomerService } from '../order-lines/order-customer.service';
import { isPromocodeError } from '../promocode-errors';

const PAYMENT_REFUSED = 'Выберите другой способ оплаты: этот здесь не принимают.';

/** What keeps the order from being placed, and how the customer is told. The screen provides it. */
@Injectable()
export class OrderObstaclesService {
  private readonly cart = inject(CartStore);
  private readonly cartState = inject(CartStateService);
  private readonly changes = inject(OrderChangesService);
  private readonly customer = inject(OrderParamsUserInfoStateService);
  private readonly dateTime = inject(OrderDateTimeStateService);
  private readonly knownCustomer = inject(OrderCustomerService);
  private readonly order = inject(OrderService);
  private readonly orderCart = inject(OrderCartStateService);
  private readonly orderType = inject(OrderTypeStateService);
  private readonly salePoint = inject(OrderSalePointStateService);
  private readonly texts = inject(VariablesStateService);
  private readonly yandexDelivery = inject(YandexDeliveryService);

  /** What belongs to the type that was tapped last may still be on its way. */
  private readonly $isTimeOrAddressEmpty = computed(
    () =>
      !this.changes.$isChanging() &&
      (this.cart.isAddressEmpty || (this.orderType.isDelivery && !this.dateTime.date)),
  );
  private readonly $isUnserved = computed(
    () => !this.changes.$isChanging() && this.orderType.isDelivery && !this.salePoint.isSalePointWork,
  );
  /** Without a place nothing is sold there, but that is not what the customer has to hear. */
  private readonly $isCommonExcluded = computed(
    () =>
      !this.cart.isAddressEmpty &&
      !this.$isUnserved() &&
      Object.values(this.orderCart.products).some(
        (line) => this.order.isExcludedInDelivery(line) || this.order.isExcludedInTakeAway(line),
      ),
  );
  private readonly $isPaymentCorrectChosen = computed(
    () =>
      this.changes.$isChanging() ||
      !this.cart.correctPaymentTypesCount ||
      this.cartState.paymentType in this.cart.correctPaymentTypes,
  );
  /** Only without it the order can be had. */
  readonly $isPromocodeRefused = computed(
    () => !!this.cartState.promocode && !!this.cartState.calcedCart.errorMessages?.some(isPromocodeError),
  );

  readonly $messages = computed(() => {
    const { errorMessages = [], warningMessages = [] } = this.cartState.calcedCart;
    const own = {
      invalidNameMessage: !this.knownCustomer.$isOnItsWay() && !this.customer.checkValidFullName(),
      deliveryTimeOrAddressInvalid: this.$isTimeOrAddressEmpty(),
      unavailableItemsMessage: this.$isCommonExcluded(),
    };
    return [
      ...Object.entries(own)
        .filter(([, isTrue]) => isTrue)
        .map(([name]) => this.texts.getVariable(`shop.order.notifications.${name}`)),
      ...(this.$isPaymentCorrectChosen() ? [] : [PAYMENT_REFUSED]),
      ...errorMessages,
      ...warningMessages,
    ];
  });

  /** What only a press of the button finds out is not among them. */
  readonly $isBlocked = computed(() => {
    const { canOrder, errorMessages, paymentAmount } = this.cartState.calcedCart;
    return (
      paymentAmount === undefined ||
      // Whether an outside courier comes is settled when he is called.
      !(canOrder || this.yandexDelivery.$isYaDeliveryEnabled()) ||
      !!errorMessages?.length ||
      !this.$isPaymentCorrectChosen() ||
      this.$isTimeOrAddressEmpty() ||
      this.$isUnserved() ||
      this.$isCommonExcluded() ||
      this.cartState.loadingOrder
    );
  });
}
