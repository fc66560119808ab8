import type { BuiltInKey } from '../../core/texts/built-in-dictionary';
import type { AppSettingsStateService } from '../../state/app-settings/app-settings-state.service';

export interface FieldSwitch {
  readonly isShown: boolean;
  readonly isRequired: boolean;
}

/** What is not shown cannot be required. */
export const fieldSwitch = (isShown: boolean, isRequired: boolean): FieldSwitch => ({
  isShown,
  isRequired: isShown && isRequired,
});

/** What the organisation wants to know about its customers. Nobody can choose a city where it has named none. */
export function personFields(settings: AppSettingsStateService, hasCities: boolean) {
  return {
    name: fieldSwitch(settings.form_name_enabled, settings.form_name_required),
    surname: fieldSwitch(settings.form_surname_enabled, settings.form_surname_required),
    birthDate: fieldSwitch(settings.form_birth_date_enabled, settings.form_birth_date_required),
    gender: fieldSwitch(settings.form_gender_enabled, settings.form_gender_required),
    email: fieldSwitch(settings.form_email_enabled, settings.form_email_required),
    cityId: fieldSwitch(settings.formCityEnabled && hasCities, settings.formCityRequired),
    children: fieldSwitch(settings.form_children_enabled, settings.form_children_required),
  };
}

interface NamePart {
  /** What phones fill in. */
  autocomplete: string;
  profileLabel: BuiltInKey;
  registrationLabel: BuiltInKey;
  registrationPlaceholder: BuiltInKey;
}

/** The parts of the customer's name. */
export const nameParts = {
  name: {
    autocomplete: 'given-name',
    profileLabel: 'profile.personalInfo.firstNameLabel',
    registrationLabel: 'modal.registration.nameLabel',
    registrationPlaceholder: 'modal.registration.namePlaceholder',
  },
  surname: {
    autocomplete: 'family-name',
    profileLabel: 'profile.personalInfo.lastNameLabel',
    registrationLabel: 'modal.registration.surnameLabel',
    registrationPlaceholder: 'modal.registration.surnamePlaceholder',
  },
} satisfies Record<string, NamePart>;

export type PersonField = keyof ReturnType<typeof personFields>;

/** Forms go through these names in their templates, too, where one without a place doesn't compile. */
export const namesOf = <Name extends string>(fields: Readonly<Record<Name, FieldSwitch>>) =>
  Object.keys(fields) as Name[];

/** Missing and empty are the same. */
export const isFilled = (value: { length: number } | null | undefined) => !!value?.length;

export const missingFields = <Name extends string>(
  fields: Readonly<Record<Name, FieldSwitch>>,
  values: NoInfer<Readonly<Record<Name, Parameters<typeof isFilled>[0]>>>,
) => namesOf(fields).filter((name) => fields[name].isRequired && !isFilled(values[name]));
