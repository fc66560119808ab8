import type { DayCode, WorkingHours } from '../../core/api/records/sale-point';

/** "--" stands where the shop set no bound. */
export const UNSET = '--';

const DAY = 24 * 60;

export interface Clock {
  hour: string;
  minute: string;
}

/** One stretch of opening hours. */
export interface Period {
  start: Clock;
  end: Clock;
}

/** Minutes since midnight. An unset value is not a number, and so equals nothing. */
export function minuteOfDay({ hour, minute }: Clock): number {
  return parseInt(hour, 10) * 60 + parseInt(minute, 10);
}

/** An end that is not after its start belongs to the next day. */
export function endMinute({ start, end }: Period): number {
  return minuteOfDay(end) > minuteOfDay(start) ? minuteOfDay(end) : minuteOfDay(end) + DAY;
}

/** The periods of a day. A value that is not repeated for each period holds for all of them. */
export function readPeriods(hours: WorkingHours, day: DayCode): Period[] {
  const startHours = listOf(hours.time_start_hours?.[day]);
  const startMinutes = listOf(hours.time_start_minutes?.[day]);
  const endHours = listOf(hours.time_end_hours?.[day]);
  const endMinutes = listOf(hours.time_end_minutes?.[day]);
  // A working day without hours never ends.
  const least = day in (hours.in_work ?? {}) ? 1 : 0;
  return Array.from({ length: Math.max(startHours.length, endHours.length, least) }, (_, index) => ({
    start: { hour: pick(startHours, index), minute: pick(startMinutes, index) },
    end: { hour: pick(endHours, index), minute: pick(endMinutes, index) },
  }));
}

/** Periods that follow each other without a break are one, also across midnight. */
export function joinTouching(periods: readonly Period[]): Period[] {
  const joined: Period[] = [];
  periods.forEach((period, index) => {
    if (index > 0 && touches(periods[index - 1].end, period.start)) {
      joined.push({ start: joined.pop()!.start, end: period.end });
    } else {
      joined.push(period);
    }
  });
  return joined;
}

function touches(end: Clock, start: Clock): boolean {
  const last = minuteOfDay(end);
  const first = minuteOfDay(start);
  return last === first || (last === DAY - 1 && first === 0);
}

function listOf(value: string | string[] | undefined): string[] {
  return [value ?? []].flat();
}

function pick(values: readonly string[], index: number): string {
  return values[index] ?? values[0] ?? UNSET;
}
