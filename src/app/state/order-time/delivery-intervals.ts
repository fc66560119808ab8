import { readBackendDate } from '../../core/texts/backend-date';
import type { IntervalPeriod } from '../order-date-time/interval-period';
import { CafeClock, type CafeTime } from './cafe-clock';
import { addDays, addMinutes, atMinute, clockMinute, later } from './calendar';
import { nextOrderTime } from './order-hours';
import type { OrderTimeRules } from './order-time-rules';

/** An interval is for the hours that the customer reads on his phone, whatever the café's zone. */
export function shownTime(moment: IntervalPeriod['start_period']): CafeTime {
  return new CafeClock(0).read(new Date(readBackendDate(moment)));
}

/** The start of an interval, placed on a day: of the shop's own intervals only the times of day count. */
export function startOn(day: CafeTime, { start_period }: IntervalPeriod): CafeTime {
  return atMinute(day, clockMinute(shownTime(start_period)));
}

function endOn(day: CafeTime, period: IntervalPeriod): CafeTime {
  const end = atMinute(day, clockMinute(shownTime(period.end_period)));
  return end > startOn(day, period) ? end : addDays(end, 1);
}

/**
 * When the first interval starts that can still be ordered. Each interval names the one that follows it:
 * what counts is the interval running now, or between intervals the one that ended last.
 */
export function nearestIntervalStart({ now, intervalPeriods }: OrderTimeRules): CafeTime {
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
export function intervalsOn(day: CafeTime, earliest: CafeTime, rules: OrderTimeRules): IntervalPeriod[] {
  return rules.intervalPeriods.filter(
    // An interval that starts at the earliest moment itself can be chosen.
    (period) => period.is_active && startOn(day, period) >= earliest && isServed(day, period, rules),
  );
}

/** Who fetches his order needs an open door for at least a part of the interval. */
function isServed(day: CafeTime, period: IntervalPeriod, rules: OrderTimeRules): boolean {
  if (rules.isDelivery) return true;
  const open = nextOrderTime(addMinutes(startOn(day, period), 1), rules);
  return !!open && open < endOn(day, period);
}

/** The first day for an interval where they start two days ahead and only on the days that the shop lists. */
export function firstOverrideDay(now: CafeTime, weekdays: readonly number[]): CafeTime {
  const first = addDays(now, 2);
  for (let days = 0; days < 7; days++) {
    const day = addDays(first, days);
    if (weekdays.includes(day.getUTCDay())) return day;
  }
  return first;
}
