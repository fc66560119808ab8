import type { OrderType } from '../../codes/order-type';
import type {
  FlatKitSelection,
  FlatModifierSelection,
  KitSelection,
  ModifierSelection,
  ProductData,
  ProductFeature,
  ProductModel,
  ProductModifiers,
} from './product';
import type { SalePoint, WorkingHours } from './sale-point';

export interface Cutlery {
  spoon: number;
  fork: number;
  knife: number;
  sticks: number;
}

/** The order's parameters as they are kept with the cart on this device. */
export interface CartParams {
  /** Read back from the device it is a plain record without the flags of an `OrderType`. */
  orderType: Pick<OrderType, 'code' | 'name'> | null;
  orderSalePoint: SalePoint | null;
  deliveryAddressId: string | null;
  deliverySalePointId: string | null;
  deliverySalePointOrderTime: WorkingHours | null;
  name: string;
  surname: string;
  middleName: string;
  phone: string;
  comment: string;
  requiredComment: boolean;
  changeFrom: number | null;
  writeOffBonus: number;
  promocode: string;
  persons: number;
  cutlery: Cutlery;
  paymentType: string;
  acquiringCardId: string | null;
  brandId: string | null;
  cityId: string | null;
}

/** How much of one priced variant is in the cart. Fractions are possible where goods are weighed. */
export interface CartFeatureLine {
  feature: ProductFeature;
  count: number;
  sum: number;
  /** Its share of the line's amount. */
  amount?: number;
}

export interface CartProduct extends ProductModel {
  active?: boolean;
}

/** One product in the cart. */
export interface CartLine {
  product: CartProduct;
  /** By feature id. */
  features: Record<string, CartFeatureLine>;
  count: number;
  sum: number;
  modifiers?: ModifierSelection;
  modifiers_description?: ProductModifiers;
  kit?: KitSelection;
  /** What the backend asks for the whole line. Missing once the customer has changed something since. */
  amount?: number;
}

/** The cart on this device. */
export interface LocalCart {
  count: number;
  sum: number;
  /** By product id; a promotional line by the id followed by "promo". */
  products: Record<string, CartLine>;
  params?: CartParams;
}

/** What the cart page shows as one row: one variant of one product. */
export interface CartRow {
  kit?: FlatKitSelection;
  product: CartProduct;
  feature: ProductFeature;
  count: number;
  sum: number;
  /** So many of them cost nothing. */
  presents?: number;
  is_promotional?: boolean;
  active?: boolean;
  stock_count?: number | string | null;
  cart_add_source?: number;
  modifiers?: ModifierSelection;
  modifiers_description?: ProductModifiers;
}

export interface CartRequestItem {
  id: string;
  count: number;
  feature_id: string;
  is_promotional?: boolean;
  active?: boolean;
  stock_count?: number | string | null;
  modifiers?: FlatModifierSelection;
  kit?: FlatKitSelection;
  cart_add_source?: number;
  recommend_slider_id?: string;
}

export interface CalcCartRequest {
  delivery_type: null;
  delivery_address_id: null;
  items: CartRequestItem[];
  writeOffType: 'fix' | 'max';
  writeOffBonus: number;
  promocodeText: string;
  /** YYYY-MM-DDTHH:MM:SS in UTC, or the day alone. */
  delivery_date: string | null;
  is_nearest_delivery_time: boolean;
  brand_id: string | null;
  order_time?: string | null;
}

export interface CalcCartItem {
  product_id?: string;
  product?: ProductData;
  feature?: ProductFeature;
  count: number;
  active?: boolean;
  amount?: number;
  stock_count?: number | string | null;
  error_message?: string;
}

/** The cart as the backend priced it. Empty while it has not. */
export interface CalcCartResponse {
  purchaseAmount?: number;
  paymentAmount?: number;
  discountQuorvane?: number;
  writeOffBonus?: number;
  maxWriteOffBonus?: number;
  canOrder?: boolean;
  errorMessages?: string[];
  warningMessages?: string[];
  blocks?: Record<string, unknown>[];
  items?: CalcCartItem[];
  buyer_name?: string;
  buyer_phone?: string;
}
