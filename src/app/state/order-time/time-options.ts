import { WEEKDAYS } from '../working-hours/weekday-codes';
import type { DayTimeOptions, TimeOptionsByDayCodes } from './order-time-result';
import type { OrderTimeRules } from './order-time-rules';

const END_OF_DAY = '23:59:59';

/** What the time wheels offer on each weekday. Times outside the hours are told when they are picked. */
export function timeOptionsByDayCodes(
  minDate: Date,
  { windows, isDelivery, step }: OrderTimeRules,
): TimeOptionsByDayCodes {
  const minutes = numbers(0, 59, Math.max(step, 1));
  const min = [minDate.getHours(), minDate.getMinutes(), minDate.getSeconds()].map(twoDigits).join(':');
  const wholeDay: DayTimeOptions = { hours: numbers(0, 23), minutes, min, max: END_OF_DAY };

  const options: TimeOptionsByDayCodes = {};
  for (const day of WEEKDAYS) {
    const window = windows[day];
    if (!isDelivery) {
      options[day] = wholeDay;
    } else if (window) {
      const from = window.delivery_time_from ?? '00:00:00';
      const till = window.delivery_time_till ?? END_OF_DAY;
      // Hours past midnight belong to the next day's wheel.
      const isPastMidnight = till.slice(0, 5) <= from.slice(0, 5);
      const max = isPastMidnight ? END_OF_DAY : till;
      options[day] = { hours: numbers(hourOf(from), hourOf(max)), minutes, min, max };
    } else {
      options[day] = null;
    }
  }
  return options;
}

function numbers(first: number, last: number, step = 1): string {
  const list: string[] = [];
  for (let number = first; number <= last; number += step) list.push(twoDigits(number));
  return list.join(',');
}

function twoDigits(number: number): string {
  return String(number).padStart(2, '0');
}

function hourOf(time: string): number {
  return parseInt(time, 10);
}
