import { WEEKDAYS, weekdayCodeOf } from '../working-hours/weekday-codes';
import { type CafeTime, parseCafeTime } from './cafe-clock';
import { addDays, clockTime, isBeforeMinute } from './calendar';
import { startOn } from './delivery-intervals';
import { isWorkingDay, orderTimesOn } from './order-hours';
import type { TimeOptionsByDayCodes } from './order-time-result';
import type { OrderTimeRules } from './order-time-rules';

/** The times offered on each weekday. `offeredTimes` leaves out what lies before the earliest and after the last. */
export function timeOptionsByDayCodes(rules: OrderTimeRules): TimeOptionsByDayCodes {
  // They belong to days of the calendar, not to weekdays.
  if (rules.remoteIntervals) return {};
  const timesOn = rules.isIntervalMode ? intervalStartsOn : orderTimesOn;
  const week = WEEKDAYS.map((_, i) => addDays(rules.now, i));
  return Object.fromEntries(week.map((day) => [weekdayCodeOf(day), timesOn(day, rules).map(clockTime)]));
}

/** Of the times of its weekday, those that can be had on this day. */
export function offeredTimes(
  day: CafeTime,
  options: TimeOptionsByDayCodes | null,
  minDate: CafeTime,
  maxDate: CafeTime,
): string[] {
  const date = day.toISOString().slice(0, 10);
  return (options?.[weekdayCodeOf(day)] ?? []).filter((clock) => {
    const time = parseCafeTime(`${date}T${clock}`);
    return !isBeforeMinute(time, minDate) && !isBeforeMinute(maxDate, time);
  });
}

function intervalStartsOn(day: CafeTime, rules: OrderTimeRules): CafeTime[] {
  return isWorkingDay(day, rules) ? rules.intervalPeriods.map((period) => startOn(day, period)) : [];
}
