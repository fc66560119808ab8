import type { DayDeliveryWindow, DeliveryTimePart } from '../working-hours/full-delivery-time';
import { weekdayCodeOf } from '../working-hours/weekday-codes';
import { addDays, atTimeOfDay, isBeforeMinute, later, roundUpToStep, secondsOfDay } from './calendar';
import type { OrderTimeRules } from './order-time-rules';

const MINUTE = 60;
const DAY = 24 * 60 * MINUTE;

/** The first and the last order time of a day. Past midnight the last one lies on the next day. */
interface OrderWindow {
  first: Date;
  last: Date;
  breaks: readonly Break[];
}

/** At both ends the place is open. */
interface Break {
  from: Date;
  till: Date;
}

export function isWorkingDay(date: Date, { windows }: OrderTimeRules): boolean {
  return !!windows[weekdayCodeOf(date)];
}

/** When the day of a date takes its last order, in seconds after midnight. */
export function lastOrderSecond(day: Date, { windows, closingShift }: OrderTimeRules): number {
  const entry = windows[weekdayCodeOf(day)];
  const from = readClock(entry?.delivery_time_from, 0);
  const till = readClock(entry?.delivery_time_till, DAY);
  // A day that closes in the minute of its opening is open around the clock.
  const closing = Math.floor(till / MINUTE) > Math.floor(from / MINUTE) ? till : till + DAY;
  return closing - closingShift * MINUTE;
}

function orderWindowOf(day: Date, rules: OrderTimeRules): OrderWindow | null {
  const entry = rules.windows[weekdayCodeOf(day)];
  if (!entry) return null;
  const opening = readClock(entry.delivery_time_from, 0) + (rules.openingShift + rules.wait) * MINUTE;
  return {
    first: atTimeOfDay(day, opening),
    last: atTimeOfDay(day, lastOrderSecond(day, rules)),
    breaks: breaksOf(day, entry),
  };
}

function breaksOf(day: Date, { delivery_time_from, delivery_time_parts }: DayDeliveryWindow): Break[] {
  const opening = readClock(delivery_time_from, 0);
  // What is earlier than the opening belongs to the night after it.
  const place = (clock: string) => {
    const time = readClock(clock, 0);
    return atTimeOfDay(day, time < opening ? time + DAY : time);
  };
  const parts = delivery_time_parts || [];
  return parts.slice(1).map((next, i) => ({
    from: place(parts[i].delivery_time_till),
    till: place(next.delivery_time_from),
  }));
}

function breakAt(date: Date, { breaks }: OrderWindow): Break | undefined {
  return breaks.find(({ from, till }) => isBeforeMinute(from, date) && isBeforeMinute(date, till));
}

/** The earliest time from the given one on that the shop offers: in its hours and on its minute step. */
export function nextOrderTime(from: Date, rules: OrderTimeRules): Date {
  // Yesterday counts too: its hours may run past midnight.
  for (let days = -1; days <= 7; days++) {
    const window = orderWindowOf(addDays(from, days), rules);
    if (!window) continue;
    const time = roundUpToStep(later(from, window.first), rules.step);
    const pause = breakAt(time, window);
    const open = pause ? roundUpToStep(pause.till, rules.step) : time;
    if (!isBeforeMinute(window.last, open)) return open;
  }
  return roundUpToStep(from, rules.step);
}

export function isInOrderHours(date: Date, rules: OrderTimeRules): boolean {
  return [addDays(date, -1), date].some((day) => {
    const window = orderWindowOf(day, rules);
    if (!window || breakAt(date, window)) return false;
    return !isBeforeMinute(date, window.first) && !isBeforeMinute(window.last, date);
  });
}

/** Whether the time of day lies in one of the parts of a day. */
export function isDateInTimeRanges(date: Date, parts: readonly DeliveryTimePart[]): boolean {
  const time = secondsOfDay(date);
  return parts.some((part) => {
    const from = readClock(part.delivery_time_from, 0);
    const till = readClock(part.delivery_time_till, DAY);
    return from <= till ? from <= time && time <= till : from <= time || time <= till;
  });
}

function readClock(text: string | null | undefined, unset: number): number {
  if (!text) return unset;
  const [hours, minutes = 0, seconds = 0] = text.split(':').map(Number);
  return (hours * 60 + minutes) * MINUTE + seconds;
}
