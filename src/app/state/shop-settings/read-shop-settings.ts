/*
 * Turns the loosely typed settings of the start answer into the strict ShopSettings that the app
 * works with. Small readers describe the nested parts, and readShopSettings applies them field by
 * field while renaming the backend's snake case. Missing optional parts become false, undefined,
 * null or empty values, depending on their reader. Missing payment types or interval days raise an
 * error instead, so a caller gets either complete settings or none.
 */
import {
  type Reader,
  flag,
  json,
  list,
  map,
  number,
  optional,
  optionalFlag,
  optionalNumber,
  optionalText,
  record,
  text,
  textOrNull,
} from '../../core/api/read';
import { readSalePoint } from '../../core/api/records/sale-point';
import { DeliveryTimeType } from '../../core/codes/order-time';
import { readIntervalPeriods } from '../order-date-time/interval-period';
import { WeekdayCodes } from '../working-hours/weekday-codes';
import type { City, DeliveryPaymentGroup, IntervalSettings, ShopSettings } from './shop-settings';

/**
 * Compares strictly with the known types, so 'interval' comes back as it is, while an unknown or
 * missing value becomes null instead of an error. The same reader serves the shop's own type and
 * the types in showcase overrides.
 */
export const readDeliveryType: Reader<DeliveryTimeType | null> = (sent) =>
  Object.values(DeliveryTimeType).find((type) => type === sent) ?? null;

const readBrand = record({ id: text, name: optionalText, img: textOrNull, is_active: flag });

/**
 * City ids are read as text, because brands are looked up by a city id that is a string: a sent 1
 * must become '1' to match.
 */
const readShowCase = record({
  id: text,
  client_organization_brand_id: textOrNull,
  city_ids: list(text),
  delivery_time_option: optionalText,
  delivery_calculation_services_id: optionalText,
});

/**
 * The whole override may be absent, so whoever looks up a showcase in it has to allow for
 * undefined.
 */
const readOverride = optional(
  record({
    showcases: list(text),
    type: readDeliveryType,
  }),
);

/**
 * Nearly all parts are optional, and even {} is accepted as a group. Ids sent as { 0: 3, 1: 'p5' }
 * come out as ['3', 'p5'], the same shape as a real list.
 */
const readGroup: Reader<DeliveryPaymentGroup> = record({
  delivery: optionalFlag,
  takeaway: optionalFlag,
  preorder: optionalFlag,
  in_institution: optionalFlag,
  booking: optionalFlag,
  sale_point_ids: list(text),
  condition: optional(
    map(record({ cash: optionalFlag, card_online: optionalFlag, card_offline: optionalFlag })),
  ),
  delivery_override: optional(
    record({ delivery: readOverride, takeaway: readOverride, preorder: readOverride }),
  ),
});

/**
 * Each level may be missing, and only the names of the payment types are kept from it.
 * readShopSettings turns a missing tree into null.
 */
const readTree = optional(map(record({ payment_types_data: optional(map(record({ name: text }))) })));

/** The `shop_settings` of the start answer. */
export type ShopSettingsAnswer = Readonly<Record<string, unknown>>;

/**
 * Translates the backend's full English day names into the app's weekday codes, where Monday is 1
 * and Sunday is 0. The keys must stay spelled as the backend sends them.
 */
const WEEKDAY_NUMBERS: Readonly<Record<string, number>> = {
  monday: WeekdayCodes.mon,
  tuesday: WeekdayCodes.tue,
  wednesday: WeekdayCodes.wed,
  thursday: WeekdayCodes.thu,
  friday: WeekdayCodes.fri,
  saturday: WeekdayCodes.sat,
  sunday: WeekdayCodes.sun,
};

/** Throws when the answer lacks what no order can be made without. */
export function readShopSettings(answer: ShopSettingsAnswer): ShopSettings {
  // The second test is needed because typeof null is 'object' too. An empty object passes: what
  // matters here is that the field was sent.
  if (typeof answer.payment_types !== 'object' || !answer.payment_types)
    throw new Error('The shop settings name no payment types');
  // Read ahead of the result because two fields need it: the list itself and the multi-city
  // switch, which stays off when the list is empty.
  const cities = readCities(answer.cities);

  // Numbers that were not sent stay undefined, so a consumer can tell them from a real 0. The
  // limit of children differs: it uses ||, so both a missing value and 0 become 4. The payment
  // types are copied one level deep, which keeps later changes to that object's own keys out of
  // the answer.
  return {
    paymentTypes: { ...answer.payment_types },
    orderAndPaymentTypesTree: readTree(answer.order_and_payment_types_tree) ?? null,
    hideMobileAppShippingAddress: flag(answer.hide_mobile_app_shippinng_address),
    hideMobileAppCart: flag(answer.hide_mobile_app_cart),
    allowChangeWriteOffBonusAmount: flag(answer.allow_change_write_off_bonus_amount),
    allowSetChange: flag(answer.allow_set_change),
    hideMobileAppDeliveryTime: flag(answer.hide_mobile_app_delivery_time),
    deliveryTimeFrom: textOrNull(answer.delivery_time_from),
    deliveryTimeTill: textOrNull(answer.delivery_time_till),
    deliveryTimeMinMinutes: optionalNumber(answer.delivery_time_min_minutes),
    creatingOrderTimeMinutes: optionalNumber(answer.creating_order_time_minutes),
    minOrderTimeFromOutletWork: optionalNumber(answer.min_order_time_from_outlet_work),
    timeDuringCloseOutlet: optionalNumber(answer.time_during_close_outlet),
    deliveryTimeStepMinutes: optionalNumber(answer.delivery_time_step_minutes),
    deliveryAddDays: optionalNumber(answer.delivery_add_days),
    isInInstitutionEnabled: flag(answer.is_in_institution_enabled),
    isDeliveryEnabled: flag(answer.is_delivery_enabled),
    isTakeAwayEnabled: flag(answer.is_take_away_enabled),
    isPreorderEnabled: flag(answer.is_preorder_enabled),
    isBookingEnabled: flag(answer.is_booking_enabled),
    isAddressOnFirstStep: flag(answer.is_address_on_first_step),
    isPersonsEnabled: flag(answer.is_persons_enabled),
    isCutleryEnabled: flag(answer.is_cutlery_enabled),
    isBrandsEnabled: flag(answer.is_brands_enabled),
    // Some starts name no cities: nobody can be asked for his then, nor held until he has one.
    isMultiCitiesEnabled: flag(answer.is_multi_cities_enabled) && cities.length > 0,
    isFeedbackDisabled: flag(answer.is_feedback_disabled),
    isSalepointAutodetecting: flag(answer.is_salepoint_autodetecting),
    isSendCityNameIfStreetIsMissing: flag(answer.is_send_city_name_if_street_is_missing),
    isIikoIntegration: flag(answer.is_iiko_integration),
    allowSearchInProductList: flag(answer.allow_search_in_product_list),
    acquiringId: textOrNull(answer.acquiring_id),
    acquiringType: textOrNull(answer.acquiring_type),
    allowPromocode: flag(answer.allow_promocode),
    deliveryPaymentGroups: list(readGroup)(answer.delivery_payment_groups),
    intervalPeriods: json(readIntervalPeriods)(answer.interval_periods),
    customerNameIsActive: flag(answer.customer_name_is_active),
    customerNameIsRequired: flag(answer.customer_name_is_required),
    customerSurnameIsActive: flag(answer.customer_surname_is_active),
    customerSurnameIsRequired: flag(answer.customer_surname_is_required),
    customerMiddleNameIsActive: flag(answer.customer_middle_name_is_active),
    customerMiddleNameIsRequired: flag(answer.customer_middle_name_is_required),
    isIndividualDeliveryPayment: flag(answer.is_individual_delivery_payment),
    brands: list(readBrand)(answer.brands),
    brandImageFormat: textOrNull(answer.brand_image_format),
    showCases: list(readShowCase)(answer.showcases),
    cities,
    intervalSettings: readIntervalSettings(answer.interval_settings),
    showInstitutionNameInSlider: flag(answer.show_institution_name_in_slider),
    isInvertedMaterialsList: flag(answer.is_inverted_materials_list),
    orderSalePoints: list(readSalePoint)(answer.sale_points),
    deliveryCalculationServices: list(record({ id: text, type: number }))(
      answer.delivery_calculation_services,
    ),
    maxClientBuyerChildren: optionalNumber(answer.max_client_buyer_children) || 4,
    isActiveOrderEnabled: flag(answer.is_active_order_enabled),
    isAiRecommendationsCartEnabled: flag(answer.is_ai_recommendations_cart_enabled),
  };
}

/**
 * A falsy interval_days is passed on as undefined on purpose. The map reader takes a missing value
 * for an empty map, as it does with missing cities, and then readIntervalSettings could not notice
 * that the days are absent.
 */
const readDays = record({
  hide_time_interval: flag,
  // No days at all are an empty list to some backends.
  interval_days: (sent) => (sent ? map(record({ available: flag }))(sent) : undefined),
});

function readIntervalSettings(sent: unknown): IntervalSettings {
  const { hide_time_interval, interval_days } = readDays(sent);
  if (!interval_days) throw new Error('The shop settings name no days for delivery intervals');
  // Keeps the codes of available days in the order in which they were sent. Monday and Sunday
  // available with Tuesday not gives [1, 0]. If no day is available, the list is empty and no
  // error is raised.
  return {
    hide_time_interval,
    interval_days: Object.entries(interval_days)
      .filter(([, day]) => day.available)
      .map(([name]) => WEEKDAY_NUMBERS[name]),
  };
}

/** Names by id. */
function readCities(sent: unknown): City[] {
  // Object keys that look like whole numbers are enumerated in ascending order, so { 7: 'Казань',
  // 5: 'Москва' } yields city '5' first, whatever order was sent. The ids are strings.
  return Object.entries(map(text)(sent)).map(([id, name]) => ({ id, name }));
}
