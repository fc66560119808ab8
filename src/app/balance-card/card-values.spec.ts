/*
 * Checks the sums and the hidden phones with plain values, without a component.
 */
import { amount, getPhoneWithWildCards } from './card-values';

it('adds balances to the kopeck, and knows none from nothing', () => {
  // Binary fractions make this 0.30000000000000004 before the rounding.
  expect(amount(0.1, 0.2)).toBe(0.3);
  expect(amount('50.00')).toBe(50);
  expect(amount(0, undefined)).toBe(0);
  expect(amount(undefined)).toBe('');
});

// A leading 8 becomes +7, while other countries' phones and ten bare digits stay as they are.
it.each([
  ['+7 (900) 111-22-33', '+7 *** ***-22-33'],
  ['89001112233', '+7 *** ***-22-33'],
  ['+375 (29) 111-22-33', '+375 (29) 111-22-33'],
  ['9001112233', '9001112233'],
  ['', ''],
])('hides the phone %s but for its end', (phone, expected) => {
  expect(getPhoneWithWildCards(phone)).toBe(expected);
});
