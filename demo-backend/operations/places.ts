/*
 * Answers where and when the chain can serve a customer: lists of cafés, their hours, the café
 * that delivers to an address, delivery intervals, and the cities and streets to choose from.
 * Lists and delivery share one filter by city, brand and café ids, while a café asked for by id is
 * sought in the whole chain. Times are worked out from the world's clock and shifted to the café's
 * zone where its day matters.
 */
import type { DeliveryAddress } from '../../src/app/core/api/records/sale-point';
import type { Body } from '../body.ts';
import { type Call, type Operations, Refusal, customer } from '../operation.ts';
import { deliversTo, salePoint } from '../organizations/sale-point.ts';
import { type Venue, localTime, nearestOrderTime, today, venueHours } from '../organizations/venue.ts';
import { closeEarly } from '../strict/hours.ts';
import { cities } from '../town/cities.ts';
import { streets } from '../town/streets.ts';
import { locate } from '../town/town.ts';

/** The exact words by which the app recognises that nobody delivers to an address. */
const NO_DELIVERY = 'В данный момент по вашему адресу доставка не осуществляется';

/** Cafés of the city and brand that the request names, in the chain's own order. */
function venuesFor({ body, organization }: Call): Venue[] {
  // A filter that the request leaves out lets every café through. A café without a brand of its
  // own passes for any brand, but one without the named city doesn't.
  const city = body.optionalText('city_id');
  const brand = body.optionalText('brand_id');
  const ids = body.has('physical_sale_point_ids') && body.list('physical_sale_point_ids');
  return organization.venues.filter(
    (venue) =>
      (!city || venue.cityId === city) &&
      (!brand || !venue.brandId || venue.brandId === brand) &&
      (!ids || ids.includes(venue.id)),
  );
}

/**
 * Used for both list operations, so pickup and general lists show the same cafés.
 */
const pointList = (call: Call) => ({
  sale_point_list: venuesFor(call).map((venue) =>
    salePoint(venue, call.organization.brand, call.world.now()),
  ),
});

function findVenue({ organization }: Call, id: string): Venue {
  const venue = organization.venues.find((entry) => entry.id === id);
  if (!venue) throw new Refusal('Такого кафе нет');
  return venue;
}

/** The first café in whose area the address lies. */
export function deliveringVenue(call: Call, address: DeliveryAddress): Venue | undefined {
  // An address that can't be located gives undefined, and so does one outside all areas. Only
  // cafés that pass the request's filters are tried, and where areas overlap the chain's order
  // decides.
  const place = locate(address);
  return place && venuesFor(call).find((venue) => deliversTo(venue, place));
}

/** The till system finds names by any part of them, and all without one. */
function isNamed({ name }: { name: string }, body: Body): boolean {
  return name.toLowerCase().includes((body.optionalText('name') ?? '').toLowerCase());
}

/**
 * Two digits for the clock: 8 becomes "08".
 */
const pad = (part: number) => String(part).padStart(2, '0');

export const placeOperations = {
  'sale-point-list': pointList,
  'self-sale-point-list': pointList,

  'sale-point-info': (call) => ({
    ...salePoint(findVenue(call, call.body.text('sale_point_id')), call.organization.brand, call.world.now()),
  }),

  'sale-point-order-time': (call) => {
    const { world, organization, body } = call;
    const venue = findVenue(call, body.text('physical_sale_point_id'));
    // Hours are read for the current moment, and the early closing below is laid over them for
    // today only.
    const hours = venueHours(venue, world.now());
    // Only here a strict backend tells that the first café closes early today.
    const closesEarly = world.isStrict && venue === organization.venues[0];
    return { order_time: closesEarly ? closeEarly(hours, today(venue, world.now())) : hours };
  },

  'get-nearest-sale-point': (call) => {
    const { body, world, organization } = call;
    const id = body.text('address_id');
    const address = customer(call).addresses.find((entry) => entry.id === id);
    if (!address) throw new Refusal('Такого адреса больше нет');
    // Without a café there is nothing to time, so the refusal comes before any hours are worked
    // out.
    const venue = deliveringVenue(call, address);
    if (!venue) throw new Refusal(NO_DELIVERY);
    const asked = body.optionalText('delivery_time');
    // The day begins on the café's own clock.
    const day = asked ? Date.parse(`${asked}Z`) - (venue.zone ?? 3) * 3_600_000 : 0;
    // Text that can't be parsed gives NaN, which falls back to 0, so the present moment wins. A
    // past time loses to it as well.
    const from = Math.max(world.now(), day || 0);
    // The courier needs an hour when the shop settings name no other time.
    const minutes = Number(organization.shopSettings.delivery_time_min_minutes ?? 60);
    return {
      result: {
        id: venue.id,
        order_time_all: venueHours(venue, world.now()),
        timezone_offset: venue.zone ?? 3,
        nearest_delivery_time: nearestOrderTime(venue, from, minutes)?.toISOString() ?? null,
      },
    };
  },

  /** Two hours each, two weeks ahead; today only what can still be cooked. */
  'delivery-intervals': ({ world }) => {
    // Shifted to local time, so that the UTC getters and `toISOString` below give the local hour
    // and date.
    const now = localTime(world.now(), {});
    const intervals: Record<string, { id: string; start: string; end: string }[]> = {};
    for (let day = 0; day < 14; day++) {
      const date = new Date(now.getTime() + day * 24 * 3_600_000).toISOString().slice(0, 10);
      // Today an interval must start more than a full hour ahead: at 13:40 the test is hour > 14,
      // which leaves 16, 18 and 20. From 19:00 on nothing is left for today.
      const open = [10, 12, 14, 16, 18, 20].filter((hour) => day > 0 || hour > now.getUTCHours() + 1);
      // A day without intervals gets no key at all, rather than an empty list.
      if (open.length > 0)
        intervals[date] = open.map((hour) => ({
          id: `${date}-${hour}`,
          start: `${pad(hour)}:00`,
          end: `${pad(hour + 2)}:00`,
        }));
    }
    return { intervals };
  },

  'iiko-city-list': ({ body }) => ({
    list: cities.filter((city) => isNamed(city, body)).map(({ id, name }) => ({ id, name })),
  }),

  'iiko-street-list': ({ body }) => {
    const cityId = body.text('city_id');
    // Streets are numbered after filtering and before sorting, so the numbers needn't run in the
    // alphabetical order of the answer.
    return {
      list: streets
        .filter((street) => street.city.id === cityId && isNamed(street, body))
        .map(({ name }, i) => ({ id: `${cityId}-${i}`, name }))
        .sort((a, b) => a.name.localeCompare(b.name, 'ru')),
    };
  },
} satisfies Operations;
