/*
 * Takes rows the customer can't get out of the cart, either one at a time or all together. Both
 * ways meet in one private method, which removes each row with its full count and then asks for a
 * single recalculation. The rows come from the parent, so the list shrinks when the parent passes
 * a new one.
 */
import { Component, computed, inject, input } from '@angular/core';
import type { CartRow } from '../../core/api/records/cart';
import { CartAddSource } from '../../core/codes/cart-add-source';
import { PricePipe } from '../../core/texts/price.pipe';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { ProductQuantityIncrementerComponent } from '../../catalogue/product-quantity-incrementer/product-quantity-incrementer.component';
import { CatalogUtilsService } from '../../state/products/catalog-utils.service';
import { isShortOfStock } from '../../state/shop-cart/is-short-of-stock';
import { ProductImagePipe } from '../../state/shop-cart/product-image.pipe';
import { ProductPricePipe } from '../../state/shop-cart/product-price.pipe';
import { ShopCartStateService } from '../../state/shop-cart/shop-cart-state.service';
import { ProductModifiersPipe } from '../product-modifiers.pipe';

/** What the customer has chosen and cannot get, with the reason and a way out. */
@Component({
  selector: 'app-shop-cart-inactive-products',
  imports: [
    PricePipe,
    ProductImagePipe,
    ProductModifiersPipe,
    ProductPricePipe,
    ProductQuantityIncrementerComponent,
    VarTextPipe,
  ],
  templateUrl: './shop-cart-inactive-products.component.html',
  styleUrl: './shop-cart-inactive-products.component.scss',
})
export class ShopCartInactiveProductsComponent {
  readonly inactiveProducts = input<readonly CartRow[]>([]);
  readonly imageSize = input<'contain' | 'cover'>('contain');

  protected readonly catalogUtilsService = inject(CatalogUtilsService);
  private readonly shopCartStateService = inject(ShopCartStateService);
  protected readonly addSource = CartAddSource.CATALOGUE_DEFAULT;
  protected readonly isShortOfStock = isShortOfStock;
  /**
   * One promotional row among the others is enough to make this true.
   */
  protected readonly $hasPromotionalProducts = computed(() =>
    this.inactiveProducts().some(({ product }) => product.is_promotional),
  );

  protected clearInactive(): void {
    this.removeAll(this.inactiveProducts());
  }

  /**
   * Removes the row completely, not one piece of it: with a count of 2.5, all 2.5 go.
   */
  protected decreaseItemCountAll(item: CartRow): void {
    this.removeAll([item]);
  }

  private removeAll(items: readonly CartRow[]): void {
    for (const { product, feature, count } of items) {
      this.shopCartStateService.remove({ product, feature, count });
    }
    // Stands after the loop, so that three removed rows cost one recalculation and not three, and
    // none is asked for with half of the rows still in the cart.
    void this.shopCartStateService.remoteCalcCart(true);
  }
}
