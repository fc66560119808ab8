/*
 * Draws six placeholder blocks and tells assistive technology of the loading through the status
 * role.
 */
import { Component, input } from '@angular/core';
import { SkeletonAutoThemeDirective } from '../../core/style/skeleton-auto-theme.directive';

/** In place of the articles, in the layout that they will have. */
@Component({
  selector: 'app-content-list-skeleton',
  imports: [SkeletonAutoThemeDirective],
  template: `
    <div class="page-blocks {{ skeletonType() }}" appSkeletonAutoTheme role="status" aria-label="Загрузка">
      @for (entry of [1, 2, 3, 4, 5, 6]; track entry) {
        <span class="skeleton"></span>
      }
    </div>
  `,
  styles: `
    .cards > span {
      height: 280px;
    }

    .rows > span {
      height: 100px;
    }

    .grid {
      grid-template-columns: repeat(2, minmax(0, 1fr));

      > span {
        aspect-ratio: 1;
      }
    }

    .skeleton {
      border-radius: var(--radius-16);
    }
  `,
})
export class ContentListSkeletonComponent {
  /**
   * The value becomes a CSS class as it is, so each name needs its selector in the styles above:
   * 'cards' makes blocks 280px high, 'rows' 100px, and 'grid' squares in two columns.
   */
  readonly skeletonType = input.required<'cards' | 'rows' | 'grid'>();
}
