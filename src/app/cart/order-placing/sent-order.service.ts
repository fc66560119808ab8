import { Injectable, inject } from '@angular/core';
import { OrderType } from '../../core/codes/order-type';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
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
import { type BankWord, OrderPaymentService } from './order-payment.service';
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
  private readonly alerts = inject(AlertService);
  private readonly mainPageUpdate = inject(MainPageUpdateStateService);
  private readonly navigation = inject(NavigationService);
  private readonly openOrder = inject(OpenOrderService);
  private readonly payment = inject(OrderPaymentService);
  private readonly report = inject(OrderReportService);
  private readonly request = inject(OrderRequestService);
  private readonly search = inject(OrderSearchService);
  private readonly shopCart = inject(ShopCartStateService);
  private readonly table = inject(TableOrderService);

  /** With the word of the bank's side an answered order is waited for; without one only asked about. */
  async follow(order: OpenOrder, said?: BankWord): Promise<Fate> {
    switch (order.step) {
      case 'sent': {
        const found = await this.find(order);
        return typeof found === 'string' ? found : this.follow(found);
      }
      case 'added': {
        const fate = await this.search.findDishes(order);
        if (fate === 'accepted') await this.finishOrderProcessing(order);
        return fate;
      }
      case 'answered': {
        const { order_id, payment_id = '' } = order.result;
        const state = await this.payment.fetchAcquiringStatus(payment_id, said);
        if (state !== 'paid') return fatesOfPayment[state];
        this.report.reportPaid(order_id);
        return this.follow(await this.openOrder.keep({ ...order, step: 'paid', keepOrderParams: false }));
      }
      case 'paid':
        await this.finishOrderProcessing(order);
        return 'accepted';
    }
  }

  /** Looks whether an order without an answer has arrived. */
  async find(order: SentOrder): Promise<AnsweredOrder | 'missing' | 'unknown'> {
    const result = await this.search.findOrder(order);
    if (!result) return result === null ? 'missing' : 'unknown';
    return this.noteAnswer(order, 'paid', { ...order.due, ...result });
  }

  noteAnswer(
    { summary, knownOrders: _, ...order }: SentOrder,
    step: AnsweredOrder['step'],
    result: OrderResult,
  ): Promise<AnsweredOrder> {
    this.report.reportPlaced(summary, result, toOrderType(order.orderTypeCode));
    return this.openOrder.keep({ ...order, step, result });
  }

  /** Leaves the customer with what he has to know of an order that the café has. */
  async finishOrderProcessing(order: AnsweredOrder | AddedDishes): Promise<void> {
    const { orderTypeCode, keepOrderParams, contents } = order;
    // At once: nobody must find in his cart what he has ordered, whatever happens next.
    this.takeOutOfCart(contents);
    if (!this.request.getContents()) this.clearCart(keepOrderParams);
    if (order.step === 'paid') this.table.open(order.result.order_id, order.deskNumber);
    this.mainPageUpdate.balanceMayHaveChanged$.next();
    if (order.step === 'added' || this.table.isAddingAllowed) {
      await this.table.announce();
      await this.openOrder.forget();
      await this.navigation.shop();
    } else {
      // It forgets the order once the customer has closed it himself.
      await this.navigation.openShopOrderResultModal({
        orderType: toOrderType(orderTypeCode),
        result: order.result,
        isElsewhere: order.isElsewhere,
      });
    }
    // He has chosen more since, and might think that this is on its way, too.
    if (this.request.getContents())
      await this.alerts.alert(
        'Новый заказ ещё в корзине',
        'В принятом заказе этих блюд нет. Оформите их отдельно.',
      );
  }

  /** While the order was on its way, its customer may have gone back to the menu. What he has added there stays. */
  private takeOutOfCart(contents: string): void {
    for (const { id, featureId, count } of readContents(contents)) {
      const line = this.shopCart.getCart()?.products[id];
      const part = line?.features[featureId];
      if (part) this.shopCart.remove({ product: line.product, feature: part.feature, count });
    }
  }

  clearCart(keepOrderParams: boolean): void {
    // The backend's copy follows as soon as it can: the next order waits for it.
    this.shopCart.clear(keepOrderParams).catch((error: unknown) => console.warn('[SentOrder]', error));
  }
}

function toOrderType(code: number | null): OrderType | null {
  return code === null ? null : new OrderType(code);
}
