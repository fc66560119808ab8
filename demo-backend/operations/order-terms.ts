import { type OrderKind, isOrderKind } from '../customers/purchase.ts';
import { type Call, Refusal, customer } from '../operation.ts';
import type { DemoOrganization } from '../organizations/organization.ts';
import { type Venue, nearestOrderTime } from '../organizations/venue.ts';
import { hasCourier } from '../pricing/delivery.ts';
import type { PricedCart } from '../pricing/price-cart.ts';
import { priceCartOf } from './cart.ts';
import { orderVenue } from './occasion.ts';

/** The exact words by which the app recognises that the courier's price has changed. */
const PRICE_CHANGED = 'Вариант доставки больше не актуален. Попробуйте сделать заказ ещё раз';
const CARD_ONLINE = '200';

export function orderKind({ session }: Call): OrderKind {
  const { type } = session.state;
  if (session.table) return 'in_institution';
  if (typeof type !== 'string' || !isOrderKind(type)) throw new Refusal('Выберите, как получить заказ');
  return type;
}

export function cookingVenue(call: Call, kind: OrderKind): Venue {
  const { organization } = call;
  const venue = orderVenue(call);
  if (venue) return venue;
  if (kind !== 'delivery') throw new Refusal('Выберите кафе');
  if (!call.session.state.address_id) throw new Refusal('Укажите адрес доставки');
  // A courier comes to any café of the chain.
  if (!hasCourier(organization)) throw new Refusal('По этому адресу мы не доставляем');
  return organization.venues[0];
}

/** The price that the order is taken at; nothing is taken at a price that the customer hasn't seen. */
export function finalPrice(call: Call, kind: OrderKind): PricedCart {
  const { session, organization } = call;
  const priced = priceCartOf(call, true);
  if (priced.errorMessages.length) throw new Refusal(priced.errorMessages[0]);
  if (!priced.canOrder && kind !== 'booking') throw new Refusal('Корзина пуста');
  if (kind === 'delivery' && hasCourier(organization) && !session.hasCourierRisen) {
    session.hasCourierRisen = true;
    throw new Refusal(PRICE_CHANGED);
  }
  return priced;
}

/** Whether guests of a table order again and again, and pay for all of it at the end. */
export const hasOneBill = ({ shopSettings }: DemoOrganization): boolean =>
  shopSettings.is_add_order_allow === true;

export function isPaidOnline({ body, organization, session }: Call): boolean {
  if (session.table && hasOneBill(organization)) return false;
  return body.optionalText('payment_type') === CARD_ONLINE;
}

/** Whether the order waits for the bank. A saved card that may be charged again pays at once. */
export function isPaidAtBank(call: Call): boolean {
  if (!isPaidOnline(call)) return false;
  const { body } = call;
  const id = body.optionalText('card_id');
  const card = customer(call).cards.find((entry) => entry.id === id);
  if (id && !card) throw new Refusal('Эта карта больше не привязана');
  return !card?.is_recurrent;
}

/** When the order will be there: as the customer has read it, but not before anybody can come. */
export function dueMoment({ body, organization, world }: Call, venue: Venue, kind: OrderKind): number {
  const wanted = Date.parse(body.optionalText('date') ?? '') || 0;
  const way = kind === 'delivery' ? Number(organization.shopSettings.delivery_time_min_minutes) : 0;
  const nearest = nearestOrderTime(venue, world.now(), way)?.getTime() ?? world.now();
  return Math.max(wanted, nearest);
}
