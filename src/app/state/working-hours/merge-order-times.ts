import { type DayCode, type DayHours, type WorkingHours, readHours } from '../../core/api/records/sale-point';

type HoursText = WorkingHours | string | null | undefined;

const TABLES = ['time_start_hours', 'time_start_minutes', 'time_end_hours', 'time_end_minutes'] as const;

/**
 * Adds the further periods of each day to the main table and gives the result as a new one: the tables
 * belong to an answer that may be handed out again, and a second merge would show every period twice.
 */
export function mergeOrderTimes(main: HoursText, additional: HoursText): WorkingHours | null {
  const hours = readHours(main);
  const more = readHours(additional);
  if (!hours || !more || !hasFurtherPeriods(more)) return hours;

  const merged: WorkingHours = { in_work: hours.in_work };
  for (const table of TABLES) {
    merged[table] = mergeDays(hours[table], more[table]);
  }
  return merged;
}

function hasFurtherPeriods(hours: WorkingHours): boolean {
  return (
    Object.keys(hours.in_work ?? {}).length > 0 &&
    TABLES.every((table) => hours[table]) &&
    Array.isArray(hours.time_start_hours?.mon)
  );
}

function mergeDays(main: DayHours = {}, more: DayHours = {}): DayHours {
  const merged: DayHours = {};
  for (const day of Object.keys(main) as DayCode[]) {
    const further = more[day];
    merged[day] = [main[day] ?? [], Array.isArray(further) ? further : []].flat();
  }
  return merged;
}
