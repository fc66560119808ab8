import type { ChildFormResult } from '../../profile/add-children/child-form-result';
import type { Gender } from '../../profile/person/gender';
import type { AppSettingsStateService } from '../../state/app-settings/app-settings-state.service';

export interface RegistrationValues {
  name: string;
  surname: string;
  /** YYYY-MM-DD, empty until the customer has chosen one. */
  birthDate: string;
  gender: Gender | null;
  email?: string;
  cityId: string | null;
  /** Null until the customer has typed into the field. */
  referralCode: string | null;
  children: ChildFormResult[];
  isElectronicReceipt: boolean;
  /** Despite its name true when the customer accepts messages: it is the tick of the consent. */
  isRefusedReceiveMessages: boolean;
}

interface FieldSwitch {
  readonly isShown: boolean;
  readonly isRequired: boolean;
}

/** Which data of a new customer the organisation asks for. What is not shown cannot be required. */
export function registrationFields(settings: AppSettingsStateService) {
  const field = (isShown: boolean, isRequired: boolean): FieldSwitch => ({
    isShown,
    isRequired: isShown && isRequired,
  });
  return {
    name: field(settings.form_name_enabled, settings.form_name_required),
    surname: field(settings.form_surname_enabled, settings.form_surname_required),
    birthDate: field(settings.form_birth_date_enabled, settings.form_birth_date_required),
    gender: field(settings.form_gender_enabled, settings.form_gender_required),
    email: field(settings.form_email_enabled, settings.form_email_required),
    cityId: field(settings.formCityEnabled, settings.formCityRequired),
    referralCode: field(
      settings.show_referral_code && settings.form_referral_enabled,
      settings.form_referral_required,
    ),
    children: field(settings.form_children_enabled, settings.form_children_required),
  };
}

export type RegistrationFields = ReturnType<typeof registrationFields>;
export type RegistrationField = keyof RegistrationFields;

export function missingFields(fields: RegistrationFields, values: RegistrationValues): RegistrationField[] {
  return (Object.keys(fields) as RegistrationField[]).filter(
    (name) => fields[name].isRequired && !values[name]?.length,
  );
}
