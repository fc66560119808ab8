/*
 * Draws three placeholder rows, each an icon and a bar 50, 70 or 30 percent wide, to resemble
 * addresses of unequal length.
 */
import { Component } from '@angular/core';
import { SkeletonAutoThemeDirective } from '../../core/style/skeleton-auto-theme.directive';

/**
 * The widths also serve as the loop's tracking keys, so they have to differ.
 */
@Component({
  selector: 'app-delivery-address-skeleton',
  imports: [SkeletonAutoThemeDirective],
  template: `
    <div appSkeletonAutoTheme>
      @for (width of [50, 70, 30]; track width) {
        <div class="row choice">
          <span class="skeleton icon"></span>
          <span class="skeleton" [style.width.%]="width"></span>
        </div>
      }
    </div>
  `,
  styles: `
    .icon {
      flex: none;
      width: 24px;
      height: 24px;
    }
  `,
})
export class DeliveryAddressSkeletonComponent {}
