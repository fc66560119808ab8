import type { DeliveryAddress } from '../../core/api/records/sale-point';
import { readBackendDate } from '../../core/texts/backend-date';
import { GroupByPipe } from '../../core/texts/group-by.pipe';

/** A message of the organisation, or, with a rating, the customer's own feedback. */
export interface PushMessage {
  id: string;
  created_at?: string;
  read: boolean;
  message?: string | null;
  rating?: number | '' | null;
  /** JSON text of a list of `MessagePhoto`. */
  images?: string | null;
  push_image_url?: string | null;
  push_button_title?: string | null;
  push_button_action_code?: string | null;
  push_button_action_params?: string | null;
  order_type?: string | null;
  shipping_address?: Partial<DeliveryAddress> | null;
  order_code?: string | null;
  physical_sale_point_name?: string | null;
}

export interface MessagePhoto {
  src?: string;
  width?: number;
  height?: number;
}

/** In the order in which they are shown: all of a day stand together. */
export function readMessages(list: readonly PushMessage[]): PushMessage[] {
  // The backend's clock is the café's: its time is shown as it was written.
  const messages = list.map((message) => ({ ...message, created_at: message.created_at?.split('+', 1)[0] }));
  return new GroupByPipe().transform(messages, 'created_at', true).flatMap(({ data }) => data);
}

export function lastMonthMessages(messages: readonly PushMessage[], now: number): PushMessage[] {
  const limit = new Date(now);
  limit.setMonth(limit.getMonth() - 1);
  return messages.filter(({ created_at }) => {
    const date = created_at && readBackendDate(created_at);
    return date instanceof Date && date > limit;
  });
}

export function readPhotos(images: string | null | undefined): MessagePhoto[] {
  try {
    const list: unknown = JSON.parse(images ?? '');
    return Array.isArray(list)
      ? (list as (MessagePhoto | null)[]).flatMap((photo) => (photo?.src ? photo : []))
      : [];
  } catch {
    // The message is worth reading without them.
    return [];
  }
}
