/*
 * Draws fixed placeholder bars in a centred grid, with no inputs and no state. The box is 205px
 * high, or 170px on screens narrower than 375px.
 */
import { Component } from '@angular/core';
import { SkeletonAutoThemeDirective } from '../../core/style/skeleton-auto-theme.directive';

/**
 * These sizes are written out by hand and follow no other component, so a change of the real
 * layout has to be repeated here.
 */
@Component({
  selector: 'app-order-code-modal-skeleton',
  imports: [SkeletonAutoThemeDirective],
  template: `
    <div appSkeletonAutoTheme>
      <span class="skeleton box"></span>
      <span class="skeleton title"></span>
      <span class="skeleton subtitle"></span>
      <span class="skeleton button-place"></span>
    </div>
  `,
  styles: `
    div {
      display: grid;
      gap: var(--space-16);
      justify-items: center;
    }

    .box {
      width: 100%;
      height: 205px;
      border-radius: var(--radius-16);

      @media (width < 375px) {
        height: 170px;
      }
    }

    .title {
      width: 56%;
      height: 32px;
    }

    .subtitle {
      width: 84%;
      height: 16px;
    }

    .button-place {
      width: 100%;
      height: 48px;
      margin-top: var(--space-32);
    }
  `,
})
export class OrderCodeModalSkeletonComponent {}
