import { DestroyRef, Directive, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { take } from 'rxjs';
import { AppStateService } from '../core/app-state/app-state.service';
import { NavigationService } from '../core/navigation/navigation.service';
import { StorageService } from '../core/storage/storage.service';
import { ValidateService } from '../core/validation/validate.service';
import type { ConfirmationCodeSettings } from '../core/app-state/app.state';
import { AppSettingsStateService } from '../state/app-settings/app-settings-state.service';
import { AcceptNotificationsService } from './accept-notifications/accept-notifications.service';
import { codeSettingsKey } from './auth-restriction';
import { LoginModalResult } from './login-modal-result';
import { LoginMode } from './login-settings';
import { ownSheet } from './own-sheet';
import { VkIdFailureService } from './vk-id/vk-id-failure.service';
import type { VkIdAuthPayload } from './vk-id/vk-id.service';

/** What the login sheet and the profile's add-phone sheet have in common: a phone, a consent, a code. */
@Directive()
export abstract class LoginPageBase {
  readonly isAgreementSelected = signal(false);
  readonly inputPhone = signal('');
  readonly disableNextButton = signal(false);
  readonly delayTime = 500;
  protected readonly appState = inject(AppStateService);
  protected readonly appSettings = inject(AppSettingsStateService);
  protected readonly navigation = inject(NavigationService);
  protected readonly storage = inject(StorageService);
  protected readonly acceptNotifications = inject(AcceptNotificationsService);
  protected readonly sheet = ownSheet();
  /** The sheet that ends the login is open, and this one follows its answer. */
  protected isConfirming = false;
  private readonly vkIdFailure = inject(VkIdFailureService);
  private readonly validation = inject(ValidateService);

  get isActiveModeEmail(): boolean {
    return this.appState.loginActiveMode === LoginMode.Email;
  }

  get phone(): string {
    return this.inputPhone().replace(/\D/g, '');
  }

  isPhoneValid(): boolean {
    return this.isActiveModeEmail || this.validation.validate(this.inputPhone());
  }

  isAgreementValid(): boolean {
    return !this.appSettings.formPersonalDataEnabled || this.isAgreementSelected();
  }

  initAcceptanceSub(destroyRef: DestroyRef): void {
    this.appSettings.formPersonalDataDefault$
      .pipe(take(1), takeUntilDestroyed(destroyRef))
      .subscribe((isSelected) => this.isAgreementSelected.set(!!isSelected));
  }

  agreementSelectEvent(isSelected: boolean): void {
    this.isAgreementSelected.set(isSelected);
  }

  showAgreement(event: Event): void {
    event.preventDefault();
    void this.navigation.openAgreementModal();
  }

  changePhone(phone: string): void {
    this.inputPhone.set(phone);
  }

  async openLoginConfirmModal(props: Record<string, unknown>): Promise<unknown> {
    this.isConfirming = true;
    try {
      return await this.navigation.openLoginConfirmModal(props);
    } finally {
      this.isConfirming = false;
    }
  }

  async saveConfirmationCodeSetting(settings: ConfirmationCodeSettings): Promise<void> {
    await this.storage.set(codeSettingsKey, settings);
  }

  async getConfirmationCodeSetting(): Promise<ConfirmationCodeSettings | null> {
    const { value } = await this.storage.get(codeSettingsKey);
    if (typeof value !== 'string') return null;
    try {
      return JSON.parse(value) as ConfirmationCodeSettings;
    } catch {
      // The customer simply asks for another code.
      return null;
    }
  }

  async handleSuccessAuth(vkIdAuthPayload: VkIdAuthPayload): Promise<void> {
    const result = await this.openLoginConfirmModal({ vkIdAuthPayload });
    if (result === LoginModalResult.CHANGE_NUMBER) return;
    const isLogged = result === LoginModalResult.UPDATE;
    await this.sheet.close(isLogged);
    if (isLogged) await this.acceptNotifications.openModal();
    else if (result === LoginModalResult.SKIP) this.vkIdFailure.offerLoginAgain();
  }
}
