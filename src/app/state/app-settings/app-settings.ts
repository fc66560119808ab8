import {
  type ReadBy,
  type Reader,
  flag,
  number,
  optionalFlag,
  optionalNumber,
  optionalText,
  record,
  text,
  withDefault,
} from '../../core/api/read';

const DEFAULT_CACHE_TTL = 3600;

/** The number of one of several looks. Anything but a number means the usual one. */
const choice: Reader<number> = (sent) => (typeof sent === 'number' ? sent : 0);

const readSwitches = record({
  sms_invite_text: text,
  common_code_type: number,
  card_payment_code_type: number,
  show_is_refused_receive_messages: flag,
  show_referral_code: flag,
  show_registration_profile: flag,
  main_page_type: choice,
  menu_type: choice,
  menu_view: choice,
  google_play_id: text,
  app_store_id: text,
  is_feedback_text_enable: flag,
  form_name_enabled: flag,
  form_name_required: flag,
  form_surname_enabled: flag,
  form_surname_required: flag,
  form_birth_date_enabled: flag,
  form_birth_date_required: flag,
  form_email_enabled: flag,
  form_email_required: flag,
  form_gender_enabled: flag,
  form_gender_required: flag,
  form_referral_enabled: flag,
  form_referral_required: flag,
  form_electronic_receipt_enabled: flag,
  form_children_default_display: flag,
  form_children_required: flag,
  form_city_enabled: flag,
  form_city_required: flag,
  form_personal_data_enabled: optionalFlag,
  form_personal_data_default: optionalFlag,
  form_personal_data_title: withDefault(optionalText, 'Согласие на обработку персональных данных'),
  form_newsletter_agreement_enabled: optionalFlag,
  form_newsletter_agreement_default: optionalFlag,
  form_newsletter_agreement_title: withDefault(optionalText, 'Согласие на получение новостей'),
  profile_adding_phone_enabled: optionalFlag,
  smart_captcha_enabled: optionalFlag,
  smart_captcha_site_key: optionalText,
  /** Seconds. */
  cache_ttl: number,
  add_address_type: choice,
  product_showcases_type: choice,
  image_display_type_catalog: choice,
  image_display_type_product_card: choice,
  major_app_version: withDefault<number | null>(optionalNumber, null),
  use_kestrune_variables: flag,
});

/** The organisation's switches. What the backend leaves out today has its default, whatever it was yesterday. */
export function readAppSettings(data: unknown) {
  // The backend calls two of them by other names than the rest of the app.
  const { app_store_id, form_children_default_display, ...switches } = readSwitches(data);
  return {
    ...switches,
    apple_store_id: app_store_id,
    form_children_enabled: form_children_default_display,
    cache_ttl: switches.cache_ttl || DEFAULT_CACHE_TTL,
  };
}

/** What a backend may send. */
export type AppSettingsData = Partial<ReadBy<typeof readSwitches>>;
export type AppSettings = ReturnType<typeof readAppSettings>;
