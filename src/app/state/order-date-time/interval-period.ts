/** A delivery interval. Of the shop's own intervals only the times of day count. */
export interface IntervalPeriod {
  id: number | string;
  /** Milliseconds, or a date-time text. */
  start_period: number | string;
  end_period: number | string;
  is_active?: boolean;
  /** How many days after this interval the next one comes. */
  next_day?: number;
  /** The id of the interval that follows this one. */
  next_period?: number | string;
}

/** A record without fields means that no interval is chosen. */
export type ChosenIntervalPeriod = Partial<IntervalPeriod>;
