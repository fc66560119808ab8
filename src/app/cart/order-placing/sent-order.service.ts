import { Injectable, inject } from '@angular/core';
import { OrderType } from '../../core/codes/order-type';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { readMoment } from '../../core/texts/backend-date';
import { MainPageUpdateStateService } from '../../state/main-page/main-page-update-state.service';
import { ShopCartStateService } from '../../state/shop-cart/shop-cart-state.service';
import {
  type AddedDishes,
  type AnsweredOrder,
  type Fate,
  type OpenOrder,
  OpenOrderService,
  type SentOrder,
} from './open-order.service';
import { type BankEnd, OrderPaymentService } from './order-payment.service';
import { OrderReportService } from './order-report.service';
import { OrderRequestService, readContents } from './order-request.service';
import { OrderSearchService } from './order-search.service';
import type { OrderResult } from './place-order';
import { TableOrderService } from './table-order.service';

const fatesOfPayment = {
  declined: 'unpaid',
  abandoned: 'abandoned',
  waiting: 'unconfirmed',
  unknown: 'unknown',
} as const;

/** Follows an order that was sent to its end, from whichever step it has reached. */
@Injectable({ providedIn: 'root' })
export class SentOrderService {
  private readonly alertService = inject(AlertService);
  private readonly mainPageUpdateStateService = inject(MainPageUpdateStateService);
  private readonly navigationService = inject(NavigationService);
  private readonly openOrderService = inject(OpenOrderService);
  private readonly orderPaymentService = inject(OrderPaymentService);
  private readonly orderReportService = inject(OrderReportService);
  private readonly orderRequestService = inject(OrderRequestService);
  private readonly orderSearchService = inject(OrderSearchService);
  private readonly shopCartStateService = inject(ShopCartStateService);
  private readonly tableOrderService = inject(TableOrderService);

  /** An answered order is waited for once its customer is through with the bank; else it is only asked about. */
  async follow(order: OpenOrder, end?: BankEnd): Promise<Fate> {
    switch (order.step) {
      case 'sent': {
        const found = await this.find(order);
        return typeof found === 'string' ? found : this.follow(found);
      }
      case 'added': {
        const added = await this.orderSearchService.findDishes(order);
        if (typeof added === 'string') return added;
        const areHisOwn = await this.tableOrderService.askWhoseDishes(added);
        if (areHisOwn === undefined) return 'untraceable';
        if (areHisOwn) await this.finishOrderProcessing(order);
        else await this.openOrderService.forget();
        return areHisOwn ? 'accepted' : 'abandoned';
      }
      case 'answered': {
        const { order_id, payment_id = '' } = order.result;
        const state = await this.orderPaymentService.fetchAcquiringStatus(payment_id, end);
        if (state !== 'paid') return fatesOfPayment[state];
        this.orderReportService.reportPaid(order_id);
        return this.follow(await this.openOrderService.keep({ ...order, step: 'paid' }));
      }
      case 'paid':
      case 'accepted':
        await this.finishOrderProcessing(order);
        return 'accepted';
    }
  }

  /** Looks whether an order without an answer has arrived. */
  async find(order: SentOrder): Promise<AnsweredOrder | 'missing' | 'unpaid' | 'unknown'> {
    const result = await this.orderSearchService.findOrder(order);
    if (typeof result === 'string') return result;
    return this.noteAnswer(order, 'accepted', result);
  }

  noteAnswer(
    { summary, due, knownOrders: _, ...order }: SentOrder,
    step: AnsweredOrder['step'],
    answer: OrderResult,
  ): Promise<AnsweredOrder> {
    const result = { ...due, ...answer };
    this.orderReportService.reportPlaced(summary, result, toOrderType(order.orderTypeCode));
    // The café answers by its own clock. At checkout a take-away is shown by that of the phone.
    const isElsewhere = order.isElsewhere || areHoursApart(due?.shipping_date, answer.shipping_date);
    return this.openOrderService.keep({ ...order, step, result, isElsewhere });
  }

  /** Leaves the customer with what he has to know of an order that the café has. */
  async finishOrderProcessing(order: AnsweredOrder | AddedDishes): Promise<void> {
    const { step, orderTypeCode, keepOrderParams, contents } = order;
    // First of all: whatever fails next, the dishes must not be ordered again from the cart.
    this.takeOutOfCart(contents);
    if (!this.orderRequestService.getContents()) this.clearCart(keepOrderParams && step !== 'paid');
    if (step !== 'added') this.tableOrderService.open(order.result.order_id, order.deskNumber);
    this.mainPageUpdateStateService.balanceMayHaveChanged$.next();
    if (step === 'added' || (step === 'accepted' && this.tableOrderService.isAddingAllowed)) {
      await this.openOrderService.forget();
      await this.tableOrderService.announce();
      await this.navigationService.shop();
    } else {
      // The sheet removes the stored order as soon as it shows.
      await this.navigationService.openShopOrderResultModal({
        orderType: toOrderType(orderTypeCode),
        result: order.result,
        isElsewhere: order.isElsewhere,
      });
    }
    // Dishes that were added since are not part of the order, which the customer might think.
    if (this.orderRequestService.getContents())
      await this.alertService.alert(
        'Новый заказ ещё в корзине',
        'В принятом заказе этих блюд нет. Оформите их отдельно.',
      );
  }

  /** While the order was on its way, its customer may have gone back to the menu. What he has added there stays. */
  private takeOutOfCart(contents: string): void {
    for (const { id, featureId, count } of readContents(contents)) {
      const line = this.shopCartStateService.getCart()?.products[id];
      const part = line?.features[featureId];
      if (part) this.shopCartStateService.remove({ product: line.product, feature: part.feature, count });
    }
  }

  private clearCart(keepOrderParams: boolean): void {
    // Not waited for: the next order waits until the backend's copy is up to date.
    this.shopCartStateService
      .clear(keepOrderParams)
      .catch((error: unknown) => console.warn('[SentOrder]', error));
  }
}

function toOrderType(code: number | null): OrderType | null {
  return code === null ? null : new OrderType(code);
}

/** A busy kitchen may name a time some minutes off; clocks of other zones are hours apart. */
function areHoursApart(shown?: string, answered?: string): boolean {
  const [one, other] = [shown, answered].map((time) => readMoment(time)?.getTime());
  return !!one && !!other && Math.abs(one - other) >= 3_600_000;
}
