/*
 * Lets one product be picked for a group of a combo, and hands it over only when the choice is
 * confirmed. Until then the choice lives in a local signal that starts from the product passed in.
 * A product without modifiers is chosen at once; one with modifiers opens the product sheet first,
 * and takes the place of the earlier choice only if a selection comes back.
 */
import { Component, inject, input, linkedSignal } from '@angular/core';
import type { KitGroup, ModifierSelection, ProductModel } from '../../core/api/records/product';
import type { CartAddSource } from '../../core/codes/cart-add-source';
import { NavigationService } from '../../core/navigation/navigation.service';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { PlainTextPipe } from '../../core/texts/plain-text.pipe';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { CutTextPipe } from '../../state/library/cut-text.pipe';
import { CatalogUtilsService } from '../../state/products/catalog-utils.service';
import { ShopProductKitItemComponent } from '../shop-product-kit-item/shop-product-kit-item.component';

/** What can fill a group of a combo. Closes with the chosen product, which carries what was chosen for it. */
@Component({
  selector: 'app-shop-product-view-combo-item',
  imports: [CutTextPipe, PlainTextPipe, SheetComponent, ShopProductKitItemComponent, VarTextPipe],
  templateUrl: './shop-product-view-combo-item.modal.html',
})
export class ShopProductViewComboItemModal {
  readonly group = input.required<KitGroup>();
  readonly selectedProduct = input<ProductModel | null>(null);
  readonly comboProductId = input.required<string>();
  readonly cartAddSource = input.required<CartAddSource>();

  private readonly navigationService = inject(NavigationService);
  protected readonly isColumn = inject(CatalogUtilsService).getViewType() === 'column';
  /**
   * Can be written by taps, and starts over if another selected product is passed in.
   */
  protected readonly $chosen = linkedSignal(() => this.selectedProduct());

  /** A tap on the product that is chosen already opens its modifiers again. */
  protected async chooseProduct(item: ProductModel): Promise<void> {
    // Only an absent modifiers object skips the sheet; one with empty lists still opens it.
    if (!item.modifiers) {
      this.$chosen.set(item);
      return;
    }
    const comboModifiers = await this.chooseModifiers(item);
    // Built from the item itself and not from the copy made for the sheet, so the forced is_active
    // does not travel into the combo.
    if (comboModifiers) this.$chosen.set({ ...item, comboModifiers });
  }

  /**
   * With nothing chosen this closes with null, which the combo sheet takes as no change.
   */
  protected submitChoose(): void {
    void this.navigationService.closeModal(this.$chosen());
  }

  /**
   * Earlier modifiers are passed on only if this very product is the chosen one, since those of
   * another dish would not fit.
   */
  private async chooseModifiers(product: ProductModel): Promise<ModifierSelection | null> {
    const chosen = this.$chosen();
    const selection = await this.navigationService.openShopProductViewModal<ModifierSelection>({
      product: {
        ...product,
        // Some dishes are sold in combos only, and are not active by themselves.
        is_active: true,
        comboModifiers: chosen?.id === product.id ? chosen.comboModifiers : undefined,
      },
      fromKit: true,
      fromCart: true,
      comboProductId: this.comboProductId(),
      groupId: this.group().id,
      cartAddSource: this.cartAddSource(),
    });
    // One part is enough, even an empty one: { single: {} } is a selection, while {} and undefined
    // become null.
    return selection?.single || selection?.groups ? selection : null;
  }
}
