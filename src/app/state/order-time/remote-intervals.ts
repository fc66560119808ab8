import type { ApiResponseEnvelope } from '../../core/api/records/api-response-envelope';
import type { IntervalPeriod } from '../order-date-time/interval-period';

export interface DeliveryIntervalsAnswer extends ApiResponseEnvelope {
  /** By day (YYYY-MM-DD), days and intervals in the order of time. */
  intervals?: Record<string, { id: number | string; start: string; end: string }[]> | null;
}

/** The days of the backend as one list of intervals, on the device's clock. */
export function readRemoteIntervals(days: DeliveryIntervalsAnswer['intervals']): IntervalPeriod[] {
  return Object.entries(days ?? {}).flatMap(([day, intervals]) =>
    intervals.map(({ id, start, end }) => ({
      id,
      start_period: new Date(`${day}T${start}:00`).getTime(),
      end_period: new Date(`${day}T${end}:00`).getTime(),
    })),
  );
}
