import type { DayCode, WorkingHours } from '../../core/api/records/sale-point';
import type { DayDeliveryWindow, DeliveryTimePart, FullDeliveryTime } from './full-delivery-time';
import { type Opening, openingsOn, toOpening, writeClock } from './openings';

/** The windows in which a sale point takes orders, one per day, on its own clock. */
export function getDeliveryTime(hours: WorkingHours, dayCodes: readonly DayCode[]): FullDeliveryTime {
  const windows: FullDeliveryTime = {};
  for (const day of dayCodes) {
    const openings = openingsOn(hours, day);
    windows[day] = openings.length
      ? {
          delivery_time_parts: Array.isArray(hours.time_start_hours?.[day]) && openings.map(write),
          // From the first opening to the last closing, breaks included.
          ...write({ from: openings[0].from, till: openings[openings.length - 1].till }),
        }
      : null;
  }
  return windows;
}

/** The openings that a window was made from. One of the whole shop has a single one. */
export function openingsOf(window: DayDeliveryWindow | null | undefined): Opening[] {
  if (!window) return [];
  const { delivery_time_parts: parts } = window;
  return (parts || [window]).map(({ delivery_time_from: from, delivery_time_till: till }) =>
    toOpening(readMinute(from ?? '00:00'), readMinute(till ?? '23:59')),
  );
}

function write({ from, till }: Opening): DeliveryTimePart {
  return {
    delivery_time_from: `${writeClock(from)}:00`,
    delivery_time_till: `${writeClock(till)}:59`,
  };
}

function readMinute(clock: string): number {
  const [hours, minutes = 0] = clock.split(':').map(Number);
  return hours * 60 + minutes;
}
