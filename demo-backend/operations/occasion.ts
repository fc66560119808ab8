import { Body } from '../body.ts';
import { Catalogue, type Occasion } from '../menu/catalogue.ts';
import type { Call } from '../operation.ts';
import { localTime, type Venue } from '../organizations/venue.ts';
import { deliveringVenue } from './places.ts';

/** The café that the request names; else the one that the session's order goes to. */
export function orderVenue(call: Call): Venue | undefined {
  const { body, session, organization } = call;
  const state = new Body(session.state);
  const { venues } = organization;
  const named = body.optionalText('physical_sale_point_id');
  if (named) return venues.find(({ id }) => id === named);
  if (session.table) return venues[0];
  if (state.optionalText('type') !== 'delivery') {
    const chosen = state.optionalText('takeaway_physical_sale_point_id');
    return venues.find(({ id }) => id === chosen);
  }
  const address = session.buyer?.addresses.find(({ id }) => id === state.optionalText('address_id'));
  return address && deliveringVenue(call, address);
}

/** Hour at which the order is wanted, on the café's clock. */
function orderHour({ body, session, world }: Call, venue: Venue | undefined): number {
  const {
    delivery_interval: interval,
    delivery_date: date,
    is_nearest_delivery_time: isNearest,
  } = session.state;
  const hourAt = (moment: number) => localTime(moment, venue ?? {}).getUTCHours();
  for (const wanted of [body.fields.order_time, Body.of(interval).fields.start_period]) {
    if (typeof wanted === 'number') return hourAt(wanted);
    // Both are told as the clock shows them.
    const hour = typeof wanted === 'string' && /(\d{1,2}):\d\d/.exec(wanted);
    if (hour) return Number(hour[1]);
  }
  const chosen = isNearest === false && typeof date === 'string' && Date.parse(`${date}Z`);
  return hourAt(chosen || world.now());
}

/** The showcase as this customer sees it now: what the request doesn't say, his session's state does. */
export function catalogueOf(call: Call): Catalogue {
  const { body, session, organization, world } = call;
  const showcase =
    body.optionalText('product_showcase_id') ?? new Body(session.state).optionalText('showcase_id');
  const venue = orderVenue(call);
  const place = organization.venues.findIndex((entry) => entry === venue);
  const occasion: Occasion = { venue: place < 0 ? null : place, hour: orderHour(call, venue) };
  const { brand, venues, menu, showcaseMenus } = organization;
  return new Catalogue(
    (showcase && showcaseMenus[showcase]) || menu,
    { brand, venueIds: venues.map(({ id }) => id), stock: world.stockOf(organization) },
    occasion,
  );
}
