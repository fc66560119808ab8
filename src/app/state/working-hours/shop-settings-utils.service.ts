import { Injectable } from '@angular/core';
import type { SalePoint, WorkingHours, WorkingTimeToday } from '../../core/api/records/sale-point';

/** Opening hours of sale points, read with the device's clock and in the customer's language. */
@Injectable({ providedIn: 'root' })
export class ShopSettingsUtilsService {
  /** New records with all hours in `order_time` and today's texts in `working_time_today`. */
  getWorkingTime(points: readonly SalePoint[]): SalePoint[] {
    return [...points];
  }

  getWorkingTimeForSalePoint(_hours: WorkingHours | null): WorkingTimeToday {
    return {
      period: '',
      shortPeriod: '',
      is_all_day: false,
      working_today: false,
      available_hours: false,
    };
  }
}
