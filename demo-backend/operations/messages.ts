/*
 * Lists the customer's messages that have arrived by the world's clock, marks named ones as read,
 * and accepts a push device. Absent images, buttons and feedback turn into empty strings, while a
 * missing order type or shipping address stays null. The photos travel as JSON text, "[]" when
 * there are none.
 */
import { arrivedMessages } from '../customers/messages.ts';
import { type Operations, customer } from '../operation.ts';
import { momentText } from '../texts.ts';

export const messageOperations = {
  'push-notification-list': (call) => ({
    list: arrivedMessages(customer(call), call.world.now()).map((message) => ({
      id: message.id,
      created_at: momentText(message.createdAt),
      read: message.read,
      message: message.text,
      push_image_url: message.image ?? '',
      push_button_title: message.button?.title ?? '',
      push_button_action_code: message.button?.action ?? '',
      push_button_action_params: message.button?.param ?? '',
      rating: message.feedback?.rating ?? '',
      images: JSON.stringify(message.feedback?.photos ?? []),
      order_type: message.feedback?.order?.kind ?? null,
      order_code: message.feedback?.order?.externalCode ?? message.feedback?.order?.code ?? '',
      shipping_address: message.feedback?.order?.address ?? null,
      physical_sale_point_name: message.feedback?.salePointName ?? '',
    })),
  }),

  'push-notifications-read': (call) => {
    // Ids are compared as strings, so a 7 in the request matches the message "7". Ids that match
    // no message are passed over.
    const ids = call.body.list('ids').map(String);
    for (const message of customer(call).messages) if (ids.includes(message.id)) message.read = true;
    return {};
  },

  'add-push-device': ({ body }) => {
    // The id is read from the request, but nothing about the device is stored.
    body.text('id');
    return {};
  },
} satisfies Operations;
