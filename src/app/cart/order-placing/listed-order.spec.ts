/*
 * Checks how an order without an answer is told from others in the customer's list. Each row
 * alters the listed record or the sent order.
 */
import { readOrderList } from '../../history/history-records';
import { isSentOrder } from './listed-order';
import type { SentOrder } from './open-order.service';

const sentAt = new Date('2027-03-01T12:30:00').getTime();
const sent = {
  orderTypeCode: 20,
  knownOrders: ['1'],
  sentAt,
} as SentOrder;
const listed = {
  id: 2,
  date: '2027-03-01 12:30:02',
  type: '20',
};

it.each([
  ['takes its own', {}, {}, true],
  ['takes its own where lists tell no type', { type: '' }, {}, true],
  ['passes over an earlier one', { id: 1 }, {}, false],
  ['passes over another type', { type: 'delivery' }, {}, false],
  ['passes over a cancelled one', { internal_status: 'cancelled' }, {}, false],
  ['goes by the time where the earlier ones are unknown', {}, { knownOrders: undefined }, true],
  [
    'goes by the time, and passes over an earlier one',
    { date: '2027-03-01 12:10:00' },
    { knownOrders: undefined },
    false,
  ],
])('%s', (_, change, unknown, isIt) => {
  // Ids have to leave the reader as text: `knownOrders` holds '1', `includes` compares strictly,
  // and the row with the number 1 must still be passed over.
  const [order] = readOrderList({ list: [{ ...listed, ...change }] }).list;
  expect(isSentOrder({ ...sent, ...unknown }, order)).toBe(isIt);
});
