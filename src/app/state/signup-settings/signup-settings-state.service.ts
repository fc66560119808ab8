import { Injectable } from '@angular/core';
import { stateFacade } from '../../core/store/state-facade';
import { SetData, SignupSettingsState } from './signup-settings.state';

@Injectable({ providedIn: 'root' })
export class SignupSettingsStateService extends stateFacade(SignupSettingsState) {
  readonly setData = this.setter(SetData, 'data');

  get delayType(): string {
    return this.record.delay_type;
  }

  get serviceList(): string[] {
    return this.record.service_list?.split('\n') ?? [];
  }

  get timeFrom(): string | null {
    return this.record.time_from;
  }

  get timeTill(): string | null {
    return this.record.time_till;
  }

  get timeStep(): number | null {
    return this.record.time_step;
  }

  get isAddressRequired(): boolean {
    return this.record.is_address_required;
  }
}
