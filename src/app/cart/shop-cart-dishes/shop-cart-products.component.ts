/*
 * Lists the paid rows with picture, price, quantity and modifiers. Rows come in from the parent;
 * the quantity is changed through the incrementer, which gets the row itself, and not by a method
 * here. A promotional product shows its quantity as plain text, so it can't be changed from this
 * list. The name leads to the product, except for a kit, where it is plain text.
 */
import { Component, inject, input } from '@angular/core';
import type { CartRow } from '../../core/api/records/cart';
import { CartAddSource } from '../../core/codes/cart-add-source';
import { quantityText } from '../../core/texts/numbers';
import { PricePipe } from '../../core/texts/price.pipe';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { ProductQuantityIncrementerComponent } from '../../catalogue/product-quantity-incrementer/product-quantity-incrementer.component';
import { CartStateService } from '../../state/cart/cart-state.service';
import { ProductImagePipe } from '../../state/shop-cart/product-image.pipe';
import { ProductPricePipe } from '../../state/shop-cart/product-price.pipe';
import { ShopCartUtilsService } from '../../state/shop-cart/shop-cart-utils.service';
import { LibraryFunctionService } from '../../state/library/library-function.service';
import { ProductModifiersPipe } from '../product-modifiers.pipe';

/** What the customer has chosen and pays for. */
@Component({
  selector: 'app-shop-cart-products',
  imports: [
    PricePipe,
    ProductImagePipe,
    ProductModifiersPipe,
    ProductPricePipe,
    ProductQuantityIncrementerComponent,
    VarTextPipe,
  ],
  template: `
    <ul class="card">
      @for (row of items(); track keyOf(row)) {
        @let product = row.product;
        <li class="cart-line" animate.leave="leaving">
          <span
            class="cart-line-picture"
            [class.whole]="isContainImageDisplay()"
            [style.background-image]="product | getProductImage"
          ></span>
          <div class="cart-line-text">
            <h2>
              @if (libraryFunctionService.checkKit(row)) {
                {{ product.name }}
              } @else {
                <button type="button" (click)="shopCartUtilsService.goToProduct(row)">
                  {{ product.name }}
                </button>
              }
            </h2>
            <div class="cart-line-buy">
              <p class="price" [class.renewing]="cartStateService.loading && product.amount === undefined">
                {{ row | getProductPrice | price }}
              </p>
              @if (product.is_promotional) {
                <p>
                  {{ quantityText(row.count) }} {{ product.unit || ('global.productUnitLabel' | var_text) }}
                </p>
              } @else {
                <app-product-quantity-incrementer
                  [productRow]="row"
                  [productCount]="row.count - (row.presents ?? 0)"
                  [cartAddSource]="addSource"
                />
              }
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
export class ShopCartProductsComponent {
  /**
   * A row's count includes its presents, so the incrementer gets the difference: with count 3 and
   * presents 1 it shows 2. The parent leaves out rows where nothing would remain.
   */
  readonly items = input<readonly CartRow[]>([]);
  readonly isContainImageDisplay = input(false);

  /**
   * While the cart is loading, a price is marked as renewing if its product has no amount yet.
   */
  protected readonly cartStateService = inject(CartStateService);
  protected readonly libraryFunctionService = inject(LibraryFunctionService);
  protected readonly shopCartUtilsService = inject(ShopCartUtilsService);
  /**
   * A template reaches only members of its class, so the imported function and the enum value
   * below are kept as fields.
   */
  protected readonly quantityText = quantityText;
  protected readonly addSource = CartAddSource.CATALOGUE_DEFAULT;

  /**
   * Tells apart rows of one product that differ in promo code or feature. A missing part becomes
   * an empty place: id 7 without a promo and with the feature usual gives "7,,usual". Count and
   * price stay out of the key, so a new quantity updates the line in place instead of replacing
   * it, which would play the leaving animation.
   */
  protected keyOf({ product, feature }: CartRow): string {
    return [product.id, product.promo_id, feature.feature_id].join();
  }
}
