/*
 * Prices a cart for the cart page and again for the order confirmation. Both operations go through
 * pricedAnswer, which calls priceCartOf and adds the buyer's contacts and a block of suggestions;
 * they differ only in isFinal, which reaches the delivery terms. Nothing is stored here.
 */
import { totalBalance } from '../customers/buyer.ts';
import { type Answer, type Call, type Operations, customer } from '../operation.ts';
import { suggestions } from '../organizations/blocks.ts';
import { readCartItems } from '../pricing/cart-request.ts';
import { deliveryTerms } from '../pricing/delivery.ts';
import { type PricedCart, priceCart } from '../pricing/price-cart.ts';
import { catalogueOf } from './occasion.ts';

/** Prices the cart of a request: what the request doesn't hold, customer and session know. */
export function priceCartOf(call: Call, isFinal: boolean): PricedCart {
  const { body } = call;
  const buyer = customer(call);
  const catalogue = catalogueOf(call);
  // The lines come from the request, the products from the catalogue. For writeOff the word "max"
  // wins, then writeOffBonus, then write_off_bonus, then 0. Presents of channel 2 are left out,
  // and one whose product isn't found becomes an empty id.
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
    isSilent: call.world.isStrict,
    delivery: deliveryTerms(call.organization, call.session, isFinal),
  });
}

function pricedAnswer(call: Call, isFinal: boolean): Answer {
  const { name, phone } = customer(call);
  // Takes presents out of the result, so that the spread below doesn't carry it into the answer.
  const { presents: _, ...priced } = priceCartOf(call, isFinal);
  return {
    ...priced,
    buyer_name: name,
    buyer_phone: phone,
    blocks: [suggestions('cart', call.organization)],
  };
}

export const cartOperations = {
  'shop-calc-cart': (call) => pricedAnswer(call, false),
  'shop-order-confirmation': (call) => pricedAnswer(call, true),
} satisfies Operations;
