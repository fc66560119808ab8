/*
 * Holds the place of a history while it loads, with an optional bar for the switch above blocks as
 * high as entries. The host has the role of a status with a label, so screen readers can announce
 * the loading.
 */
import { Component, input } from '@angular/core';

/** The shape of a history: its switch and two purchases. */
@Component({
  selector: 'app-history-purchases-skeleton',
  template: `
    @if (hasSwitch()) {
      <div class="skeleton switch"></div>
    }
    <div class="skeleton entry"></div>
    <div class="skeleton entry"></div>
    <div class="skeleton entry"></div>
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-12);
    }

    .skeleton {
      border-radius: var(--radius-16);
    }

    .switch {
      height: 52px;
    }

    .entry {
      height: 176px;
    }
  `,
  host: { role: 'status', 'aria-label': 'Загрузка' },
})
export class HistoryPurchasesSkeletonComponent {
  /**
   * Set it to false where no switch will follow, so that the content doesn't jump up.
   */
  readonly hasSwitch = input(true);
}
