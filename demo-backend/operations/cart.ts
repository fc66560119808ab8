import { totalBalance } from '../customers/buyer.ts';
import { type Answer, type Call, type Operations, customer } from '../operation.ts';
import { suggestions } from '../organizations/blocks.ts';
import { readCartItems } from '../pricing/cart-request.ts';
import { type PricedCart, type Terms, priceCart } from '../pricing/price-cart.ts';
import { catalogueOf } from './occasion.ts';

const OWN_DELIVERY = { price: 149, freeFrom: 2000 };
/** An outside courier names his price for good only when the order is confirmed. */
const COURIER_ESTIMATE = 240;
const COURIER_PRICE = 260;
/** What he wants on top once he has changed his mind. */
const COURIER_RISE = 40;

export function isCourierOrder({ session, organization }: Call): boolean {
  const showcases = organization.shopSettings.showcases as { delivery_calculation_services_id?: string }[];
  return session.state.type === 'delivery' && showcases[0]?.delivery_calculation_services_id !== undefined;
}

function deliveryTerms(call: Call, isFinal: boolean): Terms['delivery'] {
  const { session } = call;
  if (session.state.type !== 'delivery' || session.table) return null;
  if (!isCourierOrder(call)) return OWN_DELIVERY;
  return { price: isFinal ? COURIER_PRICE + (session.hasCourierRisen ? COURIER_RISE : 0) : COURIER_ESTIMATE };
}

/** Prices the cart of a request: what the request doesn't hold, customer and session know. */
export function priceCartOf(call: Call, isFinal: boolean): PricedCart {
  const { body } = call;
  const buyer = customer(call);
  const catalogue = catalogueOf(call);
  return priceCart(readCartItems(body.list('items')), {
    find: (id) => catalogue.find(id),
    promoCode: body.optionalText('promocodeText') ?? '',
    usedPromoCodes: buyer.usedPromoCodes,
    balance: totalBalance(buyer),
    writeOff:
      body.optionalText('writeOffType') === 'max'
        ? 'max'
        : (body.optionalNumber('writeOffBonus') ?? body.optionalNumber('write_off_bonus') ?? 0),
    presents: buyer.presents
      .filter(({ channel }) => channel !== 2)
      .map(({ productId }) => catalogue.find(productId)?.external_id ?? ''),
    delivery: deliveryTerms(call, isFinal),
  });
}

function pricedAnswer(call: Call, isFinal: boolean): Answer {
  const { name, phone } = customer(call);
  const priced = priceCartOf(call, isFinal);
  return {
    ...priced,
    buyer_name: name,
    buyer_phone: phone,
    blocks: [suggestions('cart', call.organization)],
  };
}

export const cartOperations: Operations = {
  'shop-calc-cart': (call) => pricedAnswer(call, false),
  'shop-order-confirmation': (call) => pricedAnswer(call, true),
};
