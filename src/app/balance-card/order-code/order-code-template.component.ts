import { Component, input } from '@angular/core';
import { CodeType, OrderCodeMap } from './order-code';

/** The customer's codes for the till. */
@Component({
  selector: 'app-order-code-template',
  template: `{{ list()?.[number] }}`,
  styles: `
    :host {
      display: block;
      font-size: 32px;
      font-weight: var(--weight-bold);
      text-align: center;
    }
  `,
})
export class OrderCodeTemplateComponent {
  readonly list = input<OrderCodeMap | null>();
  protected readonly number = CodeType.NUMBERING;
}
