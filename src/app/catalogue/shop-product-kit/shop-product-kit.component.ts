import { Component, computed, effect, inject, input, linkedSignal, output } from '@angular/core';
import type { KitGroup, ProductData, ProductModel } from '../../core/api/records/product';
import { NavigationService } from '../../core/navigation/navigation.service';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import type { KitItems } from '../../state/modifiers/kit-selection';
import { ShopModifiersUtilsService } from '../../state/modifiers/shop-modifiers-utils.service';
import { ShopProductKitItemComponent } from '../shop-product-kit-item/shop-product-kit-item.component';

/** What a combo consists of, for a customer who has come to it by its own card. */
@Component({
  selector: 'app-shop-product-kit',
  imports: [ShopProductKitItemComponent, VarTextPipe],
  template: `
    @for (group of $groups(); track group.id) {
      <app-shop-product-kit-item
        [product]="$groupsValue()[group.id]"
        [label]="group.name"
        [buttonLabel]="'global.changeLabel' | var_text"
        (buttonClick)="onProductChange(group)"
      />
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-12);
    }
  `,
})
export class ShopProductKitComponent {
  readonly product = input.required<ProductModel>();
  /** Comes once with what the combo starts with, and then with each change. */
  readonly change = output<KitItems>();

  private readonly modifiers = inject(ShopModifiersUtilsService);
  private readonly navigation = inject(NavigationService);

  protected readonly $groups = computed(() =>
    (this.product().kit?.groups ?? []).toSorted((a, b) => Number(!!b.required) - Number(!!a.required)),
  );
  protected readonly $groupsValue = linkedSignal<KitItems>(() => {
    const inCart = this.modifiers.getKitItemsForProduct(this.product());
    return Object.fromEntries(
      this.$groups().map(({ id, required, items }) => [
        id,
        inCart[id] ?? (required ? (items.at(0) ?? null) : null),
      ]),
    );
  });

  constructor() {
    effect(() => this.change.emit(this.$groupsValue()));
  }

  protected async onProductChange({ id, name, items, required }: KitGroup): Promise<void> {
    const result = await this.navigation.openShopProductKitSelectModal<{ product: ProductData | null }>({
      products: items,
      selectedProduct: this.$groupsValue()[id],
      required: !!required,
      heading: name,
    });
    const product = result?.product;
    // Nothing was chosen when the sheet just closed, while null empties the group.
    if (product !== undefined) this.$groupsValue.update((value) => ({ ...value, [id]: product }));
  }
}
