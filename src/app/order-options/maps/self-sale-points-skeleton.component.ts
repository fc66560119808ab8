/*
 * Draws grey placeholders in the layout of a sale point view: a header with a search field and two
 * toggles, and below it either a map or four rows. It loads nothing and holds no state beyond its
 * one input, which picks the lower part.
 */
import { Component, input } from '@angular/core';
import { SkeletonAutoThemeDirective } from '../../core/style/skeleton-auto-theme.directive';

/**
 * The host takes the full height of its parent, so that the map block, which has no height of its
 * own, can stretch over what the header leaves.
 */
@Component({
  selector: 'app-self-sale-points-skeleton',
  imports: [SkeletonAutoThemeDirective],
  template: `
    <div class="view" appSkeletonAutoTheme>
      <div class="header">
        <span class="skeleton search"></span>
        <span class="skeleton toggle"></span>
        <span class="skeleton toggle"></span>
      </div>
      @if (isMap()) {
        <span class="skeleton map"></span>
      } @else {
        @for (row of [1, 2, 3, 4]; track row) {
          <div class="point">
            <span class="skeleton time"></span>
            <span class="skeleton name"></span>
          </div>
        }
      }
    </div>
  `,
  styles: `
    :host {
      display: block;
      height: 100%;
    }

    .view {
      display: flex;
      flex-direction: column;
      gap: var(--space-24);
      height: 100%;
      padding: var(--space-16);
    }

    .header {
      display: flex;
      gap: var(--space-8);
    }

    .search,
    .toggle {
      height: var(--touch);
    }

    .search {
      flex: 1;
    }

    .toggle {
      width: var(--touch);
    }

    .map {
      flex: 1;
    }

    .point {
      display: grid;
      gap: var(--space-8);
    }

    .time {
      width: 40%;
      height: 14px;
    }

    .name {
      height: 20px;
    }
  `,
})
export class SelfSalePointsSkeletonComponent {
  /**
   * False shows the rows, so a parent that sets nothing gets the list.
   */
  readonly isMap = input(false);
}
