import { Component, computed, inject, input, signal } from '@angular/core';
import { DomSanitizer } from '@angular/platform-browser';
import { untilDone } from '../../core/api/until-done';
import { cleanWords } from '../../core/texts/clean-words';
import { VariablesStateService } from '../../core/texts/variables-state.service';

/**
 * A text of the organisation around the code. It may carry markup, which takes heavier code to clean: until that
 * has come, or without a connection, the words alone keep the place, so that the code below doesn't move.
 */
@Component({
  selector: 'app-order-code-message',
  template: `<div class="rich-text" [innerHTML]="html()"></div>`,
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
  private readonly domSanitizer = inject(DomSanitizer);
  private readonly variablesStateService = inject(VariablesStateService);
  private readonly clean = signal<((html: string) => string) | null>(null);

  protected readonly html = computed(() => {
    const text = this.variablesStateService.getVariable(this.path());
    const clean = this.clean();
    return clean ? this.domSanitizer.bypassSecurityTrustHtml(clean(text)) : cleanWords(text);
  });

  constructor() {
    void untilDone(() => import('../../core/texts/sanitize-html')).then(({ sanitizeHtml }) =>
      this.clean.set(sanitizeHtml),
    );
  }
}
