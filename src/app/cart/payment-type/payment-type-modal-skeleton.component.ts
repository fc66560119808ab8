import { Component } from '@angular/core';
import { SkeletonAutoThemeDirective } from '../../core/style/skeleton-auto-theme.directive';

/** Cards and other ways to pay, and the button below them. */
@Component({
  selector: 'app-payment-type-modal-skeleton',
  imports: [SkeletonAutoThemeDirective],
  template: `
    <div appSkeletonAutoTheme>
      @for (width of [50, 30, 20, 40, 30]; track $index) {
        <div class="row choice">
          <span class="skeleton icon"></span>
          <span class="skeleton" [style.width.%]="width"></span>
        </div>
      }
      <span class="skeleton continue"></span>
    </div>
  `,
  styles: `
    .icon {
      flex: none;
      width: 24px;
      height: 24px;
    }

    .continue {
      height: 52px;
      margin-top: var(--space-24);
    }
  `,
})
export class PaymentTypeModalSkeletonComponent {}
