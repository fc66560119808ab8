import type { CafeTime } from './cafe-clock';

const MINUTE = 60_000;
const DAY = 24 * 60 * MINUTE;

export function addMinutes(time: CafeTime, minutes: number): CafeTime {
  return new Date(time.getTime() + minutes * MINUTE) as CafeTime;
}

export function addDays(time: CafeTime, days: number): CafeTime {
  return new Date(time.getTime() + days * DAY) as CafeTime;
}

export function startOfDay(time: CafeTime): CafeTime {
  return new Date(Math.floor(time.getTime() / DAY) * DAY) as CafeTime;
}

/** A time of day on the day of another time; beyond 24 hours on the days after. */
export function atMinute(day: CafeTime, minute: number): CafeTime {
  return addMinutes(startOfDay(day), minute);
}

export function clockMinute(time: CafeTime): number {
  return time.getUTCHours() * 60 + time.getUTCMinutes();
}

/** HH:MM */
export function clockTime(time: CafeTime): string {
  return time.toISOString().slice(11, 16);
}

/** DD.MM.YYYY */
export function calendarDay(time: CafeTime): string {
  return time.toISOString().slice(0, 10).split('-').reverse().join('.');
}

export function isSameDay(a: CafeTime, b: CafeTime): boolean {
  return startOfDay(a).getTime() === startOfDay(b).getTime();
}

/** Customers and shops agree on minutes: whatever lies below does not make a time earlier or later. */
export function isBeforeMinute(a: Date, b: Date): boolean {
  return minuteOf(a) < minuteOf(b);
}

export function isSameMinute(a: Date, b: Date): boolean {
  return minuteOf(a) === minuteOf(b);
}

export function later<Time extends Date>(a: Time, b: Time): Time {
  return a < b ? b : a;
}

/** Moves a time on to the next minute that the shop offers. A step of 25 leads from 10:55 to 11:15. */
export function roundUpToStep(time: CafeTime, step: number): CafeTime {
  const minutes = time.getUTCMinutes();
  return addMinutes(time, step > 1 ? Math.ceil(minutes / step) * step - minutes : 0);
}

function minuteOf(time: Date): number {
  return Math.floor(time.getTime() / MINUTE);
}
