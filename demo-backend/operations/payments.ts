import { type Payment, savedCard, startPayment } from '../customers/payments.ts';
import { type Call, type Operations, Refusal, customer } from '../operation.ts';
import { paths } from '../paths.ts';

/** The bank knows at once how a payment ended; this backend hears of it a little later. */
const NEWS_MS = 3000;

/** Numbers by which the app tells whether an order is paid. */
const statusNumbers: Record<Payment['status'], number> = { waiting: 1, paid: 2, declined: 4 };

function findPayment({ body, world }: Call): Payment {
  const payment = world.payments.get(body.text('payment_id'));
  if (!payment) throw new Refusal('Такого платежа нет');
  return payment;
}

export const paymentOperations = {
  'acquiring-payment-status': (call) => {
    const payment = findPayment(call);
    // Until the bank has reported, a strict backend says in turn that there is no such payment, and that it is unpaid.
    if (payment.newsMs && payment.status === 'waiting' && payment.timesAsked++ % 2 === 0)
      throw new Refusal('Платёж не найден');
    return { status: statusNumbers[payment.status] };
  },

  'check-payment-status': (call) => {
    const { status, since } = findPayment(call);
    if (status === 'waiting' || call.world.now() - since < NEWS_MS) return { status: 'wait' };
    return { status: status === 'paid' ? 'success' : 'cancelled' };
  },

  'acquiring-card-registration-url': (call) => {
    const { world, origin, body } = call;
    const buyer = customer(call);
    body.text('acquiring_id');
    const payment = startPayment(world, {
      title: 'Привязка карты',
      amount: 1,
      settle: (paid) => buyer.cards.push(savedCard(paid)),
    });
    return { url: `${origin}${paths.bank}card?payment=${payment.id}`, payment_id: payment.id };
  },

  'flexible-payment-flow-supported': ({ body, organization }) => ({
    result: organization.oneClickOrderTypes.includes(body.number('order_type')),
  }),
} satisfies Operations;
