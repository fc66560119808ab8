import { action, on, state } from '../../core/store/define-state';
import { AppSettings, AppSettingsData } from './app-settings';

const DEFAULT_CACHE_TTL = 3600;

export const SetData = action<{ data: Partial<AppSettingsData> }>('[AppSettings] Set data');

export const AppSettingsState = state<AppSettings>(
  'AppSettingsState',
  {
    data: {},
    sms_invite_text: '',
    common_code_type: 0,
    card_payment_code_type: 0,
    show_is_refused_receive_messages: false,
    show_referral_code: false,
    show_registration_profile: false,
    main_page_type: 0,
    menu_type: 0,
    menu_view: 0,
    google_play_id: '',
    apple_store_id: '',
    is_feedback_text_enable: false,
    form_name_enabled: false,
    form_name_required: false,
    form_surname_enabled: false,
    form_surname_required: false,
    form_birth_date_enabled: false,
    form_birth_date_required: false,
    form_email_enabled: false,
    form_email_required: false,
    form_gender_enabled: false,
    form_gender_required: false,
    form_referral_enabled: false,
    form_referral_required: false,
    form_electronic_receipt_enabled: false,
    form_children_enabled: false,
    form_children_required: false,
    form_city_enabled: false,
    form_city_required: false,
    cache_ttl: 0,
    add_address_type: 0,
    product_showcases_type: null,
    image_display_type_catalog: 0,
    image_display_type_product_card: 0,
    major_app_version: null,
  },
  [
    on(SetData, (record, { data }) => ({
      ...record,
      ...data,
      data,
      // The backend calls these two by other names than the rest of the app.
      form_children_enabled: data.form_children_default_display ?? false,
      apple_store_id: data.app_store_id ?? '',
      cache_ttl: data.cache_ttl || DEFAULT_CACHE_TTL,
    })),
  ],
);
