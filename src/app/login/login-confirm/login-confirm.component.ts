import {
  Component,
  DestroyRef,
  ElementRef,
  EnvironmentInjector,
  OnInit,
  afterRenderEffect,
  computed,
  inject,
  input,
  signal,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { MaskitoDirective } from '@maskito/angular';
import { filter } from 'rxjs';
import { isConnectionWarning } from '../../core/api/records/api-response-envelope';
import { AppStateService } from '../../core/app-state/app-state.service';
import type { ConfirmationCodeSettings } from '../../core/app-state/app.state';
import { AuthService } from '../../core/auth/auth.service';
import { ClockService } from '../../core/clock/clock.service';
import { AuthType } from '../../core/codes/app-codes';
import { MarketingPageVisit } from '../../core/marketing/marketing-page-visit';
import { MetricaService } from '../../core/metrica/metrica.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { StorageService } from '../../core/storage/storage.service';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { AppSettingsStateService } from '../../state/app-settings/app-settings-state.service';
import { MainPageUpdateStateService } from '../../state/main-page/main-page-update-state.service';
import { authRestrictionKey, codeSettingsKey, secondsSince } from '../auth-restriction';
import { CaptchaComponent } from '../blocks/captcha.component';
import { SkeletonInputComponent } from '../blocks/skeleton-input.component';
import { LoginModalResult } from '../login-modal-result';
import { type ConfirmationRequest, LoginRegistrationUtilsService } from '../login-registration-utils.service';
import { ownSheet } from '../own-sheet';
import { RegistrationStateService } from '../registration/registration-state.service';
import { VkIdFailureService } from '../vk-id/vk-id-failure.service';
import { type VkIdAuthPayload, VkIdService } from '../vk-id/vk-id.service';
import { BtnChangeValueComponent } from './btn-change-value.component';
import { BtnGetCodeComponent } from './btn-get-code.component';
import { codeMask, codePlaceholder } from './code-mask';
import { CodeTimerComponent } from './code-timer.component';
import { LoginConfirmMessagesComponent } from './login-confirm-messages.component';
import { LoginConfirmStateService } from './login-confirm-state.service';
import { VkAuthMessageComponent } from './vk-auth-message.component';

/** How long the sheet takes to come in: a keyboard that opens meanwhile makes it stumble. */
const fieldDelayMs = 500;
/** How long the success is shown. */
const successDelayMs = 1000;

/** Takes the code that was sent to the customer and logs him in, or ends a VK ID sign-in. */
@MarketingPageVisit('login-confirm-modal')
@Component({
  selector: 'app-login-confirm',
  imports: [
    BtnChangeValueComponent,
    BtnGetCodeComponent,
    CaptchaComponent,
    CodeTimerComponent,
    LoginConfirmMessagesComponent,
    MaskitoDirective,
    SheetComponent,
    SkeletonInputComponent,
    VarTextPipe,
    VkAuthMessageComponent,
  ],
  providers: [LoginConfirmStateService, RegistrationStateService],
  templateUrl: './login-confirm.component.html',
  styleUrl: './login-confirm.component.scss',
})
export class LoginConfirmComponent implements OnInit {
  /** "profile" adds a phone to a customer who is logged in. */
  readonly $location = input('default');
  readonly $phone = input('');
  readonly $email = input('');
  /** When the code was asked for: milliseconds since 1970 as text. */
  readonly $authTimeMs = input<string>();
  readonly $vkIdAuthPayload = input<VkIdAuthPayload | null>(null);

  private readonly alertService = inject(AlertService);
  private readonly appSettingsStateService = inject(AppSettingsStateService);
  private readonly appStateService = inject(AppStateService);
  private readonly authService = inject(AuthService);
  private readonly clockService = inject(ClockService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly mainPageUpdateStateService = inject(MainPageUpdateStateService);
  private readonly metricaService = inject(MetricaService);
  private readonly navigationService = inject(NavigationService);
  private readonly registrationStateService = inject(RegistrationStateService);
  private readonly storageService = inject(StorageService);
  private readonly variablesStateService = inject(VariablesStateService);
  private readonly loginRegistrationUtilsService = inject(LoginRegistrationUtilsService);
  private readonly vkIdService = inject(VkIdService);
  private readonly vkIdFailureService = inject(VkIdFailureService);
  private readonly sheet = ownSheet();
  /**
   * What logs the customer in outlives the sheet. Were it dropped when he swipes the sheet away, the backend
   * would know him and the app wouldn't.
   */
  private readonly appLife = inject(EnvironmentInjector).get(DestroyRef);
  protected readonly loginConfirmStateService = inject(LoginConfirmStateService);

  protected readonly isFromProfile = computed(() => this.$location() === 'profile');
  protected readonly $loginActiveMode = toSignal(this.appStateService.loginActiveMode$, {
    initialValue: this.appStateService.loginActiveMode,
  });

  private readonly codeSettings = toSignal(
    this.appStateService.confirmationCodeSettings$.pipe(filter((settings) => settings !== null)),
  );
  private readonly codeLength = computed(() => Number(this.codeSettings()?.codeLength ?? 0));
  protected readonly codeMask = computed(() => codeMask(this.codeLength()));
  protected readonly codePlaceholder = computed(() => codePlaceholder(this.codeLength()));
  protected readonly inputCode = signal('');
  private readonly code = computed(() => this.inputCode().replace(/\D/g, ''));
  protected readonly isCodeComplete = computed(
    () => !!this.code() && (!this.codeLength() || this.code().length === this.codeLength()),
  );

  private readonly isEntered = signal(false);
  protected readonly isFieldShown = signal(false);
  /** From the last digit until the sheet closes, or until the customer has read why it doesn't. */
  protected readonly isConfirming = signal(false);
  protected readonly hasApiError = signal(false);
  protected readonly isSending = signal(false);

  private readonly now = signal(this.clockService.now());
  private readonly waitingEnd = signal(0);
  /** Worked out from the clock: timers stand still while the customer looks for the code in another app. */
  protected readonly intervalCounter = computed(() => Math.ceil((this.waitingEnd() - this.now()) / 1000));

  private readonly captcha = viewChild(CaptchaComponent);
  private readonly field = viewChild<ElementRef<HTMLInputElement>>('field');

  constructor() {
    afterRenderEffect(() => this.captcha()?.init());
    afterRenderEffect(() => {
      // Read to run again with a new code, and once the sheet has come in, which takes the focus away.
      this.codeSettings();
      this.isEntered();
      this.field()?.nativeElement.focus();
    });
  }

  ngOnInit(): void {
    this.startWaiting(this.$authTimeMs());
    const timer = setInterval(() => this.now.set(this.clockService.now()), 1000);
    this.destroyRef.onDestroy(() => clearInterval(timer));
    setTimeout(() => this.isFieldShown.set(true), fieldDelayMs);
    this.authService.loginChanged$
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe(() => this.leaveIfLogged());
  }

  ionViewDidEnter(): void {
    this.isEntered.set(true);
    const payload = this.$vkIdAuthPayload();
    if (payload) void this.finishVkId(payload);
  }

  protected enter(text: string): void {
    this.inputCode.set(text);
    // Where the backend doesn't tell the length, only the customer knows that the code is complete.
    if (this.codeLength()) void this.confirm();
  }

  /** Keyboards may tell of the last digit more than once, and a code works only once. */
  protected async confirm(): Promise<void> {
    if (!this.isCodeComplete() || this.isConfirming() || this.isSending()) return;
    this.isConfirming.set(true);
    try {
      await (this.isFromProfile() ? this.addPhone() : this.login());
    } catch (failure) {
      if (!this.destroyRef.destroyed) await this.showFailure(failure);
    }
  }

  /** Closes the sheet when the customer is in already, by a code that he sent from an earlier one. */
  private leaveIfLogged(): void {
    if (this.isFromProfile() || this.isConfirming() || !this.authService.isLogged) return;
    void this.sheet.close(LoginModalResult.UPDATE);
  }

  protected changeNumber(): void {
    void this.sheet.close(LoginModalResult.CHANGE_NUMBER);
  }

  protected resend(): void {
    if (!this.isFromProfile() || !this.appSettingsStateService.addPhoneCaptchaEnabled) {
      void this.sendCode('');
    } else if (!this.captcha()?.execute()) {
      void this.alertService.error(this.variablesStateService.getVariable('global.baseErrorText'));
    }
  }

  protected async sendCode(captchaToken: string): Promise<void> {
    if (this.isSending()) return;
    this.isSending.set(true);
    this.inputCode.set('');
    try {
      const settings = await this.requestCode(captchaToken);
      await this.storageService.set(codeSettingsKey, settings);
      this.appStateService.setConfirmationCodeSettings(settings);
      this.startWaiting(
        await this.loginRegistrationUtilsService.startAuthRestrictionTimer(this.$phone(), this.$email()),
      );
    } catch (error) {
      // The customer has read why, and the button is still there.
      console.warn('[LoginConfirm] no code was sent', error);
    } finally {
      this.isSending.set(false);
    }
    // The customer may have entered the new code before this answer, which brings the id that goes with it.
    if (this.codeLength()) void this.confirm();
  }

  private async requestCode(captchaToken: string): Promise<ConfirmationCodeSettings | null> {
    const phone = this.$phone();
    if (this.isFromProfile()) {
      await this.loginConfirmStateService.sendPhoneConfirmationCode({ phone, captchaToken }, this.destroyRef);
      return this.loginConfirmStateService.$phoneConfirmationCode()?.data ?? null;
    }
    const activeMode = this.appStateService.loginActiveMode;
    const email = this.$email();
    const body = this.loginRegistrationUtilsService.getPayloadSendLoginConfirmationCode({
      activeMode,
      phone,
      email,
      captchaToken,
    });
    await this.loginConfirmStateService.sendLoginConfirmationCode(body, this.destroyRef);
    return this.loginConfirmStateService.$loginConfirmationCode()?.data ?? null;
  }

  private async addPhone(): Promise<void> {
    const codeId = this.codeSettings()?.codeId ?? '';
    const phone = this.$phone();
    await this.loginConfirmStateService.buyerAddPhone({ phone, codeId, code: this.code() }, this.appLife);
    // The sheet was swiped away, so the profile gets no answer from it: it learns of the phone this way.
    if (this.destroyRef.destroyed) this.mainPageUpdateStateService.balanceMayHaveChanged$.next();
    await this.sheet.close(LoginModalResult.UPDATE);
  }

  private async login(): Promise<void> {
    const codeId = this.codeSettings()?.codeId;
    const [code, phone, email] = [this.code(), this.$phone(), this.$email()];
    const body = this.loginRegistrationUtilsService.getPayloadRegistration({ codeId, code, phone, email });
    await this.loginConfirmStateService.login(body, this.appLife);
    if (!this.loginConfirmStateService.$loginResponse()?.registration_required) {
      await this.loginRegistrationUtilsService.onLoginSuccess();
      void this.metricaService.trackAuthSuccessEvent(body.type as AuthType);
      return this.sheet.close(LoginModalResult.UPDATE);
    }
    await this.storageService.remove(authRestrictionKey);
    if (this.destroyRef.destroyed) return;
    const isRegistered = this.appSettingsStateService.show_registration_profile
      ? (await this.navigationService.openRegistrationModal({ phone, code, codeId, email })) === true
      : await this.registerWithoutForm(body);
    if (isRegistered) void this.metricaService.trackRegistrationEvent();
    await this.sheet.close(isRegistered ? LoginModalResult.UPDATE : undefined);
  }

  private async registerWithoutForm(body: ConfirmationRequest): Promise<true> {
    await this.registrationStateService.fetchRegistration(body, this.appLife);
    await this.loginRegistrationUtilsService.onLoginSuccess();
    return true;
  }

  private async showFailure(failure: unknown): Promise<void> {
    // Without an answer the code may still be good: one tap sends it again.
    if (!isConnectionWarning(failure)) this.inputCode.set('');
    this.hasApiError.set(true);
    await this.alertService.error(failure);
    this.hasApiError.set(false);
    this.isConfirming.set(false);
    this.field()?.nativeElement.focus();
    this.leaveIfLogged();
  }

  private async finishVkId(payload: VkIdAuthPayload): Promise<void> {
    this.sheet.lock();
    this.isConfirming.set(true);
    let result: LoginModalResult = LoginModalResult.SKIP;
    try {
      await this.loginConfirmStateService.sendAuthSocial(payload, this.appLife);
      await this.loginRegistrationUtilsService.onLoginSuccess();
      void this.metricaService.trackAuthSuccessEvent(AuthType.VK);
      await new Promise((resolve) => setTimeout(resolve, successDelayMs));
      result = LoginModalResult.UPDATE;
    } catch (error) {
      console.error('[LoginConfirm] VK ID', error);
      await this.vkIdService.showError();
    }
    await this.sheet.close(result);
    if (result === LoginModalResult.SKIP) this.vkIdFailureService.offerLoginAgain();
  }

  private startWaiting(stamp?: string): void {
    const now = this.clockService.now();
    const full = this.loginRegistrationUtilsService.cacheTimeAuthRestriction;
    const left = full - (stamp ? secondsSince(stamp, now) : full);
    this.now.set(now);
    this.waitingEnd.set(now + (left > 0 ? left : full) * 1000);
  }
}
