import { Component } from '@angular/core';
import { SkeletonAutoThemeDirective } from '../../core/style/skeleton-auto-theme.directive';

/** The shape of a few saved things. */
@Component({
  selector: 'app-default-skeleton-content',
  imports: [SkeletonAutoThemeDirective],
  template: `
    <div role="status" aria-label="Загрузка" appSkeletonAutoTheme><span class="skeleton"></span></div>
  `,
  styles: `
    .skeleton {
      height: 168px;
      border-radius: var(--radius-16);
    }
  `,
})
export class DefaultSkeletonContentComponent {}
