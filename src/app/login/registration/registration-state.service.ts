import { DestroyRef, Injectable, computed, inject } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { type ReadBy, number, record } from '../../core/api/read';
import { isRefusal } from '../../core/api/records/api-response-envelope';
import type { RequestBody } from '../../core/api/records/request-records';
import { ApiSignalStateBase } from '../../core/screen-state/api-signal-state.base';
import { OneTimeCodeService } from '../one-time-code.service';
import type { ConfirmationRequest } from '../login-registration-utils.service';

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
  readonly $isRegistrationSuccess = computed(() => !!this.$registrationResponse());
  private readonly apiService = inject(ApiService);
  private readonly oneTimeCodeService = inject(OneTimeCodeService);

  constructor() {
    super(RegistrationStateDefaults);
  }

  /** Forms can take longer than their code lives, and the login takes the same one. */
  async isCodeDead(confirmation: ConfirmationRequest): Promise<boolean> {
    if (!confirmation.code) return false;
    try {
      await this.apiService.login(confirmation);
      return false;
    } catch (failure) {
      return isRefusal(failure);
    }
  }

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
