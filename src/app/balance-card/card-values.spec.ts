import { amount, getPhoneWithWildCards, num2str, phone2 } from './card-values';

it.each([
  [[1, 21, 101], 'балл'],
  [[2, 3, 4, 22, 104, 1.5], 'балла'],
  [[0, 5, 11, 12, 14, 19, 20, 111, 112], 'баллов'],
])('writes the word after %o as "%s"', (counts, expected) => {
  for (const count of counts) expect(num2str(count, ['балл', 'балла', 'баллов'])).toBe(expected);
});

it('adds balances to the kopeck, and knows none from nothing', () => {
  expect(amount(0.1, 0.2)).toBe(0.3);
  expect(amount('50.00')).toBe(50);
  expect(amount(0, undefined)).toBe(0);
  expect(amount(undefined)).toBe('');
});

it.each([
  ['79001112233', '+7  900 111 22 33'],
  ['790011122334', '+7  900 111 22 33'],
  ['9001112233', '9001112233'],
])('groups the digits of the phone %s', (phone, expected) => {
  expect(phone2({ phone })).toBe(expected);
});

it.each([
  ['+7(900)111-22-33', '+7 *** ***-22-33'],
  ['89001112233', '+7 *** ***-22-33'],
  ['+375(29)111-22-33', '+375(29)111-22-33'],
  ['9001112233', '9001112233'],
  ['', ''],
])('hides the phone %s but for its end', (phone, expected) => {
  expect(getPhoneWithWildCards(phone)).toBe(expected);
});
