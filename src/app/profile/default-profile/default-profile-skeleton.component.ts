import { Component } from '@angular/core';
import { SkeletonAutoThemeDirective } from '../../core/style/skeleton-auto-theme.directive';

/** The shape of the overview. */
@Component({
  selector: 'app-default-skeleton',
  imports: [SkeletonAutoThemeDirective],
  template: `
    <div class="page-blocks" role="status" aria-label="Загрузка" appSkeletonAutoTheme>
      <div class="person">
        <span class="skeleton"></span>
        <span class="skeleton"></span>
      </div>
      <span class="skeleton" style="height: 230px"></span>
      <span class="skeleton" style="height: 160px"></span>
      <span class="skeleton" style="height: 120px"></span>
    </div>
  `,
  styles: `
    .skeleton {
      border-radius: var(--radius-16);
    }

    .person {
      display: flex;
      align-items: flex-start;
      justify-content: space-between;
    }

    .person > .skeleton {
      width: 50%;
      height: 52px;
    }

    .person > :last-child {
      width: var(--touch);
      height: var(--touch);
    }
  `,
})
export class DefaultProfileSkeletonComponent {}
