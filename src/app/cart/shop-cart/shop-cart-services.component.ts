/*
 * Renders one labelled row for each service line its parent hands in, tracked by product id; the
 * amount is passed on as it comes, and a missing name becomes an empty label.
 */
import { Component, input } from '@angular/core';
import type { CartLine } from '../../core/api/records/cart';
import { TotalComponent } from '../total/total.component';

/** What the shop charges beside the food. */
@Component({
  selector: 'app-shop-cart-services',
  imports: [TotalComponent],
  template: `
    <dl class="totals">
      @for (service of services(); track service.product.id) {
        <div app-total [label]="service.product.name ?? ''" [sum]="service.amount"></div>
      }
    </dl>
  `,
})
export class ShopCartServicesComponent {
  readonly services = input<readonly CartLine[]>([]);
}
