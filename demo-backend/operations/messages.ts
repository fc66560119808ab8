import { type Operations, customer } from '../operation.ts';
import { momentText } from '../texts.ts';

export const messageOperations: Operations = {
  'push-notification-list': (call) => ({
    list: customer(call).messages.map(({ id, createdAt, read, text, image, button }) => ({
      id,
      created_at: momentText(createdAt),
      read,
      message: text,
      rating: '',
      images: '[]',
      push_image_url: image ?? '',
      push_button_title: button?.title ?? '',
      push_button_action_code: button?.action ?? '',
      push_button_action_params: button?.param ?? '',
    })),
  }),

  'push-notifications-read': (call) => {
    const ids = call.body.list('ids').map(String);
    for (const message of customer(call).messages) if (ids.includes(message.id)) message.read = true;
    return {};
  },

  'add-push-device': ({ body }) => {
    body.text('id');
    return {};
  },
};
