/*
 * Draws a list for each group and in it a row for each promotion, with its count, icons and rules.
 * The count divides by the number of positions, and a missing value reads as 0, for example 0/5.
 * The name of the sale point is not drawn.
 */
import { Component, input } from '@angular/core';
import { VarTextPipe } from '../../../core/texts/var-text.pipe';
import { ShtampIconsComponent } from '../shtamp-icons.component';
import type { ShtampsModalGroup } from '../shtamps.records';

/** Stamp cards, sale point by sale point. */
@Component({
  selector: 'app-block-shtamp',
  imports: [ShtampIconsComponent, VarTextPipe],
  template: `
    @for (group of outputData(); track group) {
      <ul>
        @for (entry of group.data; track entry) {
          <li>
            <h3>{{ entry.shortTitle }}</h3>
            <span class="count">{{ entry.value || 0 }}/{{ entry.openedShtamps.length }}</span>
            <app-shtamp-icons
              type="shtamp"
              [positions]="entry.openedShtamps"
              [value]="entry.value"
              [maxValue]="entry.maxValue"
              [logo]="entry.logo"
              [surpriseLogo]="entry.surpriseLogo"
            />
            <div class="rules">
              <small>{{ 'shtamps.modal.more.rules.profitLabel' | var_text }}</small>
              <p class="lines">{{ entry.description }}</p>
            </div>
          </li>
        }
      </ul>
    }
  `,
  styleUrl: './promotion-list.scss',
})
export class BlockShtampComponent {
  /**
   * Groups and entries are tracked by identity, so passing newly built objects recreates their
   * rows even when the content is equal.
   */
  readonly outputData = input.required<readonly ShtampsModalGroup[]>();
}
