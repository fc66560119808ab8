import type { DayCode, WorkingHours } from '../../core/api/records/sale-point';
import { fillUnset } from './delivery-windows';
import { endMinute, minuteOfDay, readPeriods } from './periods';
import { weekdayCodeOf } from './weekday-codes';

const DAY = 24 * 60;

/** Whether a place is open, and by the hours of which day: a late evening belongs to the day it began on. */
export function findOpening(hours: WorkingHours, now: Date): { day: DayCode; isOpen: boolean } {
  const minute = now.getHours() * 60 + now.getMinutes();
  const today = weekdayCodeOf(now);
  const yesterday = weekdayCodeOf(new Date(now.getFullYear(), now.getMonth(), now.getDate() - 1));
  if (!isOpenAt(hours, today, minute) && isOpenAt(hours, yesterday, minute + DAY)) {
    return { day: yesterday, isOpen: true };
  }
  return { day: today, isOpen: isOpenAt(hours, today, minute) };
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
