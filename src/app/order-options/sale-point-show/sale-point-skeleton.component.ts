/*
 * Draws placeholder bars for a sale point: two tabs, and below them either one block for a map or
 * several lines for the information, as isMap tells.
 */
import { Component, input } from '@angular/core';
import { SkeletonAutoThemeDirective } from '../../core/style/skeleton-auto-theme.directive';

@Component({
  selector: 'app-sale-point-skeleton',
  imports: [SkeletonAutoThemeDirective],
  template: `
    <div appSkeletonAutoTheme>
      <div class="tabs">
        <span class="skeleton"></span>
        <span class="skeleton"></span>
      </div>
      @if (isMap()) {
        <span class="skeleton map"></span>
      } @else {
        <span class="skeleton name"></span>
        <span class="skeleton"></span>
        <span class="skeleton"></span>
        <span class="skeleton about"></span>
        <span class="skeleton taxi"></span>
      }
    </div>
  `,
  styleUrl: './sale-point-skeleton.component.scss',
})
export class SalePointSkeletonComponent {
  /**
   * Left out, it gives the lines of the information.
   */
  readonly isMap = input(false);
}
