/*
 * Pins down how stamp and subscription blocks become cards, which counter value is to be used
 * first, and how the detail sheets group values by sale point. The builders below make small
 * blocks for one shared service instance, created without Angular's injector.
 */
import type { CounterValue, MainPageBlock } from '../../state/main-page/main-page.records';
import { BlockShtampsUtilsService } from './block-shtamps-utils.service';

const utils = new BlockShtampsUtilsService();

const stamps = (
  promotion_title: string,
  max_value: number,
  counter_value: CounterValue[],
): MainPageBlock => ({
  type: 'shtamps',
  shtamps_options: { promotion_title },
  counter: { id: promotion_title, max_value },
  counter_value,
});

const subscription = (
  subscription_value: CounterValue[],
  options: MainPageBlock['subscription'] = {},
): MainPageBlock => ({
  type: 'shtamps',
  subscription: { id: 'lunches', init_value: 10, ...options },
  subscription_value,
});

// The gift itself is not counted: a max_value of 10 gives maxValue 9, so 9 stamps are 100 percent.
// A max_value of 1 leaves 0, where the share has to be 0 and not the NaN of 0 / 0. Subscriptions
// show the part used: 4 left of 10 is 60 percent.
it.each<{ of: string; item: MainPageBlock; card: object }>([
  {
    of: 'a full stamp card',
    item: stamps('Кофе', 10, [{ value: 9 }]),
    card: { type: 'shtamp', value: 9, maxValue: 9, valuePercent: 100 },
  },
  {
    of: 'a card that is not begun',
    item: stamps('Кофе', 10, []),
    card: { type: 'shtamp', value: 0, valuePercent: 0 },
  },
  {
    of: 'a promotion whose only purchase is the gift',
    item: stamps('Кофе', 1, [{ value: 0 }]),
    card: { maxValue: 0, valuePercent: 0 },
  },
  {
    of: 'a subscription in use',
    item: subscription([{ value: 4 }]),
    card: { type: 'subscription', value: 4, maxValue: 10, valuePercent: 60 },
  },
  {
    of: 'a subscription that is used up',
    item: subscription([{ value: 0 }]),
    card: { value: 0, valuePercent: 100 },
  },
])('counts $of', ({ item, card }) => {
  expect(utils.getStartDataItem([item]).startData).toMatchObject([card]);
});

it('gives no card for a subscription that the customer does not hold', () => {
  // A stamp counter without values still gives a card at 0, but a subscription without values
  // gives none, nor does a block that has neither.
  expect(utils.getStartDataItem([subscription([]), { type: 'shtamps' }])).toEqual({
    startData: [],
    diffMode: [],
  });
});

const dated = (value: number, expire_at?: string) => ({ value, expire_at });
// In the first row both values expire on the same day, so the larger 2 wins although the 1 ends
// three hours sooner.
it.each([
  {
    rule: 'the day decides before the hour',
    list: [dated(1, '2026-05-02T20:00:00Z'), dated(2, '2026-05-02T23:00:00Z')],
    pick: 1,
  },
  {
    rule: 'an earlier day',
    list: [dated(9, '2026-05-03T00:00:00Z'), dated(1, '2026-05-02T00:00:00+00')],
    pick: 1,
  },
  { rule: 'a date before none', list: [dated(9), dated(1, '2030-01-01')], pick: 1 },
  { rule: 'none never after a date', list: [dated(1, '2030-01-01'), dated(9)], pick: 0 },
  { rule: 'without dates the larger value', list: [dated(1), dated(3), dated(3)], pick: 1 },
])('picks what should be used first: $rule', ({ list, pick }) => {
  // Compared by identity, which tells the two equal 3s of the last row apart: the earlier in the
  // list wins.
  expect(utils.getEarlyShtamp(list)).toBe(list[pick]);
});

/**
 * Boils each group down to its sale point and 'name value' strings, so the order of groups and of
 * cards is checked too.
 */
const sheetOf = (blockData: MainPageBlock[]) =>
  utils
    .prepareShtampMoreModal({
      blockData,
      isClosedShtamps: utils.isClosedShtamps(blockData, 'counter'),
      isOpemShtamps: utils.isOpenShtamps(blockData, 'counter'),
    })
    .map(({ salePoint, data }) => [salePoint, ...data.map(({ name, value }) => `${name} ${value}`)]);

it('shows every promotion at every sale point, also where the customer has not begun it', () => {
  const arbat = 'Арбат';
  const coffee = stamps('Кофе', 6, [{ value: 3, sale_point_name: arbat }]);
  const pizza = stamps('Пицца', 4, [
    { value: 1, sale_point_name: arbat },
    { value: 2, sale_point_name: '12' },
  ]);
  // Coffee has no value at '12', so it is filled in with 0, behind the pizza that was begun there.
  expect(sheetOf([coffee, pizza])).toEqual([
    [arbat, 'Кофе 3', 'Пицца 1'],
    ['12', 'Пицца 2', 'Кофе 0'],
  ]);
  // With nothing begun anywhere, one group remains, under the sale point '0'.
  expect(sheetOf([stamps('Кофе', 6, []), stamps('Пицца', 4, [])])).toEqual([['0', 'Кофе 0', 'Пицца 0']]);
});

it('names the sale point of a subscription only when it counts nowhere else', () => {
  const value = [{ value: 4, expire_at: '2026-05-02', sale_point_name: 'Арбат' }];
  const groups = utils.prepareSubscriptionMoreModal({
    blockData: [
      subscription(value, { constraint_sale_point: true }),
      subscription(value),
      stamps('Кофе', 6, []),
    ],
  });
  // Both subscriptions hold the same value, so constraint_sale_point alone decides between the
  // name and null; the stamp block adds no group.
  expect(groups.map(({ salePoint }) => salePoint)).toEqual(['Арбат', null]);
  expect(groups[0].data).toMatchObject([{ value: 4, maxValue: 10, expire_at: '2026-05-02' }]);
});
