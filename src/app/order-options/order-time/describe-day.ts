import type { CafeTime } from '../../state/order-time/cafe-clock';
import { addDays, isSameDay } from '../../state/order-time/calendar';

/** "Сегодня", "Завтра", "Среда, 12 мая" */
export function describeDay(day: CafeTime, today: CafeTime | null, locale: string): string {
  const near = [0, 1].find((days) => today && isSameDay(day, addDays(today, days)));
  const text =
    near === undefined
      ? day.toLocaleDateString(locale, { weekday: 'long', day: 'numeric', month: 'long', timeZone: 'UTC' })
      : new Intl.RelativeTimeFormat(locale, { numeric: 'auto' }).format(near, 'day');
  // Keeps day and month together: in a narrow field, the line breaks after the weekday.
  return text.charAt(0).toUpperCase() + text.slice(1).replace(/ (?=\S+$)/, '\u00a0');
}
