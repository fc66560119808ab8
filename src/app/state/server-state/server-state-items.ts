import {
  type Reader,
  optional,
  optionalFlag,
  optionalNumber,
  optionalText,
  record,
} from '../../core/api/read';
import { optionalAsTold } from '../order-date-time/interval-period';

/** The order's context as the backend keeps it. A write names only what it changes. */
export interface ServerStateItems {
  brand_id?: string | null;
  city_id?: string | null;
  /** The order type's value: "delivery", "takeaway" and so on. */
  type?: string | null;
  address_id?: string | null;
  takeaway_physical_sale_point_id?: string | null;
  showcase_id?: string | null;
  delivery_interval?: DeliveryIntervalItem | null;
  /** YYYY-MM-DDTHH:MM:SS in UTC, without zone. */
  delivery_date?: string | null;
  is_nearest_delivery_time?: boolean;
}

export interface DeliveryIntervalItem {
  id?: number | string;
  start_period?: number | string;
  end_period?: number | string;
  /** The day of the order, in milliseconds. */
  actual_day: number | null;
}

export const readServerState: Reader<ServerStateItems> = record({
  brand_id: optionalText,
  city_id: optionalText,
  type: optionalText,
  address_id: optionalText,
  takeaway_physical_sale_point_id: optionalText,
  showcase_id: optionalText,
  delivery_interval: optional(
    record({
      id: optionalAsTold,
      start_period: optionalAsTold,
      end_period: optionalAsTold,
      actual_day: (sent) => optionalNumber(sent) ?? null,
    }),
  ),
  delivery_date: optionalText,
  is_nearest_delivery_time: optionalFlag,
});
