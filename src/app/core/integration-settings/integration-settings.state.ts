/*
 * Keeps the integration settings in the store.
 */
import { action, on, state } from '../store/define-state';
import { type IntegrationSettings, readIntegrationSettings } from './integration-settings';

/**
 * The payload is unknown because the reducer runs it through readIntegrationSettings.
 */
export const SetSettings = action<{ settings: unknown }>('[IntegrationSettings] Set Settings');

/**
 * Each action replaces the whole record; nothing of the previous one is merged in.
 */
export const IntegrationSettingsState = state<IntegrationSettings>(
  'IntegrationSettingsState',
  readIntegrationSettings({}),
  [on(SetSettings, (_, { settings }) => readIntegrationSettings(settings))],
);
