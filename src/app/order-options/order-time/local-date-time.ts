import { addDays, isSameDay } from '../../state/order-time/calendar';

/** YYYY-MM-DDTHH:MM on the device's clock. Wheels know no seconds: a bound with some would cut its own minute off. */
export function localDateTime(date: Date): string {
  return new Date(date.getTime() - date.getTimezoneOffset() * 60_000).toISOString().slice(0, 16);
}

/** "Сегодня", "Завтра", "Среда, 12 мая" */
export function describeDay(date: Date, now: Date, locale: string): string {
  const near = [0, 1].find((days) => isSameDay(date, addDays(now, days)));
  const text =
    near === undefined
      ? date.toLocaleDateString(locale, { weekday: 'long', day: 'numeric', month: 'long' })
      : new Intl.RelativeTimeFormat(locale, { numeric: 'auto' }).format(near, 'day');
  // A narrow field parts the line after the weekday.
  return text.charAt(0).toUpperCase() + text.slice(1).replace(/ (?=\S+$)/, '\u00a0');
}
