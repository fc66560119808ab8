/*
 * Passes its text keys to the shared totals list and adds a row for each service of the order
 * cart, delivery included if it is among them. Whether the backend's calculation has errors
 * decides the look: $isRefused goes to the list and marks the service rows too, so that all sums
 * change together.
 */
import { Component, computed, inject } from '@angular/core';
import { CartStateService } from '../../state/cart/cart-state.service';
import { OrderCartStateService } from '../../state/order-cart/order-cart-state.service';
import { TotalComponent } from '../total/total.component';
import { TotalsComponent } from '../total/totals.component';

/** What the customer pays, with all that the shop charges beside the food. */
@Component({
  selector: 'app-shop-order-totals',
  imports: [TotalComponent, TotalsComponent],
  template: `
    <app-totals [keys]="keys" colon=":" [isRefused]="$isRefused()">
      @for (service of orderCartStateService.services; track service.product.id) {
        <div
          app-total
          [class.refused]="$isRefused()"
          [label]="service.product.name + ':'"
          [sum]="service.amount"
        ></div>
      }
    </app-totals>
  `,
})
export class ShopOrderTotalsComponent {
  private readonly cartStateService = inject(CartStateService);
  protected readonly orderCartStateService = inject(OrderCartStateService);
  protected readonly keys = {
    positions: 'shop.order.totals.positionsLabel',
    sum: 'shop.order.totals.sumTotalTitle',
    discount: 'shop.order.totals.discountTitle',
    bonuses: 'shop.order.totals.bonusesToWriteOffTitle',
    result: 'shop.order.totals.totalPaymentAmount',
  } as const;
  /**
   * An absent list and an empty one both give false; one error message is enough for true.
   */
  protected readonly $isRefused = computed(() => !!this.cartStateService.calcedCart.errorMessages?.length);
}
