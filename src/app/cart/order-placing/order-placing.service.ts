import { Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { LONGEST_WORK_MS } from '../../core/api/lost-answer';
import { untilDone } from '../../core/api/until-done';
import { type ApiResponseEnvelope, isRefusal } from '../../core/api/records/api-response-envelope';
import { OneByOne } from '../../core/async/one-by-one';
import { ClockService } from '../../core/clock/clock.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { CartStore } from '../../state/cart-store/cart-store';
import { CartStateService } from '../../state/cart/cart-state.service';
import { OrderParamsUserInfoStateService } from '../../state/order-params-user-info/order-params-user-info-state.service';
import { ServerStateService } from '../../state/server-state/server-state.service';
import { ShopCartStateService } from '../../state/shop-cart/shop-cart-state.service';
import { FlexiblePaymentFlowUtilsService } from '../flexible-payment-flow/flexible-payment-flow-utils.service';
import { type Agreement, AgreementService } from './agreement.service';
import {
  type AddedDishes,
  type Fate,
  type OpenOrder,
  OpenOrderService,
  type OrderOnItsWay,
  type SentOrder,
} from './open-order.service';
import { OrderChecksService } from './order-checks.service';
import { OrderPaymentService } from './order-payment.service';
import { OrderReportService } from './order-report.service';
import { OrderRequestService } from './order-request.service';
import { OrderSearchService } from './order-search.service';
import {
  type OrderResult,
  type PlaceOrderRequest,
  type PlacedOrder,
  readOrderResult,
  readPlacedOrder,
} from './place-order';
import { SentOrderService } from './sent-order.service';
import { TableOrderService } from './table-order.service';

/** The backend's words for a courier who has changed his price. */
const OUTDATED_DELIVERY = 'Вариант доставки больше не актуален. Попробуйте сделать заказ ещё раз';

const messages = {
  missing: 'Заказ не дошёл до кафе. Он остался в корзине — попробуйте оформить его ещё раз.',
  unpaid: 'Возникла ошибка при оплате заказа. Попробуйте еще раз.',
  unknown:
    'Нет связи, и пока неизвестно, принят ли ваш заказ. Попробуйте ещё раз чуть позже: сначала проверим, чтобы не заказать дважды.',
  unconfirmed:
    'Банк пока не подтвердил оплату. Заказ ждёт в корзине: если деньги списались, он придёт на кухню сам, если нет — оформите его ещё раз.',
  untraceable:
    'Узнать, дошли ли до кухни ваши последние блюда, не получилось. Спросите официанта, прежде чем заказывать их снова.',
};
const ELSEWHERE = 'Этот заказ уже оформляется в другом окне.';

/** How long a payment may still be under way: no bank keeps its page open for longer. */
const LONGEST_PAYMENT_MS = 24 * 3_600_000;

/**
 * Brings the cart to the kitchen, once. An order goes through named steps: checked, sent, answered, paid, finished.
 * From the second one on the device remembers it until the customer has seen how it has ended, so that neither a lost
 * answer nor a killed app leads to a second order or a second payment: whoever orders again first hears of the last
 * try.
 */
@Injectable({ providedIn: 'root' })
export class OrderPlacingService {
  private readonly agreementService = inject(AgreementService);
  private readonly alertService = inject(AlertService);
  private readonly apiService = inject(ApiService);
  private readonly cartStateService = inject(CartStateService);
  private readonly cartStore = inject(CartStore);
  private readonly orderChecksService = inject(OrderChecksService);
  private readonly clockService = inject(ClockService);
  private readonly flexiblePaymentFlowUtilsService = inject(FlexiblePaymentFlowUtilsService);
  private readonly orderParamsUserInfoStateService = inject(OrderParamsUserInfoStateService);
  private readonly navigationService = inject(NavigationService);
  private readonly openOrderService = inject(OpenOrderService);
  private readonly orderPaymentService = inject(OrderPaymentService);
  private readonly orderReportService = inject(OrderReportService);
  private readonly orderRequestService = inject(OrderRequestService);
  private readonly orderSearchService = inject(OrderSearchService);
  private readonly sentOrderService = inject(SentOrderService);
  private readonly serverStateService = inject(ServerStateService);
  private readonly shopCartStateService = inject(ShopCartStateService);
  private readonly tableOrderService = inject(TableOrderService);
  private readonly oneByOne = new OneByOne();
  private isWatching = false;

  /** Whether everything is known by which the café can call the customer. */
  isValidCustomerInfo(): boolean {
    return (
      this.orderParamsUserInfoStateService.checkValidFullName() &&
      this.orderParamsUserInfoStateService.checkValidPhone()
    );
  }

  /** To be called as the button is pressed: only what the customer sees then may be ordered. */
  agree(): Agreement {
    return this.agreementService.read();
  }

  /**
   * Resolves once the customer has seen the result, or the reason why there is none; `loadingOrder` of
   * `CartStateService` is on until then. True when the café has the order.
   */
  placeOrder(keepOrderParams: boolean, agreed = this.agree()): Promise<boolean> {
    return this.alone(async () => {
      const earlier = this.getOpenOrder();
      const fate =
        earlier && (await this.sentOrderService.follow(earlier, earlier.isGivenUp ? undefined : 'closed'));
      if (fate === 'accepted') return true;
      const isOpen = fate === 'unconfirmed' && !earlier?.isGivenUp;
      if (fate === 'unknown' || fate === 'untraceable' || isOpen) return this.tell(fate);
      // The café has it since he pressed the button: the last look at an order without an answer has found it.
      if (agreed.contents && !this.orderRequestService.getContents()) return true;
      return this.place(keepOrderParams, agreed);
    });
  }

  /** Finds out in the background how an order ends that the customer has not seen the end of. */
  async resume(): Promise<void> {
    if (this.isWatching) return;
    this.isWatching = true;
    // Tried again: there may be no connection yet, or the customer still pays in his bank's app.
    await untilDone(async () => {
      const isOver = await this.oneByOne.run(() => this.lookAfterOrder());
      if (!isOver) throw new Error('Nobody can tell yet how the last order ends');
    });
    this.isWatching = false;
  }

  /** Tells whether there is nothing more to find out. Until then, the next order asks about it, too. */
  private async lookAfterOrder(): Promise<boolean> {
    const order = this.getOpenOrder();
    if (!order) return true;
    const fate = await this.openOrderService.lead(() => this.sentOrderService.follow(order));
    if (!fate || fate === 'accepted') return !!fate;
    if (order.isGivenUp || fate === 'unknown' || fate === 'unconfirmed') {
      const isPayable = order.step === 'answered';
      const longest = isPayable || fate === 'unknown' ? LONGEST_PAYMENT_MS : LONGEST_WORK_MS;
      if (fate !== 'untraceable' && this.clockService.now() - order.sentAt < longest) return false;
      await this.openOrderService.forget();
      return true;
    }
    // He has pressed the button again meanwhile, and hears of the new try instead.
    if (this.cartStateService.loadingOrder) await this.openOrderService.keep({ ...order, isGivenUp: true });
    else await this.tell(fate);
    return fate === 'untraceable';
  }

  /** Leaves out dishes that were added to the bill of a table which the guest has left: they are paid with that bill. */
  private getOpenOrder(): OpenOrder | null {
    const order = this.openOrderService.get();
    return order?.step === 'added' && order.tableOrderId !== this.tableOrderService.orderId ? null : order;
  }

  /** One order at a time, whatever is pressed meanwhile, and in whichever window. */
  private async alone(work: () => Promise<boolean>): Promise<boolean> {
    if (this.cartStateService.loadingOrder) return false;
    this.cartStateService.setLoadingOrder(true);
    try {
      const isPlaced = await this.oneByOne.run(() => this.openOrderService.lead(work));
      if (isPlaced === undefined) await this.alertService.error(ELSEWHERE);
      return !!isPlaced;
    } catch (error) {
      // Nothing was sent: from then on a failure is no longer an error, but a question of what has become of the order.
      await this.alertService.error(error);
      return false;
    } finally {
      this.cartStateService.setLoadingOrder(false);
    }
  }

  private async place(keepOrderParams: boolean, agreed: Agreement): Promise<boolean> {
    const { deskNumber } = this.tableOrderService;
    if (!(await this.orderChecksService.checkSum()) || !(await this.orderChecksService.isAsAgreed(agreed)))
      return false;
    const cardId = await this.orderChecksService.chooseCard();
    if (cardId === false) return false;
    // Read again, since the customer may have been asked for a new card.
    const form = {
      ...agreed,
      payment: this.agreementService.readPayment(),
      keepOrderParams,
      sentAt: this.clockService.now(),
      deskNumber,
      isElsewhere: this.cartStore.cafeClock.isElsewhere,
    };
    if (this.tableOrderService.isAddingAllowed && !(await this.tableOrderService.confirm())) return false;
    this.serverStateService.sendPlaceAgain();
    // The page may have been open for an hour, and the time have passed.
    await this.cartStore.updateOrderTime();
    const [knownOrders, isTableServed] = await Promise.all([
      this.orderSearchService.getKnownOrders(),
      this.tableOrderService.isServed(),
      this.serverStateService.settled(),
      this.shopCartStateService.shopOrderConfirmation(),
      // Loaded before the order is sent: if the answer gets lost, the card tells whether the order waits for the bank.
      cardId && this.flexiblePaymentFlowUtilsService.findCard(cardId),
    ]);
    await this.cartStateService.priced();
    // The staff has closed the table meanwhile, or he has left it: nobody knows where else the dishes should go.
    if (!isTableServed) {
      await this.tableOrderService.leaveClosed();
      return false;
    }
    if (deskNumber !== this.tableOrderService.deskNumber || !(await this.orderChecksService.isAsAgreed(form)))
      return false;
    const request = this.orderRequestService.build(cardId);
    if (this.tableOrderService.isOpen) return this.addToTable(form, request);

    const goOn = await this.serverStateService.hold(() => this.sendOrder(form, request, knownOrders));
    return goOn();
  }

  /** Gives what comes next, once the backend's copy of the order's context may change again. */
  private async sendOrder(
    form: OrderOnItsWay,
    request: PlaceOrderRequest,
    knownOrders: string[] | undefined,
  ): Promise<() => Promise<boolean>> {
    // He may have gone back, and changed it in the last moment.
    if (this.agreementService.getChanges(form).length) return () => this.orderChecksService.isAsAgreed(form);
    const order = await this.openOrderService.keep<SentOrder>({
      ...form,
      step: 'sent',
      knownOrders,
      // An order that costs nothing isn't paid at the bank.
      isPaidAtBank: form.sum !== 0 && this.orderRequestService.isPaidAtBank(request),
      summary: this.orderReportService.summarize(request),
      due: this.readDue(form, request),
    });
    try {
      const answer = readPlacedOrder(await this.apiService.shopPlaceOrder(request));
      // One that names no order doesn't tell whether there is one, just as no answer.
      if (answer.order_id || answer.error) return () => this.takeAnswer(order, answer);
    } catch (failure) {
      if (isRefusal(failure)) return () => this.refuse(failure);
    }
    // Looked for while the backend's copy is still locked: a change for the next order could redirect this one.
    const found = await this.sentOrderService.find(order);
    return async () =>
      this.end(typeof found === 'string' ? found : await this.sentOrderService.follow(found));
  }

  private readDue({ time }: Agreement, { date, interval_period }: PlaceOrderRequest): SentOrder['due'] {
    if (!time || !date) return undefined;
    return { shipping_date: this.cartStore.cafeClock.write(new Date(date)), interval_period };
  }

  private async takeAnswer(order: SentOrder, answer: PlacedOrder): Promise<boolean> {
    if (answer.error) return this.showError(readOrderResult(answer));
    const isPaymentDue = answer.continue_payment;
    const answered = await this.sentOrderService.noteAnswer(
      order,
      isPaymentDue ? 'answered' : 'accepted',
      readOrderResult(answer),
    );
    if (isPaymentDue && !(await this.orderChecksService.isAmountAgreed(answer))) {
      void this.shopCartStateService.shopOrderConfirmation();
      return this.end('abandoned');
    }
    const atBank = isPaymentDue ? await this.orderPaymentService.initPaymentProcess(answer) : undefined;
    return this.end(await this.sentOrderService.follow(answered, atBank));
  }

  private async end(fate: Fate): Promise<boolean> {
    return fate === 'accepted' || this.tell(fate);
  }

  private async addToTable(form: OrderOnItsWay, request: PlaceOrderRequest): Promise<boolean> {
    const { orderId: tableOrderId } = this.tableOrderService;
    const dishes = await this.openOrderService.keep<AddedDishes>({
      ...form,
      step: 'added',
      tableOrderId,
      dishes: this.orderRequestService.getDishes(),
      billBefore: (await this.orderSearchService.readBill(tableOrderId)) ?? {},
    });
    try {
      await this.tableOrderService.add(request);
    } catch (failure) {
      if (!isRefusal(failure)) {
        return this.end(await this.sentOrderService.follow(dishes));
      }
      await this.openOrderService.forget();
      throw failure;
    }
    await this.sentOrderService.finishOrderProcessing(dishes);
    return true;
  }

  private async refuse({ error_description = '' }: ApiResponseEnvelope): Promise<false> {
    await this.openOrderService.forget();
    const { promocode } = this.cartStateService;
    if (error_description === OUTDATED_DELIVERY) {
      void this.shopCartStateService.shopOrderConfirmation();
      await this.navigationService.openDeliveryInformationModal(
        'shop.cart.deliveryInformationModal.changedPayment',
      );
    } else if (promocode) {
      this.cartStateService.setPromocode('');
      // Before he can order again he has to know what it costs without.
      await this.shopCartStateService.shopOrderConfirmation();
      await this.orderChecksService.explainRefusal(error_description, promocode);
    } else {
      void this.shopCartStateService.shopOrderConfirmation();
      await this.alertService.error({ error_description });
    }
    return false;
  }

  /** Shows an answer with an error: the café doesn't make this order, so the dishes stay in the cart. */
  private async showError(result: OrderResult): Promise<false> {
    await this.openOrderService.forget();
    await this.navigationService.openShopOrderResultModal({ orderType: null, result });
    return false;
  }

  private async tell(fate: Exclude<Fate, 'accepted'>): Promise<false> {
    const order = this.openOrderService.get();
    if (fate === 'untraceable') await this.openOrderService.forget();
    else if (order && fate !== 'unknown' && fate !== 'unconfirmed')
      await this.openOrderService.keep({ ...order, isGivenUp: true });
    this.openOrderService.letGo();
    if (fate !== 'abandoned') await this.alertService.error(messages[fate]);
    if (fate !== 'untraceable') void this.resume();
    return false;
  }
}
