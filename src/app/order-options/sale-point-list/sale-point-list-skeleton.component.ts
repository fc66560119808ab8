/*
 * Draws placeholders for sale points: a single block in place of the map, or six rows in place of
 * the list.
 */
import { Component, input } from '@angular/core';
import { SkeletonAutoThemeDirective } from '../../core/style/skeleton-auto-theme.directive';

@Component({
  selector: 'app-sale-point-list-skeleton',
  imports: [SkeletonAutoThemeDirective],
  template: `
    <div appSkeletonAutoTheme [class.card]="!isMap()">
      @if (isMap()) {
        <span class="skeleton map"></span>
      } @else {
        @for (row of [1, 2, 3, 4, 5, 6]; track row) {
          <div class="row">
            <span class="row-text">
              <span class="skeleton time"></span>
              <span class="skeleton name"></span>
              <span class="skeleton address"></span>
            </span>
            <span class="skeleton distance"></span>
          </div>
        }
      }
    </div>
  `,
  styleUrl: './sale-point-list-skeleton.component.scss',
})
export class SalePointListSkeletonComponent {
  /**
   * Left out, it means the rows. Only they get the card class; the block for the map goes without
   * it.
   */
  readonly isMap = input(false);
}
