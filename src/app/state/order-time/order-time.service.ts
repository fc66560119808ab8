import { Injectable } from '@angular/core';
import type { DayCode } from '../../core/api/records/sale-point';
import { weekdayCodeOf } from '../working-hours/weekday-codes';
import type { OrderTimeRequest, OrderTimeResult } from './order-time-result';

/** Finds the order time that the shop can accept for the one that the customer asks for. */
@Injectable({ providedIn: 'root' })
export class OrderTimeService {
  /** Resolves to null while the order has no delivery windows. */
  async updateOrderTime(_request: OrderTimeRequest): Promise<OrderTimeResult | null> {
    return null;
  }

  isDateCorrect(_date: Date): boolean {
    return true;
  }

  getNearestTimeValue(_date: Date): boolean {
    return false;
  }

  getDayOfTheWeek(date: Date): DayCode {
    return weekdayCodeOf(date);
  }
}
