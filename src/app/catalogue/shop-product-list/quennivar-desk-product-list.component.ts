/*
 * Draws products as rows with a price and puts one into the cart with a tap. Sold-out rows are
 * disabled. A tap on another row is checked first for something to choose, which opens the
 * product's modal, and then for stock, which may end in an error; only after both does it add the
 * product and show a popover. One flag guards the whole way, so the list handles one tap at a
 * time.
 */
import { Component, inject, input } from '@angular/core';
import type { ProductRow } from '../../core/api/records/product';
import { CartAddSource } from '../../core/codes/cart-add-source';
import { PricePipe } from '../../core/texts/price.pipe';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { TablePopoverService } from '../../order-options/table/table-popover.service';
import { OrderService } from '../../state/order/order.service';
import { CatalogUtilsService } from '../../state/products/catalog-utils.service';
import { isSoldOut } from '../../state/products/product-rules';
import { ShopCartStateService } from '../../state/shop-cart/shop-cart-state.service';

/** A short list for guests at a table: a tap on a line puts it into the cart, or asks what the kitchen has to know. */
@Component({
  selector: 'app-quennivar-rd-product-list',
  imports: [PricePipe, VarTextPipe],
  template: `
    <ul class="card">
      @for (row of productList(); track row.product.id) {
        @let product = row.product;
        <li>
          <button
            type="button"
            class="row"
            [class.row-link]="!isSoldOut(row)"
            [disabled]="isSoldOut(row)"
            (click)="addToCart(row)"
          >
            <span class="row-text">
              {{ product.name }}
              @if (isSoldOut(row)) {
                <small>{{ 'shop.product.unAvailableMessage' | var_text }}</small>
              }
            </span>
            <span class="price">
              @if (product.quantity_min) {
                <small>{{ 'shop.productList.regDesk.priceTitle' | var_text }}</small>
              }
              @if (product.price) {
                {{ product.price | price }}
              }
            </span>
          </button>
        </li>
      }
    </ul>
  `,
})
export class QuennivarDeskProductListComponent {
  readonly productList = input<readonly ProductRow[]>([]);

  private readonly shopCartStateService = inject(ShopCartStateService);
  private readonly orderService = inject(OrderService);
  private readonly tablePopoverService = inject(TablePopoverService);
  private readonly catalogUtilsService = inject(CatalogUtilsService);
  /**
   * Shared by all rows: while one product is being added, a tap on another is dropped, not queued.
   * The template doesn't read it, so a plain field is enough.
   */
  private isAdding = false;
  protected readonly isSoldOut = isSoldOut;

  protected async addToCart(row: ProductRow): Promise<void> {
    const { product } = row;
    if (this.isAdding) return;
    this.isAdding = true;
    try {
      // One truthy characteristic is enough to ask the guest first.
      if (Object.values(this.catalogUtilsService.getProductCharacteristics(row)).some(Boolean)) {
        // The `await` matters: with a bare `return` the `finally` block would free the list before
        // the modal's promise has settled.
        return await this.catalogUtilsService.openProductModal({
          productRow: row,
          cartAddSource: CartAddSource.CATALOGUE_DEFAULT,
        });
      }
      // The count is what the cart holds before this tap. With 1 in stock and 1 in the cart, the
      // guest gets the error and nothing is added.
      if (
        !this.catalogUtilsService.hasEnoughStockCount(
          product,
          this.shopCartStateService.countProduct(product.id),
        )
      ) {
        return await this.catalogUtilsService.showStockCountError();
      }
      // Has to finish before the product is added. If it fails, the cart stays as it was.
      await this.orderService.prepareCartData(row);
      this.shopCartStateService.handleAddItem({ product });
      // Not awaited, so the popover needn't wait for the cart to be calculated.
      void this.shopCartStateService.remoteCalcCart();
      await this.tablePopoverService.show('addToCart', product.name);
    } finally {
      // Runs after the early returns and after errors too; otherwise one failed tap would leave
      // the list deaf to the next ones.
      this.isAdding = false;
    }
  }
}
