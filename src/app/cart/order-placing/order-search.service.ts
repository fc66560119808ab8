import { Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import type { ActiveOrder, ActiveOrdersResponse } from '../../core/api/records/active-order';
import { type ApiResponseEnvelope, isRefusal } from '../../core/api/records/api-response-envelope';
import { ClockService } from '../../core/clock/clock.service';
import { readMoment } from '../../core/texts/backend-date';
import type { OrderRecord } from '../../history/history-records';
import { OrderStatus } from '../../history/order-status/order-status';
import type { TableBill } from '../../order-options/table/table-bill';
import type { AddedDishes, Fate, SentOrder } from './open-order.service';
import type { OrderResult } from './place-order';
import { type DishCounts, countDishes, findOnBill } from './table-dishes';

/** An order whose sender got no answer may still be on its way into the kitchen's system. */
const pausesMs = [0, 2000, 3000, 5000];
const numberPausesMs = [0, 1000, 3000, 5000];
/** Later it may have been cooked and fetched: then it is no longer among those in progress. */
const shortestOrderMs = 60_000;

interface PurchaseInfo extends ApiResponseEnvelope {
  order?: Pick<OrderResult, 'order_code' | 'external_order_code'> | null;
}

interface OrderListResponse extends ApiResponseEnvelope {
  list?: OrderRecord[];
}

/** Finds out whether an order exists that nobody has answered for. */
@Injectable({ providedIn: 'root' })
export class OrderSearchService {
  private readonly apiService = inject(ApiService);
  private readonly clockService = inject(ClockService);

  async getActiveOrders(): Promise<ActiveOrder[]> {
    const { data } = await this.apiService.shopActiveOrders<ActiveOrdersResponse>();
    return data ?? [];
  }

  /** Gives null when the order does not exist, and nothing as long as that cannot be known. */
  async findOrder(sent: SentOrder): Promise<OrderResult | null | undefined> {
    const found = await this.lookFor(sent, async () => {
      const orders = await this.getActiveOrders();
      const order = orders.find(({ order_id }) => !sent.knownOrders.includes(order_id));
      return order ? this.describe(order) : null;
    });
    const isLongAgo = this.clockService.now() - sent.sentAt >= shortestOrderMs;
    return found === null && isLongAgo ? this.findInHistory(sent) : found;
  }

  /** The same for dishes that the open order of a table should have got. */
  async findDishes(added: AddedDishes): Promise<Fate> {
    let fate = 'unknown' as Fate;
    const found = await this.lookFor(added, async () => {
      const bill = await this.readBill(added.tableOrderId);
      // The staff has closed the table, and its bill has gone with it.
      fate = bill ? findOnBill(added.dishes, added.billBefore, bill) : 'untraceable';
      return fate === 'accepted' || null;
    });
    return found === undefined ? 'unknown' : fate;
  }

  /** Gives null where the backend has no bill for the order. */
  async readBill(tableOrderId: string): Promise<DishCounts | null> {
    try {
      const { items = [] } = await this.apiService.prepaymentBill<TableBill>({ order_id: tableOrderId });
      return countDishes(items.map(({ name, quantity }) => ({ name, count: quantity })));
    } catch (failure) {
      if (isRefusal(failure)) return null;
      throw failure;
    }
  }

  private async lookFor<Found>(
    { isGivenUp }: SentOrder | AddedDishes,
    find: () => Promise<Found | null>,
  ): Promise<Found | null | undefined> {
    let isKnown = false;
    // Whoever was told that there is none, and orders again, need not wait for it once more.
    for (const pause of isGivenUp ? [0] : pausesMs) {
      await new Promise((resolve) => setTimeout(resolve, pause));
      try {
        const found = await find();
        if (found) return found;
        isKnown = true;
      } catch (error) {
        console.warn('[OrderSearch] No answer', error);
        isKnown = false;
      }
    }
    return isKnown ? null : undefined;
  }

  private async findInHistory({ knownOrders, sentAt }: SentOrder): Promise<OrderResult | null | undefined> {
    try {
      const { list } = await this.apiService.orderList<OrderListResponse>(
        { limit: 10 },
        { inBackground: true },
      );
      const found = list?.find(({ id, date, internal_status }) => {
        // The phone's clock may be a little ahead.
        const isNew = Number(readMoment(date)) > sentAt - shortestOrderMs && !knownOrders.includes(id);
        return isNew && internal_status !== OrderStatus.Cancelled;
      });
      if (!found) return null;
      const { id: order_id, payment_amount, order_code, external_order_code } = found;
      return { order_id, payment_amount: Number(payment_amount), order_code, external_order_code };
    } catch (error) {
      console.warn('[OrderSearch] No history', error);
      return undefined;
    }
  }

  /** The customer is asked for the order's number at the till: one more lost answer must not cost him that. */
  private async describe({ order_id, purchase_id, payment_amount }: ActiveOrder): Promise<OrderResult> {
    const result: OrderResult = { order_id, payment_amount };
    for (const pause of numberPausesMs) {
      await new Promise((resolve) => setTimeout(resolve, pause));
      try {
        const { order } = await this.apiService.purchaseInfo<PurchaseInfo>(
          { purchase_id },
          { inBackground: true },
        );
        return { ...result, order_code: order?.order_code, external_order_code: order?.external_order_code };
      } catch (error) {
        console.warn('[OrderSearch] No order number', error);
      }
    }
    return result;
  }
}
