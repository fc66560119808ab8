import type { SalePoint, WorkingHours } from '../../src/app/core/api/records/sale-point.ts';
import { DAY_CODES, type DayCode } from '../../src/app/core/codes/day-code.ts';
import type { MapCoordinates } from '../../src/app/order-options/maps/maps-script';
import { cityNames } from '../town/cities.ts';
import { town } from '../town/town.ts';

/** A café of the chain, told in the few things that differ from one to the next. */
export interface Venue {
  id: string;
  name: string;
  /** An address of the town. A place outside of it, such as a terminal, is listed but stands on no map. */
  street: string;
  cityId: string;
  brandId?: string;
  /** "10:00-22:00"; several periods of a day are separated by a comma, "--" is a side left open. */
  hours: string;
  /** On Saturdays and Sundays, where that differs. */
  weekendHours?: string;
  /** Working days; all without it. */
  days?: readonly DayCode[];
  /** Shut on whatever day the demo is looked at. */
  closedToday?: boolean;
  phone?: string;
  about?: string;
  /** Whole hours ahead of GMT. */
  zone?: number;
  accepts?: SalePoint['order_types_payment'];
  /** Sends its hours as JSON text, as some points do. */
  hoursAsText?: boolean;
  /** What its own page says below the address; false for a café without a page. */
  page?: string | false;
  /** An outside player on that page. */
  video?: string;
}

type Hours = Pick<Venue, 'hours' | 'weekendHours'>;

function periodsOn(day: DayCode, { hours, weekendHours = hours }: Hours): string[] {
  return (day === 'sat' || day === 'sun' ? weekendHours : hours).split(',');
}

export function workingHours(venue: Hours & Pick<Venue, 'days'>, skip?: DayCode): WorkingHours {
  const open = (venue.days ?? DAY_CODES).filter((day) => day !== skip);
  const table = (part: number) =>
    Object.fromEntries(
      open.map((day) => {
        const values = periodsOn(day, venue).map((period) =>
          period === '--' ? period : period.split(/[-:]/)[part],
        );
        return [day, values.length === 1 ? values[0] : values];
      }),
    );
  return {
    in_work: Object.fromEntries(open.map((day) => [day, 1])),
    time_start_hours: table(0),
    time_start_minutes: table(1),
    time_end_hours: table(2),
    time_end_minutes: table(3),
  };
}

export const today = (venue: Venue, now: number): DayCode => DAY_CODES[localTime(now, venue).getUTCDay()];

/** The hours of a venue on the day the customer looks. */
export function venueHours(venue: Venue, now: number): WorkingHours {
  return workingHours(venue, venue.closedToday ? today(venue, now) : undefined);
}

/** A moment as the clock on the venue's wall shows it, readable through the UTC fields. */
export function localTime(now: number, { zone = 3 }: Pick<Venue, 'zone'>): Date {
  return new Date(now + zone * 3_600_000);
}

const places = new Map<string, MapCoordinates | null>();

/** Where the café stands: exactly at the house that its address names. */
export function placeOf({ street, cityId }: Pick<Venue, 'street' | 'cityId'>): MapCoordinates | null {
  const address = `${cityNames[cityId]}, ${street}`;
  const place = places.get(address) ?? town.findByText(address)?.at ?? null;
  places.set(address, place);
  return place;
}

const DAY_MS = 24 * 3_600_000;

/** Minutes by which the kitchen begins before the doors open: the shop's settings tell apps the same. */
const HEAD_START = 30;

/** The first moment from which on the venue can hand over an order that takes `minutes` to make. */
export function nearestOrderTime(venue: Venue, now: number, minutes: number): Date | null {
  const ready = now + minutes * 60_000;
  // Yesterday counts too: a bar that closes at two is still open at one.
  for (let day = -1; day < 8; day++) {
    const local = localTime(now + day * DAY_MS, venue);
    const code = DAY_CODES[local.getUTCDay()];
    if (!(venue.days ?? DAY_CODES).includes(code) || (day === 0 && venue.closedToday)) continue;
    const midnight = Math.floor(local.getTime() / DAY_MS) * DAY_MS - (venue.zone ?? 3) * 3_600_000;
    for (const period of periodsOn(code, venue)) {
      if (period === '--') return new Date(ready);
      const [from, till] = period.split('-').map((time) => {
        const [hour, minute] = time.split(':').map(Number);
        return midnight + (hour * 60 + minute) * 60_000;
      });
      const end = till <= from ? till + DAY_MS : till;
      if (ready <= end) return new Date(Math.max(ready, from + Math.max(minutes - HEAD_START, 0) * 60_000));
    }
  }
  return null;
}
