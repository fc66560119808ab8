import { action, on, state } from '../../core/store/define-state';
import { type AppSettings, readAppSettings } from './app-settings';

export const SetData = action<{ data: unknown }>('[AppSettings] Set data');

export const AppSettingsState = state<AppSettings>(
  'AppSettingsState',
  // Until the backend has answered, nothing that lies on the device is fresh.
  { ...readAppSettings({}), cache_ttl: 0 },
  [on(SetData, (_, { data }) => readAppSettings(data))],
);
