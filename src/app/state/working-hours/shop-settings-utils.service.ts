import { Injectable, inject } from '@angular/core';
import {
  type SalePoint,
  type WorkingHours,
  type WorkingTimeToday,
  readHours,
} from '../../core/api/records/sale-point';
import { ClockService } from '../../core/clock/clock.service';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { CafeClock, type CafeTime } from '../order-time/cafe-clock';
import { getDeliveryTime } from './delivery-windows';
import { findOpening } from './find-opening';
import { mergeOrderTimes } from './merge-order-times';
import { openingsOn, writeClock } from './openings';
import { weekdayCodeOf } from './weekday-codes';
import { getWorkingTimeToday } from './working-time-today';

/** What a customer reads of a place's hours. */
export interface Opening {
  isOpen: boolean;
  text: string;
}

/** Opening hours of sale points, in the customer's language. */
@Injectable({ providedIn: 'root' })
export class ShopSettingsUtilsService {
  private readonly clockService = inject(ClockService);
  private readonly variablesStateService = inject(VariablesStateService);

  readonly getDeliveryTime = getDeliveryTime;

  /**
   * Prepares the points of an answer for this moment. The answer may come from a cache once more, so its own
   * records stay as they are; the new ones hold all hours in `order_time`.
   */
  getWorkingTime(points: readonly SalePoint[]): SalePoint[] {
    return points.map((point) => {
      const hours = mergeOrderTimes(point.order_time, point.order_time_additional);
      const opening = hours && findOpening(hours, this.now);
      const day = weekdayCodeOf(opening?.day ?? this.now);
      const today = this.getWorkingTimeForSalePoint(hours, day);
      const openings = hours ? openingsOn(hours, day) : [];
      const available_hours = !!opening?.isOpen;
      return {
        ...point,
        order_time: hours,
        order_time_additional: null,
        working_today: today.working_today,
        available_hours,
        working_time_today: {
          ...today,
          available_hours,
          from: openings.length ? writeClock(openings[0].from) : null,
          till: openings.length ? writeClock(openings[openings.length - 1].till) : null,
        },
      };
    });
  }

  /** Of a prepared point; nothing where nobody has told its hours. */
  describeOpening(point: SalePoint, dayOffKey = 'organizationSalePointList.notWorkingLabel'): Opening | null {
    const { order_time: hours, working_time_today: today } = point;
    if (!hours || !today) return null;
    if (!today.working_today)
      return { isOpen: false, text: this.variablesStateService.getVariable(dayOffKey) };
    const text = today.is_all_day
      ? this.variablesStateService.getVariable('organizationSalePointList.24hoursLabel')
      : today.period;
    return { isOpen: today.available_hours, text };
  }

  getWorkingTimeForSalePoint(
    hours: WorkingHours | string | null,
    day = weekdayCodeOf(new CafeClock(this.clockService.now()).read()),
  ): WorkingTimeToday {
    return getWorkingTimeToday(readHours(hours), day, {
      open: this.variablesStateService.getVariable('organizationSalePointList.openLabel'),
      from: this.variablesStateService.getVariable('global.fromLabelVar1'),
      to: this.variablesStateService.getVariable('global.toLabel'),
    });
  }

  /** By the phone's clock: the customer is taken to be where the places are. */
  private get now(): CafeTime {
    return new CafeClock(this.clockService.now()).read();
  }
}
