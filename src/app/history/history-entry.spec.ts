/*
 * Checks how raw records of orders and purchases become the entries that the history draws. One
 * sample order is read as an order and, with its fields renamed, as a purchase, so that both
 * results can be compared whole. The other cases cover texts that are no date, the values that
 * `getOrderType` knows, and the rule for an order that is still awaited.
 */
import { getOrderType } from './get-order-type';
import { fromOrder, fromPurchase, isUnderWay } from './history-entry';
import { readOrderList, readPurchaseList } from './history-records';

const item = (name: string, images_url = '[]') => ({ name, images_url, price: 100, quantity: 1 });
/**
 * The time carries its own offset, so 14:07:09+03 has to come out as 11:07:09 UTC. Of the three
 * lines only the exact name "Доставка" is dropped; the lower-case one stays, and its unreadable
 * picture list leaves `picture` undefined.
 */
const order = {
  id: 'order',
  purchase_id: 'purchase',
  date: '2024-03-05 14:07:09+03',
  type: 20,
  internal_status: 'ready',
  payment_amount: 200,
  status: 1,
  items: [],
  items_as_objects: [item('Пицца', '["a.jpg", "b.jpg"]'), item('Доставка'), item('доставка', 'no list')],
};

const readOrder = (sent: object) => fromOrder(readOrderList({ list: [sent] }).list[0]);

it('reads an order and the purchase made of it alike, without the delivery among the dishes', () => {
  const { internal_status, purchase_id, type, ...record } = order;
  const purchase = { ...record, id: purchase_id, order_type: type, order_internal_status: internal_status };
  const entry = readOrder(order);
  expect(entry.date).toEqual(new Date('2024-03-05T11:07:09Z'));
  expect(entry.products.map(({ name, picture }) => [name, picture])).toEqual([
    ['Пицца', 'a.jpg'],
    ['доставка', undefined],
  ]);
  // Status 1 gives the order `isOver: false`, while a purchase gets true regardless. Apart from
  // that only `id` differs, as `purchaseId` and `orderId` point to the same pair from both sides.
  const { list } = readPurchaseList({ list: [{ ...purchase, order_id: 'order' }] });
  expect(fromPurchase(list[0])).toEqual({ ...entry, id: 'purchase', isOver: true });
});

it.each(['05.03.2024', '2024-03-05+03', '0000-00-00 00:00:00', '', null])(
  'survives "%s" as a date',
  (date) => {
    expect(readOrder({ ...order, date }).date).toBeNull();
  },
);

it.each([
  [null, 'in_institution'],
  [20, 'takeaway'],
  [40, 'booking'],
  ['preorder', 'preorder'],
  ['10', 'delivery'],
  ['pickup', undefined],
  [undefined, undefined],
])('knows the order type %s as %s', (type, name) => {
  expect(getOrderType(type)).toBe(name);
});

// A filled internal status decides alone, even against `isInWork`; the empty one falls back to
// `isInWork`.
it.each([
  { internalStatus: 'delivering', isInWork: false, expected: true },
  { internalStatus: 'cancelled', isInWork: true, expected: false },
  { internalStatus: '', isInWork: true, expected: true },
])('says whether the customer still waits: $internalStatus $isInWork', ({ expected, ...entry }) => {
  expect(isUnderWay(entry)).toBe(expected);
});
