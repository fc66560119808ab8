import { action, on, state } from '../store/define-state';
import { IntegrationSettings } from './integration-settings';

export const SetSettings = action<{ settings: Partial<IntegrationSettings> | null | undefined }>(
  '[IntegrationSettings] Set Settings',
);

export const IntegrationSettingsState = state<IntegrationSettings>(
  'IntegrationSettingsState',
  { tavik_project_key: null, rocket_retail_enabled: false, vkid_enabled: false },
  [on(SetSettings, (record, { settings }) => ({ ...record, ...settings }))],
);
