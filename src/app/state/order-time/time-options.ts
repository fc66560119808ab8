import type { DayDeliveryWindow } from '../working-hours/full-delivery-time';
import { WEEKDAYS } from '../working-hours/weekday-codes';
import type { DayTimeOptions, TimeOptionsByDayCodes } from './order-time-result';
import type { OrderTimeRules } from './order-time-rules';

const END_OF_DAY = '23:59:59';

/** What the time wheels offer on each weekday. Times outside the hours are told when they are picked. */
export function timeOptionsByDayCodes(
  minDate: Date,
  { windows, isDelivery, step, closingShift }: OrderTimeRules,
): TimeOptionsByDayCodes {
  const minutes = numbers(0, 59, Math.max(step, 1)).join(',');
  const min = [minDate.getHours(), minDate.getMinutes(), minDate.getSeconds()].map(twoDigits).join(':');
  const wholeDay: DayTimeOptions = { hours: numbers(0, 23).join(','), minutes, min, max: END_OF_DAY };

  const options: TimeOptionsByDayCodes = {};
  WEEKDAYS.forEach((day, i) => {
    const late = hoursPastMidnight(windows[WEEKDAYS.at(i - 1)!], closingShift);
    const window = windows[day];
    if (!isDelivery) {
      options[day] = wholeDay;
    } else if (window) {
      const { from, till } = readWindow(window);
      const max = isPastMidnight(window) ? END_OF_DAY : till;
      const own = numbers(hourOf(from), hourOf(max));
      options[day] = { hours: [...new Set([...late, ...own])].join(','), minutes, min, max };
    } else {
      options[day] = late.length ? { hours: late.join(','), minutes, min, max: END_OF_DAY } : null;
    }
  });
  return options;
}

/** What the evening before still delivers stands on the wheel of the day that it falls on. */
function hoursPastMidnight(window: DayDeliveryWindow | null | undefined, closingShift: number): string[] {
  if (!window || !isPastMidnight(window)) return [];
  const [hours, minutes] = readWindow(window).till.split(':').map(Number);
  return numbers(0, Math.floor((hours * 60 + minutes - closingShift) / 60));
}

function isPastMidnight(window: DayDeliveryWindow): boolean {
  const { from, till } = readWindow(window);
  return till.slice(0, 5) <= from.slice(0, 5);
}

function readWindow({ delivery_time_from: from, delivery_time_till: till }: DayDeliveryWindow) {
  return { from: from ?? '00:00:00', till: till ?? END_OF_DAY };
}

function numbers(first: number, last: number, step = 1): string[] {
  const list: string[] = [];
  for (let number = first; number <= last; number += step) list.push(twoDigits(number));
  return list;
}

function twoDigits(number: number): string {
  return String(number).padStart(2, '0');
}

function hourOf(time: string): number {
  return parseInt(time, 10);
}
