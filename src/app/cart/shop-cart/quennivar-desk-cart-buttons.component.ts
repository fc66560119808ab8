/*
 * Shows the way back to the shop and, unless the cart is empty, the way on to the order. Both taps
 * go straight to the shared cart helper, and the parent decides through two inputs what is
 * offered.
 */
import { Component, inject, input } from '@angular/core';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { ShopCartUtilsService } from '../../state/shop-cart/shop-cart-utils.service';

/** From the short cart of a table to the order, or to what the friends want besides. */
@Component({
  selector: 'app-quennivar-rd-cart-buttons',
  imports: [VarTextPipe],
  template: `
    <button type="button" class="button" (click)="shopCartUtilsService.goToShop()">
      <span class="app-icon app-icon-dinner" aria-hidden="true"></span>
      {{ 'waiter.cart.addToOrderLabel' | var_text }}
    </button>
    @if (!isCartEmpty()) {
      <button
        type="button"
        class="button button-main"
        [disabled]="disabled()"
        (click)="shopCartUtilsService.goToShopOrder()"
      >
        <span class="app-icon app-icon-cocktail" aria-hidden="true"></span>
        {{ 'waiter.cart.placeOrderLabel' | var_text }}
      </button>
    }
  `,
  host: { class: 'sheet-footer' },
})
export class QuennivarDeskCartButtonsComponent {
  readonly isCartEmpty = input(false);
  /**
   * Blocks just the button that places the order; more can still be added meanwhile.
   */
  readonly disabled = input(false);
  protected readonly shopCartUtilsService = inject(ShopCartUtilsService);
}
