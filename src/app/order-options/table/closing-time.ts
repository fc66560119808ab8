import type { WorkingHours } from '../../core/api/records/sale-point';
import type { CafeTime } from '../../state/order-time/cafe-clock';
import { addDays, atMinute } from '../../state/order-time/calendar';
import { findOpening } from '../../state/working-hours/find-opening';
import { endMinute, minuteOfDay, readPeriods } from '../../state/working-hours/periods';
import { weekdayCodeOf } from '../../state/working-hours/weekday-codes';

const WHOLE_DAY = 23 * 60 + 59;

/**
 * When a café closes for the night that is open now or will be today, be it long after midnight. Nothing where nobody
 * has told its hours, and where it never closes.
 */
export function findClosingTime(hours: WorkingHours | null, now: CafeTime): CafeTime | null {
  if (!hours) return null;
  const { day } = findOpening(hours, now);
  const [first, last] = [readPeriods(hours, day).at(0), readPeriods(hours, day).at(-1)];
  const length = first && last ? endMinute(last) - minuteOfDay(first.start) : NaN;
  // Unset hours are no numbers.
  if (!last || !(length < WHOLE_DAY)) return null;
  return atMinute(day === weekdayCodeOf(now) ? now : addDays(now, -1), endMinute(last));
}
