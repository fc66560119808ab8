/*
 * Fills the place of a history without entries with an icon and a heading; an empty `text` falls
 * back to the common wording.
 */
import { Component, input } from '@angular/core';
import { VarTextPipe } from '../../core/texts/var-text.pipe';

@Component({
  selector: 'app-empty-message',
  imports: [VarTextPipe],
  template: `
    <span class="app-icon app-icon-history" aria-hidden="true"></span>
    <h2>{{ text() || ('myPurchases.noOrdersMessage' | var_text) }}</h2>
  `,
  host: { class: 'empty-state' },
})
export class EmptyMessageComponent {
  /** A brand's own words. */
  readonly text = input('');
}
