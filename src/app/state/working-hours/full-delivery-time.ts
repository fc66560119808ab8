import type { DayCode } from '../../core/api/records/sale-point';

/** One period of a day: HH:MM:00 to HH:MM:59. */
export interface DeliveryTimePart {
  delivery_time_from: string;
  delivery_time_till: string;
}

export interface DayDeliveryWindow {
  /** False for a day with one period; missing in a window made from the shop-wide delivery times. */
  delivery_time_parts?: DeliveryTimePart[] | false;
  delivery_time_from: string | null;
  delivery_time_till: string | null;
}

/** When the current order may be delivered or picked up. A day without a window takes no orders. */
export type FullDeliveryTime = Partial<Record<DayCode, DayDeliveryWindow | null>>;
