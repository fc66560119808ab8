import { Injectable, inject } from '@angular/core';
import type { LocalCart } from '../../core/api/records/cart';
import { MarketingEventsService } from '../../core/marketing/marketing-events.service';
import { CartStateService } from '../cart/cart-state.service';

/** Lets the events service know what is in the cart, for those who leave it behind. */
@Injectable({ providedIn: 'root' })
export class CartReportService {
  private readonly cartStateService = inject(CartStateService);
  private readonly marketingEventsService = inject(MarketingEventsService);
  private lastReport = '';

  /** Each price from the backend writes the cart anew, mostly as it was: that is no news. */
  update({ sum, count, products }: LocalCart): void {
    const cart = {
      sum,
      discount: this.cartStateService.calcedCart.discountQuorvane ?? 0,
      currency: 'RUB',
      items: Object.values(products).map(({ product, count: quantity }) => ({
        item_id: product.external_id,
        item_name: product.name,
        price: product.price,
        quantity,
      })),
    };
    const report = JSON.stringify(cart);
    if (report === this.lastReport) return;
    this.lastReport = report;
    this.marketingEventsService.dispatchEvent('client_event', {
      payload: { code: 'cart.state', payload: { sum, items_count: count } },
    });
    this.marketingEventsService.getEvents().cartState(cart);
  }
}
