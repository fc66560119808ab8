import type { ChosenIntervalPeriod, IntervalPeriod } from '../order-date-time/interval-period';
import { weekdayCodeOf } from '../working-hours/weekday-codes';
import {
  addDays,
  addMinutes,
  atTimeOfDay,
  isBeforeMinute,
  isSameDay,
  isSameMinute,
  later,
  roundUpToStep,
  startOfDay,
} from './calendar';
import { firstOverrideDay, intervalsOn, nearestIntervalStart, startOn } from './delivery-intervals';
import type { OrderTimeRequest, OrderTimeResult } from './order-time-result';
import type { OrderTimeRules } from './order-time-rules';
import {
  isDateInTimeRanges,
  isInOrderHours,
  isWorkingDay,
  lastOrderSecond,
  nextOrderTime,
} from './order-window';
import { timeOptionsByDayCodes } from './time-options';

interface Settled {
  date: Date;
  minDate: Date;
  maxDate: Date;
  intervalPeriod: ChosenIntervalPeriod;
  intervalPeriods: IntervalPeriod[];
}

/** Finds the order time that the shop can accept for the one asked for. Changes nothing that it is given. */
export function settleOrderTime(request: OrderTimeRequest, rules: OrderTimeRules): OrderTimeResult {
  const settled = settle(request, rules);
  // The backend names the earliest time of the day that it was asked about, which may be a later one.
  const isOfToday = !rules.nearestDeliveryTime || isSameDay(settled.date, rules.now);
  return {
    ...settled,
    time: new Date(settled.date),
    isNearestTime:
      !rules.isIntervalMode &&
      isSameMinute(settled.date, settled.minDate) &&
      (request.isNearestTime || isOfToday),
    timezoneOffset: request.timezoneOffset,
    timeOptionsByDayCodes: timeOptionsByDayCodes(settled.minDate, rules),
  };
}

function settle(request: OrderTimeRequest, rules: OrderTimeRules): Settled {
  if (rules.remoteIntervals) return settleRemote(request, rules, rules.remoteIntervals);
  return rules.isIntervalMode ? settleInterval(request, rules) : settleTime(request, rules);
}

function settleTime(request: OrderTimeRequest, rules: OrderTimeRules): Settled {
  const minDate = earliestOrderTime(rules);
  const asked = askedDate(request, rules);
  const date = asked && !isBeforeMinute(asked, minDate) ? fitIntoHours(asked, rules) : minDate;
  return {
    date,
    minDate,
    maxDate: lastDate(minDate, date, rules),
    intervalPeriod: request.intervalPeriod ?? {},
    intervalPeriods: [],
  };
}

function settleInterval(request: OrderTimeRequest, rules: OrderTimeRules): Settled {
  const { now, overrideDays, nearestDeliveryTime } = rules;
  const minDate = overrideDays ? firstOverrideDay(now, overrideDays) : nearestIntervalStart(rules);
  const firstTime = earliestOrderTime(rules);
  const maxDate = lastDate(firstTime, firstTime, rules);
  const earliest = overrideDays ? startOfDay(minDate) : minDate;
  const asked = later(askedDate(request, rules) ?? now, nearestDeliveryTime ?? now);

  // From the second day on each week is like the last: a day without intervals now has none later.
  for (let days = 0; days <= 8; days++) {
    const day = addDays(later(asked, earliest), days);
    if (startOfDay(day) > maxDate) break;
    const intervalPeriods = takesIntervals(day, rules) ? intervalsOn(day, earliest, rules) : [];
    if (intervalPeriods.length) {
      const intervalPeriod = chooseInterval(request.intervalPeriod, intervalPeriods);
      const date = startOn(day, intervalPeriod);
      return { date, minDate, maxDate, intervalPeriod, intervalPeriods };
    }
  }
  return { date: asked, minDate, maxDate, intervalPeriod: {}, intervalPeriods: [] };
}

/** The backend's own intervals decide about the days as well. */
function settleRemote(
  request: OrderTimeRequest,
  rules: OrderTimeRules,
  intervals: readonly IntervalPeriod[],
): Settled {
  const minDate = new Date(intervals[0].start_period);
  const lastDay = new Date(intervals[intervals.length - 1].start_period);
  const [firstOfLastDay] = intervals.filter((interval) => isOn(lastDay, interval));
  const asked = askedDate(request, rules) ?? rules.now;
  const day = request.isNearestTime || asked < minDate ? minDate : asked;
  const intervalPeriods = intervals.filter((interval) => isOn(day, interval));
  const intervalPeriod: ChosenIntervalPeriod = intervalPeriods.length
    ? chooseInterval(request.intervalPeriod, intervalPeriods)
    : {};
  const { start_period: start } = intervalPeriod;
  return {
    date: rules.isIntervalMode && start ? new Date(start) : roundUpToStep(day, rules.step),
    minDate,
    maxDate: new Date(firstOfLastDay.start_period),
    intervalPeriod,
    intervalPeriods,
  };
}

/** The earliest time that the shop can make, on its minute step. */
export function earliestOrderTime(rules: OrderTimeRules): Date {
  const start = earliestStart(rules);
  // The backend has counted the hours in when it named a time.
  return rules.nearestDeliveryTime ? roundUpToStep(start, rules.step) : nextOrderTime(start, rules);
}

function earliestStart({ nearestDeliveryTime, now, wait }: OrderTimeRules): Date {
  return nearestDeliveryTime ?? addMinutes(now, wait);
}

/** Whether the shop can take an order for a picked time. An interval only needs an open day. */
export function isOrderTimeCorrect(date: Date, rules: OrderTimeRules): boolean {
  if (rules.isIntervalMode) return isWorkingDay(date, rules);
  const parts = rules.windows[weekdayCodeOf(date)]?.delivery_time_parts;
  if (rules.isDelivery && parts && parts.length > 1) return isDateInTimeRanges(date, parts);
  return !isBeforeMinute(date, earliestStart(rules)) && isInOrderHours(date, rules);
}

function askedDate({ date, time, isNearestTime }: OrderTimeRequest, rules: OrderTimeRules): Date | null {
  return !isNearestTime && date && time && isOrderTimeCorrect(date, rules) ? date : null;
}

/** Moving a time to the shop's minute step may lead behind its last order. */
function fitIntoHours(date: Date, rules: OrderTimeRules): Date {
  const rounded = roundUpToStep(date, rules.step);
  return isInOrderHours(rounded, rules) ? rounded : nextOrderTime(date, rules);
}

/** The last day on which an order may be made, at the last order time of the settled day. */
function lastDate(minDate: Date, date: Date, rules: OrderTimeRules): Date {
  const last = atTimeOfDay(date, lastOrderSecond(date, rules));
  const maxDate = addDays(minDate, rules.daysAhead);
  maxDate.setHours(last.getHours(), last.getMinutes());
  return maxDate;
}

/** A day closed by now takes no more orders, whatever its intervals say. */
function takesIntervals(day: Date, rules: OrderTimeRules): boolean {
  const { now, overrideDays } = rules;
  const isListed = !overrideDays?.length || overrideDays.includes(day.getDay());
  const isOver = isSameDay(day, now) && atTimeOfDay(day, lastOrderSecond(day, rules)) < now;
  return isListed && !isOver && isWorkingDay(day, rules);
}

/** An interval that can no longer be chosen gives way to the first that can. */
function chooseInterval(
  chosen: ChosenIntervalPeriod | null,
  selectable: readonly IntervalPeriod[],
): IntervalPeriod {
  return selectable.find(({ id }) => String(id) === String(chosen?.id)) ?? selectable[0];
}

function isOn(day: Date, { start_period }: IntervalPeriod): boolean {
  return isSameDay(day, new Date(start_period));
}
