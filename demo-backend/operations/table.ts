import { type Call, type Operations, Refusal } from '../operation.ts';
import { salePoint } from '../organizations/sale-point.ts';
import { venueHours } from '../organizations/venue.ts';

/** The app reads these words to tell an unpaid table from a failure. */
const UNPAID = 'Невозможно закрыть стол';

function tableOf({ session }: Call) {
  if (!session.table) throw new Refusal('Вы не за столиком');
  return session.table;
}

export const tableOperations: Operations = {
  /**
   * Codes on the demo's tables are "T1" to "T20". A whole address is the code of a page that names no table:
   * browsers without a camera send one, and sit at table 7.
   */
  'register-table': (call) => {
    const { body, session, organization, world } = call;
    const code = body.text('code_qr');
    const number = /^https?:\/\//.test(code) ? '7' : /^T(\d{1,2})$/i.exec(code)?.[1];
    if (!number || Number(number) < 1 || Number(number) > 20)
      throw new Refusal('Этот код не от нашего столика');
    const [venue] = organization.venues;
    session.table = { id: `table-${number}`, orderId: null, items: [] };
    const showcases = organization.shopSettings.showcases as { id: string }[] | undefined;
    return {
      table_id: session.table.id,
      table_title: `Столик ${Number(number)}`,
      showcase_id: showcases?.[0]?.id ?? '',
      physical_sale_point: {
        ...salePoint(venue, organization.brand, world.now()),
        order_time: JSON.stringify(venueHours(venue, world.now())),
      },
    };
  },

  'close-table': (call) => {
    if (tableOf(call).orderId) throw new Refusal(UNPAID);
    call.session.table = null;
    return {};
  },

  'get-table-status': ({ session }) => ({ found: session.table !== null, open: session.table !== null }),

  'get-order': (call) => {
    const { orderId, items } = tableOf(call);
    if (!orderId || call.body.text('order_id') !== orderId) throw new Refusal('За столиком пока нет заказа');
    return { items };
  },

  'call-waiter': (call) => {
    const type = call.body.number('type');
    if (![1, 2, 3].includes(type)) throw new Refusal('Такой просьбы официант не знает');
    const table = tableOf(call);
    if (type !== 1 && !table.orderId) throw new Refusal('Счёт появится после заказа');
    return {};
  },
};
