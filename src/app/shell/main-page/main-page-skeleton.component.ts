import { Component } from '@angular/core';
import { SkeletonAutoThemeDirective } from '../../core/style/skeleton-auto-theme.directive';

/** The main page's shape while its data is on the way. */
@Component({
  selector: 'app-main-page-skeleton',
  imports: [SkeletonAutoThemeDirective],
  template: `
    <div class="page" appSkeletonAutoTheme [isMainPage]="true">
      <span class="skeleton balance"></span>
      <span class="skeleton title"></span>
      <div class="strip">
        <span class="skeleton slide"></span>
        <span class="skeleton slide"></span>
        <span class="skeleton slide"></span>
      </div>
      <span class="skeleton title"></span>
      <div class="strip">
        <span class="skeleton large-slide"></span>
        <span class="skeleton large-slide"></span>
      </div>
    </div>
  `,
  styleUrl: './main-page-skeleton.component.scss',
})
export class MainPageSkeletonComponent {}
