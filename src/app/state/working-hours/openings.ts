import type { DayCode, WorkingHours } from '../../core/api/records/sale-point';

const DAY = 24 * 60;

/**
 * A stretch of opening hours in minutes of the day on which it begins, both included. A night belongs to the evening
 * before it and so ends after minute 1440.
 */
export interface Opening {
  from: number;
  till: number;
}

/**
 * The openings of a day in the order of time, none on a day off. Lists, tables and order times all go by it. Shops send
 * periods in any order and a night in one piece or in two, and no hours at all where they never close.
 */
export function openingsOn(hours: WorkingHours, day: DayCode): Opening[] {
  if (!(day in (hours.in_work ?? {}))) return [];
  const joined: Opening[] = [];
  for (const opening of joinNights(readPeriods(hours, day)).sort((a, b) => a.from - b.from)) {
    const last = joined.at(-1);
    if (last && opening.from <= last.till + 1) last.till = Math.max(last.till, opening.till);
    else joined.push(opening);
  }
  return joined;
}

/** A place that closes in the minute of its opening never closes. */
export function toOpening(from: number, till: number): Opening {
  return { from, till: till > from ? till : till + DAY };
}

export function isWholeDay({ from, till }: Opening): boolean {
  return till - from >= DAY - 1;
}

/** HH:MM */
export function writeClock(minute: number): string {
  const [hours, minutes] = [Math.floor(minute / 60) % 24, minute % 60];
  return [hours, minutes].map((value) => String(value).padStart(2, '0')).join(':');
}

function readPeriods(hours: WorkingHours, day: DayCode): Opening[] {
  const [startHours, startMinutes, endHours, endMinutes] = [
    hours.time_start_hours,
    hours.time_start_minutes,
    hours.time_end_hours,
    hours.time_end_minutes,
  ].map((table) => [table?.[day] ?? []].flat());
  return Array.from({ length: Math.max(startHours.length, endHours.length, 1) }, (_, index) =>
    toOpening(
      readNumber(startHours, index, 0) * 60 + readNumber(startMinutes, index, 0),
      readNumber(endHours, index, 23) * 60 + readNumber(endMinutes, index, 59),
    ),
  );
}

/** A value that is not repeated for each period holds for all of them. What is left open lasts as long as the day. */
function readNumber(values: readonly string[], index: number, unset: number): number {
  const value = parseInt(values[index] ?? values[0], 10);
  return Number.isNaN(value) ? unset : value;
}

/** What begins at the minute in which the period before it has ended, past midnight, goes on with that night. */
function joinNights(periods: readonly Opening[]): Opening[] {
  const joined: Opening[] = [];
  for (const { from, till } of periods) {
    const last = joined.at(-1);
    const isSameNight = last && last.till >= DAY - 1 && [last.till, last.till + 1].includes(from + DAY);
    if (isSameNight) last.till = till + DAY;
    else joined.push({ from, till });
  }
  return joined;
}
