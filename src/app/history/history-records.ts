import {
  type ReadBy,
  list,
  number,
  optionalNumber,
  optionalText,
  record,
  text,
  withDefault,
} from '../core/api/read';
import { readPictures } from '../core/image/read-pictures';
import { getOrderType } from './get-order-type';

/** For what is shown as it came. */
const figure = withDefault(optionalText, '0');

/** One line of a purchase. */
const readItem = record({
  name: text,
  images_url: readPictures,
  price: figure,
  /** Pieces or kilograms. */
  quantity: figure,
  /** "weight", "piece" or nothing. */
  unit_type: optionalText,
});
export type HistoryItem = ReadBy<typeof readItem>;

/** What the list of orders and the list of all purchases have in common. */
const entry = {
  id: text,
  date: text,
  payment_amount: figure,
  /** Names of the lines. */
  items: list(text),
  items_as_objects: list(readItem),
  /** 1 in work, 2 delivered. */
  status: number,
  /** In words, where no status of an order is known. */
  status_name: optionalText,
  write_on_bonus: number,
  delivery_date: optionalText,
  /** JSON text with `start_period` and `end_period`. */
  interval_period: optionalText,
  order_code: optionalText,
  /** The till's own number for the order, which goes first. */
  external_order_code: optionalText,
};

/** An order placed in the app. */
const readOrder = record({ ...entry, purchase_id: text, type: getOrderType, internal_status: optionalText });
export type OrderRecord = ReadBy<typeof readOrder>;

/** Anything that the customer has bought, at the till or in the app. */
const readPurchase = record({
  ...entry,
  /** Missing for a purchase at the till. */
  order_id: optionalText,
  order_type: getOrderType,
  order_internal_status: optionalText,
  /** Where the order was made; without one, the purchase has a sale point of its own. */
  order_physical_sale_point_id: optionalText,
  order_physical_sale_point_name: optionalText,
  physical_sale_point_id: optionalText,
  physical_sale_point_name: optionalText,
});
export type PurchaseRecord = ReadBy<typeof readPurchase>;

/** A page of either list. A backend that sends all at once names no limit. */
export const readOrderList = record({ list: list(readOrder), limit: optionalNumber });
export const readPurchaseList = record({ list: list(readPurchase), limit: optionalNumber });
