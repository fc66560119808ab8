/*
 * Checks how `initGroups` turns the backend's transitions into the ladder of statuses, the amounts
 * left and the date of a way down. The helpers `way` and `step` build the nested records from
 * short tables, and the later cases vary or replace the shared `record`. Words come from the app's
 * built-in dictionary and the time is fixed, so the expected texts are exact.
 */
import { BuiltInDictionary } from '../../core/texts/built-in-dictionary';
import type { GroupTransition, StatusTransitionData } from '../../state/main-page/main-page.records';
import { initGroups } from './loyalty-status';

const texts = { getVariable: (key: string) => BuiltInDictionary[key] };
/**
 * Month 0 is January. The hour is close to midnight, so adding anything but whole calendar days
 * could end on another date.
 */
const now = new Date(2026, 0, 10, 23, 30).getTime();

const PAID = 'Сумма оплаты';
const ORDERS = 'Количество покупок';

/**
 * The keys of `leftovers` are the numbers that complete `statusGroupWord.`: 1 gives "₽" and 2
 * gives "заказ(ов)".
 */
const way = (days: number, leftovers: Record<string, [string, number]>): GroupTransition => ({
  leftover_data: {
    leftover: {
      days_till_transition_ability: days,
      data: Object.fromEntries(
        Object.entries(leftovers).map(([word, [condition, leftover]]) => [
          word,
          { condition, leftovers: [{ leftover }] },
        ]),
      ),
    },
  },
});

/**
 * Orders count from 1, hence the `- 1` for the index into the names.
 */
const step = (from: number, to: number, thresholds: Record<string, string | number>) => ({
  order_from: from,
  order_to: to,
  buyer_group_from_name: ['3% Старт', '5% Серебро', 'Золото'][from - 1],
  buyer_group_to_name: ['3% Старт', '5% Серебро', 'Золото'][to - 1],
  transition_condition_list: Object.fromEntries(
    Object.entries(thresholds).map(([condition, value_from]) => [
      condition,
      [{ value_from: String(value_from) }],
    ]),
  ),
});

const record: StatusTransitionData = {
  max_level_achieved: false,
  transition_up: [
    way(0, { 1: [PAID, 10000] }),
    way(0, { 1: [PAID, 3000.9], 2: [ORDERS, 2], 3: ['Приглашённые', 0] }),
  ],
  transition_down: [way(30, { 1: [PAID, 500] }), way(90, { 1: [PAID, 1234567] })],
  transition_keep: { conditions: { 1: { condition: PAID, leftover: 0 } } },
  client_group_transitions_list: [
    step(1, 2, { [PAID]: '10000.00' }),
    step(2, 1, {}),
    step(2, 3, { [ORDERS]: 20, [PAID]: '100000.00', Друзья: 3 }),
  ],
};

// The second way up wins with 3000.9 + 2 + 0 = 3002.9 against 10000, and its zero amount is
// dropped. Down, the larger total gives the amount 1 234 567, while the smaller one, 500, gives
// the date: 30 days less one from 10 January is 8 February. The step from 2 to 1 leaves no trace
// in the ladder.
it('reads the ladder and the ways from where the customer stands', () => {
  expect(initGroups(record, '5% Серебро', texts, now)).toEqual({
    currentGroup: '5% Серебро',
    groupsList: [
      {
        name: '3% Старт',
        discount: '3%',
        shortGroupName: 'Старт',
        isCurrent: false,
        beforeCurrent: true,
        minConditionToGetGroup: ['0 руб.'],
      },
      {
        name: '5% Серебро',
        discount: '5%',
        shortGroupName: 'Серебро',
        isCurrent: true,
        beforeCurrent: false,
        minConditionToGetGroup: ['10\u00a0000\u00a0₽'],
      },
      {
        name: 'Золото',
        discount: 'Золото',
        shortGroupName: '',
        isCurrent: false,
        beforeCurrent: false,
        minConditionToGetGroup: ['100\u00a0000\u00a0₽', 'нет', '20 заказ(ов)'],
      },
    ],
    nextGroupLeftovers: [
      { value: '3000', word: '₽' },
      { value: '2', word: 'заказ(ов)' },
    ],
    prevGroupLeftovers: [{ value: '1\u00a0234\u00a0567', word: '₽' }],
    keepGroupLeftovers: [],
    isCurrentStatusSaved: false,
    isKeepGroupInvalid: false,
    daysTillTransitionDown: '08.02.2026',
  });
});

// Both parts are needed: no way down, and a `transition_keep` without keys. With no way down there
// is no date either.
it('knows a status that nothing threatens', () => {
  const safe = { ...record, transition_down: [], transition_keep: {} };
  const status = initGroups(safe, 'Золото', texts, now);
  expect(status.isCurrentStatusSaved).toBe(true);
  expect(status.daysTillTransitionDown).toBeUndefined();
});

// What throws here is the absent `transition_down`: a single way up is taken without its total
// being read.
it('still names the status when the rest cannot be read', () => {
  vi.spyOn(console, 'warn').mockReturnValue();
  const broken = { transition_up: [{}] } as unknown as StatusTransitionData;
  expect(initGroups(broken, 'Золото', texts, now)).toMatchObject({ currentGroup: 'Золото', groupsList: [] });
});
