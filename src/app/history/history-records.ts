import type { OrderTypeCode, OrderTypeValue } from '../core/codes/order-type';

/** One line of a purchase. */
export interface HistoryItem {
  name: string;
  /** Comes as the JSON text of a list. */
  images_url: string | string[];
  price: number;
  /** Pieces or kilograms. */
  quantity: number;
  unit_type?: 'weight' | 'piece' | '';
}

/** What the list of orders and the list of all purchases have in common. */
export interface HistoryRecord {
  id: string;
  date: string;
  payment_amount: number;
  /** Names of the lines. */
  items: string[];
  items_as_objects: HistoryItem[];
  /** 1 in work, 2 delivered. */
  status: number;
  /** In words, where no status of an order is known. */
  status_name?: string;
  write_on_bonus?: number;
  delivery_date?: string | null;
  /** JSON text with `start_period` and `end_period`. */
  interval_period?: string | null;
  order_code?: string;
  /** The till's own number for the order, which goes first. */
  external_order_code?: string;
}

/** An order placed in the app. */
export interface OrderRecord extends HistoryRecord {
  purchase_id: string;
  /** Nothing for an order in the café. */
  type: OrderTypeCode | OrderTypeValue | null;
  internal_status?: string;
}

/** Anything that the customer has bought, at the till or in the app. */
export interface PurchaseRecord extends HistoryRecord {
  /** Empty for a purchase at the till. */
  order_id?: string;
  order_type: OrderTypeCode | OrderTypeValue | null;
  order_internal_status?: string;
  /** Where the order was made; without one, the purchase has a sale point of its own. */
  order_physical_sale_point_id?: string | null;
  order_physical_sale_point_name?: string | null;
  physical_sale_point_id?: string | null;
  physical_sale_point_name?: string | null;
}
