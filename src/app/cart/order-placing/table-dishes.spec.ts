import { findOnBill } from './table-dishes';

it.each([
  ['all of them', { Суп: 3, Чай: 1 }, 'accepted'],
  ['nothing new', { Суп: 1 }, 'missing'],
  ['only what the waiter has written down', { Суп: 1, Торт: 3 }, 'untraceable'],
  ['some of them', { Суп: 2 }, 'untraceable'],
])('judges two soups and a tea by the dishes when the bill has %s', (_, now, fate) => {
  expect(findOnBill({ Суп: 2, Чай: 1 }, { Суп: 1 }, now)).toBe(fate);
});
