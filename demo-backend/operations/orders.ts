/*
 * Places orders and adds dishes to a table's open bill. Placing settles the terms first (kind,
 * café, price, due time), then makes the order, and then either accepts it at once or starts a
 * bank payment whose `settle` accepts it later. The session holds the current payment, and the
 * session's table holds the bill that later dishes join. A refusal is thrown, so the steps after
 * it don't run.
 */
import { Body } from '../body.ts';
import { takeForOrder, toBill } from '../customers/checkout.ts';
import { type PlacedOrder, awaitPayment, newOrder, orderAtTable } from '../customers/orders.ts';
import { type Payment, endPayment, savedCard, startPayment } from '../customers/payments.ts';
import { type Answer, type Call, type Operations, Refusal, customer } from '../operation.ts';
import { localTime } from '../organizations/venue.ts';
import { paths } from '../paths.ts';
import {
  cookingVenue,
  dueMoment,
  finalPrice,
  hasOneBill,
  isPaidAtBank,
  isPaidOnline,
  orderKind,
} from './order-terms.ts';

/** How the app goes on to the bank. */
function paymentAnswer({ organization, origin, body }: Call, payment: Payment): Answer {
  const { id, amount, title } = payment;
  // The same page serves both ways of paying: the app is sent straight to it, or gets options for
  // a payment form that comes back to it after success and failure alike.
  const page = `${origin}${paths.bank}pay?payment=${id}`;
  return {
    continue_payment: true,
    payment_id: id,
    ...(organization.paysIn === 'page'
      ? { payment_url: page }
      : {
          payment_options: {
            publicId: 'demo-terminal',
            amount,
            currency: 'RUB',
            auth: false,
            Description: title,
            invoiceId: id,
            skin: 'mini',
            retryPayment: true,
            email: body.optionalText('email') ?? '',
            configuration: { common: { successRedirectUrl: page, failRedirectUrl: page } },
          },
        }),
  };
}

export const orderOperations = {
  'shop-place-order': (call) => {
    const { world, organization, session, body } = call;
    const buyer = customer(call);
    // The kind comes first because the café, the price and the due time all depend on it.
    const kind = orderKind(call);
    const venue = cookingVenue(call, kind);
    // A new order replaces one that was never paid.
    if (session.payment && !session.payment.isOver) endPayment(session.payment, false, world.now());
    // Runs before `newOrder`, so a cart with errors or an unconfirmed courier price makes no new
    // order.
    const priced = finalPrice(call, kind);
    const dueAt = dueMoment(call, venue, kind);
    // An unknown or missing address id gives null; other kinds than delivery get null in the order
    // anyway.
    const address = buyer.addresses.find(({ id }) => id === session.state.address_id) ?? null;
    const placed = newOrder(world, {
      ...toBill(priced),
      kind,
      venue,
      address: kind === 'delivery' ? address : null,
      dueAt,
    });
    // Shared by both ways of paying: called below when there is no payment to wait for, else from
    // `settle`. It uses the cart as priced now, not as it may look when the bank reports.
    const accept = (): PlacedOrder => {
      takeForOrder(world, organization, buyer, priced, body.optionalText('promocodeText') ?? '');
      placed.order.since = world.now();
      placed.order.isUnpaid = false;
      // At a table with one bill, the order handed back is the one from `orderAtTable`, which is
      // why the answer takes its id and code from this result and not from `placed`.
      if (session.table && hasOneBill(organization)) return orderAtTable(session.table, buyer, placed);
      // The order may be in the list already, so it is added only when absent, with the newest
      // first.
      if (!buyer.purchases.includes(placed)) buyer.purchases.unshift(placed);
      if (session.table) Object.assign(session.table, { bill: placed, isPaid: isPaidOnline(call) });
      return placed;
    };
    // Null means nothing to wait for: cash, a table with one bill, or a saved card that pays at
    // once.
    session.payment = isPaidAtBank(call)
      ? startPayment(world, {
          title: `${organization.brand.name}, заказ ${placed.order.code}`,
          amount: placed.paid,
          // The card is saved only after the order is accepted, and only when the request allowed
          // it with exactly `true`.
          settle: (payment) => {
            accept();
            if (body.fields.allowCardBinding === true) buyer.cards.push(savedCard(payment));
          },
        })
      : null;
    if (session.payment && world.isStrict) awaitPayment(world, buyer, placed, session.payment);
    // While the bank is awaited, the answer describes the order as placed, not yet accepted.
    const { order } = session.payment ? placed : accept();
    const interval = Body.of(body.fields.interval_period);
    return {
      order_id: order.id,
      order_code: order.code,
      payment_amount: placed.paid,
      payment_type: body.optionalText('payment_type') ?? '',
      write_off_bonus: placed.writtenOff,
      discount_quorvane: priced.discountQuorvane,
      // On the café's clock.
      shipping_date: localTime(dueAt, venue).toISOString().slice(0, 19).replace('T', ' '),
      ...(interval.has('start_period') ? { interval_period: interval.fields } : {}),
      ...(session.payment ? paymentAnswer(call, session.payment) : { continue_payment: false }),
    };
  },

  /** Brings more dishes to a table that has ordered before. */
  'shop-edit-order': (call) => {
    const { world, organization, session, body } = call;
    const buyer = customer(call);
    const { table } = session;
    // The id must be that of the table's current bill, so dishes can't join an order from an
    // earlier visit.
    if (!table?.bill || body.text('order_id') !== table.bill.order.id)
      throw new Refusal('Этот заказ уже закрыт. Сделайте новый');
    const kind = 'in_institution';
    const priced = finalPrice(call, kind);
    // No payment is started here: the dishes are taken at once and go on the bill.
    takeForOrder(world, organization, buyer, priced, body.optionalText('promocodeText') ?? '');
    const more = newOrder(world, { ...toBill(priced), kind, venue: cookingVenue(call, kind), address: null });
    return { order_id: orderAtTable(table, buyer, more).order.id };
  },
} satisfies Operations;
