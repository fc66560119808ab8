import type { SalePoint } from '../../core/api/records/sale-point';
import type { DeliveryTimeType } from '../../core/codes/order-time';
import type { IntervalPeriod } from '../order-date-time/interval-period';

/** Order types, payment types and sale points that belong together. */
export interface DeliveryPaymentGroup {
  delivery?: boolean;
  takeaway?: boolean;
  preorder?: boolean;
  in_institution?: boolean;
  booking?: boolean;
  sale_point_ids: string[];
  /** Payment types by order type value. */
  condition?: Partial<Record<string, PaymentCondition>>;
  delivery_override?: DeliveryOverride;
}

export interface PaymentCondition {
  cash?: boolean;
  card_online?: boolean;
  card_offline?: boolean;
}

/** Which showcases are served by which order type only. */
export type DeliveryOverride = Partial<Record<'delivery' | 'takeaway' | 'preorder', DeliveryOverrideEntry>>;

export interface DeliveryOverrideEntry {
  showcases: string[];
  type: DeliveryTimeType | null;
}

export interface ShowCase {
  id: string;
  client_organization_brand_id: string | null;
  city_ids: string[];
  delivery_time_option?: string;
  delivery_calculation_services_id?: string | null;
}

export const BrandImageFormat = {
  SQUARE: 'square_two_per_row',
  RECTANGLE: 'rectangle_one_per_row',
} as const;

export interface Brand {
  id: string;
  name?: string;
  img: string | null;
  is_active: boolean;
}

export interface City {
  id: string;
  name: string;
}

export interface IntervalSettings {
  hide_time_interval: boolean;
  /** Weekday numbers, Sunday 0. */
  interval_days: number[];
}

export interface DeliveryCalculationService {
  id: string;
  type: number;
}

/** Per payment type code, its entry in the tree of one order type. */
export interface OrderTypePayments {
  payment_types_data?: Partial<Record<string, { name: string }>>;
}

/** Everything ordering needs to know about the organisation. What the backend left out is not set. */
export interface ShopSettings {
  /** Keyed by payment type code; the shop accepts those with a truthy value. */
  paymentTypes: Partial<Record<string, unknown>>;
  /** Keyed by order type code. */
  orderAndPaymentTypesTree: Partial<Record<string, OrderTypePayments>> | null;
  hideMobileAppShippingAddress: boolean;
  hideMobileAppCart: boolean;
  allowChangeWriteOffBonusAmount: boolean;
  allowSetChange: boolean;
  hideMobileAppDeliveryTime: boolean;
  /** HH:MM:SS */
  deliveryTimeFrom: string | null;
  deliveryTimeTill: string | null;
  /** Least lead time of a delivery order, in minutes. */
  deliveryTimeMinMinutes?: number;
  /** Least lead time of any other order, in minutes. */
  creatingOrderTimeMinutes?: number;
  /** Shift of the first order time of a day against the opening, in minutes. */
  minOrderTimeFromOutletWork?: number;
  /** How many minutes before closing the last order time lies. */
  timeDuringCloseOutlet?: number;
  deliveryTimeStepMinutes?: number;
  /** How many days after the earliest order time an order may be placed. */
  deliveryAddDays?: number;
  isInInstitutionEnabled: boolean;
  isDeliveryEnabled: boolean;
  isTakeAwayEnabled: boolean;
  isPreorderEnabled: boolean;
  isBookingEnabled: boolean;
  isAddressOnFirstStep: boolean;
  isPersonsEnabled: boolean;
  isCutleryEnabled: boolean;
  isBrandsEnabled: boolean;
  isMultiCitiesEnabled: boolean;
  isFeedbackDisabled: boolean;
  /** The backend finds the sale point that serves a delivery address. */
  isSalepointAutodetecting: boolean;
  isSendCityNameIfStreetIsMissing: boolean;
  isIikoIntegration: boolean;
  allowSearchInProductList: boolean;
  acquiringId: string | null;
  acquiringType: string | null;
  allowPromocode: boolean;
  deliveryPaymentGroups: DeliveryPaymentGroup[];
  intervalPeriods: IntervalPeriod[];
  customerNameIsActive: boolean;
  customerNameIsRequired: boolean;
  customerSurnameIsActive: boolean;
  customerSurnameIsRequired: boolean;
  customerMiddleNameIsActive: boolean;
  customerMiddleNameIsRequired: boolean;
  /** Order and payment types come from `deliveryPaymentGroups` instead of the shop-wide switches. */
  isIndividualDeliveryPayment: boolean;
  brands: Brand[];
  /** A `BrandImageFormat`. */
  brandImageFormat: string | null;
  showCases: ShowCase[];
  cities: City[];
  intervalSettings: IntervalSettings | null;
  showInstitutionNameInSlider: boolean;
  isInvertedMaterialsList: boolean;
  orderSalePoints: SalePoint[];
  deliveryCalculationServices: DeliveryCalculationService[];
  maxClientBuyerChildren: number;
  isActiveOrderEnabled: boolean;
  isAiRecommendationsCartEnabled: boolean;
}

/** What ordering counts with when the shop does not say. */
export const ShopTimingDefaults = {
  deliveryTimeMinMinutes: 60,
  creatingOrderTimeMinutes: 30,
  minOrderTimeFromOutletWork: -30,
  timeDuringCloseOutlet: 30,
  deliveryTimeStepMinutes: 15,
  deliveryAddDays: 366,
} as const;

/** What holds until the backend has answered. */
export const ShopSettingsDefaults: ShopSettings = {
  paymentTypes: {},
  orderAndPaymentTypesTree: null,
  hideMobileAppShippingAddress: false,
  hideMobileAppCart: false,
  allowChangeWriteOffBonusAmount: false,
  allowSetChange: false,
  hideMobileAppDeliveryTime: false,
  deliveryTimeFrom: null,
  deliveryTimeTill: null,
  ...ShopTimingDefaults,
  isInInstitutionEnabled: false,
  isDeliveryEnabled: false,
  isTakeAwayEnabled: false,
  isPreorderEnabled: false,
  isBookingEnabled: false,
  isAddressOnFirstStep: false,
  isPersonsEnabled: false,
  isCutleryEnabled: false,
  isBrandsEnabled: false,
  isMultiCitiesEnabled: false,
  isFeedbackDisabled: false,
  isSalepointAutodetecting: false,
  isSendCityNameIfStreetIsMissing: false,
  isIikoIntegration: false,
  allowSearchInProductList: false,
  acquiringId: '',
  acquiringType: '',
  allowPromocode: false,
  deliveryPaymentGroups: [],
  intervalPeriods: [],
  customerNameIsActive: false,
  customerNameIsRequired: false,
  customerSurnameIsActive: false,
  customerSurnameIsRequired: false,
  customerMiddleNameIsActive: false,
  customerMiddleNameIsRequired: false,
  isIndividualDeliveryPayment: false,
  brands: [],
  brandImageFormat: null,
  showCases: [],
  cities: [],
  intervalSettings: null,
  showInstitutionNameInSlider: false,
  isInvertedMaterialsList: false,
  orderSalePoints: [],
  deliveryCalculationServices: [],
  maxClientBuyerChildren: 4,
  isActiveOrderEnabled: false,
  isAiRecommendationsCartEnabled: false,
};
