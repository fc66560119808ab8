import {
  DestroyRef,
  Directive,
  type Signal,
  afterRenderEffect,
  inject,
  signal,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { take } from 'rxjs';
import { AppStateService } from '../core/app-state/app-state.service';
import { ClockService } from '../core/clock/clock.service';
import { NavigationService } from '../core/navigation/navigation.service';
import { AlertService } from '../core/overlay/alert.service';
import { StorageService } from '../core/storage/storage.service';
import { VariablesStateService } from '../core/texts/variables-state.service';
import { ValidateService } from '../core/validation/validate.service';
import type { ConfirmationCodeSettings } from '../core/app-state/app.state';
import { AppSettingsStateService } from '../state/app-settings/app-settings-state.service';
import { AcceptNotificationsService } from './accept-notifications/accept-notifications.service';
import { activeStamp, codeSettingsKey } from './auth-restriction';
import { CaptchaComponent } from './blocks/captcha.component';
import { LoginRegistrationUtilsService } from './login-registration-utils.service';
import { LoginMode } from './login-settings';
import { ownSheet } from './own-sheet';

/** How long the button rests after a code was sent, so that a double tap never sends two. */
const nextPauseMs = 5000;

const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

/** A code that is on its way, and to whom. */
interface SentCode {
  phone: string;
  email: string;
  authTimeMs: string;
}

/** What the login sheet and the profile's add-phone sheet have in common: a phone, a consent, a code. */
@Directive()
export abstract class LoginPageBase {
  readonly isAgreementSelected = signal(false);
  readonly inputPhone = signal('');
  readonly disableNextButton = signal(false);
  readonly delayTime = 500;
  protected readonly appStateService = inject(AppStateService);
  protected readonly appSettingsStateService = inject(AppSettingsStateService);
  protected readonly navigationService = inject(NavigationService);
  protected readonly storageService = inject(StorageService);
  protected readonly acceptNotificationsService = inject(AcceptNotificationsService);
  protected readonly sheet = ownSheet();
  protected readonly destroyRef = inject(DestroyRef);
  protected readonly isSending = signal(false);
  protected abstract readonly isFormShown: Signal<boolean>;
  /** The sheet for the code is open. This one waits for its answer. */
  protected isConfirming = false;
  private readonly alertService = inject(AlertService);
  private readonly captcha = viewChild(CaptchaComponent);
  private readonly clockService = inject(ClockService);
  private readonly variablesStateService = inject(VariablesStateService);
  protected readonly loginRegistrationUtilsService = inject(LoginRegistrationUtilsService);
  private readonly validateService = inject(ValidateService);

  constructor() {
    afterRenderEffect(() => this.captcha()?.init());
  }

  get isActiveModeEmail(): boolean {
    return this.appStateService.loginActiveMode === LoginMode.Email;
  }

  get phone(): string {
    return this.inputPhone().replace(/\D/g, '');
  }

  isPhoneValid(): boolean {
    return this.isActiveModeEmail || this.validateService.validate(this.inputPhone());
  }

  isAgreementValid(): boolean {
    return !this.appSettingsStateService.formPersonalDataEnabled || this.isAgreementSelected();
  }

  initAcceptanceSub(destroyRef: DestroyRef): void {
    this.appSettingsStateService.formPersonalDataDefault$
      .pipe(take(1), takeUntilDestroyed(destroyRef))
      .subscribe((isSelected) => this.isAgreementSelected.set(!!isSelected));
  }

  agreementSelectEvent(isSelected: boolean): void {
    this.isAgreementSelected.set(isSelected);
  }

  changePhone(phone: string): void {
    this.inputPhone.set(phone);
  }

  protected get isNextEnabled(): boolean {
    return this.isFormShown() && this.isPhoneValid() && this.isAgreementValid() && !this.disableNextButton();
  }

  /** Frees the button when the captcha was closed unsolved. */
  protected endCaptcha(): void {
    if (!this.isSending()) this.disableNextButton.set(false);
  }

  /** Sends at once, or lets the captcha begin: it then sends with its token by itself. */
  protected checkAndSend(isCaptchaEnabled: boolean, send: (captchaToken: string) => Promise<void>): void {
    if (!this.isNextEnabled) return;
    this.disableNextButton.set(true);
    if (!isCaptchaEnabled) {
      void send('');
    } else if (!this.captcha()?.execute()) {
      this.disableNextButton.set(false);
      void this.alertService.error(this.variablesStateService.getVariable('global.baseErrorText'));
    }
  }

  /** Gives nothing when no code was sent. */
  protected async sendCode(
    { phone, email }: Omit<SentCode, 'authTimeMs'>,
    ask: () => Promise<ConfirmationCodeSettings | null>,
  ): Promise<SentCode | null> {
    const pauseEnd = pause(nextPauseMs);
    this.disableNextButton.set(true);
    this.isSending.set(true);
    try {
      const settings = await ask();
      if (settings) await this.saveConfirmationCodeSetting(settings);
      this.appStateService.setConfirmationCodeSettings(settings);
      const authTimeMs = await this.loginRegistrationUtilsService.startAuthRestrictionTimer(phone, email);
      return { phone, email, authTimeMs };
    } catch (error) {
      // The customer has read why, and can try again.
      console.warn('[Login] no code was sent', error);
      return null;
    } finally {
      this.isSending.set(false);
      void pauseEnd.then(() => this.disableNextButton.set(false));
    }
  }

  /** Finds the last code that was sent, for a customer who has left the app to look for it. */
  protected async findSentCode(): Promise<SentCode | null> {
    const record = await this.loginRegistrationUtilsService.readAuthRestriction();
    const authTimeMs = activeStamp(record, this.appStateService.loginActiveMode, this.clockService.now());
    const settings = authTimeMs && (await this.getConfirmationCodeSetting());
    // Without the code's settings it can't be entered, and the customer asks for another one.
    if (!record || !settings) return null;
    this.appStateService.setConfirmationCodeSettings(settings);
    const { phone = '', email = '' } = record;
    this.inputPhone.set(phone);
    return { phone, email, authTimeMs };
  }

  async openLoginConfirmModal(props: Record<string, unknown>): Promise<unknown> {
    this.isConfirming = true;
    try {
      return await this.navigationService.openLoginConfirmModal(props);
    } finally {
      this.isConfirming = false;
    }
  }

  async saveConfirmationCodeSetting(settings: ConfirmationCodeSettings): Promise<void> {
    await this.storageService.set(codeSettingsKey, settings);
  }

  async getConfirmationCodeSetting(): Promise<ConfirmationCodeSettings | null> {
    const { value } = await this.storageService.get(codeSettingsKey);
    if (typeof value !== 'string') return null;
    try {
      return JSON.parse(value) as ConfirmationCodeSettings;
    } catch {
      // The customer simply asks for another code.
      return null;
    }
  }
}
