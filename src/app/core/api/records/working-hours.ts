export type WeekdayCode = 'mon' | 'tue' | 'wed' | 'thu' | 'fri' | 'sat' | 'sun';

/** One two-digit text for a day with one period, or one per period. "--" means that no bound is set. */
export type HoursByDay = Partial<Record<WeekdayCode, string | string[]>>;

/** The week table of a sale point, as the backend sends it. */
export interface WorkingHours {
  /** A day is a working day when it has a key here, whatever the value. */
  in_work?: Partial<Record<WeekdayCode, unknown>>;
  time_start_hours?: HoursByDay;
  time_start_minutes?: HoursByDay;
  time_end_hours?: HoursByDay;
  time_end_minutes?: HoursByDay;
}
