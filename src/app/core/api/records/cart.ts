import type { OrderType } from '../../codes/order-type';
import type {
  KitSelection,
  ModifierSelection,
  ProductData,
  ProductFeature,
  ProductFields,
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

export interface CartFeatureLine {
  feature: ProductFeature;
  count: number;
  sum: number;
}

export interface CartProduct extends ProductFields {
  active?: boolean;
  is_active?: boolean;
}

export interface CartLine {
  product: CartProduct;
  features: Record<string, CartFeatureLine>;
  count: number;
  sum: number;
  modifiers?: ModifierSelection;
  modifiers_description?: ProductModifiers;
  kit?: KitSelection | Record<string, ProductFields | null>;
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

export interface CalcCartItem {
  product?: ProductData;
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
  products?: Record<string, CartLine>;
}
