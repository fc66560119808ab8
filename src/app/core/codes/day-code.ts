/** Days of the week; the place in the list is the weekday number of a date. */
export const DAY_CODES = ['sun', 'mon', 'tue', 'wed', 'thu', 'fri', 'sat'] as const;
export type DayCode = (typeof DAY_CODES)[number];
