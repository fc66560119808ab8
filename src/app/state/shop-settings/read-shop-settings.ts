import type { DeliveryTimeType } from '../../core/codes/order-time';
import type { IntervalPeriod } from '../order-date-time/interval-period';
import { WeekdayCodes } from '../working-hours/weekday-codes';
import type {
  City,
  DeliveryOverride,
  DeliveryOverrideEntry,
  DeliveryPaymentGroup,
  IntervalSettings,
  ShopSettings,
  ShowCase,
} from './shop-settings';

type Id = string | number;
/** Lists of ids also arrive as a map from any key to the id. */
type Ids = readonly Id[] | Readonly<Record<string, Id>> | null;

type AnswerShowCase = Omit<ShowCase, 'city_ids'> & { city_ids?: Ids };

type AnswerOverride = Partial<
  Record<keyof DeliveryOverride, Omit<DeliveryOverrideEntry, 'showcases'> & { showcases?: Ids }>
>;

type AnswerGroup = Omit<DeliveryPaymentGroup, 'sale_point_ids' | 'delivery_override'> & {
  sale_point_ids?: Ids;
  delivery_override?: AnswerOverride | null;
};

/** The `shop_settings` of the start answer. The switches and numbers are checked where they are read. */
export interface ShopSettingsAnswer {
  payment_types?: Record<string, unknown>;
  order_and_payment_types_tree?: ShopSettings['orderAndPaymentTypesTree'];
  delivery_type?: DeliveryTimeType | null;
  /** A JSON text. */
  interval_periods?: string | null;
  interval_settings?: {
    hide_time_interval?: boolean;
    interval_days?: Record<string, { available?: boolean }>;
  };
  delivery_payment_groups?: AnswerGroup[] | null;
  delivery_calculation_services?: ShopSettings['deliveryCalculationServices'] | null;
  showcases?: AnswerShowCase[] | null;
  brands?: ShopSettings['brands'] | null;
  sale_points?: ShopSettings['orderSalePoints'] | null;
  /** Names by city id. */
  cities?: Record<string, string> | null;
  [key: string]: unknown;
}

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
  if (!answer.payment_types) throw new Error('The shop settings name no payment types');

  return {
    paymentTypes: { ...answer.payment_types },
    orderAndPaymentTypesTree: answer.order_and_payment_types_tree ?? null,
    hideMobileAppShippingAddress: !!answer.hide_mobile_app_shippinng_address,
    hideMobileAppCart: !!answer.hide_mobile_app_cart,
    allowChangeWriteOffBonusAmount: !!answer.allow_change_write_off_bonus_amount,
    allowSetChange: !!answer.allow_set_change,
    hideMobileAppDeliveryTime: !!answer.hide_mobile_app_delivery_time,
    deliveryTimeFrom: readText(answer.delivery_time_from),
    deliveryTimeTill: readText(answer.delivery_time_till),
    deliveryTimeMinMinutes: readNumber(answer.delivery_time_min_minutes),
    creatingOrderTimeMinutes: readNumber(answer.creating_order_time_minutes),
    minOrderTimeFromOutletWork: readNumber(answer.min_order_time_from_outlet_work),
    timeDuringCloseOutlet: readNumber(answer.time_during_close_outlet),
    deliveryTimeStepMinutes: readNumber(answer.delivery_time_step_minutes),
    deliveryAddDays: readNumber(answer.delivery_add_days),
    isInInstitutionEnabled: !!answer.is_in_institution_enabled,
    isDeliveryEnabled: !!answer.is_delivery_enabled,
    isTakeAwayEnabled: !!answer.is_take_away_enabled,
    isPreorderEnabled: !!answer.is_preorder_enabled,
    isBookingEnabled: !!answer.is_booking_enabled,
    isAddressOnFirstStep: !!answer.is_address_on_first_step,
    isPersonsEnabled: !!answer.is_persons_enabled,
    isCutleryEnabled: !!answer.is_cutlery_enabled,
    isBrandsEnabled: !!answer.is_brands_enabled,
    isMultiCitiesEnabled: !!answer.is_multi_cities_enabled,
    isFeedbackDisabled: !!answer.is_feedback_disabled,
    isSalepointAutodetecting: !!answer.is_salepoint_autodetecting,
    isSendCityNameIfStreetIsMissing: !!answer.is_send_city_name_if_street_is_missing,
    isIikoIntegration: !!answer.is_iiko_integration,
    allowSearchInProductList: !!answer.allow_search_in_product_list,
    acquiringId: readText(answer.acquiring_id),
    acquiringType: readText(answer.acquiring_type),
    allowPromocode: !!answer.allow_promocode,
    deliveryPaymentGroups: (answer.delivery_payment_groups ?? []).map(readGroup),
    intervalPeriods: readIntervalPeriods(answer.interval_periods),
    customerNameIsActive: !!answer.customer_name_is_active,
    customerNameIsRequired: !!answer.customer_name_is_required,
    customerSurnameIsActive: !!answer.customer_surname_is_active,
    customerSurnameIsRequired: !!answer.customer_surname_is_required,
    customerMiddleNameIsActive: !!answer.customer_middle_name_is_active,
    customerMiddleNameIsRequired: !!answer.customer_middle_name_is_required,
    isIndividualDeliveryPayment: !!answer.is_individual_delivery_payment,
    brands: answer.brands ?? [],
    brandImageFormat: readText(answer.brand_image_format),
    showCases: (answer.showcases ?? []).map((showCase) => ({
      ...showCase,
      city_ids: readIds(showCase.city_ids),
    })),
    cities: readCities(answer.cities),
    intervalSettings: readIntervalSettings(answer.interval_settings),
    showInstitutionNameInSlider: !!answer.show_institution_name_in_slider,
    isInvertedMaterialsList: !!answer.is_inverted_materials_list,
    orderSalePoints: answer.sale_points ?? [],
    deliveryCalculationServices: answer.delivery_calculation_services ?? [],
    maxClientBuyerChildren: readNumber(answer.max_client_buyer_children) || 4,
    isActiveOrderEnabled: !!answer.is_active_order_enabled,
    isAiRecommendationsCartEnabled: !!answer.is_ai_recommendations_cart_enabled,
  };
}

function readText(value: unknown): string | null {
  return typeof value === 'string' ? value : null;
}

function readNumber(value: unknown): number | undefined {
  return value === null || value === '' || !Number.isFinite(Number(value)) ? undefined : Number(value);
}

function readIds(ids: Ids | undefined): string[] {
  return Object.values(ids ?? []).map(String);
}

function readGroup({ sale_point_ids, delivery_override, ...group }: AnswerGroup): DeliveryPaymentGroup {
  return {
    ...group,
    sale_point_ids: readIds(sale_point_ids),
    ...(delivery_override && { delivery_override: readOverride(delivery_override) }),
  };
}

function readOverride(override: AnswerOverride): DeliveryOverride {
  return Object.fromEntries(
    Object.entries(override).map(([orderType, entry]) => [
      orderType,
      { ...entry, showcases: readIds(entry.showcases) },
    ]),
  );
}

/** An unreadable text leaves the shop without intervals; its orders to a time still work. */
function readIntervalPeriods(text: string | null | undefined): IntervalPeriod[] {
  try {
    const periods: unknown = JSON.parse(text || '[]');
    return Array.isArray(periods) ? (periods as IntervalPeriod[]) : [];
  } catch {
    return [];
  }
}

function readIntervalSettings(settings: ShopSettingsAnswer['interval_settings']): IntervalSettings {
  if (!settings?.interval_days) throw new Error('The shop settings name no days for delivery intervals');
  return {
    hide_time_interval: !!settings.hide_time_interval,
    interval_days: Object.entries(settings.interval_days)
      .filter(([, day]) => day.available)
      .map(([name]) => WEEKDAY_NUMBERS[name]),
  };
}

function readCities(cities: Record<string, string> | null | undefined): City[] {
  return Object.entries(cities ?? {}).map(([id, name]) => ({ id, name }));
}
