/*
 * Draws a button whose text fits the active login mode and emits changeNumberEvent when pressed.
 * The event carries no value, so the parent has to know what to go back to. While the host is
 * inert, the text is muted.
 */
import { Component, computed, input, output } from '@angular/core';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { LoginMode } from '../login-settings';

/** Leads back to the phone number or the e-mail address. */
@Component({
  selector: 'app-btn-change-value',
  imports: [VarTextPipe],
  template: `
    <button type="button" class="button" data-qa-authorize="changeNumber" (click)="changeNumberEvent.emit()">
      @if (label(); as key) {
        {{ key | var_text }}
      }
    </button>
  `,
  styles: `
    :host([inert]) button {
      color: var(--color-text-muted);
    }

    button {
      width: 100%;
    }
  `,
})
export class BtnChangeValueComponent {
  readonly loginActiveMode = input<string | null>(null);
  readonly changeNumberEvent = output();
  protected readonly label = computed(() => {
    if (this.loginActiveMode() === LoginMode.Email) return 'modal.loginConfirm.changeEmailLabel';
    // Null for other modes, and the button then has no text; the template's check keeps null away
    // from the pipe.
    return this.loginActiveMode() === LoginMode.Phone ? 'modal.loginConfirm.changeNumberLabel' : null;
  });
}
