/*
 * Draws one button that names the mode opposite to the active one and emits toMode when pressed.
 * The label and the emitted mode come from separate inputs, so the parent has to pass a matching
 * pair.
 */
import { Component, computed, input, output } from '@angular/core';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { LoginMode } from '../login-settings';

/** Leads from logging in by phone to logging in by e-mail, and back. */
@Component({
  selector: 'app-button-change-mode-login',
  imports: [VarTextPipe],
  template: `
    <button type="button" class="button" (click)="changeActiveModeEvent.emit(toMode())">
      @if (label(); as key) {
        {{ key | var_text }}
      }
    </button>
  `,
  styles: `
    button {
      width: 100%;
    }
  `,
})
export class ButtonChangeModeLoginComponent {
  readonly loginActiveMode = input<string | null>(null);
  readonly toMode = input<LoginMode | null>(null);
  readonly modalType = input<'login' | 'confirm' | null>(null);
  readonly changeActiveModeEvent = output<LoginMode | null>();
  protected readonly label = computed(() => {
    // Only 'confirm' picks the other set of texts; null falls back to the login ones. With
    // 'confirm' and an active e-mail mode the key is
    // modal.loginConfirm.changeMode.enableModePhone.
    const texts = this.modalType() === 'confirm' ? 'modal.loginConfirm.changeMode' : 'modal.login.changeMode';
    if (this.loginActiveMode() === LoginMode.Email) return `${texts}.enableModePhone`;
    return this.loginActiveMode() === LoginMode.Phone ? `${texts}.enableModeEmail` : null;
  });
}
