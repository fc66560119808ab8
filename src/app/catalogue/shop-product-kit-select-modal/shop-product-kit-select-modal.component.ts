/*
 * Offers the products a combo group can hold and closes with `{ product }` after one tap. The
 * chosen one is recognised by id and not by reference, since it may be a copy that carries
 * modifiers. The opener reads a product as the new choice and null as an emptied group.
 */
import { Component, inject, input } from '@angular/core';
import type { ProductModel } from '../../core/api/records/product';
import { NavigationService } from '../../core/navigation/navigation.service';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { ShopProductKitItemComponent } from '../shop-product-kit-item/shop-product-kit-item.component';

/** What a part of a combo can be. One tap chooses, and takes back what may be left out. */
@Component({
  selector: 'app-shop-product-kit-select-modal',
  imports: [SheetComponent, ShopProductKitItemComponent, VarTextPipe],
  template: `
    <app-sheet [heading]="heading()">
      <div class="product-grid">
        @for (item of products(); track item.id) {
          @let isSelected = item.id === selectedProduct()?.id;
          <app-shop-product-kit-item
            view="vertical"
            [product]="item"
            [selected]="isSelected"
            [buttonLabel]="getButtonLabel(isSelected) | var_text"
            (buttonClick)="onSelect(item, isSelected)"
          />
        }
      </div>
    </app-sheet>
  `,
})
export class ShopProductKitSelectModalComponent {
  readonly products = input.required<ProductModel[]>();
  readonly selectedProduct = input<ProductModel | null>(null);
  readonly required = input(false);
  readonly heading = input('');

  private readonly navigationService = inject(NavigationService);

  /**
   * Gives keys, which the `var_text` pipe in the template turns into words. Only a chosen product
   * that may be left out gets the cancel label.
   */
  protected getButtonLabel(isSelected: boolean): string {
    if (!isSelected) return 'global.selectLabel';
    return this.required() ? 'global.selectLabelVar1' : 'global.cancelLabelVar1';
  }

  protected onSelect(item: ProductModel, isSelected: boolean): void {
    // For a tap on what is chosen already. A required group gets back the very object that came
    // in, with its `comboModifiers`, where the plain `item` of the list would lose them; an
    // optional group gets null.
    const kept = this.required() ? this.selectedProduct() : null;
    void this.navigationService.closeModal({ product: isSelected ? kept : item });
  }
}
