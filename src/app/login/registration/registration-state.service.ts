import { DestroyRef, Injectable, computed, inject } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import type { ApiResponseEnvelope } from '../../core/api/records/api-response-envelope';
import type { RequestBody } from '../../core/api/records/request-records';
import { ApiSignalStateBase } from '../../core/screen-state/api-signal-state.base';

export interface RegistrationResponse extends ApiResponseEnvelope {
  bonus_amount?: number;
}

interface RegistrationState {
  loading: boolean;
  registrationResponse: RegistrationResponse | null;
}

export const RegistrationStateDefaults: RegistrationState = { loading: false, registrationResponse: null };

/** One registration. Each sheet provides its own. */
@Injectable()
export class RegistrationStateService extends ApiSignalStateBase<RegistrationState> {
  readonly $registrationResponse = this.getComputedProp('registrationResponse');
  readonly $isRegistrationSuccess = computed(() => this.$registrationResponse()?.success === true);
  private readonly apiService = inject(ApiService);

  constructor() {
    super(RegistrationStateDefaults);
  }

  fetchRegistration(body: RequestBody, destroyRef: DestroyRef): Promise<void> {
    return this.runObservable({
      source$: () => this.apiService.registration<RegistrationResponse>(body),
      next: (answer) => this.updateState('registrationResponse', answer),
      destroyRef,
      timeCacheSeconds: 0,
    });
  }
}
