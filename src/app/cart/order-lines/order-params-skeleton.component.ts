import { Component } from '@angular/core';
import { SkeletonAutoThemeDirective } from '../../core/style/skeleton-auto-theme.directive';

/** The order types, and below them where and when. */
@Component({
  selector: 'app-order-params-skeleton',
  imports: [SkeletonAutoThemeDirective],
  template: `
    <div appSkeletonAutoTheme>
      <span class="skeleton types"></span>
      <span class="skeleton lines"></span>
    </div>
  `,
  styles: `
    div {
      display: grid;
      gap: var(--space-16);
    }

    .skeleton {
      border-radius: var(--radius-16);
    }

    .types {
      height: 52px;
    }

    .lines {
      height: 120px;
    }
  `,
})
export class OrderParamsSkeletonComponent {}
