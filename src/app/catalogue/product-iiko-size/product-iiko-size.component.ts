/*
 * Shows a button for each size and reports the tapped one. It keeps no choice itself: the pressed
 * button changes only when the host passes a new active id.
 */
import { Component, input, output } from '@angular/core';
import type { ProductSize } from '../../core/api/records/product';
import { IikoSizeNamePipe } from './iiko-size-name.pipe';

/** The sizes of a product to choose from. */
@Component({
  selector: 'app-product-iiko-size',
  imports: [IikoSizeNamePipe],
  template: `
    <div class="segments" role="group" aria-label="Размер">
      @for (size of sizes(); track size.id) {
        <button
          type="button"
          [attr.aria-pressed]="size.id === activeSizeId()"
          (click)="clickSizeEvent.emit(size)"
        >
          {{ size.name | getIikoSizeName: productMainName() }}
        </button>
      }
    </div>
  `,
})
export class ProductIikoSizeComponent {
  /**
   * Cut out of each size's name; without it the names stay whole.
   */
  readonly productMainName = input<string>();
  readonly sizes = input<readonly ProductSize[]>([]);
  readonly activeSizeId = input<string>();
  readonly clickSizeEvent = output<ProductSize>();
}
