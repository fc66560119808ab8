import { action, on, state } from '../../core/store/define-state';
import { type AppSettings, readAppSettings } from './app-settings';

export const SetData = action<{ data: unknown }>('[AppSettings] Set data');

export const AppSettingsState = state<AppSettings>(
  'AppSettingsState',
  // With 0, no stored answer counts as fresh until the backend has told the organisation's own limit.
  { ...readAppSettings({}), cache_ttl: 0 },
  [on(SetData, (_, { data }) => readAppSettings(data))],
);
