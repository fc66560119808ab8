import type { OrderType } from '../../codes/order-type';
import {
  type ReadBy,
  type Reader,
  flag,
  list,
  map,
  number,
  optional,
  optionalFlag,
  optionalList,
  optionalNumber,
  optionalText,
  record,
  text,
  withDefault,
} from '../read';
import {
  type FlatKitSelection,
  type FlatModifierSelection,
  type KitSelection,
  type ModifierSelection,
  type ProductFeature,
  type ProductModel,
  readFeature,
  readProduct,
  readSelection,
  readStockCount,
  readToldChoice,
} from './product';
import type { SalePoint, WorkingHours } from './sale-point';

export interface Cutlery {
  spoon: number;
  fork: number;
  knife: number;
  sticks: number;
}

/** When the customer wants his order. */
export interface PickedTime {
  /** In milliseconds. */
  moment: number;
  /** Where the shop delivers in intervals. */
  intervalId?: number | string;
}

/** The order's parameters as they are kept with the cart on this device. */
export interface CartParams {
  /** Read back from the device it is a plain record without the flags of an `OrderType`. */
  orderType: Pick<OrderType, 'code' | 'name'> | null;
  orderSalePoint: SalePoint | null;
  deliveryAddressId: string | null;
  deliverySalePointId: string | null;
  deliverySalePointOrderTime: WorkingHours | null;
  pickedTime: PickedTime | null;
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
  /** Whether the card, or another one than the saved ones, was chosen for this order. */
  acquiringCardChanged: boolean;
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

const readOrigin = record({
  active: optionalFlag,
  cart_add_source: optionalNumber,
  recommend_slider_id: optionalText,
});
/** Lines that were kept on this device, perhaps by an earlier version of the app. */
export const readStoredLines: Reader<LocalCart['products']> = map(
  record({
    product: (sent) => ({ ...readProduct(sent), ...readOrigin(sent) }),
    features: map(record({ feature: readFeature, count: number, sum: number, amount: optionalNumber })),
    count: number,
    sum: number,
    modifiers: optional(readSelection),
    kit: optional(record({ groups: map(record({ id: text, modifiers: readSelection })) })),
    amount: optionalNumber,
  }),
);

/** What the cart page shows as one row: one variant of one product. */
export interface CartRow {
  kit?: KitSelection;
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

/** One without an id could not be ordered. */
function readOrderable(sent: unknown): ProductModel | undefined {
  const product = readProduct(sent);
  return product.id ? product : undefined;
}

const readCalcCartItem = record({
  product: readOrderable,
  /** What the backend takes to be chosen. Some tills leave that to the app. */
  told: (_, { product }) => readToldChoice(product),
  feature: optional(readFeature),
  /** Some backends only price what they were sent. */
  count: optionalNumber,
  active: withDefault(optionalFlag, true),
  amount: optionalNumber,
  stock_count: readStockCount,
  error_message: optionalText,
});
export type CalcCartItem = ReadBy<typeof readCalcCartItem>;

export const readCalcCart = record({
  /** Missing where the backend has not priced the cart at all. */
  items: optionalList(readCalcCartItem),
  purchaseAmount: optionalNumber,
  paymentAmount: optionalNumber,
  discountQuorvane: number,
  writeOffBonus: number,
  maxWriteOffBonus: optionalNumber,
  canOrder: flag,
  errorMessages: list(text),
  /** Missing where the backend says nothing of what a promo code lacks. */
  warningMessages: optionalList(text),
  /** Some of them suggest dishes, and are read where those show. */
  blocks: list((sent) => sent as { type?: string }),
  buyer_name: text,
  buyer_phone: text,
});

/** The cart as the backend priced it. Empty while it has not. */
export type CalcCartResponse = Partial<ReadBy<typeof readCalcCart>>;
