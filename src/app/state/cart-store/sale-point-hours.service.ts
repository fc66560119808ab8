import { Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { record } from '../../core/api/read';
import { type SalePoint, type WorkingHours, readHours } from '../../core/api/records/sale-point';
import { OrderSalePointStateService } from '../order-sale-point/order-sale-point-state.service';
import { OrderTypeStateService } from '../order-type/order-type-state.service';
import { formatOrderTimeAll } from '../working-hours/format-order-time-all';
import { mergeOrderTimes } from '../working-hours/merge-order-times';
import { CartStore } from './cart-store';

const readOrderTime = record({ order_time: readHours });

/** When a place takes orders today. Lists of places tell their usual hours. */
@Injectable({ providedIn: 'root' })
export class SalePointHoursService {
  private readonly apiService = inject(ApiService);
  private readonly cartStore = inject(CartStore);
  private readonly orderSalePointStateService = inject(OrderSalePointStateService);
  private readonly orderTypeStateService = inject(OrderTypeStateService);

  async getOrderTime(point: SalePoint): Promise<WorkingHours | null> {
    try {
      const answer = await this.apiService.salePointOrderTime({ physical_sale_point_id: point.id });
      const hours = readOrderTime(answer).order_time;
      if (hours) return formatOrderTimeAll(hours);
    } catch (failure) {
      console.error('[setSalePoint] Error:', failure);
    }
    return mergeOrderTimes(point.order_time, point.order_time_additional);
  }

  /** For the place that an earlier run has chosen: the start has brought it back from a list. */
  async renewOrderTime(point: SalePoint): Promise<void> {
    // At a table the kitchen begins at once, and whoever has yet to say how he orders is asked for the place, too.
    if (!this.orderTypeStateService.type?.needSalePoint) return;
    const order_time = await this.getOrderTime(point);
    // The customer may have chosen another one by now.
    if (point !== this.orderSalePointStateService.orderSalePoint) return;
    this.orderSalePointStateService.setOrderSalePoint({ ...point, order_time });
    await this.cartStore.updateOrderTime();
  }
}
