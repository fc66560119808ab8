import { Injectable, inject } from '@angular/core';
import { AlertService } from '../../core/overlay/alert.service';
import { PricePipe } from '../../core/texts/price.pipe';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { CartStore } from '../../state/cart-store/cart-store';
import { CartStateService } from '../../state/cart/cart-state.service';
import { LibraryFunctionService } from '../../state/library/library-function.service';
import { OrderDateTimeStateService } from '../../state/order-date-time/order-date-time-state.service';
import type { CafeTime } from '../../state/order-time/cafe-clock';
import { clockTime } from '../../state/order-time/calendar';
import { OrderTypeStateService } from '../../state/order-type/order-type-state.service';
import { FlexiblePaymentFlowStateService } from '../flexible-payment-flow/flexible-payment-flow-state.service';
import { FlexiblePaymentFlowUtilsService } from '../flexible-payment-flow/flexible-payment-flow-utils.service';
import { type Agreement, AgreementService } from './agreement.service';
import { OpenOrderService } from './open-order.service';
import type { OrderResult } from './place-order';

const dayFormat = new Intl.DateTimeFormat('ru-RU', { day: 'numeric', month: 'long', timeZone: 'UTC' });

/** What has changed, in a word. Time and sum are missing: the customer reads their new values. */
const names: Readonly<Partial<Record<keyof Agreement, string>>> = {
  orderTypeCode: 'способ получения',
  place: 'адрес',
  payment: 'оплата',
  contents: 'блюда',
  gifts: 'подарки',
  promocode: 'промокод',
  wishes: 'пожелания',
};

/** What has to be right before an order may be sent. Each check tells the customer what is not. */
@Injectable({ providedIn: 'root' })
export class OrderChecksService {
  private readonly agreementService = inject(AgreementService);
  private readonly alertService = inject(AlertService);
  private readonly cartStateService = inject(CartStateService);
  private readonly cartStore = inject(CartStore);
  private readonly libraryFunctionService = inject(LibraryFunctionService);
  private readonly openOrderService = inject(OpenOrderService);
  private readonly orderDateTimeStateService = inject(OrderDateTimeStateService);
  private readonly orderTypeStateService = inject(OrderTypeStateService);
  private readonly flexiblePaymentFlowStateService = inject(FlexiblePaymentFlowStateService);
  private readonly flexiblePaymentFlowUtilsService = inject(FlexiblePaymentFlowUtilsService);
  private readonly price = new PricePipe();
  private readonly variablesStateService = inject(VariablesStateService);

  async checkSum(): Promise<boolean> {
    const { purchaseAmount = Infinity } = this.cartStateService.calcedCart;
    if (purchaseAmount > 0 || this.orderTypeStateService.type?.isBooking) return true;
    await this.alertService.error(this.variablesStateService.getVariable('order.error.nullOrderSum'));
    return false;
  }

  /** Asks again when the order is no longer as the customer saw it. New values on the page alone could be overlooked. */
  async isAsAgreed(agreed: Agreement): Promise<boolean> {
    const changed = this.agreementService.getChanges(agreed);
    // The line says that the shop has replaced the time, but in a hurry nobody reads it.
    if (this.cartStore.isTimeReplaced && !changed.includes('time')) changed.push('time');
    if (!changed.length) return true;
    const { canOrder, errorMessages, paymentAmount } = this.cartStateService.calcedCart;
    // The page itself shows what keeps the order from being placed.
    if (this.cartStore.isTimeMissing) return false;
    if (changed.includes('sum') && (!canOrder || !!errorMessages?.length)) return false;
    const { date } = this.orderDateTimeStateService;
    const others = changed.flatMap((name) => names[name] ?? []);
    const news = [
      others.length && `Изменилось: ${others.join(', ')}.`,
      changed.includes('time') &&
        date &&
        `Ближайшее время — ${this.tellTime(this.cartStore.cafeClock.read(date))}.`,
      changed.includes('sum') && `К оплате ${this.price.transform(paymentAmount)}.`,
      'Если всё верно, оформите заказ ещё раз.',
    ];
    this.openOrderService.letGo();
    await this.alertService.alert('Заказ изменился', news.filter(Boolean).join(' '));
    this.orderDateTimeStateService.agreeToTime();
    return false;
  }

  private tellTime(time: CafeTime): string {
    const { start_period, end_period } = this.orderDateTimeStateService.intervalPeriod;
    const isInterval = !!start_period && !!end_period;
    const hours = isInterval
      ? this.libraryFunctionService.getIntervalString({ start_period, end_period })
      : `в ${clockTime(time)}`;
    return `${dayFormat.format(time)} ${hours}`;
  }

  /** The café's last word on the price comes with the order. At the bank nobody would notice it. */
  async isAmountAgreed({ payment_amount = 0 }: OrderResult): Promise<boolean> {
    const { paymentAmount = Infinity, purchaseAmount = 0 } = this.cartStateService.calcedCart;
    // Some shops answer with the sum before the discount.
    if (payment_amount <= Math.max(paymentAmount, purchaseAmount)) return true;
    const answer = await this.alertService.confirm({
      header: 'Заказ подорожал',
      message: `К оплате ${this.price.transform(payment_amount)}.`,
      noText: this.variablesStateService.getVariable('global.cancelLabel'),
      yesText: 'Оплатить',
    });
    return answer === true;
  }

  /** A refused order has lost its promo code, and with it a discount or a gift. */
  async explainRefusal(reason: string, promocode: string): Promise<void> {
    const { paymentAmount } = this.cartStateService.calcedCart;
    const sum = paymentAmount === undefined ? '' : ` К оплате ${this.price.transform(paymentAmount)}.`;
    const error_description = `${reason.replace(/\.?$/, '.')} Промокод «${promocode}» снят с заказа.${sum}`;
    await this.alertService.error({ error_description });
  }

  /** Gives the card to send with the order, if any, and false when the order needs one that the customer won't give. */
  async chooseCard(): Promise<string | null | false> {
    const { acquiringCardId } = this.cartStateService;
    const flows = this.flexiblePaymentFlowStateService.$flexiblePaymentFlowByOrderTypeCodes();
    const isCardNeeded = this.flexiblePaymentFlowUtilsService.isSupportedByOrderTypeCode(
      flows,
      this.orderTypeStateService.type,
    );
    return isCardNeeded ? this.flexiblePaymentFlowUtilsService.checkCard(acquiringCardId) : acquiringCardId;
  }
}
