import type { ChildFormResult } from '../../profile/add-children/child-form-result';
import type { Gender } from '../../profile/person/gender';
import { fieldSwitch, personFields } from '../../profile/person/person-fields';
import type { AppSettingsStateService } from '../../state/app-settings/app-settings-state.service';

export interface RegistrationValues {
  name: string;
  surname: string;
  /** YYYY-MM-DD, empty until the customer has chosen one. */
  birthDate: string;
  gender: Gender | null;
  email: string | undefined;
  cityId: string | null;
  /** Null until the customer has typed into the field. */
  referralCode: string | null;
  children: ChildFormResult[];
  isElectronicReceipt: boolean;
  isNewsletterAccepted: boolean;
}

/** Which data of a new customer the organisation asks for, in the order of the form. */
export function registrationFields(settings: AppSettingsStateService, hasCities: boolean) {
  const { children, ...fields } = personFields(settings, hasCities);
  return {
    ...fields,
    referralCode: fieldSwitch(
      settings.show_referral_code && settings.form_referral_enabled,
      settings.form_referral_required,
    ),
    children,
  };
}

export type RegistrationField = keyof ReturnType<typeof registrationFields>;
