import type { DayCode } from '../../core/api/records/sale-point';

/** A delivery interval that the shop offers. */
export interface IntervalPeriod {
  id: number;
  /** Milliseconds or a date-time text. */
  start_period: number | string;
  end_period: number | string;
  is_active?: boolean;
  /** The period that can be ordered first while this one runs, `next_day` days later. */
  next_period?: number | string;
  next_day?: number;
}

/** The chosen interval; a record without fields means that none is chosen. */
export type ChosenIntervalPeriod = Partial<IntervalPeriod>;

/** What the time wheels offer on one day: lists of two-digit numbers and bounds as HH:MM:SS. */
export interface DayTimeOptions {
  hours: string;
  minutes: string;
  min: string;
  max: string;
}

export type TimeOptionsByDayCodes = Partial<Record<DayCode, DayTimeOptions | null>>;
