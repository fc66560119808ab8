import { getOrderType } from './get-order-type';
import { fromOrder, fromPurchase, isUnderWay } from './history-entry';
import type { OrderRecord } from './history-records';

const item = (name: string, images_url = '[]') => ({ name, images_url, price: 100, quantity: 1 });
const order: OrderRecord = {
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

it('reads an order and the purchase made of it alike, without the delivery among the dishes', () => {
  const { internal_status, purchase_id, type, ...record } = order;
  const purchase = { ...record, id: purchase_id, order_type: type, order_internal_status: internal_status };
  const entry = fromOrder(order);
  expect(entry.date).toEqual(new Date('2024-03-05T11:07:09Z'));
  expect(entry.products.map(({ name, picture }) => [name, picture])).toEqual([
    ['Пицца', 'a.jpg'],
    ['доставка', undefined],
  ]);
  expect(fromPurchase({ ...purchase, order_id: 'order' })).toEqual({
    ...entry,
    id: 'purchase',
    isOver: true,
  });
});

it.each(['05.03.2024', '2024-03-05+03', '0000-00-00 00:00:00', '', null])(
  'survives "%s" as a date',
  (date) => {
    expect(fromOrder({ ...order, date: date! }).date).toBeNull();
  },
);

it.each([
  [null, 'in_institution'],
  [20, 'takeaway'],
  [40, 'booking'],
  ['preorder', 'preorder'],
  ['10', undefined],
  ['pickup', undefined],
  [undefined, undefined],
])('knows the order type %s as %s', (type, name) => {
  expect(getOrderType(type)).toBe(name);
});

it.each([
  { internalStatus: 'delivering', isInWork: false, expected: true },
  { internalStatus: 'cancelled', isInWork: true, expected: false },
  { internalStatus: '', isInWork: true, expected: true },
])('says whether the customer still waits: $internalStatus $isInWork', ({ expected, ...entry }) => {
  expect(isUnderWay(entry)).toBe(expected);
});
