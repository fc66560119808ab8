import type { DayHours, WorkingHours } from '../../core/api/records/sale-point';
import { parseCafeTime } from '../order-time/cafe-clock';
import { findOpening } from './find-opening';
import { weekdayCodeOf } from './weekday-codes';

/** The same hours from Monday to Saturday, such as "09:00-14:00,15:00-21:00". */
function weekdays(periods: string): WorkingHours {
  const parts = periods.split(',').map((period) => period.match(/\d\d|--/g)!);
  const table = (part: number): DayHours =>
    Object.fromEntries(
      ['mon', 'tue', 'wed', 'thu', 'fri', 'sat'].map((day) => [day, parts.map((period) => period[part])]),
    );
  return {
    in_work: table(0),
    time_start_hours: table(0),
    time_start_minutes: table(1),
    time_end_hours: table(2),
    time_end_minutes: table(3),
  };
}

it.each([
  ['09:30-18:00', 'mon 09:29', 'mon', false],
  ['09:30-18:00', 'mon 09:30', 'mon', true],
  ['09:30-18:00', 'mon 18:00', 'mon', true],
  ['09:30-18:00', 'mon 18:01', 'mon', false],
  ['09:30-18:00', 'sun 12:00', 'sun', false],
  ['09:00-14:00,15:00-21:00', 'mon 14:30', 'mon', false],
  ['09:00-14:00,15:00-21:00', 'mon 16:00', 'mon', true],
  // Past midnight the evening before still counts, also when the new day is a day off.
  ['12:00-02:00', 'mon 23:30', 'mon', true],
  ['12:00-02:00', 'tue 01:59', 'mon', true],
  ['12:00-02:00', 'tue 02:01', 'tue', false],
  ['12:00-02:00', 'sun 01:00', 'sat', true],
  ['12:00-02:00', 'mon 01:00', 'mon', false],
  ['--:-----:--', 'mon 04:00', 'mon', true],
])('%s at %s: by the hours of %s, open: %s', (hours, moment, day, isOpen) => {
  const [weekday, time] = moment.split(' ');
  // 3 January 2027 is a Sunday.
  const date = 3 + ['sun', 'mon', 'tue', 'wed', 'thu', 'fri', 'sat'].indexOf(weekday);
  const opening = findOpening(weekdays(hours), parseCafeTime(`2027-01-0${date}T${time}`));
  expect([weekdayCodeOf(opening.day), opening.isOpen]).toEqual([day, isOpen]);
});
