import { list, map, record, text } from '../../core/api/read';
import { type IntervalPeriod, readIntervalPeriods } from '../order-date-time/interval-period';

/** By day (YYYY-MM-DD), days and intervals in the order of time. */
const readDays = record({ intervals: map(list(record({ id: text, start: text, end: text }))) });

/** The days of the backend as one list of intervals, on the device's clock. */
export function readRemoteIntervals(answer: unknown): IntervalPeriod[] {
  return Object.entries(readDays(answer).intervals).flatMap(([day, intervals]) =>
    readIntervalPeriods(
      intervals.map(({ id, start, end }) => ({
        id,
        start_period: new Date(`${day}T${start}:00`).getTime(),
        end_period: new Date(`${day}T${end}:00`).getTime(),
      })),
    ),
  );
}
