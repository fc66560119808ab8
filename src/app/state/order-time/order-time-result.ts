import type { DayCode } from '../../core/api/records/sale-point';
import type { ChosenIntervalPeriod, IntervalPeriod } from '../order-date-time/interval-period';

/** The times that can be picked on a weekday, such as "10:15", on the café's clock. Without any, it is a day off. */
export type TimeOptionsByDayCodes = Partial<Record<DayCode, readonly string[]>>;

/**
 * The order time that the shop can accept, and what the pickers need around it. Without a date no order can be had at
 * all, as at a place that never opens or with all intervals switched off.
 */
export interface OrderTimeResult {
  date: Date | null;
  time: Date | null;
  minDate: Date | null;
  maxDate: Date | null;
  isNearestTime: boolean;
  intervalPeriod: ChosenIntervalPeriod;
  /** The intervals that can be chosen on the day of `date`. */
  intervalPeriods: IntervalPeriod[];
  timezoneOffset: number | null;
  timeOptionsByDayCodes: TimeOptionsByDayCodes;
}

/** What the customer asks for. */
export interface OrderTimeWish {
  date: Date | null;
  time: Date | null;
  isNearestTime: boolean;
  intervalPeriod: ChosenIntervalPeriod | null;
}

export interface OrderTimeRequest extends OrderTimeWish {
  isDelivery: boolean;
  /** Index into `DeliveryTimezoneList`: whole hours east of UTC. */
  timezoneOffset: number | null;
  nearestDeliveryTime: number | string | Date | null;
}
