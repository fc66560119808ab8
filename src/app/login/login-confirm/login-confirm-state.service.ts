/*
 * Sends the requests of the confirmation step and keeps their results as signals for the sheet.
 * Each method hands runObservable a source and, except in buyerAddPhone, a handler that writes to
 * one state field, from which the matching $ signal is computed. Requests for a code go straight
 * to ApiService, while buyerAddPhone, login and sendAuthSocial pass through OneTimeCodeService.
 * The caller gives its own DestroyRef and can await the promise to learn when a request is over.
 */
import { DestroyRef, Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { type ReadBy, flag, record } from '../../core/api/read';
import { ApiSignalStateBase } from '../../core/screen-state/api-signal-state.base';
import type {
  ConfirmationRequest,
  SendLoginConfirmationCodeRequest,
} from '../login-registration-utils.service';
import { readCodeAnswer } from '../login-settings';
import { OneTimeCodeService } from '../one-time-code.service';
import type { VkIdAuthPayload } from '../vk-id/vk-id.service';

type CodeAnswer = ReadBy<typeof readCodeAnswer>;

/** The code may be right although nobody is registered with this address. */
const readLogin = record({ registration_required: flag });
export type LoginResponse = ReadBy<typeof readLogin>;

interface LoginConfirmState {
  phoneConfirmationCode: CodeAnswer | null;
  loginConfirmationCode: CodeAnswer | null;
  loginResponse: LoginResponse | null;
  /**
   * True from the start, so the sheet counts as loading before sendAuthSocial is even called.
   */
  isVkIdLoading: boolean;
  isVkAuthSuccess: boolean;
}

export const LoginConfirmStateDefaults: LoginConfirmState = {
  phoneConfirmationCode: null,
  loginConfirmationCode: null,
  loginResponse: null,
  isVkIdLoading: true,
  isVkAuthSuccess: false,
};

/**
 * Zero seconds of cache, since asking twice for a code has to send two requests; a remembered
 * answer would send nothing.
 */
const uncached = { timeCacheSeconds: 0, isShowLoading: false };

/** What the code sheet asks of the backend. Each sheet has its own. */
@Injectable()
export class LoginConfirmStateService extends ApiSignalStateBase<LoginConfirmState> {
  readonly $phoneConfirmationCode = this.getComputedProp('phoneConfirmationCode');
  readonly $loginConfirmationCode = this.getComputedProp('loginConfirmationCode');
  readonly $loginResponse = this.getComputedProp('loginResponse');
  readonly $isVkIdLoading = this.getComputedProp('isVkIdLoading');
  readonly $isVkAuthSuccess = this.getComputedProp('isVkAuthSuccess');
  private readonly apiService = inject(ApiService);
  private readonly oneTimeCodeService = inject(OneTimeCodeService);

  constructor() {
    super(LoginConfirmStateDefaults);
  }

  sendPhoneConfirmationCode(
    body: { phone: string; captchaToken: string },
    destroyRef: DestroyRef,
  ): Promise<void> {
    return this.runObservable({
      source$: async () => readCodeAnswer(await this.apiService.sendPhoneConfirmationCode(body)),
      next: (answer) => this.updateState('phoneConfirmationCode', answer),
      // A failed request shows its message here and clears nothing, so an earlier answer is left
      // in place by this handler.
      error: (failure) => void this.showError(failure),
      destroyRef,
      ...uncached,
    });
  }

  sendLoginConfirmationCode(body: SendLoginConfirmationCodeRequest, destroyRef: DestroyRef): Promise<void> {
    return this.runObservable({
      source$: async () => readCodeAnswer(await this.apiService.sendLoginConfirmationCode(body)),
      next: (answer) => this.updateState('loginConfirmationCode', answer),
      error: (failure) => void this.showError(failure),
      destroyRef,
      ...uncached,
    });
  }

  buyerAddPhone(
    body: { phone: string; codeId: string; code: string },
    destroyRef: DestroyRef,
  ): Promise<void> {
    // No handler takes the answer: success shows only in the promise.
    return this.runObservable({
      source$: () => this.oneTimeCodeService.use(() => this.apiService.buyerAddPhone(body), body),
      destroyRef,
      ...uncached,
    });
  }

  login(body: ConfirmationRequest, destroyRef: DestroyRef): Promise<void> {
    return this.runObservable({
      // The answer is read after use() has finished, so one that can't be read fails outside the
      // handling of the one-time code.
      source$: async () =>
        readLogin(await this.oneTimeCodeService.use(() => this.apiService.login(body), body)),
      next: (answer) => {
        // Comes before the update, so whoever reacts to loginResponse does so after forget() has
        // been called.
        if (answer.registration_required) this.oneTimeCodeService.forget();
        this.updateState('loginResponse', answer);
      },
      destroyRef,
      ...uncached,
    });
  }

  /**
   * Doesn't spread uncached, as this request names isVkIdLoading for its loading state instead of
   * turning loading off. Success sets a flag that no method here sets back.
   */
  async sendAuthSocial(payload: VkIdAuthPayload, destroyRef: DestroyRef): Promise<void> {
    await this.runObservable({
      source$: () => this.oneTimeCodeService.use(() => this.apiService.authSocial(payload)),
      next: () => this.updateState('isVkAuthSuccess', true),
      destroyRef,
      timeCacheSeconds: 0,
      loadingStateKey: 'isVkIdLoading',
    });
  }
}
