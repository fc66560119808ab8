import { DAY_CODES, type DayCode } from '../../core/codes/day-code';
import type { CafeTime } from '../order-time/cafe-clock';

/** Weekday numbers as dates give them, in the order in which lists of days run. */
export const WeekdayCodes: Readonly<Record<DayCode, number>> = {
  mon: 1,
  tue: 2,
  wed: 3,
  thu: 4,
  fri: 5,
  sat: 6,
  sun: 0,
};

export const WEEKDAYS = Object.keys(WeekdayCodes) as readonly DayCode[];

export function weekdayCodeOf(day: CafeTime): DayCode {
  return DAY_CODES[day.getUTCDay()];
}
