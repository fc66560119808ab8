import { Component } from '@angular/core';
import { SkeletonAutoThemeDirective } from '../../core/style/skeleton-auto-theme.directive';

/** In place of the networks' rows. */
@Component({
  selector: 'app-social-list-skeleton',
  imports: [SkeletonAutoThemeDirective],
  template: `
    <div class="card" appSkeletonAutoTheme aria-label="Загрузка">
      @for (row of [1, 2, 3]; track row) {
        <div class="row"><span class="skeleton icon"></span><span class="skeleton title"></span></div>
      }
    </div>
  `,
  styles: `
    .icon {
      width: 40px;
      height: 40px;
    }

    .title {
      width: 40%;
    }
  `,
})
export class SocialListSkeletonComponent {}
