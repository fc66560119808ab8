import { action, on, state } from '../../core/store/define-state';
import { SignupSettings } from './signup-settings';

export const SetData = action<{ data: Partial<SignupSettings> | null | undefined }>(
  '[SignupSettings] Set data',
);

export const SignupSettingsState = state<SignupSettings>(
  'SignupSettingsState',
  {
    delay_type: 'today',
    is_address_required: false,
    send_to_email: null,
    send_to_phone: null,
    send_to_telegram: null,
    service_list: null,
    time_from: null,
    time_step: null,
    time_till: null,
  },
  [on(SetData, (record, { data }) => ({ ...record, ...data }))],
);
