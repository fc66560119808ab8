import {
  DAY_CODES,
  type DayCode,
  type SalePoint,
  type WorkingHours,
} from '../../src/app/core/api/records/sale-point.ts';
import { type Brand, brandLogo, brandPicture } from './brand.ts';

/** A café of the chain, told in the few things that differ from one to the next. */
export interface Venue {
  id: string;
  name: string;
  street: string;
  cityId: string;
  brandId?: string;
  /** Latitude and longitude; without them the café is listed but stands on no map. */
  at: [number, number] | null;
  /** "10:00-22:00"; several periods of a day are separated by a comma, "--" is a side left open. */
  hours: string;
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
}

export function workingHours(
  { hours, days = DAY_CODES }: Pick<Venue, 'hours' | 'days'>,
  skip?: DayCode,
): WorkingHours {
  const open = days.filter((day) => day !== skip);
  const periods = hours.split(',').map((period) => {
    if (period === '--') return ['--', '--', '--', '--'];
    return period.split(/[-:]/);
  });
  const table = (part: number) =>
    Object.fromEntries(
      open.map((day) => [
        day,
        periods.length === 1 ? periods[0][part] : periods.map((period) => period[part]),
      ]),
    );
  return {
    in_work: Object.fromEntries(open.map((day) => [day, 1])),
    time_start_hours: table(0),
    time_start_minutes: table(1),
    time_end_hours: table(2),
    time_end_minutes: table(3),
  };
}

/** The hours of a venue on the day the customer looks. */
export function venueHours(venue: Venue, now: number): WorkingHours {
  return workingHours(venue, venue.closedToday ? DAY_CODES[localTime(now, venue).getUTCDay()] : undefined);
}

/** A moment as the clock on the venue's wall shows it, readable through the UTC fields. */
export function localTime(now: number, { zone = 3 }: Pick<Venue, 'zone'>): Date {
  return new Date(now + zone * 3_600_000);
}

/** A district of about 3 km around the café, with corners that do not look like a stamp. */
function zoneAround([latitude, longitude]: [number, number]) {
  return [0, 1, 2, 3, 4, 5, 6, 7].map((corner) => {
    const angle = (corner / 8) * Math.PI * 2;
    const reach = corner % 3 === 0 ? 0.032 : 0.026;
    return {
      latitude: Number((latitude + Math.sin(angle) * reach).toFixed(6)),
      longitude: Number((longitude + Math.cos(angle) * reach * 1.75).toFixed(6)),
    };
  });
}

/** What ordering has to know of a café before its page is opened. */
export function briefSalePoint(venue: Venue, now: number): SalePoint {
  const { id, name, street, at } = venue;
  return {
    id,
    name,
    address_street: street,
    order_time: venueHours(venue, now),
    order_types_payment: { delivery: true, takeaway: true, preorder: true, ...venue.accepts },
    ...(at ? { latitude: at[0], longitude: at[1] } : {}),
  };
}

export function salePoint(venue: Venue, brand: Brand, now: number): SalePoint {
  const { id, name, street, at, about, phone = '74950000000' } = venue;
  const brief = briefSalePoint(venue, now);
  const zone = at && zoneAround(at);
  const photos = [0, 1, 2].map((turn) =>
    brandPicture(
      brand,
      'banner',
      [1200, 700],
      { title: name, text: turn === 0 ? street : brand.slogan },
      turn,
    ),
  );
  return {
    ...brief,
    phone_number: phone,
    short_description: about ?? '',
    mobile_app_description: `<p>${about ?? brand.slogan}</p><p>Есть Wi-Fi, розетки у каждого стола и место для коляски.</p>`,
    mobile_app_content_items: [
      {
        id: `place-${id}`,
        title: name,
        content_show_title: true,
        content_text: `<p>${street}</p><p>${about ?? brand.slogan}</p>`,
        content_style: '',
        content_images: JSON.stringify(photos),
        // Lists write the name over it themselves.
        content_images_preview: JSON.stringify([
          brandPicture(brand, 'banner', [800, 400], {}, id.length % brand.foods.length),
        ]),
        image_ratio: 1200 / 700,
      },
    ],
    order_time: venue.hoursAsText ? JSON.stringify(brief.order_time) : brief.order_time,
    order_time_additional: null,
    brand_logo: brandLogo(brand, brand.text, [160, 160]),
    organization_brand_ids: venue.brandId ? `{${venue.brandId}}` : '',
    ...(at && zone
      ? {
          address_coord: `(${at[1]},${at[0]})`,
          delivery_zone: JSON.stringify(JSON.stringify(zone)),
          delivery_zones: [{ name: `Доставка из «${name}»`, coordinates: zone }],
        }
      : {}),
  };
}

const DAY_MS = 24 * 3_600_000;

/** The first moment from which on the venue can hand over an order that takes `minutes` to make. */
export function nearestOrderTime(venue: Venue, now: number, minutes: number): Date | null {
  const ready = now + minutes * 60_000;
  // Yesterday counts too: a bar that closes at two is still open at one.
  for (let day = -1; day < 8; day++) {
    const local = localTime(now + day * DAY_MS, venue);
    const code = DAY_CODES[local.getUTCDay()];
    if (!(venue.days ?? DAY_CODES).includes(code) || (day === 0 && venue.closedToday)) continue;
    const midnight = Math.floor(local.getTime() / DAY_MS) * DAY_MS - (venue.zone ?? 3) * 3_600_000;
    for (const period of venue.hours.split(',')) {
      if (period === '--') return new Date(ready);
      const [from, till] = period.split('-').map((time) => {
        const [hour, minute] = time.split(':').map(Number);
        return midnight + (hour * 60 + minute) * 60_000;
      });
      const end = till <= from ? till + DAY_MS : till;
      if (ready <= end) return new Date(Math.max(ready, from + minutes * 60_000));
    }
  }
  return null;
}
