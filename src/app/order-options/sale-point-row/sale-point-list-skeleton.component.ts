/*
 * Draws placeholders for sale points in three shapes: one block for a map, six rows within a card,
 * or six rows that each carry the choice class for use in a sheet.
 */
import { Component, booleanAttribute, input } from '@angular/core';
import { SkeletonAutoThemeDirective } from '../../core/style/skeleton-auto-theme.directive';

/** Sale points on their way. */
@Component({
  selector: 'app-sale-point-list-skeleton',
  imports: [SkeletonAutoThemeDirective],
  template: `
    <div appSkeletonAutoTheme [class.card]="!isMap() && !isChoice()">
      @if (isMap()) {
        <span class="skeleton map"></span>
      } @else {
        @for (row of [1, 2, 3, 4, 5, 6]; track row) {
          <div class="row" [class.choice]="isChoice()">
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
   * Wins over isChoice, which only affects the rows. It has no transform, so it needs a bound
   * boolean, whereas isChoice may also stand as a bare attribute.
   */
  readonly isMap = input(false);
  /** For a sheet, where each place stands in a frame of its own. */
  readonly isChoice = input(false, { transform: booleanAttribute });
}
