import type { ApiResponseEnvelope } from '../../core/api/records/api-response-envelope';
import type { CartRequestItem, Cutlery } from '../../core/api/records/cart';
import type { DeliveryTimeType } from '../../core/codes/order-time';
import type { ChosenIntervalPeriod } from '../../state/order-date-time/interval-period';
import type { PaymentOptions } from '../online-payment/cloudpayments-widget';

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

/** What the customer is told of an order that the café has taken. */
export interface OrderResult {
  order_id: string;
  order_code?: string;
  external_order_code?: string;
  payment_id?: string;
  payment_amount?: number;
  discount_quorvane?: number;
  write_off_bonus?: number;
  /** On the café's clock: "2024-03-07 09:05:00". */
  shipping_date?: string;
  interval_period?: ChosenIntervalPeriod;
  error?: string;
}

export interface PlaceOrderResponse extends ApiResponseEnvelope, OrderResult {
  /** The order counts only once it is paid, in the widget or on the bank's page. */
  continue_payment?: boolean;
  payment_options?: PaymentOptions;
  payment_url?: string;
  payment_type?: string;
}

/** Only that outlives the app: what the bank's page is told stays out of the device's storage. */
export function readOrderResult(answer: PlaceOrderResponse): OrderResult {
  return {
    order_id: answer.order_id,
    order_code: answer.order_code,
    external_order_code: answer.external_order_code,
    payment_id: answer.payment_id,
    payment_amount: answer.payment_amount,
    discount_quorvane: answer.discount_quorvane,
    write_off_bonus: answer.write_off_bonus,
    shipping_date: answer.shipping_date,
    interval_period: answer.interval_period,
    error: answer.error,
  };
}
