/*
 * Lists cart rows with name, price, a quantity control and the chosen modifiers. It changes
 * nothing itself: rows come from the parent, and the quantity control gets the row along with its
 * count. A price is shown when the amount is not zero, with a small title before it if the product
 * has a minimum quantity. A row without modifiers gets no note, since the pipe then returns an
 * empty text.
 */
import { Component, inject, input } from '@angular/core';
import type { CartRow } from '../../core/api/records/cart';
import { CartAddSource } from '../../core/codes/cart-add-source';
import { PricePipe } from '../../core/texts/price.pipe';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { ProductQuantityIncrementerComponent } from '../../catalogue/product-quantity-incrementer/product-quantity-incrementer.component';
import { CartStateService } from '../../state/cart/cart-state.service';
import { ProductModifiersPipe } from '../product-modifiers.pipe';

/** The round that is about to be ordered: names and numbers, no pictures. */
@Component({
  selector: 'app-quennivar-rd-cart',
  imports: [PricePipe, ProductModifiersPipe, ProductQuantityIncrementerComponent, VarTextPipe],
  template: `
    <ul class="card">
      @for (row of productList(); track row.product.id + row.feature.feature_id) {
        @let product = row.product;
        <li class="cart-line" animate.leave="leaving">
          <div class="cart-line-text">
            <h2>{{ product.name }}</h2>
            <div class="cart-line-buy">
              @if (product.amount) {
                <p class="price" [class.renewing]="cartStateService.loading">
                  @if (product.quantity_min) {
                    <small>{{ 'waiter.cart.priceTitle' | var_text }}</small>
                  }
                  {{ product.amount | price }}
                </p>
              }
              <app-product-quantity-incrementer
                [productRow]="row"
                [productCount]="row.count"
                [cartAddSource]="addSource"
              />
            </div>
            @if (row | getProductModifiers; as modifiers) {
              <p class="cart-line-note">{{ modifiers }}</p>
            }
          </div>
        </li>
      }
    </ul>
  `,
})
export class QuennivarDeskCartComponent {
  /**
   * Empty until the parent passes rows, which draws a list without lines.
   */
  readonly productList = input<readonly CartRow[]>([]);

  /**
   * While the cart is loading, the old price stays in place and is marked as renewing.
   */
  protected readonly cartStateService = inject(CartStateService);
  /**
   * Held as a field because the template can reach members of the class but not imported
   * constants.
   */
  protected readonly addSource = CartAddSource.CATALOGUE_DEFAULT;
}
