import { Component, inject, input } from '@angular/core';
import { PricePipe } from '../../core/texts/price.pipe';
import { CartStateService } from '../../state/cart/cart-state.service';

/**
 * A sum of the order. It stays, marked, while the backend works out the new one:
 *
 *     <dl class="totals">
 *       <div app-total [label]="'shop.cart.total.orderAmount' | var_text" [sum]="cart.purchaseAmount"></div>
 *       <div app-total class="result" …></div>
 *     </dl>
 */
@Component({
  selector: 'div[app-total]',
  imports: [PricePipe],
  template: `
    <dt>{{ label() }} <ng-content /></dt>
    <dd>
      @if (sum() !== undefined) {
        <span [class.renewing]="cartStateService.loading">{{ sum() | price }}</span>
      } @else {
        <span class="skeleton"></span>
      }
    </dd>
  `,
  styles: `
    .skeleton {
      width: 4em;
      height: 1.4em;
    }
  `,
})
export class TotalComponent {
  readonly label = input.required<string>();
  /** Nothing as long as no price has come. */
  readonly sum = input<number>();
  protected readonly cartStateService = inject(CartStateService);
}
