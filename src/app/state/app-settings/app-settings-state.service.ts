/*
 * Gives the app one place to read and replace the organisation's switches. The names passed to
 * stateFacade can be read directly, while the getters below turn numbered choices into yes or no.
 * setData sends the raw answer to AppSettingsState, which reads it anew as a whole, so nothing of
 * an earlier answer remains. Until the first call the defaults apply, with a cache_ttl of 0.
 */
import { Injectable } from '@angular/core';
import { stateFacade } from '../../core/store/state-facade';
import { AppSettingsState, SetData } from './app-settings.state';

/** The organisation's switches. Those that forms watch are streams too. */
@Injectable({ providedIn: 'root' })
export class AppSettingsStateService extends stateFacade(
  AppSettingsState,
  'main_page_type',
  'sms_invite_text',
  'common_code_type',
  'card_payment_code_type',
  'show_is_refused_receive_messages',
  'show_referral_code',
  'show_registration_profile',
  'menu_view',
  'google_play_id',
  'apple_store_id',
  'is_feedback_text_enable',
  'form_name_enabled',
  'form_name_required',
  'form_surname_enabled',
  'form_surname_required',
  'form_birth_date_enabled',
  'form_birth_date_required',
  'form_email_enabled',
  'form_email_required',
  'form_gender_enabled',
  'form_gender_required',
  'form_referral_enabled',
  'form_referral_required',
  'form_electronic_receipt_enabled',
  'form_children_enabled',
  'form_children_required',
  'cache_ttl',
  'major_app_version',
) {
  readonly formPersonalDataDefault$ = this.stream((settings) => settings.form_personal_data_default);
  /**
   * Both titles fall back to a built-in Russian text when the backend sends none.
   */
  readonly formPersonalDataTitle$ = this.stream((settings) => settings.form_personal_data_title);
  readonly formNewsletterAgreementTitle$ = this.stream(
    (settings) => settings.form_newsletter_agreement_title,
  );
  readonly profileAddingPhoneEnabled$ = this.stream((settings) => settings.profile_adding_phone_enabled);

  /**
   * Takes the answer unread: readAppSettings checks it and fills the gaps when the action is
   * handled.
   */
  readonly setData = this.setter(SetData, 'data');

  /**
   * A choice that is missing or not a number is read as 0. Then this getter and the next are both
   * false, so callers need a way for neither, as with the other pairs below.
   */
  get isAddressAddWithMap(): boolean {
    return this.record.add_address_type === 2;
  }

  get isAddressAddWithMapAndAreas(): boolean {
    return this.record.add_address_type === 3;
  }

  get mainPageTypeCatalog(): boolean {
    return this.record.main_page_type === 2;
  }

  get menuViewColumn(): boolean {
    return this.record.menu_view === 1;
  }

  get categoriesTypeRetail(): boolean {
    return this.record.menu_type === 1;
  }

  get categoriesTypeSlider(): boolean {
    return this.record.menu_type === 2;
  }

  get isMonoShowCase(): boolean {
    return this.record.product_showcases_type === 100;
  }

  get isMultiShowCase(): boolean {
    return this.record.product_showcases_type === 200;
  }

  get isContainImageDisplayInProductCard(): boolean {
    return this.record.image_display_type_product_card === 2;
  }

  get isContainImageDisplayInCatalog(): boolean {
    return this.record.image_display_type_catalog === 2;
  }

  get formCityEnabled(): boolean {
    return this.record.form_city_enabled;
  }

  get formCityRequired(): boolean {
    return this.record.form_city_required;
  }

  /**
   * Undefined means that the backend didn't send the switch, which differs from a false it did
   * send.
   */
  get formPersonalDataEnabled(): boolean | undefined {
    return this.record.form_personal_data_enabled;
  }

  get formNewsletterAgreementEnabled(): boolean | undefined {
    return this.record.form_newsletter_agreement_enabled;
  }

  /**
   * Here a switch that wasn't sent counts as false, unlike in the two getters above.
   */
  get formNewsletterAgreementDefault(): boolean {
    return this.record.form_newsletter_agreement_default ?? false;
  }

  get addPhoneCaptchaEnabled(): boolean | undefined {
    return this.record.smart_captcha_enabled;
  }

  /**
   * May be undefined even when the captcha is enabled, as the two values are read independently.
   */
  get addPhoneCaptchaSiteKey(): string | undefined {
    return this.record.smart_captcha_site_key;
  }
}
