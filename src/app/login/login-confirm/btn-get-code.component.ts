/*
 * Draws the button that asks for another code. isSending only marks it as busy for assistive
 * technology; a press emits even then, so the parent has to hold back a second request.
 */
import { Component, input, output } from '@angular/core';
import { VarTextPipe } from '../../core/texts/var-text.pipe';

@Component({
  selector: 'app-btn-get-code',
  imports: [VarTextPipe],
  template: `
    <button
      type="button"
      class="button"
      data-qa-authorize="getCodeAgain"
      [attr.aria-busy]="isSending()"
      (click)="getConfirmCodeEvent.emit()"
    >
      {{ 'modal.loginConfirm.codeRepeat.sendCodeLabel' | var_text }}
    </button>
  `,
  styles: `
    :host {
      display: block;
      text-align: center;
    }
  `,
})
export class BtnGetCodeComponent {
  readonly isSending = input(false);
  readonly getConfirmCodeEvent = output();
}
