/*
 * Prints the "or" label, centred and muted, as a line between two choices; it has no inputs and no
 * state.
 */
import { Component } from '@angular/core';
import { VarTextPipe } from '../../core/texts/var-text.pipe';

@Component({
  selector: 'app-text-divider',
  imports: [VarTextPipe],
  template: `{{ 'global.orLabel' | var_text }}`,
  styles: `
    :host {
      display: block;
      color: var(--color-text-muted);
      font-size: var(--text-s);
      text-align: center;
    }
  `,
})
export class TextDividerComponent {}
