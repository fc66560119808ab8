import { Component, input } from '@angular/core';
import type { ShtampType } from './shtamps.records';

/** The icons of one promotion: collected stamps with the gift behind them, or the visits of a subscription. */
@Component({
  selector: 'app-shtamp-icons',
  template: `
    @for (position of positions(); track position) {
      <span class="place">
        <span
          class="stamp-icon shtamps-icon-{{ logo() }}"
          [class.stamp-icon-buyed]="isMarked(position)"
        ></span>
      </span>
    }
    @if (type() === 'shtamp') {
      <span class="place">
        <span
          class="present-item shtamps-icon-{{ surpriseLogo() }}"
          [class.stamp-icon-buyed]="value() === maxValue()"
        ></span>
      </span>
    }
  `,
  styleUrl: './shtamp-icons.component.scss',
  host: {
    'aria-hidden': 'true',
    '[class]': 'type()',
    '[class.more-one-line-icons]': 'positions().length > 9',
  },
})
export class ShtampIconsComponent {
  readonly type = input.required<ShtampType>();
  readonly positions = input.required<readonly number[]>();
  readonly value = input<number | null>();
  readonly maxValue = input.required<number>();
  readonly logo = input<string>();
  readonly surpriseLogo = input<string>();

  /** The mark tells what the customer has had: stamps shine with it, and visits fade. */
  protected isMarked(position: number): boolean {
    const { length } = this.positions();
    const had = this.type() === 'shtamp' ? (this.value() ?? 0) : length - (this.value() ?? length);
    return position < had;
  }
}
