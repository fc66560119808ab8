import { Component } from '@angular/core';
import { VarTextPipe } from '../../core/texts/var-text.pipe';

/** Tells in a product's card that nobody can order it now. */
@Component({
  selector: 'app-unavailable-note',
  imports: [VarTextPipe],
  template: `
    <span class="app-icon app-icon-info-circle" aria-hidden="true"></span>
    {{ 'shop.product.unAvailableMessage' | var_text }}
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      gap: var(--space-8);
      color: var(--color-danger);
    }
  `,
})
export class UnavailableNoteComponent {}
