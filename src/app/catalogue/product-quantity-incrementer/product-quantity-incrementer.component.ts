import { Component, ElementRef, computed, inject, input, viewChild } from '@angular/core';
import type { ProductFeature, ProductModel } from '../../core/api/records/product';
import type { CartAddSource } from '../../core/codes/cart-add-source';
import { quantityText } from '../../core/texts/numbers';
import { toPlainText } from '../../core/texts/plain-text.pipe';
import { roundToHundredths } from '../../state/library/round';
import { CatalogUtilsService } from '../../state/products/catalog-utils.service';
import { isCountedByWeight, isSoldOut, stepOf } from '../../state/products/product-rules';
import { ShopCartUtilsService } from '../../state/shop-cart/shop-cart-utils.service';
import { DoubleTapDirective } from '../double-tap.directive';

/** How much of a product is in the cart, with a tap for one step more or less. */
@Component({
  selector: 'app-product-quantity-incrementer',
  imports: [DoubleTapDirective],
  templateUrl: './product-quantity-incrementer.component.html',
  styles: `
    :host {
      display: block;
    }

    .counter {
      width: 100%;
      min-width: 0;
      min-height: var(--touch);
    }

    // In a narrow tile the number comes first, and the buttons share what it leaves them.
    .icon-button {
      flex: 0 1 var(--touch);
      min-width: 0;
    }

    output {
      flex: 1 0 auto;
      text-align: center;
      white-space: nowrap;
    }

    // A tap leads to the product, where its sizes are.
    .sizes {
      display: flex;
      align-items: center;
      justify-content: center;
      gap: var(--space-4);
      flex-shrink: 1;
      font-size: var(--text-s);
      white-space: normal;
      cursor: pointer;
    }
  `,
  // The counter replaces a tile's plus: the focus that was there goes on to the counter's own.
  host: { '(focus)': 'plus()?.nativeElement.focus({ preventScroll: true })' },
})
export class ProductQuantityIncrementerComponent {
  /** A row of the catalogue or of the cart, which also names the variant. */
  readonly productRow = input.required<{ product: ProductModel; feature?: ProductFeature }>();
  /** A product with sizes: a tap can't tell which one to add, so this shows the count of all and leads to them. */
  readonly hasChildren = input(false);
  readonly productCount = input(0);
  readonly cartAddSource = input.required<CartAddSource>();
  /** Outside tools know the plus of a wide tile by another place. */
  readonly plusLocation = input('cart');

  protected readonly plus = viewChild<ElementRef<HTMLElement>>('plus');
  private readonly shopCartUtilsService = inject(ShopCartUtilsService);
  private readonly catalogUtilsService = inject(CatalogUtilsService);

  protected readonly $product = computed(() => this.productRow().product);
  protected readonly $name = computed(() => toPlainText(this.$product().name));
  protected readonly $isLastStep = computed(() => {
    const rest = roundToHundredths(this.productCount() - stepOf(this.$product()));
    return rest <= 0 || rest < (this.$product().quantity_min ?? 0);
  });
  protected readonly $text = computed(() => {
    const product = this.$product();
    const count = quantityText(this.productCount());
    // Each size may weigh something else.
    if (this.hasChildren()) return count;
    if (isCountedByWeight(product))
      return this.catalogUtilsService.getWeightCount(product, this.productCount());
    return product.unit && product.unit !== 'шт' ? `${count} ${product.unit}` : count;
  });
  protected readonly $isInStock = computed(() =>
    this.catalogUtilsService.hasEnoughStockCount(this.$product(), this.productCount()),
  );
  protected readonly $hasOneMore = computed(() => !isSoldOut(this.productRow()) && this.$isInStock());

  protected onDecreaseItemCount(event: Event): void {
    event.stopPropagation();
    if (!this.$product().is_promotional) this.shopCartUtilsService.decreaseItemCount(this.productRow());
  }

  protected onIncreaseItemCount(event: Event): void {
    event.stopPropagation();
    if (this.$product().is_promotional || !this.$hasOneMore()) return;
    this.shopCartUtilsService.increaseItemCount(this.productRow(), this.cartAddSource());
  }

  protected onDblClickAddProductToCart(): void {
    if (!this.$isInStock()) void this.catalogUtilsService.showStockCountError();
  }
}
