/*
 * Sends the two requests of the registration form and keeps the outcome of the second. Answers
 * pass through a reader before use. That of the registration lands in the state, from which the
 * two signals are derived, while sendCode() hands the id straight to its caller and leaves the
 * state alone.
 */
import { DestroyRef, Injectable, computed, inject } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { type ReadBy, number, record } from '../../core/api/read';
import type { RequestBody } from '../../core/api/records/request-records';
import { ApiSignalStateBase } from '../../core/screen-state/api-signal-state.base';
import type { SendLoginConfirmationCodeRequest } from '../login-registration-utils.service';
import { readCodeAnswer } from '../login-settings';
import { OneTimeCodeService } from '../one-time-code.service';

const readRegistration = record({ bonus_amount: number });
export type RegistrationResponse = ReadBy<typeof readRegistration>;

interface RegistrationState {
  loading: boolean;
  registrationResponse: RegistrationResponse | null;
}

export const RegistrationStateDefaults: RegistrationState = { loading: false, registrationResponse: null };

/** One registration. Each sheet provides its own. */
@Injectable()
export class RegistrationStateService extends ApiSignalStateBase<RegistrationState> {
  readonly $registrationResponse = this.getComputedProp('registrationResponse');
  /**
   * Tests the answer itself and not the amount, so a bonus_amount of 0 is a success too.
   */
  readonly $isRegistrationSuccess = computed(() => !!this.$registrationResponse());
  private readonly apiService = inject(ApiService);
  private readonly oneTimeCodeService = inject(OneTimeCodeService);

  constructor() {
    super(RegistrationStateDefaults);
  }

  /** Gives the new code's id. */
  async sendCode(body: SendLoginConfirmationCodeRequest): Promise<string | undefined> {
    return readCodeAnswer(await this.apiService.sendLoginConfirmationCode(body)).data.codeId;
  }

  /**
   * The promise carries no answer: next puts it in the state, to be read from
   * $registrationResponse afterwards. The caller's DestroyRef is passed on, so the caller chooses
   * whose life the request is tied to.
   */
  fetchRegistration(body: RequestBody, destroyRef: DestroyRef): Promise<void> {
    return this.runObservable({
      source$: async () =>
        readRegistration(await this.oneTimeCodeService.use(() => this.apiService.registration(body), body)),
      next: (answer) => this.updateState('registrationResponse', answer),
      destroyRef,
      timeCacheSeconds: 0,
    });
  }
}
