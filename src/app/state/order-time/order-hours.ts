import { openingsOf } from '../working-hours/delivery-windows';
import type { Opening } from '../working-hours/openings';
import { weekdayCodeOf } from '../working-hours/weekday-codes';
import type { CafeTime } from './cafe-clock';
import { addDays, atMinute, isBeforeMinute, later, roundUpToStep } from './calendar';
import type { OrderTimeRules } from './order-time-rules';

const DAY = 24 * 60;

interface OrderPeriod {
  first: CafeTime;
  last: CafeTime;
}

export function isWorkingDay(day: CafeTime, { windows }: OrderTimeRules): boolean {
  return !!windows[weekdayCodeOf(day)];
}

/** When the place takes its last order of a day, be it long after midnight; nothing on a day off. */
export function lastOrderOf(day: CafeTime, rules: OrderTimeRules): CafeTime | null {
  return orderPeriodsOf(day, rules).at(-1)?.last ?? null;
}

export function isInOrderHours(time: CafeTime, rules: OrderTimeRules): boolean {
  return periodsAround(time, rules).some(
    ({ first, last }) => !isBeforeMinute(time, first) && !isBeforeMinute(last, time),
  );
}

/** The earliest time from the given one on that the shop offers: in its hours and on its minute step. */
export function nextOrderTime(from: CafeTime, rules: OrderTimeRules): CafeTime | null {
  // Yesterday counts too: its hours may run past midnight.
  for (let days = -1; days <= 7; days++) {
    for (const { first, last } of orderPeriodsOf(addDays(from, days), rules)) {
      const time = roundUpToStep(later(from, first), rules.step);
      if (!isBeforeMinute(last, time)) return time;
    }
  }
  return null;
}

/** All times that the shop offers on a day of the calendar. */
export function orderTimesOn(day: CafeTime, rules: OrderTimeRules): CafeTime[] {
  const periods = periodsAround(day, rules);
  const times: CafeTime[] = [];
  for (let hour = 0; hour < 24; hour++) {
    for (let minute = 0; minute < 60; minute += Math.max(rules.step, 1)) {
      const time = atMinute(day, hour * 60 + minute);
      if (periods.some(({ first, last }) => first <= time && time <= last)) times.push(time);
    }
  }
  return times;
}

function periodsAround(time: CafeTime, rules: OrderTimeRules): OrderPeriod[] {
  return [addDays(time, -1), time].flatMap((day) => orderPeriodsOf(day, rules));
}

/** Where the hours run on from the day before or into the next one, nothing is set aside for opening or closing. */
function orderPeriodsOf(day: CafeTime, rules: OrderTimeRules): OrderPeriod[] {
  const { firstOrderAfter, lastOrderBefore } = rules;
  const openings = openingsOn(day, rules);
  const opening = openings.at(0)?.from ?? 0;
  const closing = openings.at(-1)?.till ?? 0;
  const isOpenBefore = openingsOn(addDays(day, -1), rules).some(({ till }) => till - DAY >= opening - 1);
  const isOpenAfter = openingsOn(addDays(day, 1), rules).some(({ from }) => from + DAY <= closing + 1);
  return openings.map(({ from, till }) => ({
    // An order for a day never comes before it.
    first: atMinute(day, from === opening && !isOpenBefore ? Math.max(from + firstOrderAfter, 0) : from),
    last: atMinute(day, till === closing && !isOpenAfter ? till - lastOrderBefore : till),
  }));
}

function openingsOn(day: CafeTime, { windows }: OrderTimeRules): Opening[] {
  return openingsOf(windows[weekdayCodeOf(day)]);
}
