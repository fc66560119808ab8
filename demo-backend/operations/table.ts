import { type Call, type Operations, Refusal } from '../operation.ts';
import type { OpenTable } from '../customers/session.ts';
import { salePoint } from '../organizations/sale-point.ts';
import { venueHours } from '../organizations/venue.ts';
import { hasOneBill } from './order-terms.ts';

/** The app reads these words to tell an unpaid table from a failure. */
const UNPAID = 'Невозможно закрыть стол';

function tableOf({ session }: Call) {
  if (!session.table) throw new Refusal('Вы не за столиком');
  return session.table;
}

/** Who sits down with others shares their bill until it is paid, and goes on with his own after a second scan. */
function sitDown({ session, organization, world }: Call, id: string): OpenTable {
  const others = [...world.sessions.values()].filter(
    ({ organizationId, table }) =>
      organizationId === organization.id && hasOneBill(organization) && !table?.isPaid,
  );
  return [session, ...others].find(({ table }) => table?.id === id)?.table ?? { id, bill: null };
}

export const tableOperations = {
  /** Codes on the demo's tables are "T1" to "T20", alone or at the end of a link. */
  'register-table': (call) => {
    const { body, session, organization, world } = call;
    const code = body.text('code_qr');
    const number = /(?:^|qr-url-desk=)T(\d{1,2})$/i.exec(code)?.[1];
    if (!number || Number(number) < 1 || Number(number) > 20)
      throw new Refusal('Этот код не от нашего столика');
    const [venue] = organization.venues;
    const id = `table-${number}`;
    session.table = sitDown(call, id);
    const showcases = organization.shopSettings.showcases as { id: string }[] | undefined;
    return {
      table_id: id,
      table_title: `Столик ${Number(number)}`,
      showcase_id: showcases?.[0]?.id ?? '',
      physical_sale_point: {
        ...salePoint(venue, organization.brand, world.now()),
        order_time: JSON.stringify(venueHours(venue, world.now())),
      },
    };
  },

  'close-table': (call) => {
    const { bill, isPaid } = tableOf(call);
    // A guest who has ordered nothing may leave an open bill to the others.
    if (bill && !isPaid && call.session.buyer?.purchases.includes(bill)) throw new Refusal(UNPAID);
    call.session.table = null;
    return {};
  },

  'get-table-status': ({ body, session: { table } }) => {
    const orderId = body.optionalText('order_id');
    const isOpen = !!table && (!orderId || orderId === table.bill?.order.id);
    return { found: isOpen, open: isOpen };
  },

  'get-order': (call) => {
    const { bill } = tableOf(call);
    if (!bill || call.body.text('order_id') !== bill.order.id)
      throw new Refusal('За столиком пока нет заказа');
    return { items: bill.lines.map(({ name, quantity, price }) => ({ name, quantity, price })) };
  },

  'call-waiter': (call) => {
    const type = call.body.number('type');
    if (![1, 2, 3].includes(type)) throw new Refusal('Такой просьбы официант не знает');
    const table = tableOf(call);
    if (type !== 1 && !table.bill) throw new Refusal('Счёт появится после заказа');
    table.calls = [...(table.calls ?? []), type];
    return {};
  },
} satisfies Operations;
