/*
 * Shows the e-mail field of the login form and, where logging in by phone is enabled too, a button
 * that leads there. The parent owns the address: it comes in through inputEmail, and each edit
 * goes out through changeEmailEvent without being checked here. The switch button's event is
 * passed on unchanged, so changing the mode is up to the parent.
 */
import { Component, ElementRef, inject, input, output, viewChild } from '@angular/core';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { LoginMode } from '../login-settings';
import { LoginStateService } from '../login-state.service';
import { ButtonChangeModeLoginComponent } from './button-change-mode-login.component';
import { TextDividerComponent } from './text-divider.component';

@Component({
  selector: 'app-login-mode-email',
  imports: [ButtonChangeModeLoginComponent, TextDividerComponent, VarTextPipe],
  template: `
    <label class="field">
      <input
        #email
        type="email"
        inputmode="email"
        autocomplete="email"
        autocapitalize="off"
        [placeholder]="'modal.login.placeholderEmail' | var_text"
        [attr.aria-label]="'modal.login.title.emailMode' | var_text"
        [value]="inputEmail()"
        (input)="changeEmailEvent.emit(email.value)"
      />
    </label>
    @if (loginStateService.$isLoginByPhoneEnabled()) {
      @if (isEmailDividerVisible()) {
        <app-text-divider />
      }
      <app-button-change-mode-login
        loginActiveMode="email"
        modalType="login"
        toMode="phone"
        (changeActiveModeEvent)="changeActiveModeEvent.emit($event)"
      />
    }
  `,
  styleUrl: './login-block.scss',
})
export class LoginModeEmailComponent {
  readonly inputEmail = input('');
  /**
   * Counts only while login by phone is enabled, as the divider stands inside that block; null
   * hides it just as false does.
   */
  readonly isEmailDividerVisible = input<boolean | null>(null);
  readonly changeEmailEvent = output<string>();
  readonly changeActiveModeEvent = output<LoginMode | null>();
  protected readonly loginStateService = inject(LoginStateService);
  private readonly emailInput = viewChild.required<ElementRef<HTMLInputElement>>('email');

  /**
   * For the parent to call once the field is drawn; before that the required query throws.
   */
  focus(): void {
    this.emailInput().nativeElement.focus();
  }
}
