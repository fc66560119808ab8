/*
 * Shows one product of a combo, or placeholder words where none is chosen, and reports a tap
 * together with that product. The click listener sits on the host element, so the whole item acts
 * as the button. The description opens separately in a dialog.
 */
import { Component, computed, inject, input, output } from '@angular/core';
import type { ProductModel } from '../../core/api/records/product';
import { AlertService } from '../../core/overlay/alert.service';
import { TruncatePipe } from '../../core/texts/truncate.pipe';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { PictureViewerComponent } from '../../page/picture-viewer/picture-viewer.component';
import { ProductFactoryService } from '../../state/products/product-factory.service';

/** A part of a combo, chosen or to choose from. What stands inside takes the place of its shortened words. */
@Component({
  selector: 'app-shop-product-kit-item',
  imports: [PictureViewerComponent, TruncatePipe],
  templateUrl: './shop-product-kit-item.component.html',
  styleUrl: './shop-product-kit-item.component.scss',
  host: { '[class]': 'view()', '(click)': 'buttonClick.emit(product())' },
})
export class ShopProductKitItemComponent {
  readonly product = input<ProductModel | null>(null);
  readonly buttonLabel = input('Выбрать');
  readonly placeholder = input('Не выбрано');
  readonly view = input<'horizontal' | 'vertical'>('horizontal');
  readonly selected = input(false);
  /** What the group is for. */
  readonly label = input('');
  /**
   * Emits for each click that bubbles up to the host, with null while the place is empty. An inner
   * control that must not choose has to stop its own click.
   */
  readonly buttonClick = output<ProductModel | null>();

  private readonly alertService = inject(AlertService);
  private readonly productFactoryService = inject(ProductFactoryService);
  private readonly variablesStateService = inject(VariablesStateService);

  /**
   * `||` and not `??`: a product with an empty name gets the placeholder too.
   */
  protected readonly $name = computed(() => this.product()?.name || this.placeholder());
  /**
   * An empty place passes an empty object, so the factory gets an object in either case.
   */
  protected readonly $images = computed(() =>
    this.productFactoryService.getImagesArray(this.product() ?? {}),
  );

  /**
   * Only informs: nothing waits for the customer's answer, and no choice changes.
   */
  protected openDescription(): void {
    const noText = this.variablesStateService.getVariable('global.closeLabel');
    void this.alertService.confirm({ message: this.product()?.description, noText, yesText: '' });
  }
}
