import type { ChosenIntervalPeriod, IntervalPeriod } from '../order-date-time/interval-period';
import type { CafeTime } from './cafe-clock';
import {
  addDays,
  isBeforeMinute,
  isSameDay,
  isSameMinute,
  later,
  roundUpToStep,
  startOfDay,
} from './calendar';
import {
  firstOverrideDay,
  intervalsOn,
  nearestIntervalStart,
  shownTime,
  startOn,
} from './delivery-intervals';
import { isInOrderHours, isWorkingDay, lastOrderOf, nextOrderTime, orderTimesOn } from './order-hours';
import type { OrderTimeRequest, OrderTimeResult } from './order-time-result';
import type { OrderTimeRules } from './order-time-rules';
import { timeOptionsByDayCodes } from './time-options';

interface Settled {
  date: CafeTime;
  minDate: CafeTime;
  maxDate: CafeTime;
  intervalPeriod: ChosenIntervalPeriod;
  intervalPeriods: IntervalPeriod[];
}

const NO_TIME = {
  date: null,
  time: null,
  minDate: null,
  maxDate: null,
  intervalPeriod: {},
  intervalPeriods: [],
};

/** Finds the order time that the shop can accept for the one asked for. Changes nothing that it is given. */
export function settleOrderTime(request: OrderTimeRequest, rules: OrderTimeRules): OrderTimeResult {
  const settled = settle(request, rules);
  const { timezoneOffset } = request;
  const options = { timezoneOffset, timeOptionsByDayCodes: timeOptionsByDayCodes(rules) };
  if (!settled) return { ...NO_TIME, ...options, isNearestTime: request.isNearestTime };
  const { date, minDate, maxDate, ...intervals } = settled;
  // The backend names the earliest time of the day that it was asked about, which may be a later one.
  const isOfToday = !rules.nearestDeliveryTime || isSameDay(date, rules.now);
  return {
    ...intervals,
    ...options,
    date: rules.clock.toDate(date),
    time: rules.clock.toDate(date),
    minDate: rules.clock.toDate(minDate),
    maxDate: rules.clock.toDate(maxDate),
    isNearestTime:
      !rules.isIntervalMode && isSameMinute(date, minDate) && (request.isNearestTime || isOfToday),
  };
}

function settle(request: OrderTimeRequest, rules: OrderTimeRules): Settled | null {
  if (rules.remoteIntervals) return settleRemote(request, rules, rules.remoteIntervals);
  return rules.isIntervalMode ? settleInterval(request, rules) : settleTime(request, rules);
}

function settleTime(request: OrderTimeRequest, rules: OrderTimeRules): Settled | null {
  const minDate = earliestOrderTime(rules);
  if (!minDate) return null;
  const maxDate = lastOrderTime(minDate, rules);
  const asked = askedDate(request, rules);
  return {
    date: asked ? closestOrderTime(asked, minDate, maxDate, rules) : minDate,
    minDate,
    maxDate,
    intervalPeriod: request.intervalPeriod ?? {},
    intervalPeriods: [],
  };
}

function settleInterval(request: OrderTimeRequest, rules: OrderTimeRules): Settled | null {
  const { now, overrideDays, nearestDeliveryTime } = rules;
  const minDate = overrideDays ? firstOverrideDay(now, overrideDays) : nearestIntervalStart(rules);
  const maxDate = lastOrderTime(earliestOrderTime(rules) ?? now, rules);
  const earliest = overrideDays ? startOfDay(minDate) : minDate;
  const asked = later(askedDate(request, rules) ?? now, nearestDeliveryTime ?? now);

  const settleFrom = (first: CafeTime): Settled | null => {
    // From the second day on each week is like the last: a day without intervals now has none later.
    for (let days = 0; days <= 8; days++) {
      const day = addDays(first, days);
      if (startOfDay(day) > maxDate) break;
      const intervalPeriods = takesIntervals(day, rules) ? intervalsOn(day, earliest, rules) : [];
      if (intervalPeriods.length) {
        const intervalPeriod = chooseInterval(request.intervalPeriod, intervalPeriods);
        // Only its day counts. In the far east the first intervals begin while it is still yesterday in UTC.
        const date = startOn(day, intervalPeriods[intervalPeriods.length - 1]);
        return { date, minDate, maxDate, intervalPeriod, intervalPeriods };
      }
    }
    return null;
  };
  return settleFrom(later(asked, earliest)) ?? settleFrom(earliest);
}

/** The backend's own intervals decide about the days as well. */
function settleRemote(
  request: OrderTimeRequest,
  rules: OrderTimeRules,
  intervals: readonly IntervalPeriod[],
): Settled | null {
  if (!intervals.length) return null;
  const minDate = shownTime(intervals[0].start_period);
  const lastDay = shownTime(intervals[intervals.length - 1].start_period);
  const [firstOfLastDay] = intervals.filter((interval) => isOn(lastDay, interval));
  const asked = later(askedDate(request, rules) ?? minDate, minDate);
  // A day without intervals gives way to the next one that has some.
  const next = intervals.find(({ start_period }) => shownTime(start_period) >= startOfDay(asked));
  const day = rules.isIntervalMode ? shownTime((next ?? firstOfLastDay).start_period) : asked;
  const intervalPeriods = intervals.filter((interval) => isOn(day, interval));
  const intervalPeriod: ChosenIntervalPeriod = intervalPeriods.length
    ? chooseInterval(request.intervalPeriod, intervalPeriods)
    : {};
  const { start_period: start } = intervalPeriod;
  return {
    date: rules.isIntervalMode && start ? shownTime(start) : roundUpToStep(day, rules.step),
    minDate,
    maxDate: shownTime(firstOfLastDay.start_period),
    intervalPeriod,
    intervalPeriods,
  };
}

/** The earliest time that the shop can make, on its minute step; nothing where it never opens. */
export function earliestOrderTime(rules: OrderTimeRules): CafeTime | null {
  const { nearestDeliveryTime, ready, step } = rules;
  // The backend may know better than the hours that it has published.
  const isKnownBetter = nearestDeliveryTime && !isInOrderHours(nearestDeliveryTime, rules);
  return isKnownBetter ? roundUpToStep(ready, step) : nextOrderTime(ready, rules);
}

/** The end of the last day on which the shop takes orders, which may lie in the night after it. */
function lastOrderTime(earliest: CafeTime, rules: OrderTimeRules): CafeTime {
  const first = nextOrderTime(rules.soonest, rules) ?? earliest;
  for (let days = rules.daysAhead; days >= -1; days--) {
    const last = lastOrderOf(addDays(first, days), rules);
    if (last) return later(last, earliest);
  }
  return earliest;
}

/** Whether the shop can take an order for a picked time. An interval only needs an open day. */
export function isOrderTimeCorrect(time: CafeTime, rules: OrderTimeRules): boolean {
  if (rules.isIntervalMode) return isWorkingDay(time, rules);
  const earliest = earliestOrderTime(rules);
  return (
    !!earliest &&
    !isBeforeMinute(time, rules.ready) &&
    !isBeforeMinute(lastOrderTime(earliest, rules), time) &&
    isInOrderHours(time, rules)
  );
}

function askedDate({ date, time, isNearestTime }: OrderTimeRequest, rules: OrderTimeRules): CafeTime | null {
  return !isNearestTime && date && time ? rules.clock.read(date) : null;
}

/** A time that can't be had gives way to the next one of the same day, or else to its last one. */
function closestOrderTime(
  asked: CafeTime,
  earliest: CafeTime,
  latest: CafeTime,
  rules: OrderTimeRules,
): CafeTime {
  if (!isBeforeMinute(earliest, asked)) return earliest;
  const isOffered = (time: CafeTime) => !isBeforeMinute(time, earliest) && !isBeforeMinute(latest, time);
  const times = orderTimesOn(asked, rules).filter(isOffered);
  const ofThatDay = times.find((time) => !isBeforeMinute(time, asked)) ?? times.at(-1);
  const next = ofThatDay ?? nextOrderTime(asked, rules);
  return next && isOffered(next) ? next : earliest;
}

/** A day closed by now takes no more orders, whatever its intervals say. */
function takesIntervals(day: CafeTime, rules: OrderTimeRules): boolean {
  const { now, overrideDays } = rules;
  const isListed = !overrideDays?.length || overrideDays.includes(day.getUTCDay());
  const last = lastOrderOf(day, rules);
  return isListed && !!last && last >= now;
}

/** An interval that can no longer be chosen gives way to the first that can. */
function chooseInterval(
  chosen: ChosenIntervalPeriod | null,
  selectable: readonly IntervalPeriod[],
): IntervalPeriod {
  return selectable.find(({ id }) => String(id) === String(chosen?.id)) ?? selectable[0];
}

function isOn(day: CafeTime, { start_period }: IntervalPeriod): boolean {
  return isSameDay(day, shownTime(start_period));
}
