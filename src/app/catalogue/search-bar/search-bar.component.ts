/*
 * Keeps the typed text and the focus of a search field in two models, which a host can bind both
 * ways. Typing and the clear button write the text; Enter only takes the focus away, and starts no
 * search by itself.
 */
import { Component, input, model } from '@angular/core';

/** The field in which customers search a menu or the cafés. */
@Component({
  selector: 'app-search-bar',
  template: `
    <label class="search-field">
      <span class="app-icon app-icon-search" aria-hidden="true"></span>
      <input
        #field
        type="search"
        enterkeyhint="search"
        autocomplete="off"
        [attr.aria-label]="placeholder()"
        [placeholder]="placeholder()"
        [value]="text()"
        (input)="text.set(field.value)"
        (keydown.enter)="field.blur()"
        (focus)="isFocused.set(true)"
        (blur)="isFocused.set(false)"
      />
      @if (text()) {
        <!-- Whoever was typing goes on typing, and a keyboard would lose its place with the button. -->
        <button
          type="button"
          class="icon-button"
          aria-label="Очистить"
          (mousedown)="$event.preventDefault()"
          (click)="text.set(''); $event.detail || field.focus()"
        >
          <span class="app-icon app-icon-clear" aria-hidden="true"></span>
        </button>
      }
    </label>
  `,
  styles: `
    .search-field {
      padding-inline-end: 0;
      cursor: text;
    }

    input {
      text-overflow: ellipsis;
    }

    /* Not every browser has one, and ours can be hit with a thumb. */
    input::-webkit-search-cancel-button {
      display: none;
    }
  `,
  host: { role: 'search' },
})
export class SearchBarComponent {
  readonly placeholder = input('');
  /**
   * Written at each keystroke, without a pause: a host that searches by it has to wait for the end
   * of typing itself.
   */
  readonly text = model('');
  /**
   * Follows the field's focus and blur events. Setting it from outside doesn't move the focus.
   */
  readonly isFocused = model(false);
}
