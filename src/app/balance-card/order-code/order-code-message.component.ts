import { Component, input } from '@angular/core';
import { SafeHtmlPipe } from '../../core/texts/safe-html.pipe';
import { VarTextPipe } from '../../core/texts/var-text.pipe';

/** A text of the organisation around the code. It may carry markup, which takes heavier code to clean. */
@Component({
  selector: 'app-order-code-message',
  imports: [SafeHtmlPipe, VarTextPipe],
  template: '<div class="rich-text" [innerHTML]="path() | var_text | safeHtml"></div>',
  styles: `
    :host {
      display: block;
      color: var(--color-text-muted);
      text-align: center;
    }

    :host:has(.rich-text:empty) {
      display: none;
    }
  `,
})
export class OrderCodeMessageComponent {
  readonly path = input.required<string>();
}
