import type { WorkingHours } from '../../core/api/records/sale-point';
import type { CafeTime } from '../order-time/cafe-clock';
import { addDays, atMinute, clockMinute } from '../order-time/calendar';
import { isWholeDay, openingsOn } from './openings';
import { weekdayCodeOf } from './weekday-codes';

const DAY = 24 * 60;

/** Whether a place is open, and by the hours of which day: a late evening belongs to the day it began on. */
export function findOpening(hours: WorkingHours, now: CafeTime): { day: CafeTime; isOpen: boolean } {
  const minute = clockMinute(now);
  const yesterday = addDays(now, -1);
  if (!isOpenAt(hours, now, minute) && isOpenAt(hours, yesterday, minute + DAY)) {
    return { day: yesterday, isOpen: true };
  }
  return { day: now, isOpen: isOpenAt(hours, now, minute) };
}

/**
 * When a place closes for the night that is open now or will be today, be it long after midnight. Nothing on a day off,
 * and where it never closes.
 */
export function findClosingTime(hours: WorkingHours, now: CafeTime): CafeTime | null {
  const { day } = findOpening(hours, now);
  const last = openingsOn(hours, weekdayCodeOf(day)).at(-1);
  return last && !isWholeDay(last) ? atMinute(day, last.till) : null;
}

/** Minutes above a day's length are those of the night that follows it. */
function isOpenAt(hours: WorkingHours, day: CafeTime, minute: number): boolean {
  return openingsOn(hours, weekdayCodeOf(day)).some(({ from, till }) => from <= minute && minute <= till);
}
