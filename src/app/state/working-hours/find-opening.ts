import type { DayCode, WorkingHours } from '../../core/api/records/sale-point';
import type { CafeTime } from '../order-time/cafe-clock';
import { addDays, clockMinute } from '../order-time/calendar';
import { fillUnset } from './delivery-windows';
import { type Clock, endMinute, minuteOfDay, readPeriods } from './periods';
import { weekdayCodeOf } from './weekday-codes';

const DAY = 24 * 60;

/** Whether a place is open, and by the hours of which day: a late evening belongs to the day it began on. */
export function findOpening(hours: WorkingHours, now: CafeTime): { day: DayCode; isOpen: boolean } {
  const minute = clockMinute(now);
  const today = weekdayCodeOf(now);
  const yesterday = weekdayCodeOf(addDays(now, -1));
  if (!isOpenAt(hours, today, minute) && isOpenAt(hours, yesterday, minute + DAY)) {
    return { day: yesterday, isOpen: true };
  }
  return { day: today, isOpen: isOpenAt(hours, today, minute) };
}

/** When a closed place opens again, and in how many days; nothing when it never does. */
export function findNextOpening(hours: WorkingHours, now: CafeTime): { inDays: number; at: Clock } | null {
  const minute = clockMinute(now);
  for (let inDays = 0; inDays <= 7; inDays++) {
    const day = weekdayCodeOf(addDays(now, inDays));
    const starts =
      day in (hours.in_work ?? {}) ? readPeriods(hours, day).map((period) => fillUnset(period).start) : [];
    const next = starts
      .filter((start) => inDays > 0 || minuteOfDay(start) > minute)
      .sort((a, b) => minuteOfDay(a) - minuteOfDay(b))
      .at(0);
    if (next) return { inDays, at: next };
  }
  return null;
}

/** Minutes above a day's length are those of the night that follows it. */
function isOpenAt(hours: WorkingHours, day: DayCode, minute: number): boolean {
  return (
    day in (hours.in_work ?? {}) &&
    readPeriods(hours, day)
      .map(fillUnset)
      .some((period) => minuteOfDay(period.start) <= minute && minute <= endMinute(period))
  );
}
