import { Component, inject, input, output } from '@angular/core';
import { PricePipe } from '../../core/texts/price.pipe';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { CartStateService } from '../../state/cart/cart-state.service';

/** The one way on from the cart and from the checkout, with what the order costs. */
@Component({
  selector: 'app-shop-order-footer',
  imports: [PricePipe, VarTextPipe],
  template: `
    @let sum = cartStateService.calcedCart.paymentAmount;
    <button
      type="button"
      class="button button-main"
      [class.sum-button]="!isAddOrderAllow()"
      [disabled]="disabled()"
      [attr.aria-busy]="isWaiting()"
      (click)="placeOrderEvent.emit()"
    >
      @if (isWaiting()) {
        <span class="wait"></span>
      } @else if (!isAddOrderAllow()) {
        <span class="app-icon app-icon-shop-cart" aria-hidden="true"></span>
      }
      {{ 'shop.cart.checkoutLabel' | var_text }}
      @if (!isAddOrderAllow() && sum !== undefined) {
        <b [class.renewing]="cartStateService.loading">{{ sum | price }}</b>
      }
    </button>
    @if (!isAddOrderAllow()) {
      <output class="unseen">
        @if (sum !== undefined) {
          {{ 'shop.cart.total.totalAmount' | var_text }} {{ sum | price }}
        }
      </output>
    }
  `,
  host: { class: 'sheet-footer' },
})
export class ShopOrderFooterComponent {
  readonly disabled = input(false);
  /** The tap counts once the price and all else that the order needs have come. */
  readonly isWaiting = input(false);
  /** What guests add to the order of their table is paid for with the rest of it. */
  readonly isAddOrderAllow = input(false);
  readonly placeOrderEvent = output();

  protected readonly cartStateService = inject(CartStateService);
}
