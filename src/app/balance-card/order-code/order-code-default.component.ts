/*
 * Shows the entry that the list holds under the numbering type, which is the bare code and no
 * markup. Without a list or such an entry the text is empty, and :host:empty then takes the
 * element out of its parent's grid, gap included.
 */
import { Component, computed, input } from '@angular/core';
import { CodeType, OrderCodeMap } from './order-code';

/** The code in figures, for a cashier who types. */
@Component({
  selector: 'app-order-code-default',
  template: '{{ number() }}',
  styles: `
    :host {
      display: block;
      color: var(--color-text);
      font-size: calc(32 * var(--text-unit));
      font-weight: var(--weight-bold);
      font-variant-numeric: tabular-nums;
      letter-spacing: 0.02em;
      text-align: center;
      overflow-wrap: anywhere;
      user-select: text;

      @media (width < 360px) {
        font-size: var(--text-xxl);
      }
    }

    :host:empty {
      display: none;
    }
  `,
})
export class OrderCodeDefaultComponent {
  readonly list = input<OrderCodeMap | null>();
  protected readonly number = computed(() => this.list()?.[CodeType.NUMBERING] ?? '');
}
