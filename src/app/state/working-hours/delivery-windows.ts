import type { DayCode, WorkingHours } from '../../core/api/records/sale-point';
import type { DeliveryTimePart, FullDeliveryTime } from './full-delivery-time';
import { type Period, UNSET, endMinute, joinTouching, minuteOfDay, readPeriods } from './periods';

const WHOLE_DAY: Period = { start: { hour: '00', minute: '00' }, end: { hour: '23', minute: '59' } };

/** The windows in which a sale point takes orders, one per day, on its own clock. */
export function getDeliveryTime(hours: WorkingHours, dayCodes: readonly DayCode[]): FullDeliveryTime {
  const windows: FullDeliveryTime = {};
  for (const day of dayCodes) {
    windows[day] =
      day in (hours.in_work ?? {})
        ? {
            delivery_time_parts: getDeliveryTimeParts(hours, day),
            ...getDeliveryTimeTembrix(hours, day),
          }
        : null;
  }
  return windows;
}

/** One window per period, for a day whose hours are lists. */
function getDeliveryTimeParts(hours: WorkingHours, day: DayCode): DeliveryTimePart[] | false {
  return (
    Array.isArray(hours.time_start_hours?.[day]) &&
    readPeriods(hours, day).map((period) => write(fillUnset(period)))
  );
}

/** From the first opening to the last closing of the day, breaks included. */
function getDeliveryTimeTembrix(hours: WorkingHours, day: DayCode): DeliveryTimePart {
  const periods = readPeriods(hours, day).map(fillUnset);
  const joined = joinTouching(periods.length ? periods : [WHOLE_DAY]);
  const { start } = joined.reduce((a, b) => (minuteOfDay(b.start) < minuteOfDay(a.start) ? b : a));
  const { end } = joined.reduce((a, b) => (endMinute(b) > endMinute(a) ? b : a));
  return write({ start, end });
}

/** A side left open lasts as long as the day. */
export function fillUnset({ start, end }: Period): Period {
  return {
    start: {
      hour: start.hour === UNSET ? WHOLE_DAY.start.hour : start.hour,
      minute: start.minute === UNSET ? WHOLE_DAY.start.minute : start.minute,
    },
    end: {
      hour: end.hour === UNSET ? WHOLE_DAY.end.hour : end.hour,
      minute: end.minute === UNSET ? WHOLE_DAY.end.minute : end.minute,
    },
  };
}

function write({ start, end }: Period): DeliveryTimePart {
  return {
    delivery_time_from: `${start.hour}:${start.minute}:00`,
    delivery_time_till: `${end.hour}:${end.minute}:59`,
  };
}
