import { Injectable, inject } from '@angular/core';
import { AlertService } from '../../core/overlay/alert.service';
import { PricePipe } from '../../core/texts/price.pipe';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { CartStore } from '../../state/cart-store/cart-store';
import { CartStateService } from '../../state/cart/cart-state.service';
import { OrderDateTimeStateService } from '../../state/order-date-time/order-date-time-state.service';
import { isSameDay, isSameMinute } from '../../state/order-time/calendar';
import { OrderTypeStateService } from '../../state/order-type/order-type-state.service';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';
import { FlexiblePaymentFlowStateService } from '../flexible-payment-flow/flexible-payment-flow-state.service';
import { FlexiblePaymentFlowUtilsService } from '../flexible-payment-flow/flexible-payment-flow-utils.service';

const format = new Intl.DateTimeFormat('ru-RU', {
  day: 'numeric',
  month: 'long',
  hour: '2-digit',
  minute: '2-digit',
});

/** What has to be right before an order may be sent. Each check tells the customer what is not. */
@Injectable({ providedIn: 'root' })
export class OrderChecksService {
  private readonly alerts = inject(AlertService);
  private readonly cart = inject(CartStateService);
  private readonly cartStore = inject(CartStore);
  private readonly dateTime = inject(OrderDateTimeStateService);
  private readonly orderType = inject(OrderTypeStateService);
  private readonly paymentFlow = inject(FlexiblePaymentFlowStateService);
  private readonly paymentFlowUtils = inject(FlexiblePaymentFlowUtilsService);
  private readonly price = new PricePipe();
  private readonly shopSettings = inject(ShopSettingsStateService);
  private readonly texts = inject(VariablesStateService);

  async checkSum(): Promise<boolean> {
    const { purchaseAmount = Infinity } = this.cart.calcedCart;
    if (purchaseAmount > 0 || this.orderType.type?.isBooking) return true;
    await this.alerts.error(this.texts.getVariable('order.error.nullOrderSum'));
    return false;
  }

  /**
   * The page may have stood open for an hour. "As soon as possible" moves on with the clock; an order for another
   * day, or for another time than the customer has picked, is a new one for him to confirm.
   */
  async checkTime(): Promise<boolean> {
    const { date, isNearestTime } = this.dateTime;
    await this.cartStore.updateOrderTime();
    const renewed = this.dateTime.date;
    if (this.shopSettings.$settings().hideMobileAppDeliveryTime || !date || !renewed) return true;
    if (isNearestTime ? isSameDay(date, renewed) : isSameMinute(date, renewed)) return true;
    const time = format.format(renewed);
    await this.alerts.alert(
      'Время заказа изменилось',
      `К выбранному времени уже не успеть. Ближайшее — ${time}. Если оно подходит, оформите заказ ещё раз.`,
    );
    return false;
  }

  /** Nobody orders at a price that he has not seen. Only the new one on the button would look like a tap that got lost. */
  async checkPrice(seenAmount: number | undefined): Promise<boolean> {
    const { canOrder, errorMessages, paymentAmount } = this.cart.calcedCart;
    if (paymentAmount === seenAmount) return true;
    // What stands in the way of the order, the page itself says.
    if (canOrder && !errorMessages?.length) {
      const sum = this.price.transform(paymentAmount);
      await this.alerts.alert(
        'Сумма заказа изменилась',
        `Теперь к оплате ${sum}. Если всё верно, оформите заказ ещё раз.`,
      );
    }
    return false;
  }

  /** Gives the card to send with the order, if any, and false when the order needs one that the customer won't give. */
  async chooseCard(): Promise<string | null | false> {
    const { acquiringCardId } = this.cart;
    const flows = this.paymentFlow.$flexiblePaymentFlowByOrderTypeCodes();
    const isCardNeeded = this.paymentFlowUtils.isSupportedByOrderTypeCode(flows, this.orderType.type);
    return isCardNeeded ? this.paymentFlowUtils.checkCard(acquiringCardId) : acquiringCardId;
  }
}
