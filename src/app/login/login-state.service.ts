/*
 * Loads what the login sheet needs from the backend, passes each answer through its reader and
 * keeps the result in one shared state that is read through signals. fetchAuthSettings runs the
 * loads of the settings and of the VK ID data side by side under one loading flag, while
 * fetchLoginConfirmationCode runs later, when a code is asked for. The login sheet names the
 * service among its own providers, so each sheet has its own instance.
 */
import { DestroyRef, Injectable, inject } from '@angular/core';
import { ApiService } from '../core/api/api.service';
import type { ConfirmationCodeSettings } from '../core/app-state/app.state';
import { ApiSignalStateBase } from '../core/screen-state/api-signal-state.base';
import type { SendLoginConfirmationCodeRequest } from './login-registration-utils.service';
import {
  type LoginSettings,
  type VkIdStateResponse,
  readCodeAnswer,
  readLoginSettings,
  readVkIdState,
} from './login-settings';

interface LoginState {
  loading: boolean;
  isErrorResponse: boolean;
  isConfirmationCodeSettingsLoading: boolean;
  confirmationCode: ConfirmationCodeSettings | null;
  loginSettings: LoginSettings | null;
  vkIdState: VkIdStateResponse | null;
  /**
   * These three repeat fields of `loginSettings`. fetchLoginSettings writes them together with it,
   * and until then they stand at false, so no way to log in counts as offered too early.
   */
  isLoginByVkIdEnabled: boolean;
  isLoginByPhoneEnabled: boolean;
  isLoginByEmailEnabled: boolean;
}

export const LoginStateDefaults: LoginState = {
  loading: false,
  isErrorResponse: false,
  isConfirmationCodeSettingsLoading: false,
  confirmationCode: null,
  loginSettings: null,
  vkIdState: null,
  isLoginByVkIdEnabled: false,
  isLoginByPhoneEnabled: false,
  isLoginByEmailEnabled: false,
};

/** What the organisation offers to log in with, and the code that was asked for last. */
@Injectable({ providedIn: 'root' })
export class LoginStateService extends ApiSignalStateBase<LoginState> {
  /**
   * Field initialisers run after super() has returned, so the base class has received the defaults
   * before getComputedProp is called.
   */
  readonly $isConfirmationCodeSettingsLoading = this.getComputedProp('isConfirmationCodeSettingsLoading');
  readonly $confirmationCode = this.getComputedProp('confirmationCode');
  readonly $loginSettings = this.getComputedProp('loginSettings');
  readonly $vkIdState = this.getComputedProp('vkIdState');
  readonly $isLoginByVkIdEnabled = this.getComputedProp('isLoginByVkIdEnabled');
  readonly $isLoginByPhoneEnabled = this.getComputedProp('isLoginByPhoneEnabled');
  readonly $isLoginByEmailEnabled = this.getComputedProp('isLoginByEmailEnabled');
  private readonly apiService = inject(ApiService);

  constructor() {
    super(LoginStateDefaults);
  }

  fetchLoginSettings(destroyRef: DestroyRef): Promise<void> {
    return this.loadContent({
      source$: async () => readLoginSettings(await this.apiService.getLoginSettings()),
      next: (settings) => {
        this.updateState('loginSettings', settings);
        this.updateState('isLoginByPhoneEnabled', settings.login_phone_enabled);
        this.updateState('isLoginByVkIdEnabled', settings.login_vk_enabled);
        this.updateState('isLoginByEmailEnabled', settings.login_email_enabled);
      },
      // False on the first load, while the state still holds null, and true on a reload with
      // settings from before.
      isShown: () => !!this.$loginSettings(),
      destroyRef,
      timeCacheSeconds: 0,
      isShowLoading: false,
    });
  }

  /**
   * The flag in the error handler is read when the failure arrives, not when the request starts,
   * so settings that came in the meantime count.
   */
  fetchVkIdState(destroyRef: DestroyRef): Promise<void> {
    return this.request(
      async () => readVkIdState(await this.apiService.vkIdState()),
      (vkIdState) => this.updateState('vkIdState', vkIdState),
      destroyRef,
      // Told only where VK ID is offered: a login by code doesn't need it.
      (failure) => this.getProp('isLoginByVkIdEnabled') && void this.showError(failure),
    );
  }

  /** Never fails: the sheet shows what it knows, and says why it knows nothing. */
  async fetchAuthSettings(destroyRef: DestroyRef): Promise<void> {
    this.updateState('isConfirmationCodeSettingsLoading', true);
    // allSettled waits for both loads and doesn't reject, so the next line runs after a failure
    // too. With Promise.all a rejection would skip it and leave the loading flag on.
    await Promise.allSettled([this.fetchLoginSettings(destroyRef), this.fetchVkIdState(destroyRef)]);
    this.updateState('isConfirmationCodeSettingsLoading', false);
  }

  /**
   * Resolves without a value: the answer's `data` goes into the state, and the caller reads
   * $confirmationCode after awaiting this.
   */
  fetchLoginConfirmationCode(body: SendLoginConfirmationCodeRequest, destroyRef: DestroyRef): Promise<void> {
    return this.request(
      async () => readCodeAnswer(await this.apiService.sendLoginConfirmationCode(body)),
      ({ data }) => this.updateState('confirmationCode', data),
      destroyRef,
      (failure) => void this.showError(failure),
    );
  }

  /**
   * The reader runs inside `source$`, so an error it throws rejects the same promise as a failed
   * call. Each caller decides in `error` whether the customer is told.
   */
  private request<Answer>(
    source$: () => Promise<Answer>,
    next: (answer: Answer) => void,
    destroyRef: DestroyRef,
    error: (failure: unknown) => void,
  ): Promise<void> {
    return this.runObservable({
      source$,
      next,
      destroyRef,
      error,
      timeCacheSeconds: 0,
      isShowLoading: false,
    });
  }
}
