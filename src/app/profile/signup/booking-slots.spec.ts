/*
 * Checks the booking functions on plain strings, first the lists of hours and minutes and the step
 * to the next day, then the proposal built from them. The current time is an argument, so no clock
 * has to be faked.
 */
import { getHoursOptions, getMinutesOptions, getNearestDate, getNextDay } from './booking-slots';

// The closing hour itself is not offered, and the minutes of the opening are dropped. From 20 to
// 02 the count is (2 - 20 + 24) % 24 = 6.
it.each([
  ['10:30', '13:00', ['10', '11', '12']],
  ['20:00', '02:00', ['20', '21', '22', '23', '00', '01']],
  ['20:00', '00:00', ['20', '21', '22', '23']],
])('offers the hours from %s to %s', (from, till, hours) => {
  expect(getHoursOptions(from, till)).toEqual(hours);
});

// 09:00 and 09:30 share the hour 9, so the difference is 0 and is read as 24 hours from midnight.
it('offers the whole day, from midnight on, where the hours say nothing', () => {
  const day = getHoursOptions(null, '20:00');
  expect([day.length, day[0], day.at(-1)]).toEqual([24, '00', '23']);
  expect(getHoursOptions('09:00', '09:30')).toEqual(day);
});

// A step of 45 gives ceil(60 / 45) = 2 options, and one of 90 still gives "00".
it('offers the minutes of an hour in steps', () => {
  expect([15, 45, 90].map(getMinutesOptions)).toEqual([['00', '15', '30', '45'], ['00', '45'], ['00']]);
});

it('finds the next day over the ends of months and years', () => {
  expect(['2024-02-28', '2024-12-31'].map(getNextDay)).toEqual(['2024-02-29', '2025-01-01']);
});

describe('the first time that is proposed', () => {
  // The day is fixed at 2024-05-01, so "01" in the tables means the same day and "02" the next.
  const nearest = (from: string, till: string, step: number, now: string) => {
    const { date, time } = getNearestDate(
      getHoursOptions(from, till),
      getMinutesOptions(step),
      now,
      '2024-05-01',
    );
    return `${date.slice(-2)} ${time}`;
  };

  // At 12:20 the next minute is 30 and the next hour 13, hence 13:30. At 12:50 no minute is left,
  // so hour 13 is skipped too and 14:00 is proposed.
  it.each([
    ['08:00', '01 10:00'],
    ['08:15', '01 10:30'],
    ['08:45', '01 10:00'],
    ['10:00', '01 10:00'],
    ['10:10', '01 10:30'],
    ['10:45', '01 11:00'],
    ['12:20', '01 13:30'],
    ['12:50', '01 14:00'],
    ['18:20', '01 19:30'],
    ['18:50', '02 10:00'],
    ['19:10', '02 10:00'],
    ['23:59', '02 10:00'],
  ])('at %s is %s in a house that is open by day', (now, slot) => {
    expect(nearest('10:00', '20:00', 30, now)).toBe(slot);
  });

  // At 23:40 an hour above 24 is sought; "00" and "01" count as 0 and 1, so the next day is taken.
  it.each([
    ['12:00', '01 20:00'],
    ['20:10', '01 20:30'],
    ['21:10', '01 22:30'],
    ['23:40', '02 20:00'],
    ['00:30', '01 20:30'],
  ])('at %s is %s in a house that is open past midnight', (now, slot) => {
    expect(nearest('20:00', '02:00', 30, now)).toBe(slot);
  });

  // Equal hours mean 24 of them from "00". At 00:10 the hour is the opening one, so the next
  // quarter, 00:15, will do.
  it.each([
    ['00:10', '01 00:15'],
    ['12:20', '01 13:30'],
    ['23:50', '02 00:00'],
  ])('at %s is %s in a house that never closes', (now, slot) => {
    expect(nearest('00:00', '00:00', 15, now)).toBe(slot);
  });
});
