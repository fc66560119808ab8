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
  const state = new Body(session.state);
  // Catalogue and cart send a text; placing an order wraps it.
  const { order_time: sent } = body.fields;
  const chosen = typeof sent === 'string' ? /(\d{1,2}):\d\d/.exec(sent) : null;
  if (chosen) return Number(chosen[1]);
  const interval = Body.of(state.fields.delivery_interval).optionalText('start_period');
  if (interval) return new Date(interval).getHours();
  const wanted = state.fields.is_nearest_delivery_time === false && state.optionalText('delivery_date');
  return localTime(wanted ? Date.parse(`${wanted}Z`) : world.now(), venue ?? {}).getUTCHours();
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
