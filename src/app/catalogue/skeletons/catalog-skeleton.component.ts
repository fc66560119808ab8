/*
 * Draws placeholders in the shape of the catalogue, in one of two layouts that the mode picks:
 * chips, a heading and product tiles, or a block of cards. It loads nothing and keeps no state, so
 * whoever uses it decides how long it stays. In the slider layout the nested product skeleton
 * carries the progressbar role; the other layout sets that role itself.
 */
import { Component, input } from '@angular/core';
import type { CatalogueViewType } from '../../state/products/catalog-utils.service';
import { ProductSkeletonComponent } from './product-skeleton.component';

/** Where the catalogue is going to be: its categories, or in slider mode all sections one below the other. */
@Component({
  selector: 'app-catalog-skeleton',
  imports: [ProductSkeletonComponent],
  template: `
    @if (mode() === 'slider') {
      <div class="chips">
        @for (width of chipWidths; track $index) {
          <span class="skeleton chip" [style.width.%]="width"></span>
        }
      </div>
      <span class="skeleton heading"></span>
      <app-product-skeleton [viewType]="viewType()" />
    } @else {
      <div class="tiles menu-blocks" role="progressbar" aria-label="Загрузка">
        @for (tile of tiles; track $index) {
          <div class="card"><span class="skeleton picture"></span><span class="skeleton name"></span></div>
        }
      </div>
    }
  `,
  styleUrl: './catalog-skeleton.component.scss',
})
export class CatalogSkeletonComponent {
  readonly mode = input<'slider' | 'default'>('default');
  readonly viewType = input<CatalogueViewType>('column');

  /**
   * Widths in percent. As 20 stands here twice, the template tracks by index: tracked by value,
   * the two would share one key.
   */
  protected readonly chipWidths = [20, 15, 20, 25, 30];
  protected readonly tiles = Array.from({ length: 6 });
}
