import { Component, DestroyRef, OnInit, afterRenderEffect, inject, signal, viewChild } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ClockService } from '../../core/clock/clock.service';
import { AlertService } from '../../core/overlay/alert.service';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { InputPhoneComponent } from '../../core/phone/input-phone.component';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { activeStamp, authRestrictionKey } from '../../login/auth-restriction';
import { AgreementCheckboxComponent } from '../../login/blocks/agreement-checkbox.component';
import { AgreementComponent } from '../../login/blocks/agreement.component';
import { CaptchaComponent } from '../../login/blocks/captcha.component';
import { SkeletonInputComponent } from '../../login/blocks/skeleton-input.component';
import { LoginConfirmStateService } from '../../login/login-confirm/login-confirm-state.service';
import { LoginModalResult } from '../../login/login-modal-result';
import { LoginPageBase } from '../../login/login-page.base';
import { LoginRegistrationUtilsService } from '../../login/login-registration-utils.service';
import { LoginMode } from '../../login/login-settings';

/** Counted from the sending of a code, so that a double tap never sends two. */
const nextPauseMs = 5000;

const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

/** Gives a customer who has logged in without a phone the number that he proves by a code. Closes with it. */
@Component({
  selector: 'app-set-phone-modal',
  imports: [
    AgreementCheckboxComponent,
    AgreementComponent,
    CaptchaComponent,
    InputPhoneComponent,
    SheetComponent,
    SkeletonInputComponent,
    VarTextPipe,
  ],
  providers: [LoginConfirmStateService],
  templateUrl: './set-phone-modal.component.html',
  styles: '.agreements { display: grid; gap: var(--space-8); margin-top: auto; }',
})
export class SetPhoneModalComponent extends LoginPageBase implements OnInit {
  private readonly alerts = inject(AlertService);
  private readonly clock = inject(ClockService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly state = inject(LoginConfirmStateService);
  private readonly texts = inject(VariablesStateService);
  private readonly utils = inject(LoginRegistrationUtilsService);

  protected readonly $formPersonalDataTitle = toSignal(this.appSettings.formPersonalDataTitle$);
  protected readonly isFormShown = signal(false);
  protected readonly isSending = signal(false);
  private readonly captcha = viewChild(CaptchaComponent);
  private readonly phoneInput = viewChild(InputPhoneComponent);

  constructor() {
    super();
    afterRenderEffect(() => this.captcha()?.init());
    afterRenderEffect(() => {
      const field = this.phoneInput();
      // Later, when the field has its mask.
      setTimeout(() => this.focus(field));
    });
  }

  ngOnInit(): void {
    // Both this sheet and that for the code go by it, and the next login must not.
    const { loginActiveMode } = this.appState;
    this.appState.setLoginActiveMode(LoginMode.Phone);
    this.destroyRef.onDestroy(() => this.appState.setLoginActiveMode(loginActiveMode));
    this.initAcceptanceSub(this.destroyRef);
    // A keyboard that opens while the sheet comes in makes it stumble.
    void pause(this.delayTime).then(() => this.isFormShown.set(true));
    void this.checkAuthTimeMsToGoConfirm();
  }

  protected get isNextEnabled(): boolean {
    return this.isFormShown() && this.isPhoneValid() && this.isAgreementValid() && !this.disableNextButton();
  }

  protected clickNext(): void {
    if (!this.isNextEnabled) return;
    this.disableNextButton.set(true);
    if (!this.appSettings.addPhoneCaptchaEnabled) {
      void this.sendConfirmationCode('');
    } else if (!this.captcha()?.execute()) {
      this.disableNextButton.set(false);
      void this.alerts.error(this.texts.getVariable('global.baseErrorText'));
    }
  }

  /** Whoever closed the check unsolved can begin again. */
  protected endCaptcha(): void {
    if (!this.isSending()) this.disableNextButton.set(false);
  }

  protected async sendConfirmationCode(captchaToken: string): Promise<void> {
    const { phone } = this;
    const pauseEnd = pause(nextPauseMs);
    this.isSending.set(true);
    try {
      await this.state.sendPhoneConfirmationCode({ phone, captchaToken }, this.destroyRef);
      const settings = this.state.$phoneConfirmationCode()?.data ?? null;
      if (settings) await this.saveConfirmationCodeSetting(settings);
      this.appState.setConfirmationCodeSettings(settings);
      const authTimeMs = await this.utils.startAuthRestrictionTimer(phone, '');
      void this.loginConfirm(phone, authTimeMs);
    } catch (error) {
      // The customer has read why, and can try again.
      console.warn('[SetPhone] no code was sent', error);
    } finally {
      this.isSending.set(false);
      void pauseEnd.then(() => this.disableNextButton.set(false));
    }
  }

  /** Whoever left to look for his code goes on with entering it. */
  private async checkAuthTimeMsToGoConfirm(): Promise<void> {
    const record = await this.utils.readAuthRestriction();
    const authTimeMs = activeStamp(record, LoginMode.Phone, this.clock.now());
    const settings = authTimeMs && (await this.getConfirmationCodeSetting());
    // Without them the code could not be entered, so another one is asked for.
    if (!record?.phone || !settings) return;
    this.appState.setConfirmationCodeSettings(settings);
    this.inputPhone.set(record.phone);
    await this.loginConfirm(record.phone, authTimeMs);
  }

  private async loginConfirm(phone: string, authTimeMs: string): Promise<void> {
    const result = await this.openLoginConfirmModal({ phone, authTimeMs, location: 'profile' });
    if (result === LoginModalResult.CHANGE_NUMBER) return this.focus();
    const isAdded = result === LoginModalResult.UPDATE;
    if (isAdded) await this.storage.remove(authRestrictionKey);
    await this.sheet.close(isAdded ? phone : undefined);
  }

  private focus(field = this.phoneInput()): void {
    if (this.navigation.isOnTop('SetPhoneModalComponent')) field?.focus();
  }
}
