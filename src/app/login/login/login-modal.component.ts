import {
  Component,
  OnInit,
  afterRenderEffect,
  computed,
  effect,
  inject,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { delay, filter } from 'rxjs';
import { AuthService } from '../../core/auth/auth.service';
import { ErrorPageComponent } from '../../core/error-page/error-page.component';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { CaptchaComponent } from '../blocks/captcha.component';
import { ConsentsComponent } from '../blocks/consents.component';
import { LoginModeEmailComponent } from '../blocks/login-mode-email.component';
import { LoginModePhoneComponent } from '../blocks/login-mode-phone.component';
import { LoginModeVkComponent } from '../blocks/login-mode-vk.component';
import { SkeletonInputComponent } from '../blocks/skeleton-input.component';
import { LoginModalResult } from '../login-modal-result';
import { LoginPageBase } from '../login-page.base';
import { LoginMode, type VkIdStateResponse } from '../login-settings';
import { LoginStateService } from '../login-state.service';
import { TelegramMiniAppService } from '../telegram/telegram-mini-app.service';
import { type VkIdAuthPayload, VkIdService } from '../vk-id/vk-id.service';
import { LoginPageActiveModeHeaderPipe } from './login-page-active-mode-header.pipe';

/** Where a customer begins to log in: by a code to the phone or by e-mail, or through VK ID. */
@Component({
  selector: 'app-login-modal',
  imports: [
    ErrorPageComponent,
    CaptchaComponent,
    ConsentsComponent,
    LoginModeEmailComponent,
    LoginModePhoneComponent,
    LoginModeVkComponent,
    LoginPageActiveModeHeaderPipe,
    SheetComponent,
    SkeletonInputComponent,
    VarTextPipe,
  ],
  providers: [LoginStateService],
  templateUrl: './login-modal.component.html',
  styleUrl: './login-modal.component.scss',
})
export class LoginModalComponent extends LoginPageBase implements OnInit {
  private readonly authService = inject(AuthService);
  private readonly telegramMiniAppService = inject(TelegramMiniAppService);
  private readonly vkIdService = inject(VkIdService);
  protected readonly loginStateService = inject(LoginStateService);

  protected readonly inputEmail = signal('');
  protected readonly isVkButtonReady = signal(false);
  protected readonly $loginActiveMode = toSignal(this.appStateService.loginActiveMode$, {
    initialValue: this.appStateService.loginActiveMode,
  });
  private readonly $authSettingsLoading = signal(true);
  /** Not before the settings have come: nobody may begin with a way to log in that is not offered. */
  protected readonly isFormShown = computed(() => !this.$authSettingsLoading());
  protected readonly $authLoadingOpacity = computed(() =>
    this.loginStateService.$isConfirmationCodeSettingsLoading() ? 0 : 1,
  );
  protected readonly $isEmailDividerVisible = computed(() => {
    const settings = this.loginStateService.$loginSettings();
    return !!settings?.login_email_enabled && !!(settings.login_vk_enabled || settings.login_phone_enabled);
  });
  protected readonly $isVkDividerVisible = computed(() => {
    const settings = this.loginStateService.$loginSettings();
    return !!settings?.login_vk_enabled && !!settings.login_email_enabled !== !!settings.login_phone_enabled;
  });

  private readonly emailBlock = viewChild(LoginModeEmailComponent);
  private readonly phoneBlock = viewChild(LoginModePhoneComponent);
  private readonly vkBlock = viewChild(LoginModeVkComponent);

  constructor() {
    super();
    effect(() => {
      const settings = this.loginStateService.$loginSettings();
      if (!settings || this.appStateService.loginActiveMode) return;
      this.appStateService.setLoginActiveMode(
        settings.login_email_enabled ? LoginMode.Email : LoginMode.Phone,
      );
    });
    afterRenderEffect(() => {
      const block = this.phoneBlock() ?? this.emailBlock();
      // Later, when the field has its mask.
      setTimeout(() => this.focus(block));
    });
    afterRenderEffect(() => {
      const block = this.vkBlock();
      const vkIdState = this.loginStateService.$vkIdState();
      if (block) untracked(() => void this.prepareVkButton(block.container, vkIdState));
    });
  }

  ngOnInit(): void {
    this.initAcceptanceSub(this.destroyRef);
    this.vkIdService.authSuccessEvent$
      .pipe(delay(this.delayTime), takeUntilDestroyed(this.destroyRef))
      .subscribe((payload) => void this.handleSuccessAuth(payload));
    // The start has found out who the customer is, or he has signed in on another way: there is nothing left to ask.
    this.authService.loginChanged$
      .pipe(
        filter(() => this.authService.isLogged && !this.isConfirming),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe(() => void this.sheet.close(true));
    // The messenger logs its customer in. By a code he could come in as another one, and the next start would show him
    // that one's card while his orders go to his own.
    if (this.telegramMiniAppService.isMiniApp) return;
    // Left there by earlier versions, which shared the browser's store with the messenger.
    if (this.appStateService.loginActiveMode === LoginMode.TgMiniApp) {
      this.appStateService.setLoginActiveMode(null);
    }
    void this.resumeCodeEntry();
    void this.loadSettings();
  }

  protected async loadSettings(): Promise<void> {
    this.$authSettingsLoading.set(true);
    await this.loginStateService.fetchAuthSettings(this.destroyRef);
    this.$authSettingsLoading.set(false);
  }

  protected changeActiveMode(mode: string | null): void {
    // A code that is on its way belongs to the mode it was asked for in.
    if (!this.isSending()) this.appStateService.setLoginActiveMode(mode);
  }

  /** An e-mail address only has to be there: the backend checks it. */
  protected override get isNextEnabled(): boolean {
    return super.isNextEnabled && (!this.isActiveModeEmail || !!this.inputEmail().trim());
  }

  protected clickNext(): void {
    const isCaptchaEnabled = !!this.loginStateService.$loginSettings()?.smart_captcha_enabled;
    this.checkAndSend(isCaptchaEnabled, (token) => this.sendLoginConfirmationCode(token));
  }

  protected async sendLoginConfirmationCode(captchaToken: string): Promise<void> {
    const activeMode = this.appStateService.loginActiveMode;
    const { phone } = this;
    const email = this.inputEmail();
    const body = this.loginRegistrationUtilsService.getPayloadSendLoginConfirmationCode({
      activeMode,
      phone,
      email,
      captchaToken,
    });
    const sent = await this.sendCode({ phone, email }, async () => {
      await this.loginStateService.fetchLoginConfirmationCode(body, this.destroyRef);
      return this.loginStateService.$confirmationCode();
    });
    if (sent) await this.enterCode(sent);
  }

  protected async authVkId(): Promise<void> {
    const vkIdState = this.loginStateService.$vkIdState();
    try {
      if (!vkIdState) throw new Error('The sign-in could not be prepared');
      const result = await this.vkIdService.auth(vkIdState);
      if (!result || result.error === 'Canceled by user') return;
      if (!result.success || !result.data) throw new Error(result.error);
      const { code, state, deviceId, redirectURI } = result.data;
      this.vkIdService.sendAuthSuccessEvent({
        code,
        state,
        device_id: deviceId,
        redirectURI: redirectURI ?? undefined,
        type: 'code_v2',
      });
    } catch (error) {
      console.error('[LoginModal] VK ID', error);
      await this.vkIdService.showError();
    }
  }

  /** Closes this sheet only after a success: on one that is closing, a tap would begin another sign-in. */
  private async handleSuccessAuth(vkIdAuthPayload: VkIdAuthPayload): Promise<void> {
    const result = await this.openLoginConfirmModal({ vkIdAuthPayload });
    // The data that prepare a sign-in are good for one, so new ones are loaded.
    if (result !== LoginModalResult.UPDATE) return this.loadSettings();
    await this.sheet.close(true);
    await this.acceptNotificationsService.openModal();
  }

  private async resumeCodeEntry(): Promise<void> {
    const sent = await this.findSentCode();
    if (!sent) return;
    this.inputEmail.set(sent.email);
    await this.enterCode(sent);
  }

  private async enterCode(props: { phone: string; email: string; authTimeMs: string }): Promise<void> {
    const result = await this.openLoginConfirmModal(props);
    if (result === LoginModalResult.CHANGE_NUMBER) return this.focus();
    if (result === LoginModalResult.CHANGE_ACTIVE_MODE) {
      return this.changeActiveMode(this.isActiveModeEmail ? LoginMode.Phone : LoginMode.Email);
    }
    const isLogged = result === LoginModalResult.UPDATE;
    if (isLogged) this.appStateService.setLoginActiveMode(null);
    await this.sheet.close(isLogged);
    if (isLogged) await this.acceptNotificationsService.openModal();
  }

  private focus(block = this.phoneBlock() ?? this.emailBlock()): void {
    if (this.navigationService.isOnTop('LoginModal')) block?.focus();
  }

  /** On phones there is no `place`: they have the app's own button. */
  private async prepareVkButton(place?: HTMLElement, vkIdState?: VkIdStateResponse | null): Promise<void> {
    try {
      if (place && vkIdState?.state) await this.vkIdService.initSdk(vkIdState, place);
    } catch (error) {
      // The customer can still log in by other ways.
      console.error('[LoginModal] VK ID', error);
    }
    this.isVkButtonReady.set(true);
  }
}
