import type { DayCode, WorkingHours } from '../../core/api/records/sale-point';
import type { DayDeliveryWindow, DeliveryTimePart, FullDeliveryTime } from './full-delivery-time';
import { type Period, UNSET, endMinute, joinTouching, minuteOfDay, readPeriods } from './periods';

const WHOLE_DAY: Period = { start: { hour: '00', minute: '00' }, end: { hour: '23', minute: '59' } };

/**
 * The windows in which a sale point takes orders, one per day.
 * `hoursToDevice` moves them from the sale point's zone into the device's.
 */
export function getDeliveryTime(
  hours: WorkingHours,
  dayCodes: readonly DayCode[],
  hoursToDevice = 0,
): FullDeliveryTime {
  const windows: FullDeliveryTime = {};
  for (const day of dayCodes) {
    windows[day] = day in (hours.in_work ?? {}) ? getDayWindow(hours, day, hoursToDevice) : null;
  }
  return windows;
}

function getDayWindow(hours: WorkingHours, day: DayCode, hoursToDevice: number): DayDeliveryWindow {
  const periods = readPeriods(hours, day).map(fillUnset);
  const hasParts = Array.isArray(hours.time_start_hours?.[day]);
  return {
    delivery_time_parts: hasParts && periods.map((period) => write(period.start, period.end, hoursToDevice)),
    ...getWholeWindow(periods, hoursToDevice),
  };
}

/** From the first opening to the last closing of the day, breaks included. */
function getWholeWindow(periods: Period[], hoursToDevice: number): DeliveryTimePart {
  const joined = joinTouching(periods.length ? periods : [WHOLE_DAY]);
  const first = joined.reduce((a, b) => (minuteOfDay(b.start) < minuteOfDay(a.start) ? b : a));
  const last = joined.reduce((a, b) => (endMinute(b) > endMinute(a) ? b : a));
  return write(first.start, last.end, hoursToDevice);
}

function fillUnset({ start, end }: Period): Period {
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

function write(start: Period['start'], end: Period['end'], hoursToDevice: number): DeliveryTimePart {
  return {
    delivery_time_from: `${shiftHour(start.hour, hoursToDevice)}:${start.minute}:00`,
    delivery_time_till: `${shiftHour(end.hour, hoursToDevice)}:${end.minute}:59`,
  };
}

function shiftHour(hour: string, hours: number): string {
  return hours ? String((parseInt(hour, 10) + hours + 24) % 24).padStart(2, '0') : hour;
}
