/*
 * Checks the latest birth date that makes a customer eighteen, also from 29 February to a year
 * without one.
 */
import { getMaxBirthDate } from './birthday-date-settings.service';

it.each([
  [new Date(2026, 2, 5), '2008-03-05'],
  [new Date(2028, 1, 29), '2010-02-28'],
  [new Date(2026, 11, 31, 23, 59), '2008-12-31'],
])('on %s those born until %s are of age', (today, latest) => {
  expect(getMaxBirthDate(today)).toBe(latest);
});
