import { Component } from '@angular/core';
import { SkeletonAutoThemeDirective } from '../../core/style/skeleton-auto-theme.directive';

/** In place of an article: its picture, its title and its text. */
@Component({
  selector: 'app-content-show-skeleton',
  imports: [SkeletonAutoThemeDirective],
  template: `
    <div appSkeletonAutoTheme role="status" aria-label="Загрузка">
      <span class="skeleton sheet-picture"></span>
      <span class="skeleton title"></span>
      <span class="skeleton"></span>
      <span class="skeleton"></span>
      <span class="skeleton last"></span>
    </div>
  `,
  styles: `
    div {
      display: grid;
      gap: var(--space-12);
    }

    .sheet-picture {
      aspect-ratio: 1.77;
      margin-bottom: var(--space-4);
      border-radius: 0;
    }

    .title {
      width: 80%;
      height: 26px;
    }

    .last {
      width: 60%;
    }
  `,
})
export class ContentShowSkeletonComponent {}
