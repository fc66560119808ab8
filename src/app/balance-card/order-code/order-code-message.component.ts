import { Component, computed, inject, input } from '@angular/core';
import { SafeHtmlPipe } from '../../core/texts/safe-html.pipe';
import { VariablesStateService } from '../../core/texts/variables-state.service';

/**
 * A text of the organisation around the code. It may carry markup, which takes heavier code to clean: until that
 * has come, or without a connection, the words alone keep the place, so that the code below doesn't move.
 */
@Component({
  selector: 'app-order-code-message',
  imports: [SafeHtmlPipe],
  template: `
    @defer (on immediate) {
      <div class="rich-text" [innerHTML]="text() | safeHtml"></div>
    } @placeholder {
      <div class="rich-text">{{ words() }}</div>
    } @error {
      <div class="rich-text">{{ words() }}</div>
    }
  `,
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
  private readonly variablesStateService = inject(VariablesStateService);
  protected readonly text = computed(() => this.variablesStateService.getVariable(this.path()));
  protected readonly words = computed(
    () => new DOMParser().parseFromString(this.text(), 'text/html').body.textContent,
  );
}
