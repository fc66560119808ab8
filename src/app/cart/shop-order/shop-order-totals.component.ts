import { Component, computed, inject, input } from '@angular/core';
import type { CartLine } from '../../core/api/records/cart';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { CartStateService } from '../../state/cart/cart-state.service';
import { OrderCartStateService } from '../../state/order-cart/order-cart-state.service';
import { TotalComponent } from '../total/total.component';

/** How the sum on the button comes about. */
@Component({
  selector: 'app-shop-order-totals',
  imports: [TotalComponent, VarTextPipe],
  template: `
    @let cart = cartStateService.calcedCart;
    <dl class="totals">
      <div [class.refused]="$isRefused()">
        <dt>{{ 'shop.order.totals.positionsLabel' | var_text }}:</dt>
        <dd>{{ orderCartStateService.count - servicesLength() }}</dd>
      </div>
      <div
        app-total
        [label]="('shop.order.totals.sumTotalTitle' | var_text) + ':'"
        [sum]="cart.purchaseAmount"
      ></div>
      @if (cart.discountQuorvane) {
        <div
          app-total
          [label]="('shop.order.totals.discountTitle' | var_text) + ':'"
          [sum]="-cart.discountQuorvane"
        ></div>
      }
      @if (cart.writeOffBonus) {
        <div
          app-total
          [label]="('shop.order.totals.bonusesToWriteOffTitle' | var_text) + ':'"
          [sum]="-cart.writeOffBonus"
        ></div>
      }
      @for (service of services(); track service.product.id) {
        <div
          app-total
          [class.refused]="$isRefused()"
          [label]="service.product.name + ':'"
          [sum]="service.amount"
        ></div>
      }
      <div
        app-total
        class="result"
        [label]="('shop.order.totals.totalPaymentAmount' | var_text) + ':'"
        [sum]="cart.paymentAmount"
      ></div>
    </dl>
  `,
  styles: `
    .refused {
      color: var(--color-danger);
    }
  `,
})
export class ShopOrderTotalsComponent {
  readonly services = input<readonly CartLine[]>([]);
  readonly servicesLength = input(0);

  protected readonly cartStateService = inject(CartStateService);
  protected readonly orderCartStateService = inject(OrderCartStateService);
  protected readonly $isRefused = computed(() => !!this.cartStateService.calcedCart.errorMessages?.length);
}
