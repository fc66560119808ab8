import { Injectable, inject } from '@angular/core';
import { MarketingGoal, MarketingOrderStatus } from '../../core/codes/marketing';
import type { OrderType } from '../../core/codes/order-type';
import { PaymentDeliveryConverter } from '../../core/codes/payment-delivery-converter';
import { MarketingEventsService } from '../../core/marketing/marketing-events.service';
import { MetricaService } from '../../core/metrica/metrica.service';
import { OrderCartStateService } from '../../state/order-cart/order-cart-state.service';
import { OrderRequestService } from './order-request.service';
import type { OrderResult } from './place-order';

/** Tells analytics and the marketing events service of an order, while the cart still holds what was ordered. */
@Injectable({ providedIn: 'root' })
export class OrderReportService {
  private readonly marketingEvents = inject(MarketingEventsService);
  private readonly metrica = inject(MetricaService);
  private readonly orderCart = inject(OrderCartStateService);
  private readonly request = inject(OrderRequestService);

  reportPlaced(answer: OrderResult, type: OrderType | null): void {
    this.attempt(() => this.describeOrder(answer, type));
  }

  reportPaid(orderId: string): void {
    const goal = () => this.marketingEvents.getEvents().goal(MarketingGoal.PayOrder, { item_id: orderId });
    this.attempt(goal);
  }

  /** The kitchen has the order, whatever the scripts of others make of it. */
  private attempt(report: () => void): void {
    try {
      report();
    } catch (error) {
      console.error('[OrderReport]', error);
    }
  }

  private describeOrder(answer: OrderResult, type: OrderType | null): void {
    const { order_id } = answer;
    const { sum, products } = this.orderCart;
    const lines = Object.values(products);
    const { phone, date, payment_type, promocodeText: promocode, items } = this.request.build(null);
    const events = this.marketingEvents.getEvents();
    events.goal(MarketingGoal.PlaceOrder, {
      item_id: order_id,
      phone,
      date,
      payment_type,
      promocode,
      sum,
      items: items.map(({ id, count }) => ({ item_id: id, item_quantity: count })),
    });
    events.orderStatus({
      order_id,
      status: MarketingOrderStatus.IN_PROCESSING,
      phone,
      payment: {
        type: PaymentDeliveryConverter.convertPaymentType(parseInt(payment_type, 10)),
        sum,
        discount: answer.discount_quorvane,
        currency: 'RUB',
        promocode,
      },
      delivery:
        type?.isDelivery || type?.isTakeAway
          ? { type: PaymentDeliveryConverter.convertDeliveryType(type.code), date }
          : null,
      items: lines.map(({ product, count }) => ({
        item_id: product.external_id ?? null,
        item_name: product.name,
        price: product.price,
        quantity: Math.abs(count),
      })),
    });
    void this.metrica.trackCreateOrder({ ...answer, payment_type });
    void this.metrica.buyItems(
      lines.flatMap(({ product: { id, name = '' }, count }) =>
        // A started unit counts as one.
        Array.from({ length: Math.ceil(count) }, () => ({ id, productName: name, orderId: order_id })),
      ),
    );
  }
}
