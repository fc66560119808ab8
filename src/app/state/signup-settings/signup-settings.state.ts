import { action, on, state } from '../../core/store/define-state';
import { type SignupSettings, readSignupSettings } from './signup-settings';

export const SetData = action<{ data: unknown }>('[SignupSettings] Set data');

export const SignupSettingsState = state<SignupSettings>('SignupSettingsState', readSignupSettings({}), [
  on(SetData, (_, { data }) => readSignupSettings(data)),
]);
