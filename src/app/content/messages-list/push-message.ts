import {
  type ReadBy,
  flag,
  json,
  list,
  number,
  optional,
  optionalText,
  record,
  text,
} from '../../core/api/read';
import { readDeliveryAddress } from '../../core/api/records/sale-point';
import { readBackendDate } from '../../core/texts/backend-date';
import { GroupByPipe } from '../../core/texts/group-by.pipe';

const readPhoto = record({ src: optionalText, width: number, height: number });

/** A message of the organisation, or, with a rating, the customer's own feedback. */
const readMessage = record({
  id: text,
  created_at: optionalText,
  read: flag,
  message: text,
  rating: number,
  images: json(list(readPhoto)),
  push_image_url: optionalText,
  push_button_title: optionalText,
  push_button_action_code: optionalText,
  push_button_action_params: optionalText,
  order_type: optionalText,
  shipping_address: optional(readDeliveryAddress),
  order_code: optionalText,
  physical_sale_point_name: optionalText,
});
export type PushMessage = ReadBy<typeof readMessage>;

const readAnswer = record({ list: list(readMessage) });

/** In the order in which they are shown: all of a day stand together. */
export function readMessages(answer: unknown): PushMessage[] {
  // The backend's clock is the café's: its time is shown as it was written.
  const messages = readAnswer(answer).list.map((message) => ({
    ...message,
    created_at: message.created_at?.split('+', 1)[0],
  }));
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
