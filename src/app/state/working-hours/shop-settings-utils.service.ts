import { Injectable, inject } from '@angular/core';
import type { DayCode, SalePoint, WorkingHours, WorkingTimeToday } from '../../core/api/records/sale-point';
import { ClockService } from '../../core/clock/clock.service';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { OrderTypeStateService } from '../order-type/order-type-state.service';
import { getDeliveryTime } from './delivery-windows';
import type { FullDeliveryTime } from './full-delivery-time';
import { mergeOrderTimes, readWorkingHours } from './merge-order-times';
import { weekdayCodeOf } from './weekday-codes';
import { getWorkingTimeToday } from './working-time-today';

interface DeliveryTimeSource {
  orderTime: WorkingHours;
  dayCodes: readonly DayCode[];
  /** The sale point's zone, in whole hours east of UTC. */
  timezoneOffset: number | null;
  isSalepointAutodetecting: boolean;
}

/** Opening hours of sale points, read with the device's clock and in the customer's language. */
@Injectable({ providedIn: 'root' })
export class ShopSettingsUtilsService {
  private readonly clock = inject(ClockService);
  private readonly orderType = inject(OrderTypeStateService);
  private readonly texts = inject(VariablesStateService);

  readonly mergeOrderTimes = mergeOrderTimes;

  /**
   * Prepares the points of an answer for lists. The answer may come from a cache once more, so its own
   * records stay as they are; the new ones hold all hours in `order_time`.
   */
  getWorkingTime(points: readonly SalePoint[]): SalePoint[] {
    return points.map((point) => {
      const hours = mergeOrderTimes(point.order_time, point.order_time_additional);
      return {
        ...point,
        order_time: hours,
        order_time_additional: null,
        working_time_today: this.getWorkingTimeForSalePoint(hours),
      };
    });
  }

  getWorkingTimeForSalePoint(
    hours: WorkingHours | string | null,
    day = weekdayCodeOf(this.now),
  ): WorkingTimeToday {
    return getWorkingTimeToday(readWorkingHours(hours), day, {
      open: this.texts.getVariable('organizationSalePointList.openLabel'),
      from: this.texts.getVariable('global.fromLabelVar1'),
      to: this.texts.getVariable('global.toLabel'),
    });
  }

  /** The windows of the current order. A delivery is ordered by the device's clock, wherever it is made. */
  getDeliveryTime({
    orderTime,
    dayCodes,
    timezoneOffset,
    isSalepointAutodetecting,
  }: DeliveryTimeSource): FullDeliveryTime {
    const isElsewhere = isSalepointAutodetecting && this.orderType.isDelivery;
    const deviceOffset = Math.round(-this.now.getTimezoneOffset() / 60);
    return getDeliveryTime(orderTime, dayCodes, isElsewhere ? deviceOffset - (timezoneOffset ?? 0) : 0);
  }

  private get now(): Date {
    return new Date(this.clock.now());
  }
}
