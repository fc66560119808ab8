import { Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { isRefusal } from '../../core/api/records/api-response-envelope';
import { type OrderRecord, readOrderList } from '../../history/history-records';
import { readTableBill } from '../../order-options/table/table-bill';
import { isBegun, isSentOrder } from './listed-order';
import type { AddedDishes, SentOrder } from './open-order.service';
import type { OrderResult } from './place-order';
import { type DishCounts, countDishes, findAdded, holds } from './table-dishes';

/** Pauses before each look for an order that got no answer: it may still be on its way into the kitchen's system. */
const pausesMs = [0, 2000, 3000, 5000];

/** Finds out whether an order exists that nobody has answered for. */
@Injectable({ providedIn: 'root' })
export class OrderSearchService {
  private readonly apiService = inject(ApiService);

  /** Gives nothing where the backend does not tell: nobody is kept from ordering because of that. */
  async getKnownOrders(): Promise<string[] | undefined> {
    try {
      return (await this.getLatestOrders()).map(({ id }) => id);
    } catch (failure) {
      if (isRefusal(failure)) return undefined;
      throw failure;
    }
  }

  async findOrder(sent: SentOrder): Promise<OrderResult | 'missing' | 'unpaid' | 'unknown'> {
    const found = await this.lookFor(sent, async () =>
      (await this.getLatestOrders()).find((order) => isSentOrder(sent, order)),
    );
    if (typeof found === 'string') return found;
    if (sent.isPaidAtBank && !isBegun(found)) return 'unpaid';
    const { id: order_id, payment_amount, order_code, external_order_code } = found;
    return { order_id, payment_amount: Number(payment_amount), order_code, external_order_code };
  }

  /**
   * What has come onto the bill of a table since dishes were sent there: his own or those of other guests. Without a
   * bill the staff has closed the table.
   */
  async findDishes(sent: AddedDishes): Promise<DishCounts | 'untraceable' | 'missing' | 'unknown'> {
    let added: DishCounts | undefined;
    const found = await this.lookFor(sent, async () => {
      const bill = await this.readBill(sent.tableOrderId);
      if (!bill) return 'untraceable';
      added = findAdded(sent.billBefore, bill);
      // With less, his own may still be on their way.
      return added && holds(added, sent.dishes) ? added : undefined;
    });
    return found === 'missing' && added ? added : found;
  }

  /** Gives null where the backend has no bill for the order. */
  async readBill(tableOrderId: string): Promise<DishCounts | null> {
    try {
      const { items } = readTableBill(await this.apiService.prepaymentBill({ order_id: tableOrderId }));
      return countDishes(items);
    } catch (failure) {
      if (isRefusal(failure)) return null;
      throw failure;
    }
  }

  private async getLatestOrders(): Promise<OrderRecord[]> {
    return readOrderList(await this.apiService.orderList({ limit: 10 }, { inBackground: true })).list;
  }

  private async lookFor<Found>(
    { isGivenUp }: SentOrder | AddedDishes,
    find: () => Promise<Found | undefined>,
  ): Promise<Found | 'missing' | 'unknown'> {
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
    return isKnown ? 'missing' : 'unknown';
  }
}
