import {
  type ReadBy,
  type Reader,
  flag,
  optional,
  optionalNumber,
  optionalText,
  record,
  text,
} from '../../core/api/read';
import type { CartRequestItem, Cutlery } from '../../core/api/records/cart';
import type { DeliveryTimeType } from '../../core/codes/order-time';
import type { ChosenIntervalPeriod } from '../../state/order-date-time/interval-period';
import { readPaymentOptions } from '../online-payment/cloudpayments-widget';

/** The whole order, as the kitchen needs it. Where it goes stands in the backend's copy of the order's context. */
export interface PlaceOrderRequest {
  phone: string;
  name: string;
  surname: string;
  middle_name: string;
  date: string | null;
  comment: string;
  /** The note that the courier has to give change for. */
  changeFrom: number | null;
  payment_type: string;
  writeOffType: 'fix' | 'max';
  write_off_bonus: number;
  promocodeText: string;
  items: CartRequestItem[];
  delivery_type: DeliveryTimeType | null;
  interval_period: ChosenIntervalPeriod;
  persons: number;
  cutlery: Cutlery | null;
  is_nearest_delivery_time: boolean;
  brand_id: string | null;
  order_time: { order_time?: string | null };
  allowCardBinding: boolean;
  card_id?: string;
  physical_sale_point_id?: string | null;
}

/** Milliseconds, or a date-time text. */
const moment: Reader<number | string | undefined> = (sent) =>
  typeof sent === 'number' ? sent : optionalText(sent);

const result = {
  order_id: text,
  order_code: optionalText,
  external_order_code: optionalText,
  payment_id: optionalText,
  payment_amount: optionalNumber,
  payment_type: optionalText,
  discount_quorvane: optionalNumber,
  write_off_bonus: optionalNumber,
  /** On the café's clock: "2024-03-07 09:05:00". */
  shipping_date: optionalText,
  interval_period: optional(record({ start_period: moment, end_period: moment })),
  error: optionalText,
};

/**
 * What the customer is told of an order that the café has taken. Only that outlives the app: what the bank's page is
 * told stays out of the device's storage.
 */
export const readOrderResult = record(result);
export type OrderResult = ReadBy<typeof readOrderResult>;

export const readPlacedOrder = record({
  ...result,
  /** The order counts only once it is paid, in the widget or on the bank's page. */
  continue_payment: flag,
  payment_options: optional(readPaymentOptions),
  payment_url: text,
});
export type PlacedOrder = ReadBy<typeof readPlacedOrder>;
