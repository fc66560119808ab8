/*
 * Runs `checkCard` through its outcomes, one table row for each: the card id to send, or false
 * when no order may be placed. The stubs note the order in which the customer is asked and a card
 * is registered, so a row checks the path as well as the result.
 */
import { TestBed } from '@angular/core/testing';
import { AlertService } from '../../core/overlay/alert.service';
import { AcquiringCardsStateService } from '../../state/acquiring-cards/acquiring-cards-state.service';
import { CardRegistrationService } from '../../state/acquiring-cards/card-registration.service';
import { FlexiblePaymentFlowUtilsService } from './flexible-payment-flow-utils.service';

const cards = [
  { id: 'ready', card_number: '', is_recurrent: true },
  { id: 'once', card_number: '', is_recurrent: false },
];

it.each([
  ['a card that can be charged', { cardId: 'ready' }, 'ready', []],
  ['no card', { cardId: null, isSaved: true }, 'new', ['register']],
  ['a card to confirm', { cardId: 'once', isConfirmed: true, isSaved: true }, 'new', ['ask', 'register']],
  ['a card that stays unconfirmed', { cardId: 'once' }, false, ['ask']],
  ['a card that the bank refuses', { cardId: 'once', isConfirmed: true }, false, ['ask', 'register']],
])('places an order by one click with %s', async (_, situation, result, steps) => {
  // Rows name just what matters to them; an omitted answer counts as a customer who declines or a
  // bank that registers nothing.
  const {
    cardId,
    isConfirmed = false,
    isSaved = false,
  } = situation as {
    cardId: string | null;
    isConfirmed?: boolean;
    isSaved?: boolean;
  };
  const taken: string[] = [];
  // Starts empty, so `findCard` misses at first and has to call `prefetchCards` before its second
  // look can find 'ready' or 'once'.
  let list: typeof cards = [];
  const prefetchCards = async () => void (list = cards);
  const confirm = async () => (taken.push('ask'), isConfirmed);
  const register = async () => (taken.push('register'), isSaved ? { id: 'new' } : undefined);
  TestBed.configureTestingModule({
    providers: [
      { provide: AcquiringCardsStateService, useValue: { $list: () => list, prefetchCards } },
      { provide: AlertService, useValue: { confirm } },
      { provide: CardRegistrationService, useValue: { register } },
    ],
  });
  expect(await TestBed.inject(FlexiblePaymentFlowUtilsService).checkCard(cardId)).toBe(result);
  expect(taken).toEqual(steps);
});
