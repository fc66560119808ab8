import { Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import type { ActiveOrder, ActiveOrdersResponse } from '../../core/api/records/active-order';
import type { ApiResponseEnvelope } from '../../core/api/records/api-response-envelope';
import type { OrderResult } from './place-order';

/** An order whose sender got no answer may still be on its way into the kitchen's system. */
const pausesMs = [0, 2000, 3000, 5000];

interface PurchaseInfo extends ApiResponseEnvelope {
  order?: { order_code?: string } | null;
}

/** Finds out whether an order exists that nobody has answered for. */
@Injectable({ providedIn: 'root' })
export class OrderSearchService {
  private readonly api = inject(ApiService);

  async getActiveOrders(): Promise<ActiveOrder[]> {
    const { data } = await this.api.shopActiveOrders<ActiveOrdersResponse>();
    return data ?? [];
  }

  /** Gives null when there is no new order, and nothing as long as that cannot be known. */
  async findNewOrder(knownOrders: readonly string[]): Promise<OrderResult | null | undefined> {
    let isKnown = false;
    for (const pause of pausesMs) {
      await new Promise((resolve) => setTimeout(resolve, pause));
      try {
        const orders = await this.getActiveOrders();
        const found = orders.find(({ order_id }) => !knownOrders.includes(order_id));
        if (found) return await this.describe(found);
        isKnown = true;
      } catch (error) {
        console.warn('[OrderSearch] No active orders', error);
        isKnown = false;
      }
    }
    return isKnown ? null : undefined;
  }

  /** The customer is asked for the order's number at the till. */
  private async describe({ order_id, purchase_id, payment_amount }: ActiveOrder): Promise<OrderResult> {
    const result: OrderResult = { order_id, payment_amount };
    try {
      const { order } = await this.api.purchaseInfo<PurchaseInfo>({ purchase_id }, { inBackground: true });
      result.order_code = order?.order_code;
    } catch (error) {
      console.warn('[OrderSearch] No order number', error);
    }
    return result;
  }
}
