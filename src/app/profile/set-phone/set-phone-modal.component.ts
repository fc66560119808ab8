/*
 * Takes a phone number, has a code sent to it and lets another sheet check the code. The steps run
 * from clickNext over sendConfirmationCode to loginConfirm; if a code is found to have been sent
 * to a phone already, opening the sheet leads straight to the last step. The login mode is shared
 * state that this sheet borrows while it is open. Much of the flow, such as sending and the search
 * for an earlier code, comes from LoginPageBase.
 */
import { Component, OnInit, afterRenderEffect, inject, signal, viewChild } from '@angular/core';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { InputPhoneComponent } from '../../core/phone/input-phone.component';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { authRestrictionKey } from '../../login/auth-restriction';
import { CaptchaComponent } from '../../login/blocks/captcha.component';
import { ConsentsComponent } from '../../login/blocks/consents.component';
import { SkeletonInputComponent } from '../../login/blocks/skeleton-input.component';
import { LoginConfirmStateService } from '../../login/login-confirm/login-confirm-state.service';
import { LoginModalResult } from '../../login/login-modal-result';
import { LoginPageBase } from '../../login/login-page.base';
import { LoginMode } from '../../login/login-settings';

/** Gives a customer who has logged in without a phone the number that he proves by a code. Closes with it. */
@Component({
  selector: 'app-set-phone-modal',
  imports: [
    CaptchaComponent,
    ConsentsComponent,
    InputPhoneComponent,
    SheetComponent,
    SkeletonInputComponent,
    VarTextPipe,
  ],
  providers: [LoginConfirmStateService],
  templateUrl: './set-phone-modal.component.html',
})
export class SetPhoneModalComponent extends LoginPageBase implements OnInit {
  private readonly loginConfirmStateService = inject(LoginConfirmStateService);

  /**
   * False until the opening delay has passed.
   */
  protected readonly isFormShown = signal(false);
  private readonly phoneInput = viewChild(InputPhoneComponent);

  constructor() {
    super();
    // Reading the query here makes the effect run again when the field appears, which may be well
    // after the first render because the form is shown late.
    afterRenderEffect(() => {
      const field = this.phoneInput();
      // Later, when the field has its mask.
      setTimeout(() => this.focus(field));
    });
  }

  ngOnInit(): void {
    // This sheet and the one for the code read the mode. It is put back for the next login.
    const { loginActiveMode } = this.appStateService;
    // The previous mode was read just before this line; in the other order the sheet would later
    // put back its own. onDestroy covers every way in which the sheet can be closed.
    this.appStateService.setLoginActiveMode(LoginMode.Phone);
    this.destroyRef.onDestroy(() => this.appStateService.setLoginActiveMode(loginActiveMode));
    this.initAcceptanceSub(this.destroyRef);
    // A keyboard that opens while the sheet comes in makes it stumble.
    setTimeout(() => this.isFormShown.set(true), this.delayTime);
    void this.checkAuthTimeMsToGoConfirm();
  }

  protected clickNext(): void {
    // An unset captcha setting counts as off.
    this.checkAndSend(!!this.appSettingsStateService.addPhoneCaptchaEnabled, (token) =>
      this.sendConfirmationCode(token),
    );
  }

  protected async sendConfirmationCode(captchaToken: string): Promise<void> {
    const { phone } = this;
    // The request leaves its answer in the state service, so the callback waits for it and then
    // reads the signal, with null for no data. If nothing comes back from sendCode, the form stays
    // open for another try.
    const sent = await this.sendCode({ phone, email: '' }, async () => {
      await this.loginConfirmStateService.sendPhoneConfirmationCode({ phone, captchaToken }, this.destroyRef);
      return this.loginConfirmStateService.$phoneConfirmationCode()?.data ?? null;
    });
    if (sent) await this.loginConfirm(phone, sent.authTimeMs);
  }

  private async checkAuthTimeMsToGoConfirm(): Promise<void> {
    const sent = await this.findSentCode();
    // A code that was sent without a phone doesn't belong to this sheet and is passed over.
    if (sent?.phone) await this.loginConfirm(sent.phone, sent.authTimeMs);
  }

  /**
   * A wish to change the number returns to the field and keeps the sheet open. A proven number
   * closes it with the phone, after the stored restriction has been removed, so that the opener
   * finds it gone. Other results close it with undefined.
   */
  private async loginConfirm(phone: string, authTimeMs: string): Promise<void> {
    const result = await this.openLoginConfirmModal({ phone, authTimeMs, location: 'profile' });
    if (result === LoginModalResult.CHANGE_NUMBER) return this.focus();
    const isAdded = result === LoginModalResult.UPDATE;
    if (isAdded) await this.storageService.remove(authRestrictionKey);
    await this.sheet.close(isAdded ? phone : undefined);
  }

  /**
   * An undefined argument falls back to the query, which by then may have found the field. Focus
   * is taken only while this sheet is on top, or a late timer would pull it away from the sheet
   * for the code.
   */
  private focus(field = this.phoneInput()): void {
    if (this.navigationService.isOnTop('SetPhoneModalComponent')) field?.focus();
  }
}
