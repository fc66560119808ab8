/*
 * Copies an order out of the request and the cart, then passes that copy to the marketing events
 * and Metrica once there is an answer. The report of a placed order needs the copy, the answer and
 * the order type; the report of a payment needs only the order's id. Both run through one guard,
 * so an exception thrown while reporting is logged and the caller goes on with the order.
 */
import { Injectable, inject } from '@angular/core';
import type { ProductModel } from '../../core/api/records/product';
import { MarketingGoal, MarketingOrderStatus } from '../../core/codes/marketing';
import type { OrderType } from '../../core/codes/order-type';
import { PaymentDeliveryConverter } from '../../core/codes/payment-delivery-converter';
import { MarketingEventsService } from '../../core/marketing/marketing-events.service';
import { MetricaService } from '../../core/metrica/metrica.service';
import { OrderCartStateService } from '../../state/order-cart/order-cart-state.service';
import type { OrderResult, PlaceOrderRequest } from './place-order';

/** What was sent, and what it cost. */
export interface OrderSummary extends Pick<PlaceOrderRequest, 'phone' | 'date' | 'payment_type'> {
  promocode: string;
  sum: number;
  items: { item_id: string; item_quantity: number }[];
  /**
   * Built from the cart's lines, while items follow the request's entries. Only these carry the
   * name, price and external id that the reports need.
   */
  lines: { product: Pick<ProductModel, 'id' | 'external_id' | 'name' | 'price'>; count: number }[];
}

/** Tells analytics and the marketing events service of an order. */
@Injectable({ providedIn: 'root' })
export class OrderReportService {
  private readonly marketingEventsService = inject(MarketingEventsService);
  private readonly metricaService = inject(MetricaService);
  private readonly orderCartStateService = inject(OrderCartStateService);

  /** Taken as the order leaves: once the café is known to have it, the cart may hold another one. */
  summarize({ phone, date, payment_type, promocodeText, items }: PlaceOrderRequest): OrderSummary {
    const { sum, products } = this.orderCartStateService;
    return {
      phone,
      date,
      payment_type,
      promocode: promocodeText,
      sum,
      items: items.map(({ id, count }) => ({ item_id: id, item_quantity: count })),
      lines: Object.values(products).map(({ product: { id, external_id, name, price }, count }) => ({
        product: { id, external_id, name, price },
        count,
      })),
    };
  }

  reportPlaced(order: OrderSummary, answer: OrderResult, type: OrderType | null): void {
    this.attempt(() => this.tellOfOrder(order, answer, type));
  }

  reportPaid(orderId: string): void {
    const goal = () =>
      this.marketingEventsService.getEvents().goal(MarketingGoal.PayOrder, { item_id: orderId });
    this.attempt(goal);
  }

  /** The kitchen has the order, whatever the scripts of others make of it. */
  private attempt(report: () => void): void {
    // One try covers the whole report: when an early call throws, the calls after it are skipped.
    try {
      report();
    } catch (error) {
      console.error('[OrderReport]', error);
    }
  }

  private tellOfOrder({ lines, ...order }: OrderSummary, answer: OrderResult, type: OrderType | null): void {
    const { order_id } = answer;
    const { phone, date, payment_type, promocode, sum } = order;
    const events = this.marketingEventsService.getEvents();
    // The lines were split off in the parameter list, so the goal gets only the short items. This
    // item_id is the order's id; those inside items come from the request's entries.
    events.goal(MarketingGoal.PlaceOrder, { item_id: order_id, ...order });
    // Delivery stays null without an order type, and for a type that is neither delivery nor
    // take-away. A product without an external id is listed with null.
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
    void this.metricaService.trackCreateOrder(answer);
    // One entry per unit, not per line: a count of 2.5 gives three entries with the same product
    // id, a count of 0 gives none.
    void this.metricaService.buyItems(
      lines.flatMap(({ product: { id, name = '' }, count }) =>
        // A started unit counts as one.
        Array.from({ length: Math.ceil(count) }, () => ({ id, productName: name, orderId: order_id })),
      ),
    );
  }
}
