const MINUTE = 60_000;

/** The same day some calendar days later. A day is not always 24 hours long. */
export function addDays(date: Date, days: number): Date {
  const later = new Date(date);
  later.setDate(later.getDate() + days);
  return later;
}

/** A time of day, in seconds after midnight, on the day of a date; beyond 24 hours on the days after. */
export function atTimeOfDay(day: Date, seconds: number): Date {
  return new Date(day.getFullYear(), day.getMonth(), day.getDate(), 0, 0, seconds);
}

export function startOfDay(date: Date): Date {
  return atTimeOfDay(date, 0);
}

export function secondsOfDay(date: Date): number {
  return (date.getHours() * 60 + date.getMinutes()) * 60 + date.getSeconds();
}

export function isSameDay(a: Date, b: Date): boolean {
  return a.getDate() === b.getDate() && a.getMonth() === b.getMonth() && a.getFullYear() === b.getFullYear();
}

/** Customers and shops agree on minutes: whatever lies below does not make a time earlier or later. */
export function isBeforeMinute(a: Date, b: Date): boolean {
  return minuteOf(a) < minuteOf(b);
}

export function isSameMinute(a: Date, b: Date): boolean {
  return minuteOf(a) === minuteOf(b);
}

export function later(a: Date, b: Date): Date {
  return a < b ? b : a;
}

/** Moves a time on to the next minute that the shop offers. A step of 25 leads from 10:55 to 11:15. */
export function roundUpToStep(date: Date, step: number): Date {
  const minutes = date.getMinutes();
  const missing = step > 1 ? Math.ceil(minutes / step) * step - minutes : 0;
  return new Date(date.getTime() + missing * MINUTE);
}

export function addMinutes(date: Date, minutes: number): Date {
  return new Date(date.getTime() + minutes * MINUTE);
}

function minuteOf(date: Date): number {
  return Math.floor(date.getTime() / MINUTE);
}
