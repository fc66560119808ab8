import { Component, DestroyRef, computed, effect, inject, input, output, signal } from '@angular/core';
import type { ProductRow } from '../../core/api/records/product';
import { CartAddSource } from '../../core/codes/cart-add-source';
import { AlertService } from '../../core/overlay/alert.service';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { OrderCartStateService } from '../../state/order-cart/order-cart-state.service';
import { ShopCartStateService } from '../../state/shop-cart/shop-cart-state.service';
import { ShopProductComponent } from '../shop-product/shop-product.component';

/** A row of products of which the backend has told no more than a slide shows. */
@Component({
  selector: 'app-suggested-products',
  imports: [ShopProductComponent],
  template: `
    @for (row of $rows(); track row.product.id) {
      <app-shop-product
        viewType="small"
        [productRow]="row"
        [completeRow]="completeRow"
        [cartAddSource]="cartAddSource()"
        (addEvent)="addEvent.emit()"
      />
    }
  `,
  host: { class: 'slides' },
})
export class SuggestedProductsComponent {
  /** They hold no more than a tile shows: only the whole menu has the rest. */
  readonly products = input.required<readonly ProductRow[]>();
  readonly cartAddSource = input<CartAddSource>(CartAddSource.CATALOGUE_DEFAULT);
  readonly addEvent = output<void>();

  private readonly alertService = inject(AlertService);
  private readonly shopCartStateService = inject(ShopCartStateService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly orderCartStateService = inject(OrderCartStateService);
  private readonly variablesStateService = inject(VariablesStateService);

  /** However often it is suggested, a product stands here once. */
  private readonly $suggested = computed(() => new Map(this.products().map((row) => [row.product.id, row])));
  /** The products with all they have: only once somebody wants one of them. */
  private readonly $found = signal<ReadonlyMap<string, ProductRow>>(new Map());
  protected readonly $rows = computed(() =>
    [...this.$suggested().values()].map((row) => this.findKnown(row)).filter(({ name }) => name),
  );

  constructor() {
    effect(() => {
      // Some tills name their suggestions by their ids alone.
      if ([...this.$suggested().values()].some(({ name }) => !name)) void this.findProducts();
    });
  }

  protected readonly completeRow = async ({
    product: { id },
  }: ProductRow): Promise<ProductRow | undefined> => {
    if (!this.$found().has(id) && !(await this.findProducts())) return undefined;
    const row = this.$found().get(id);
    if (!row)
      await this.alertService.error(this.variablesStateService.getVariable('shop.product.notFoundError'));
    return row;
  };

  private findKnown(row: ProductRow): ProductRow {
    const { id } = row.product;
    const product = this.orderCartStateService.products[id]?.product ?? row.product;
    return this.$found().get(id) ?? { product, name: row.name || (product.name ?? '') };
  }

  private async findProducts(): Promise<boolean> {
    try {
      const rows = await this.shopCartStateService.loadProducts(this.destroyRef);
      const found = rows.flatMap(({ name, product }) => {
        const suggested = this.$suggested().get(product.id);
        if (!suggested) return [];
        const { recommend_slider_id } = suggested.product;
        return [[product.id, { name, product: { ...product, recommend_slider_id } }] as const];
      });
      this.$found.set(new Map(found));
      return true;
    } catch {
      // The customer has read of the failure.
      return false;
    }
  }
}
