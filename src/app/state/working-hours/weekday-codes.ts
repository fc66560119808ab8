import type { WeekdayCode } from '../../core/api/records/working-hours';

/** Weekday numbers as dates give them, in the order in which lists of days run. */
export const WeekdayCodes: Readonly<Record<WeekdayCode, number>> = {
  mon: 1,
  tue: 2,
  wed: 3,
  thu: 4,
  fri: 5,
  sat: 6,
  sun: 0,
};

export const WEEKDAYS = Object.keys(WeekdayCodes) as readonly WeekdayCode[];

const BY_NUMBER: readonly WeekdayCode[] = ['sun', 'mon', 'tue', 'wed', 'thu', 'fri', 'sat'];

export function weekdayCodeOf(date: Date): WeekdayCode {
  return BY_NUMBER[date.getDay()];
}
