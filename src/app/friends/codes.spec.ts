/*
 * Checks with tables of typed and resulting text how a promo code is grouped and how an invitation
 * takes up the code.
 */
import { invitation } from './invite-friend/invitation';
import { groupDigits } from './promocode/group-digits';

it.each([
  ['123456789', '123-456-789'],
  ['лето1234567890!', 'лето123-456-7890!'],
  [' 123-456-789', ' 123-456-789'],
  ['ПИРОГ', 'ПИРОГ'],
])('a promo code typed as "%s" is sent as "%s"', (typed, sent) => {
  expect(groupDigits(typed)).toBe(sent);
});

// The code replaces each placeholder or else follows the text; trimming removes the space that an
// empty text would leave in front.
it.each([
  ['Код {{code}}! Запиши: {{code}}', 'Код A1! Запиши: A1'],
  ['Приходи к нам', 'Приходи к нам A1'],
  ['', 'A1'],
])('the invitation "%s" brings the code along', (text, sent) => {
  expect(invitation(text, 'A1')).toBe(sent);
});
