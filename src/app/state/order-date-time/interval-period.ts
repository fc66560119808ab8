import {
  type ReadBy,
  type Reader,
  list,
  optionalFlag,
  optionalNumber,
  optionalText,
  record,
  withDefault,
} from '../../core/api/read';
import { readMoment } from '../../core/texts/backend-date';

/** A number stays one: an order names its interval as the backend has told it. */
export const optionalAsTold: Reader<number | string | undefined> = (sent) =>
  typeof sent === 'number' ? sent : optionalText(sent);
const asTold = withDefault<number | string>(optionalAsTold, '');

const readPeriod = record({
  id: asTold,
  /** Milliseconds, or a date-time text. */
  start_period: asTold,
  end_period: asTold,
  is_active: optionalFlag,
  /** How many days after this interval the next one comes. */
  next_day: optionalNumber,
  /** The id of the interval that follows this one. */
  next_period: optionalAsTold,
});

/** A delivery interval. Of the shop's own intervals only the times of day count. */
export type IntervalPeriod = ReadBy<typeof readPeriod>;

/** A record without fields means that no interval is chosen. */
export type ChosenIntervalPeriod = Partial<IntervalPeriod>;

/** Nobody can choose an interval that doesn't say from when till when. */
export const readIntervalPeriods: Reader<IntervalPeriod[]> = (sent) =>
  list(readPeriod)(sent).filter(
    ({ start_period, end_period }) => readMoment(start_period) && readMoment(end_period),
  );
