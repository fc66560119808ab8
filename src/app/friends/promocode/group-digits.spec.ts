/*
 * Runs groupDigits over codes with nine digits, ten digits, dashes already in place and none.
 */
import { groupDigits } from './group-digits';

it.each([
  ['123456789', '123-456-789'],
  ['лето1234567890!', 'лето123-456-7890!'],
  [' 123-456-789', ' 123-456-789'],
  ['ПИРОГ', 'ПИРОГ'],
])('a promo code typed as "%s" is sent as "%s"', (typed, sent) => {
  expect(groupDigits(typed)).toBe(sent);
});
