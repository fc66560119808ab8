import type { LocalCart } from '../../core/api/records/cart';
import type { MarketingEventsService } from '../../core/marketing/marketing-events.service';

/** Lets the events service know what is in the cart, for those who leave it behind. */
export function reportCart(
  marketingEvents: MarketingEventsService,
  { sum, count, products }: LocalCart,
  discount = 0,
): void {
  marketingEvents.dispatchEvent('client_event', {
    payload: { code: 'cart.state', payload: { sum, items_count: count } },
  });
  marketingEvents.getEvents().cartState({
    sum,
    discount,
    currency: 'RUB',
    items: Object.values(products).map(({ product, count: quantity }) => ({
      item_id: product.external_id,
      item_name: product.name,
      price: product.price,
      quantity,
    })),
  });
}
