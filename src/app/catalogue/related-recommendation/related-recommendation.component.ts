import { Component, DestroyRef, computed, inject, signal } from '@angular/core';
import type { ProductRow } from '../../core/api/records/product';
import { BlockActionCode } from '../../core/start/block-action-code';
import { AlertService } from '../../core/overlay/alert.service';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import type { MainPageSlide } from '../../state/main-page/main-page.records';
import { OrderCartStateService } from '../../state/order-cart/order-cart-state.service';
import { ProductFactoryService } from '../../state/products/product-factory.service';
import { ProductInfoStateService } from '../../state/products/product-info-state.service';
import { ShopCartStateService } from '../../state/shop-cart/shop-cart-state.service';
import { ShopProductComponent } from '../shop-product/shop-product.component';

/** What others take with the product. */
@Component({
  selector: 'app-related-recommendation',
  imports: [ShopProductComponent],
  template: `
    @if ($rows().length) {
      <h3>{{ $recommendations().title }}:</h3>
      <div class="slides">
        @for (row of $rows(); track row.product.id) {
          <app-shop-product viewType="small" [productRow]="row" [completeRow]="completeRow" />
        }
      </div>
    }
  `,
  styles: `
    .slides {
      margin: 0 calc(-1 * var(--space-16));
    }
  `,
})
export class RelatedRecommendationComponent {
  private readonly alerts = inject(AlertService);
  private readonly cart = inject(ShopCartStateService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly factory = inject(ProductFactoryService);
  private readonly orderCart = inject(OrderCartStateService);
  private readonly texts = inject(VariablesStateService);

  protected readonly $recommendations = inject(ProductInfoStateService).$recommendations;
  /** The products themselves, which take a whole menu to find: only once somebody wants one of them. */
  private readonly $found = signal<ReadonlyMap<string, ProductRow>>(new Map());
  protected readonly $rows = computed(() => {
    const slides = this.$recommendations().block?.slider_content ?? [];
    const rows = slides
      .filter(({ action_code }) => action_code === BlockActionCode.SHOP_PRODUCT)
      .map((slide) => this.toRow(slide));
    // However often it is suggested, a product stands here once.
    return [...new Map(rows.map((row) => [row.product.id, row])).values()];
  });

  protected readonly completeRow = async ({
    product: { id },
  }: ProductRow): Promise<ProductRow | undefined> => {
    if (!this.$found().has(id) && !(await this.findProducts())) return undefined;
    const row = this.$found().get(id);
    if (!row) await this.alerts.error(this.texts.getVariable('shop.product.notFoundError'));
    return row;
  };

  private toRow({ action_params: id = '', name = '', price, file }: MainPageSlide): ProductRow {
    const product = this.orderCart.$products()[id]?.product ?? { id, name, price, image_url: file };
    return this.$found().get(id) ?? { product, name };
  }

  private async findProducts(): Promise<boolean> {
    try {
      const categories = await this.cart.loadProducts(this.destroyRef);
      const products = Object.values(categories ?? {}).flatMap(({ products = {} }) =>
        Object.values(products),
      );
      const suggested = new Set(this.$rows().map(({ product }) => product.id));
      const found = products.filter(({ id }) => suggested.has(id));
      this.$found.set(new Map(found.map((product) => [product.id, this.factory.getProductRow(product)])));
      return true;
    } catch {
      // The customer has been told.
      return false;
    }
  }
}
