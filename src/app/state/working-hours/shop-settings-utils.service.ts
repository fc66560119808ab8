import { Injectable, inject } from '@angular/core';
import type { DayCode, SalePoint, WorkingHours, WorkingTimeToday } from '../../core/api/records/sale-point';
import { ClockService } from '../../core/clock/clock.service';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { OrderTypeStateService } from '../order-type/order-type-state.service';
import { getDeliveryTime } from './delivery-windows';
import { findNextOpening, findOpening } from './find-opening';
import type { FullDeliveryTime } from './full-delivery-time';
import { mergeOrderTimes, readWorkingHours } from './merge-order-times';
import { readPeriods } from './periods';
import { weekdayCodeOf } from './weekday-codes';
import { getWorkingTimeToday } from './working-time-today';

/** What a customer reads of a place's hours. */
export interface Opening {
  isOpen: boolean;
  text: string;
}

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
   * Prepares the points of an answer for this moment. The answer may come from a cache once more, so its own
   * records stay as they are; the new ones hold all hours in `order_time`.
   */
  getWorkingTime(points: readonly SalePoint[]): SalePoint[] {
    return points.map((point) => {
      const hours = mergeOrderTimes(point.order_time, point.order_time_additional);
      const opening = hours && findOpening(hours, this.now);
      const today = this.getWorkingTimeForSalePoint(hours, opening?.day);
      const periods = opening ? readPeriods(hours, opening.day) : [];
      const [first, last] = [periods.at(0)?.start, periods.at(-1)?.end];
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
          from: first ? `${first.hour}:${first.minute}` : null,
          till: last ? `${last.hour}:${last.minute}` : null,
        },
      };
    });
  }

  /** Of a prepared point; nothing where nobody has told its hours. */
  describeOpening(
    { order_time, working_time_today: today }: SalePoint,
    dayOffKey = 'organizationSalePointList.notWorkingLabel',
  ): Opening | null {
    const hours = readWorkingHours(order_time);
    if (!hours || !today) return null;
    if (!today.working_today) return { isOpen: false, text: this.texts.getVariable(dayOffKey) };
    if (!today.available_hours) return { isOpen: false, text: this.tellClosed(hours) };
    const text = today.is_all_day
      ? this.texts.getVariable('organizationSalePointList.24hoursLabel')
      : today.period;
    return { isOpen: true, text };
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

  private tellClosed(hours: WorkingHours): string {
    const next = findNextOpening(hours, this.now);
    if (!next) return 'Закрыто';
    const day = new Date(this.now.getFullYear(), this.now.getMonth(), this.now.getDate() + next.inDays);
    // The next morning is what everybody takes a bare time for.
    const weekday = next.inDays > 1 ? `${day.toLocaleDateString('ru', { weekday: 'short' })}, ` : '';
    return `Закрыто ${this.texts.getVariable('global.toLabel')} ${weekday}${next.at.hour}:${next.at.minute}`;
  }

  private get now(): Date {
    return new Date(this.clock.now());
  }
}
