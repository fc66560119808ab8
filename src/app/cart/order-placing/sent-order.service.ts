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
import { OrderPaymentService } from './order-payment.service';
import { OrderReportService } from './order-report.service';
import { OrderRequestService } from './order-request.service';
import { OrderSearchService } from './order-search.service';
import type { OrderResult } from './place-order';
import { TableOrderService } from './table-order.service';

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

  /** With `mayBePaid` a payment that the backend knows nothing of counts as unknown, not as missing. */
  async follow(order: OpenOrder, mayBePaid = false): Promise<Fate> {
    switch (order.step) {
      case 'sent': {
        const result = await this.search.findOrder(order);
        if (!result) return result === null ? 'missing' : 'unknown';
        return this.follow(await this.noteAnswer(order, 'paid', result));
      }
      case 'added': {
        const fate = await this.search.findDishes(order);
        if (fate === 'accepted') await this.finishOrderProcessing(order);
        return fate;
      }
      case 'answered': {
        const { order_id, payment_id = '' } = order.result;
        const isPaid = await this.payment.fetchAcquiringStatus(payment_id, mayBePaid);
        if (!isPaid) return isPaid === false ? 'unpaid' : 'unknown';
        this.report.reportPaid(order_id);
        return this.follow(await this.openOrder.keep({ ...order, step: 'paid', keepOrderParams: false }));
      }
      case 'paid':
        await this.finishOrderProcessing(order);
        return 'accepted';
    }
  }

  noteAnswer(
    { orderTypeCode, keepOrderParams, contents, deskNumber, summary }: SentOrder,
    step: AnsweredOrder['step'],
    result: OrderResult,
  ): Promise<AnsweredOrder> {
    this.table.open(result.order_id, deskNumber);
    this.report.reportPlaced(summary, result, toOrderType(orderTypeCode));
    return this.openOrder.keep({ step, orderTypeCode, keepOrderParams, contents, result });
  }

  /** Leaves the customer with what he has to know of an order that the café has. */
  async finishOrderProcessing(order: AnsweredOrder | AddedDishes): Promise<void> {
    const { orderTypeCode, keepOrderParams, contents } = order;
    // At once: nobody must find in his cart what he has ordered, whatever happens next.
    if (contents === this.request.getContents()) this.clearCart(keepOrderParams);
    this.mainPageUpdate.balanceMayHaveChanged$.next();
    if (order.step === 'added' || this.table.isAddingAllowed) {
      await this.table.announce();
      await this.navigation.shop();
    } else {
      await this.navigation.openShopOrderResultModal({
        orderType: toOrderType(orderTypeCode),
        result: order.result,
      });
    }
    await this.openOrder.forget();
    // He has pressed the button for other dishes, and might think that these are on their way.
    if (this.request.getContents())
      await this.alerts.alert(
        'Новый заказ ещё в корзине',
        'Вы видели номер прошлого заказа: он всё-таки дошёл до кафе. Новый оформите ещё раз.',
      );
  }

  clearCart(keepOrderParams: boolean): void {
    // The backend's copy follows as soon as it can: the next order waits for it.
    this.shopCart.clear(keepOrderParams).catch((error: unknown) => console.warn('[SentOrder]', error));
  }
}

function toOrderType(code: number | null): OrderType | null {
  return code === null ? null : new OrderType(code);
}
