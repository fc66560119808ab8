/** The organisation's switches as the backend sends them. */
export interface AppSettingsData {
  sms_invite_text: string;
  common_code_type: number;
  card_payment_code_type: number;
  show_is_refused_receive_messages: boolean;
  show_referral_code: boolean;
  show_registration_profile: boolean;
  main_page_type: number;
  menu_type: number;
  menu_view: number;
  google_play_id: string;
  is_feedback_text_enable: boolean;
  form_name_enabled: boolean;
  form_name_required: boolean;
  form_surname_enabled: boolean;
  form_surname_required: boolean;
  form_birth_date_enabled: boolean;
  form_birth_date_required: boolean;
  form_email_enabled: boolean;
  form_email_required: boolean;
  form_gender_enabled: boolean;
  form_gender_required: boolean;
  form_referral_enabled: boolean;
  form_referral_required: boolean;
  form_electronic_receipt_enabled: boolean;
  form_children_enabled: boolean;
  form_children_required: boolean;
  form_city_enabled: boolean;
  form_city_required: boolean;
  /** Seconds. */
  cache_ttl: number;
  add_address_type: number;
  product_showcases_type: number | null;
  image_display_type_catalog: number;
  image_display_type_product_card: number;
  major_app_version: number | null;

  app_store_id?: string;
  form_children_default_display?: boolean;
  form_personal_data_enabled?: boolean;
  form_personal_data_default?: boolean;
  form_personal_data_title?: string;
  form_newsletter_agreement_enabled?: boolean;
  form_newsletter_agreement_default?: boolean;
  form_newsletter_agreement_title?: string;
  profile_adding_phone_enabled?: boolean;
  smart_captcha_enabled?: boolean;
  smart_captcha_site_key?: string;
  use_kestrune_variables?: boolean;
}

export interface AppSettings extends AppSettingsData {
  /** The answer as it came. */
  data: Partial<AppSettingsData>;
  apple_store_id: string;
}
