import type { DayCode, DayHours, WorkingHours } from '../../src/app/core/api/records/sale-point.ts';

const columns = ['time_start_hours', 'time_start_minutes', 'time_end_hours', 'time_end_minutes'] as const;

/** Hour and minute of the beginning, then of the end. */
type Period = string[];

function periodsOf(hours: WorkingHours, day: DayCode): Period[] {
  const values = columns.map((column) => [hours[column]?.[day] ?? []].flat());
  return values[0].map((_, i) => values.map((list) => list[i]));
}

/** What is left of a night after midnight is a period of its own. */
function splitNight([hour, minute, endHour, endMinute]: Period): Period[] {
  const isNight = endHour < hour && endHour + endMinute !== '0000';
  const evening = [hour, minute, '23', '59'];
  return isNight ? [evening, ['00', '00', endHour, endMinute]] : [[hour, minute, endHour, endMinute]];
}

/** The same week as other tills tell it: a break turns the periods round, and who never closes has no hours. */
export function retell(hours: WorkingHours): WorkingHours {
  const days = Object.keys(hours.in_work ?? {}) as DayCode[];
  const week = days
    .map((day) => [day, periodsOf(hours, day).reverse().flatMap(splitNight)] as const)
    .filter(([, periods]) => !periods.flat().includes('--'));
  const table = (column: number): DayHours =>
    Object.fromEntries(
      week.map(([day, periods]) => {
        const values = periods.map((period) => period[column]);
        return [day, values.length > 1 ? values : values[0]];
      }),
    );
  const tables = columns.map((name, column) => [name, table(column)] as const);
  return { in_work: hours.in_work, ...Object.fromEntries(tables) };
}

/** A day that ends two hours before its usual time. */
export function closeEarly(hours: WorkingHours, day: DayCode): WorkingHours {
  const end = Number(hours.time_end_hours?.[day]);
  if (!(end > 2)) return hours;
  return { ...hours, time_end_hours: { ...hours.time_end_hours, [day]: String(end - 2).padStart(2, '0') } };
}
