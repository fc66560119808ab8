/*
 * Draws six placeholder tiles with the stylesheet of the product grid and a few styles of its own
 * on top. A change to the grid's classes therefore reaches these tiles as well.
 */
import { Component, input } from '@angular/core';
import type { CatalogueViewType } from '../../state/products/catalog-utils.service';

/** Where products are going to be, in the size of their tiles. */
@Component({
  selector: 'app-product-skeleton',
  template: `
    <div
      class="list menu-blocks"
      [class.two-in-a-row]="viewType() === 'column'"
      role="progressbar"
      aria-label="Загрузка"
    >
      @for (tile of tiles; track $index) {
        <div class="card tile">
          <span class="skeleton picture"></span>
          <div class="text">
            <span class="skeleton"></span>
            <div class="buy"><span class="skeleton price"></span><span class="skeleton plus"></span></div>
          </div>
        </div>
      }
    </div>
  `,
  styleUrls: ['../product-grid/product-grid.component.scss', './product-skeleton.component.scss'],
})
export class ProductSkeletonComponent {
  /**
   * Only 'column' sets the class two-in-a-row; any other value leaves the list without it.
   */
  readonly viewType = input<CatalogueViewType>('column');

  /**
   * Six undefined entries: the loop needs their number alone, and tracks by index because the
   * values are equal.
   */
  protected readonly tiles = Array.from({ length: 6 });
}
