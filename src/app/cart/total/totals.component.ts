import { Component, inject, input } from '@angular/core';
import type { BuiltInKey } from '../../core/texts/built-in-dictionary';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { CartStateService } from '../../state/cart/cart-state.service';
import { OrderCartStateService } from '../../state/order-cart/order-cart-state.service';
import { TotalComponent } from './total.component';

/**
 * How the sum on the order's button comes about. Cart and checkout have their own words for it, and each a line or two
 * of its own, which stand before the result.
 */
@Component({
  selector: 'app-totals',
  imports: [TotalComponent, VarTextPipe],
  template: `
    @let cart = cartStateService.calcedCart;
    <dl class="totals">
      <div [class.refused]="isRefused()">
        <dt>{{ keys().positions | var_text }}{{ colon() }}</dt>
        <dd>{{ orderCartStateService.count - orderCartStateService.services.length }}</dd>
      </div>
      <div app-total [label]="(keys().sum | var_text) + colon()" [sum]="cart.purchaseAmount"></div>
      @if (cart.discountQuorvane) {
        <div app-total [label]="(keys().discount | var_text) + colon()" [sum]="-cart.discountQuorvane"></div>
      }
      @if (cart.writeOffBonus) {
        <div app-total [label]="(keys().bonuses | var_text) + colon()" [sum]="-cart.writeOffBonus"></div>
      }
      <ng-content />
      <div
        app-total
        class="result"
        [label]="(keys().result | var_text) + colon()"
        [sum]="cart.paymentAmount"
      ></div>
    </dl>
  `,
})
export class TotalsComponent {
  readonly keys =
    input.required<Record<'positions' | 'sum' | 'discount' | 'bonuses' | 'result', BuiltInKey>>();
  /** Follows each label whose words have none. */
  readonly colon = input('');
  /** The backend refuses the cart as it is. */
  readonly isRefused = input(false);

  protected readonly cartStateService = inject(CartStateService);
  protected readonly orderCartStateService = inject(OrderCartStateService);
}
