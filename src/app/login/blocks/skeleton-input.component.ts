/*
 * Fills the width with a placeholder bar, 50px high unless --skeleton-input-height says otherwise.
 */
import { Component } from '@angular/core';

@Component({
  selector: 'app-skeleton-input',
  template: '<div class="skeleton"></div>',
  styles: `
    div {
      width: 100%;
      height: var(--skeleton-input-height, 50px);
      border-radius: var(--radius-16);
    }
  `,
})
export class SkeletonInputComponent {}
