/**
 * The day of an order as the calendar of the place that delivers it has it. `timezoneOffset` is in whole hours
 * east of UTC; while it isn't known, the device's own clock counts.
 */
export function formatDeliveryDay(date: Date, timezoneOffset: number | null): string | null {
  const minutes = timezoneOffset === null ? -date.getTimezoneOffset() : timezoneOffset * 60;
  const day = new Date(date.getTime() + minutes * 60_000).toISOString().slice(0, 10);
  // Old orders hold the start of the epoch where no day was chosen.
  return day.startsWith('1970-') ? null : `${day}T00:00:00`;
}
