/*
 * Checks one fixed moment against offsets on both sides of Greenwich, half hours included. The
 * platform counts minutes behind, so -330 moves 06:07 on to 11:37 and is written as +05:30.
 */
import { formatDateWithTZ } from './format-date-with-tz';

it.each([
  [0, '2024-03-05T06:07:03+00:00'],
  [-180, '2024-03-05T09:07:03+03:00'],
  [-330, '2024-03-05T11:37:03+05:30'],
  [210, '2024-03-05T02:37:03-03:30'],
])('writes the customer’s own time, %i minutes behind Greenwich', (behind, text) => {
  const date = new Date('2024-03-05T06:07:03Z');
  vi.spyOn(date, 'getTimezoneOffset').mockReturnValue(behind);
  expect(formatDateWithTZ(date)).toBe(text);
});
