import type { DayCode, WorkingHours, WorkingTimeToday } from '../../core/api/records/sale-point';
import { isWholeDay, openingsOn, writeClock } from './openings';

/** "--" stands where the shop set no bound. */
const UNSET = '--';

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
  const openings = hours ? openingsOn(hours, today) : [];
  const is_all_day = !!hours && openings.some(isWholeDay) && isLeftOpen(hours, today);
  const times = openings.map((opening) =>
    [opening.from, opening.till].map((minute) => (is_all_day ? `${UNSET}:${UNSET}` : writeClock(minute))),
  );
  const long = times.map(([start, end]) => `${from} ${start} ${to} ${end}`).join(', ');
  // Only a list has the word before each of its times.
  const word = Array.isArray(hours?.time_start_hours?.[today]) ? `${from} ` : '';
  return {
    period: long && `${open} ${long}`,
    shortPeriod: times.map(([start, end]) => `${word}${start} - ${end}`).join(', '),
    is_all_day,
    working_today: openings.length > 0,
    available_hours: false,
  };
}

function isLeftOpen(hours: WorkingHours, day: DayCode): boolean {
  const { time_start_hours, time_start_minutes, time_end_hours, time_end_minutes } = hours;
  return [time_start_hours, time_start_minutes, time_end_hours, time_end_minutes].some((table) =>
    [table?.[day] ?? UNSET].flat().includes(UNSET),
  );
}
