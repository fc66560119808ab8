/*
 * Checks that intervals lacking a start or an end, and days whose key is no date, drop out while
 * the complete interval stays.
 */
import { readRemoteIntervals } from './remote-intervals';

it('keeps the intervals that can be chosen, where the backend leaves out a time of another', () => {
  const intervals = {
    '2024-05-01': [
      { id: 1, start: '10:00', end: '12:00' },
      { id: 2, start: '12:00', end: null },
      { id: 3, end: '16:00' },
    ],
    soon: [{ id: 4, start: '10:00', end: '12:00' }],
  };
  expect(readRemoteIntervals({ intervals }).map(({ id }) => id)).toEqual(['1']);
});
