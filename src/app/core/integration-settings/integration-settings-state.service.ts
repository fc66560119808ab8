/*
 * Gives the rest of the app the integration settings: writes go out as the SetSettings action,
 * reads come from the current record.
 */
import { Injectable } from '@angular/core';
import { stateFacade } from '../store/state-facade';
import { IntegrationSettingsState, SetSettings } from './integration-settings.state';

@Injectable({ providedIn: 'root' })
export class IntegrationSettingsStateService extends stateFacade(IntegrationSettingsState) {
  readonly setSettings = this.setter(SetSettings, 'settings');

  getTavikProjectKey(): string | null {
    return this.record.tavik_project_key;
  }
}
