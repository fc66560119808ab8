import type { WorkingHours } from '../app/core/api/records/sale-point';
import { WEEKDAYS } from '../app/state/working-hours/weekday-codes';
import type { Random } from './ordering/random';
import type { PlainPeriod } from './plain-cafe';

const DAY = 24 * 60;

const twoDigits = (value: number) => String(value).padStart(2, '0');

/** HH:MM, also of a minute on another day. */
export function clock(minute: number): string {
  const ofDay = ((minute % DAY) + DAY) % DAY;
  return [Math.floor(ofDay / 60), ofDay % 60].map(twoDigits).join(':');
}

/** Shut, open once, with a break, until the night or around the clock. */
export function randomDay(random: Random): PlainPeriod[] {
  const quarter = (from: number, till: number) => random.between(from * 4, till * 4) * 15;
  const from = quarter(6, 13);
  const till = random.chance(0.7) ? quarter(19, 23) : quarter(24, 27);
  return random.pick([
    [],
    [{ from, till }],
    [{ from, till }],
    [{ from: 0, till: DAY - 1 }],
    [
      { from, till: from + 180 },
      { from: from + 240, till },
    ],
  ]);
}

/**
 * As cafés send them: periods in any order, a single one with or without a list, a night as hours of its own, and who
 * never closes with or without hours.
 */
export function publishHours(week: readonly PlainPeriod[][], random: Random): WorkingHours {
  const days = week.map((periods, i) => {
    const isNightApart = random.chance(0.3);
    const listed = periods.flatMap(({ from, till }) =>
      isNightApart && till > DAY
        ? [`${clock(from)}:23:59`, `00:00:${clock(till)}`]
        : [`${clock(from)}:${clock(till)}`],
    );
    if (!isNightApart && random.chance(0.5)) listed.reverse();
    const isList = listed.length > 1 || random.chance(0.5);
    const isUntold = listed[0] === '00:00:23:59' && random.chance(0.5);
    return { code: WEEKDAYS[i], isList, isUntold, parts: listed.map((period) => period.split(':')) };
  });
  const working = days.filter(({ parts }) => parts.length);
  const table = (part: number) =>
    Object.fromEntries(
      working
        .filter(({ isUntold }) => !isUntold)
        .map(({ code, isList, parts }) => [
          code,
          isList ? parts.map((period) => period[part]) : parts[0][part],
        ]),
    );
  return {
    in_work: Object.fromEntries(working.map(({ code }) => [code, 1])),
    time_start_hours: table(0),
    time_start_minutes: table(1),
    time_end_hours: table(2),
    time_end_minutes: table(3),
  };
}
