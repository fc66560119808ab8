import { readMoment } from '../../core/texts/backend-date';

type Moment = string | number | null | undefined;

const timeOf = (moment: Moment) =>
  readMoment(moment)?.toLocaleTimeString('ru', { hour: '2-digit', minute: '2-digit' });

/** The hours of a delivery, "10:00 - 12:00", out of the backend's JSON text. Nothing where it can't be read. */
export function prepareInterval(interval: string | null | undefined): string {
  try {
    const { start_period, end_period } = JSON.parse(interval ?? '') as Record<string, Moment>;
    const [start, end] = [timeOf(start_period), timeOf(end_period)];
    return start && end ? `${start} - ${end}` : '';
  } catch {
    // The day alone still helps.
    return '';
  }
}
