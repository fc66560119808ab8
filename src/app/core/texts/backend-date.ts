const DATE = String.raw`(?<year>\d{4})-?(?<month>\d\d)-?(?<day>\d\d)`;
const TIME = String.raw`(?<hour>\d\d)(?::?(?<minute>\d\d)(?::?(?<second>\d\d)(?<fraction>\.\d+)?)?)?`;
const ZONE = String.raw` ?(?<zone>Z|UTC|GMT|(?<zoneHour>[+-]\d\d):?(?<zoneMinute>\d\d)?)`;

/** A date as the backend sends it. Browsers disagree on texts such as "2024-03-05 14:07:09 +03". */
const BACKEND_DATE = new RegExp(`^${DATE}(?:[T ]${TIME}${ZONE}?)?$`);

/**
 * "Sat, 02 Jan 2027 10:00:00 GMT" or "2027/1/2 9:05": all browsers read these alike. With only figures and points they
 * would take the day for the month.
 */
const COMMON_DATE = /^\d{4}([-/])\d\d?\1|\b(?:Jan|Feb|Mar|Apr|May|Jun|Jul|Aug|Sep|Oct|Nov|Dec)[a-z]*\b/;

/** The moment that a text of the backend means. Any other value is handed back. */
export function readBackendDate<Value>(value: Value): Value | Date {
  if (typeof value !== 'string') return value;
  const match = BACKEND_DATE.exec(value.trim());
  if (match) return isoMatchToDate(match);
  return COMMON_DATE.test(value) && !isNaN(Date.parse(value)) ? new Date(value) : value;
}

/** Without a zone it is the device's own time. */
export function isoMatchToDate({ groups = {} }: RegExpMatchArray): Date {
  const { year, month, day, hour, minute, second, fraction, zone, zoneHour = '+00', zoneMinute = 0 } = groups;
  const date = [Number(year), Number(month) - 1, Number(day)] as const;
  const sign = zoneHour.startsWith('-') ? -1 : 1;
  const time = [
    Number(hour ?? 0) - Number(zoneHour),
    Number(minute ?? 0) - sign * Number(zoneMinute),
    Number(second ?? 0),
    Math.round(Number(fraction ?? 0) * 1000),
  ] as const;
  const moment = new Date(0);
  if (zone) {
    moment.setUTCFullYear(...date);
    moment.setUTCHours(...time);
  } else {
    moment.setFullYear(...date);
    moment.setHours(...time);
  }
  return moment;
}

/**
 * For whoever only shows a date: one that nobody can read must not take the rest of the page with it. Browsers would
 * guess at other texts, and each something else.
 */
export function readMoment(value: Date | string | number | null | undefined): Date | null {
  const date = readBackendDate(value) ?? '';
  const moment = typeof date === 'string' ? null : new Date(date);
  // A database without a date says "0000-00-00".
  return moment && moment.getFullYear() > 0 ? moment : null;
}

export const hasZone = (text: string): boolean => /\d:\d.*(?:Z|GMT|UTC|[+-]\d\d(?::?\d\d)?)$/.test(text);

/**
 * A day, YYYY-MM-DD, also where it comes as a moment. Backends write it as the midnight of their own zone: the nearest
 * one in UTC is of the same day.
 */
export function readDay(sent: unknown): string | undefined {
  const moment = typeof sent === 'string' && readMoment(sent);
  if (!moment) return undefined;
  if (hasZone(sent)) moment.setUTCHours(moment.getUTCHours() + 12);
  else moment.setUTCMinutes(moment.getUTCMinutes() - moment.getTimezoneOffset());
  return moment.toISOString().slice(0, 10);
}
