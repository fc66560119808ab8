import type { IntervalPeriod } from '../order-date-time/interval-period';
import { addDays, atTimeOfDay, later, secondsOfDay } from './calendar';
import type { OrderTimeRules } from './order-time-rules';

const SECOND = 1000;

/** The start of an interval, placed on a day: of the shop's own intervals only the times of day count. */
export function startOn(day: Date, { start_period }: IntervalPeriod): Date {
  return atTimeOfDay(day, secondsOfDay(new Date(start_period)));
}

function endOn(day: Date, period: IntervalPeriod): Date {
  const end = atTimeOfDay(day, secondsOfDay(new Date(period.end_period)));
  return end > startOn(day, period) ? end : addDays(end, 1);
}

/**
 * When the first interval starts that can still be ordered. Each interval names the one that follows it:
 * what counts is the interval running now, or between intervals the one that ended last.
 */
export function nearestIntervalStart({ now, intervalPeriods }: OrderTimeRules): Date {
  const active = intervalPeriods.filter((period) => period.is_active);
  const begun = active.map((period) => {
    const day = startOn(now, period) < now ? now : addDays(now, -1);
    return { period, day, end: endOn(day, period) };
  });
  const current =
    begun.find(({ end }) => end >= now) ?? begun.sort((a, b) => b.end.getTime() - a.end.getTime())[0];
  const next = current && active.find(({ id }) => Number(id) === Number(current.period.next_period));
  return next ? later(now, startOn(addDays(current.day, current.period.next_day ?? 0), next)) : now;
}

/** The intervals that can be chosen on a day. */
export function intervalsOn(
  day: Date,
  earliest: Date,
  { intervalPeriods }: OrderTimeRules,
): IntervalPeriod[] {
  return intervalPeriods.filter(
    // An interval that starts at the earliest moment itself can be chosen.
    (period) => period.is_active && startOn(day, period).getTime() + SECOND > earliest.getTime(),
  );
}

/** The first day for an interval where they start two days ahead and only on the days that the shop lists. */
export function firstOverrideDay(now: Date, weekdays: readonly number[]): Date {
  const first = addDays(now, 2);
  for (let days = 0; days < 7; days++) {
    const day = addDays(first, days);
    if (weekdays.includes(day.getDay())) return day;
  }
  return first;
}
