import type { DemoOrganization } from '../organizations/organization.ts';
import { DELIVERY_ID, type PricedCart, type PricedItem, stockUnits } from '../pricing/price-cart.ts';
import { findPromoCode, promoKey } from '../pricing/promo-codes.ts';
import type { World } from '../world.ts';
import { type Buyer, money, spendBonus, totalBalance } from './buyer.ts';
import type { PurchaseLine } from './purchase.ts';

/** A priced line as the history keeps it. */
function toLine({ product, feature, count, amount }: PricedItem): PurchaseLine {
  const isByWeight = Boolean(product.price_factor);
  const quantity = isByWeight ? stockUnits(product, count) : count;
  return {
    name: product.name ?? '',
    price: money(amount / quantity),
    quantity,
    image: product.images_url?.[0] ?? '',
    isByWeight,
    ...(product.is_promotional
      ? {}
      : {
          item: {
            id: product.id,
            count,
            featureId: feature.feature_id || null,
            modifiers: product.modifiers_info,
            kit: product.kit_info?.groups ?? {},
          },
        }),
  };
}

/** What the history tells of a priced cart. */
export function toBill({ items, presents, ...priced }: PricedCart) {
  const delivery = items.find(({ product_id }) => product_id === DELIVERY_ID);
  const presented = presents.reduce((sum, { price }) => sum + Number(price), 0);
  return {
    lines: items.filter((item) => item !== delivery).map(toLine),
    deliveryCost: delivery?.amount ?? 0,
    discount: money(priced.discountQuorvane + presented),
    writtenOff: priced.writeOffBonus,
    paid: priced.paymentAmount,
  };
}

/**
 * Takes from kitchen and customer what an order needs, once nothing stands in its way any more. Somebody else may
 * have been quicker while the customer was at the bank: then the kitchen finds a last piece for him.
 */
export function takeForOrder(
  world: World,
  organization: DemoOrganization,
  buyer: Buyer,
  { items, presents, writeOffBonus, discountQuorvane }: PricedCart,
  promoCode: string,
): void {
  const stock = world.stockOf(organization);
  for (const { product_id, product, count } of items) {
    const left = stock.get(product_id);
    if (left !== undefined) stock.set(product_id, money(Math.max(0, left - stockUnits(product, count))));
  }
  for (const { id } of presents) {
    const place = buyer.presents.findIndex(({ productId, channel }) => channel !== 2 && productId === id);
    if (place >= 0) buyer.presents.splice(place, 1);
  }
  const promo = findPromoCode(promoCode, buyer.usedPromoCodes);
  if (discountQuorvane > 0 && typeof promo === 'object' && promo.isOnce)
    buyer.usedPromoCodes.push(promoKey(promoCode));
  spendBonus(buyer, Math.min(writeOffBonus, totalBalance(buyer)), world.now());
}
