/*
 * Wraps the shared phone field for the login form and offers the e-mail mode where that is
 * enabled. The number is kept by the parent: inputPhone brings it in and changePhoneEvent carries
 * changes out. Choosing the other mode only emits changeActiveModeEvent with 'email'; nothing
 * switches here.
 */
import { Component, inject, input, output, viewChild } from '@angular/core';
import { InputPhoneComponent } from '../../core/phone/input-phone.component';
import { LoginMode } from '../login-settings';
import { LoginStateService } from '../login-state.service';
import { ButtonChangeModeLoginComponent } from './button-change-mode-login.component';
import { TextDividerComponent } from './text-divider.component';

@Component({
  selector: 'app-login-mode-phone',
  imports: [ButtonChangeModeLoginComponent, InputPhoneComponent, TextDividerComponent],
  template: `
    <app-input-phone
      [isProfile]="false"
      [inputPhone]="inputPhone()"
      (changePhoneEvent)="changePhoneEvent.emit($event)"
    />
    @if (loginStateService.$isLoginByEmailEnabled()) {
      @if (isEmailDividerVisible()) {
        <app-text-divider />
      }
      <app-button-change-mode-login
        loginActiveMode="phone"
        modalType="login"
        toMode="email"
        (changeActiveModeEvent)="changeActiveModeEvent.emit($event)"
      />
    }
  `,
  styleUrl: './login-block.scss',
})
export class LoginModePhoneComponent {
  readonly inputPhone = input('');
  readonly isEmailDividerVisible = input<boolean | null>(null);
  readonly changePhoneEvent = output<string>();
  readonly changeActiveModeEvent = output<LoginMode | null>();
  protected readonly loginStateService = inject(LoginStateService);
  private readonly phoneInput = viewChild.required(InputPhoneComponent);

  /**
   * Hands the focus on to the phone field's own method, as the input element is inside that
   * component. Works only once the view is drawn.
   */
  focus(): void {
    this.phoneInput().focus();
  }
}
