/*
 * Types alone for an answer that lists running orders: nothing here checks or converts what
 * arrives.
 */
import type { ApiResponseEnvelope } from './api-response-envelope';

/** An order in progress. */
export interface ActiveOrder {
  order_id: string;
  purchase_id: string;
  order_status: string;
  order_time: string;
  order_type: string;
  payment_amount: number;
  items_count: number;
}

export interface ActiveOrdersResponse extends ApiResponseEnvelope {
  data?: ActiveOrder[];
}
