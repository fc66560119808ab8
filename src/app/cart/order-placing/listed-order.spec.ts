import { readOrderList } from '../../history/history-records';
import { isSentOrder } from './listed-order';
import type { SentOrder } from './open-order.service';

const sentAt = new Date('2027-03-01T12:30:00').getTime();
const sent = {
  orderTypeCode: 20,
  contents: 'bread half 1,bread whole 2,latte  1',
  sums: [450, 500],
  knownOrders: ['1'],
  sentAt,
} as SentOrder;
const listed = {
  id: 2,
  date: '2027-03-01 12:30:02',
  type: '20',
  payment_amount: '450.00',
  items: ['Хлеб', 'Латте', 'Пакет'],
};

it.each([
  ['takes its own', {}, {}, true],
  ['takes its own where lists tell the price without the discount', { payment_amount: 500 }, {}, true],
  [
    'takes its own where lists tell next to nothing',
    { type: '', payment_amount: null, items: null },
    {},
    true,
  ],
  ['passes over an earlier one', { id: 1 }, {}, false],
  ['passes over another price', { payment_amount: 300 }, {}, false],
  ['passes over another type', { type: 'delivery' }, {}, false],
  ['passes over fewer dishes', { items: ['Хлеб'] }, {}, false],
  ['passes over a cancelled one', { internal_status: 'cancelled' }, {}, false],
  ['goes by the time where the earlier ones are unknown', {}, { knownOrders: undefined }, true],
  [
    'goes by the time, and passes over an earlier one',
    { date: '2027-03-01 12:10:00' },
    { knownOrders: undefined },
    false,
  ],
])('%s', (_, change, unknown, isIt) => {
  const [order] = readOrderList({ list: [{ ...listed, ...change }] }).list;
  expect(isSentOrder({ ...sent, ...unknown }, order)).toBe(isIt);
});
