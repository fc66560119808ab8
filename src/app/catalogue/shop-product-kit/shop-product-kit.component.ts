/*
 * Lists the groups of a combo with the product standing in each, and emits the whole combination
 * whenever it changes. The choice lives in two signals: one holds a product or null by group id,
 * the other holds modifiers by product object. Choosing in the sheet writes the first, choosing
 * modifiers below a product writes the second, and one effect joins both into the emitted value.
 */
import { Component, computed, effect, inject, input, linkedSignal, output, signal } from '@angular/core';
import type { KitGroup, ModifierSelection, ProductModel } from '../../core/api/records/product';
import { NavigationService } from '../../core/navigation/navigation.service';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import type { KitItems } from '../../state/modifiers/kit-selection';
import { ShopModifiersUtilsService } from '../../state/modifiers/shop-modifiers-utils.service';
import { ShopProductKitItemComponent } from '../shop-product-kit-item/shop-product-kit-item.component';
import { ShopProductModifiersComponent } from '../shop-product-modifiers/shop-product-modifiers.component';

/** What a combo consists of, for a customer who has come to it by its own card. */
@Component({
  selector: 'app-shop-product-kit',
  imports: [ShopProductKitItemComponent, ShopProductModifiersComponent, VarTextPipe],
  template: `
    @for (group of $groups(); track group.id) {
      @let item = $groupsValue()[group.id];
      <app-shop-product-kit-item
        [product]="item"
        [label]="group.name"
        [buttonLabel]="'global.changeLabel' | var_text"
        (buttonClick)="onProductChange(group)"
      />
      @if (item?.modifiers) {
        <app-shop-product-modifiers
          [isFromKit]="true"
          [product]="item"
          [comboProductId]="product().id"
          [groupId]="group.id"
          (changeEvent)="onModifiersChange(group, $event.modifiers)"
        />
      }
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

  private readonly shopModifiersUtilsService = inject(ShopModifiersUtilsService);
  private readonly navigationService = inject(NavigationService);

  /**
   * Required groups come first. The sort is stable, so groups of the same kind keep their order,
   * and `toSorted` works on a copy, so the product's own list stays untouched. An optional drink
   * before a required first course becomes first course, drink.
   */
  protected readonly $groups = computed(() =>
    (this.product().kit?.groups ?? []).toSorted((a, b) => Number(!!b.required) - Number(!!a.required)),
  );
  /**
   * Can be written like a signal, but starts over when the product changes, which drops what was
   * picked for the former one.
   */
  protected readonly $groupsValue = linkedSignal<KitItems>(() => {
    const inCart = this.shopModifiersUtilsService.getKitItemsForProduct(this.product());
    // What the cart holds for a group wins. Otherwise a required group takes its first item and an
    // optional one null; a required group without items gets null as well, never `undefined`.
    return Object.fromEntries(
      this.$groups().map(({ id, required, items }) => [
        id,
        inCart[id] ?? (required ? (items.at(0) ?? null) : null),
      ]),
    );
  });

  /** Modifiers are chosen below the products here, since this sheet can't open a second one of its kind. */
  private readonly $chosenModifiers = signal<ReadonlyMap<ProductModel, ModifierSelection>>(new Map());

  constructor() {
    // The effect first runs when the inputs are set, so the required `product` can be read
    // although this is the constructor.
    effect(() => {
      const chosen = this.$chosenModifiers();
      // Modifiers are laid over a copy. The objects in `$groupsValue` are the keys of the map, so
      // replacing them there would make `chosen.has` miss them.
      this.change.emit(
        mapItems(this.$groupsValue(), (item) =>
          chosen.has(item) ? { ...item, comboModifiers: chosen.get(item) } : item,
        ),
      );
    });
  }

  protected onModifiersChange({ id }: KitGroup, modifiers: ModifierSelection): void {
    const item = this.$groupsValue()[id];
    // Sets into a new map, since a signal given the same map again would see no change and the
    // effect would not run.
    if (item) this.$chosenModifiers.update((chosen) => new Map(chosen).set(item, modifiers));
  }

  protected async onProductChange({ id, name, items, required }: KitGroup): Promise<void> {
    // The sheet gets the very object from `$groupsValue`. When it hands that back for a required
    // group, the modifiers chosen for it are still found.
    const result = await this.navigationService.openShopProductKitSelectModal<{
      product: ProductModel | null;
    }>({
      products: items,
      selectedProduct: this.$groupsValue()[id],
      required: !!required,
      heading: name,
    });
    const product = result?.product;
    // `undefined` means that the sheet was just closed; null empties the group.
    if (product !== undefined) this.$groupsValue.update((value) => ({ ...value, [id]: product }));
  }
}

/**
 * Changes the products and keeps the empty groups: null stays null under its id, so a listener
 * still sees each group.
 */
function mapItems<To>(items: KitItems, change: (item: ProductModel) => To): Record<string, To | null> {
  return Object.fromEntries(Object.entries(items).map(([id, item]) => [id, item && change(item)]));
}
