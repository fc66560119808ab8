/*
 * Chooses the text by login mode: one line for e-mail, and for phone either the channel text, if
 * that variable has any, or the default title and message.
 */
import { Component, input } from '@angular/core';
import { VarTextPipe } from '../../core/texts/var-text.pipe';

/** Where the code was sent. */
@Component({
  selector: 'app-login-confirm-messages',
  imports: [VarTextPipe],
  template: `
    @switch (loginActiveMode()) {
      @case ('email') {
        <p>{{ 'modal.login.defaultMessage.messageEmail' | var_text }}</p>
      }
      @case ('phone') {
        @if ('mobile.confirmationCode.channel' | var_text; as channel) {
          <p>{{ channel }}</p>
        } @else {
          <p>{{ 'modal.login.defaultMessage.title' | var_text }}</p>
          <p>
            <strong>{{ 'modal.login.defaultMessage.message' | var_text }}</strong>
          </p>
        }
      }
    }
  `,
  styles: `
    :host {
      display: block;
      color: var(--color-text-muted);
      text-align: center;
      text-wrap: pretty;
    }

    strong {
      color: var(--color-text);
      font-weight: var(--weight-medium);
    }
  `,
})
export class LoginConfirmMessagesComponent {
  /**
   * The cases compare with the plain strings 'email' and 'phone'. Null or another mode matches
   * neither, so nothing is drawn.
   */
  readonly loginActiveMode = input<string | null>(null);
}
