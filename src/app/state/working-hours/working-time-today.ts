import type { DayCode, WorkingHours, WorkingTimeToday } from '../../core/api/records/sale-point';
import { type Clock, UNSET, joinTouching, readPeriods } from './periods';

/** The words around the times, in the customer's language. */
export interface WorkingTimeWords {
  open: string;
  from: string;
  to: string;
}

export function getWorkingTimeToday(
  hours: WorkingHours | null,
  today: DayCode,
  { open, from, to }: WorkingTimeWords,
): WorkingTimeToday {
  const result: WorkingTimeToday = {
    period: '',
    shortPeriod: '',
    is_all_day: false,
    working_today: false,
    available_hours: false,
  };
  if (!hours?.in_work) return result;

  result.working_today = today in hours.in_work;
  const periods = joinTouching(readPeriods(hours, today));
  if (!periods.length) return result;

  const long = periods.map(({ start, end }) => `${from} ${write(start)} ${to} ${write(end)}`);
  const short = periods.map(({ start, end }) => `${write(start)} - ${write(end)}`);
  // The table watch reads the times out of the short text: only a list has the word before each.
  const isList = Array.isArray(hours.time_start_hours?.[today]);
  result.period = `${open} ${long.join(', ')}`;
  result.shortPeriod = isList ? short.map((text) => `${from} ${text}`).join(', ') : short[0];
  result.is_all_day = readPeriods(hours, today).some(({ start, end }) =>
    [start.hour, start.minute, end.hour, end.minute].includes(UNSET),
  );
  return result;
}

function write({ hour, minute }: Clock): string {
  return `${hour}:${minute}`;
}
