/*
 * Runs the modifier and combo functions on two small products and checks that a choice survives
 * the way to the backend and back. The first block covers single products: flattening, price,
 * names, settling with an answer, and limits. The second puts the same latte choice into a combo,
 * so its sums match those of the first. Tests can share the fixtures because the functions build
 * new objects and leave their input unchanged.
 */
import { type KitSelection, type ModifierSelection, readProduct } from '../../core/api/records/product';
import {
  calcKitModifiersPrice,
  describeKit,
  prepareKitModifiersGroups,
  settleKit,
  toKitItems,
  toKitSelection,
} from './kit-selection';
import { calcModifiersPrice } from './modifier-price';
import { isModifiersValid } from './modifier-rules';
import { namesOfChosen, prepareModifiers, settleChoice } from './modifier-selection';

/**
 * Limits are spread last, so a case can add minAmount, maxAmount or required. The name equals the
 * id, which the expected name lists rely on.
 */
const modifier = (id: string, price: number, limits = {}) => ({ id, name: id, price, ...limits });

const latte = readProduct({
  id: 'latte',
  name: 'Латте',
  modifiers: {
    single: [modifier('ice', 0), modifier('cup', 30.5)],
    groups: [
      { id: 'milk', name: 'Молоко', modifiers: [modifier('oat', 60), modifier('cow', 0)] },
      { id: 'syrup', name: 'Сироп', modifiers: [modifier('vanilla', 49.9), modifier('mint', 49.9)] },
    ],
  },
});
const chosen = {
  single: { ice: 0, cup: 1 },
  groups: { milk: { oat: 1, cow: 0 }, syrup: { vanilla: 2, mint: 0 } },
};
/**
 * The counts above as prepareModifiers sends them: ids with 0 are dropped and the group ids are
 * gone.
 */
const sent = { single: { cup: 1 }, groups: { oat: 1, vanilla: 2 } };

/** The second sauce costs something, the first one is free. */
const nuggets = readProduct({
  id: 'nuggets',
  modifiers: {
    groups: [0, 30].map((price) => ({
      id: `for ${price}`,
      modifiers: [modifier('bbq', price), modifier('cheese', price)],
    })),
  },
});
const twoSauces = { single: {}, groups: { 'for 0': { bbq: 1, cheese: 0 }, 'for 30': { bbq: 0, cheese: 1 } } };

describe('the choice of modifiers', () => {
  it('is sent without groups, and costs what the card has said', () => {
    expect(prepareModifiers(chosen)).toEqual(sent);
    // 30.5 for the cup, 60 for oat and 2 × 49.9 for vanilla; toBeCloseTo absorbs the
    // floating-point rounding.
    expect(calcModifiersPrice(chosen, latte.modifiers)).toBeCloseTo(190.3);
    // Both sauces stand in both groups, so the price has to be looked up per group: 1 × 0 for bbq
    // plus 1 × 30 for cheese.
    expect(calcModifiersPrice(twoSauces, nuggets.modifiers)).toBe(30);
    expect(namesOfChosen(nuggets.modifiers, twoSauces)).toEqual(['bbq', 'cheese']);
  });

  // A row holds the product, the customer's choice, the backend's answer and the settled result.
  // In the last row nothing was chosen before, so bbq goes into the first group that offers it and
  // gets 0 in the second.
  it.each<[string, typeof latte, ModifierSelection, object | undefined, ModifierSelection]>([
    ['repeats it', latte, chosen, sent, chosen],
    ['repeats it, with one sauce in two groups', nuggets, twoSauces, prepareModifiers(twoSauces), twoSauces],
    ['says nothing', latte, chosen, undefined, chosen],
    [
      'has run out of syrup',
      latte,
      chosen,
      { single: { cup: 1 }, groups: { oat: 1 } },
      { ...chosen, groups: { ...chosen.groups, syrup: { vanilla: 0, mint: 0 } } },
    ],
    [
      'has run out of everything',
      latte,
      chosen,
      { single: {}, groups: {} },
      { single: { ice: 0, cup: 0 }, groups: { milk: { oat: 0, cow: 0 }, syrup: { vanilla: 0, mint: 0 } } },
    ],
    [
      'fills what has to be chosen',
      nuggets,
      {},
      { groups: { bbq: 1 } },
      { single: {}, groups: { 'for 0': { bbq: 1, cheese: 0 }, 'for 30': { bbq: 0, cheese: 0 } } },
    ],
  ])('comes back from a backend that %s', (_, product, choice, told, settled) => {
    expect(settleChoice(product.modifiers, choice, told)).toEqual(settled);
  });

  // The last two rows differ in childRestrictions: only with it does the modifier's own maxAmount
  // of 1 turn down a count of 2.
  it.each([
    ['a required one that is missing', { required: true }, {}, 0, false],
    ['fewer than asked for', { minAmount: 1 }, {}, 0, false],
    ['more than allowed', { maxAmount: 2 }, {}, 3, false],
    ['a group without limits', {}, {}, 9, true],
    [
      'a group that fits while its modifier does not',
      { maxAmount: 5, childRestrictions: true },
      { maxAmount: 1 },
      2,
      false,
    ],
    ['limits of a modifier that its group does not keep', { maxAmount: 5 }, { maxAmount: 1 }, 2, true],
  ])('can be ordered or not: %s', (_, group, limits, count, isValid) => {
    const modifiers = [modifier('oat', 60, limits)];
    const product = { modifiers: { single: [], groups: [{ id: 'milk', name: '', modifiers, ...group }] } };
    expect(isModifiersValid(product, { groups: { milk: { oat: count } } })).toBe(isValid);
  });
});

describe('the choice in a combo', () => {
  const bun = { id: 'bun', name: 'Булочка' };
  const groups = [
    { id: 'drink', name: 'Напиток', required: true, items: [latte] },
    { id: 'food', name: 'Еда', required: true, items: [bun] },
  ];
  const kit: KitSelection = {
    groups: { drink: { id: 'latte', modifiers: chosen }, food: { id: 'bun', modifiers: {} } },
  };

  it('is saved by ids and opens again with the products themselves', () => {
    const items = { drink: { ...latte, comboModifiers: chosen }, food: { ...bun, comboModifiers: {} } };
    // A group that holds null is left out of the saved kit.
    expect(toKitSelection({ ...items, gift: null })).toEqual(kit);
    expect(toKitItems(groups, kit)).toEqual(items);
  });

  it('has to be made anew where the menu has changed', () => {
    const saved = { groups: { drink: { id: 'mocha', modifiers: chosen } } };
    // Mocha is not among the drinks and food has no saved choice, so both groups come out null.
    expect(toKitItems(groups, saved)).toEqual({ drink: null, food: null });
  });

  it('is told without groups, with an empty list for what is taken as it comes', () => {
    // Unlike prepareModifiers, this keeps the counts of 0.
    expect(prepareKitModifiersGroups(kit.groups)).toEqual({
      drink: {
        id: 'latte',
        modifiers: { single: { ice: 0, cup: 1 }, groups: { oat: 1, cow: 0, vanilla: 2, mint: 0 } },
      },
      food: { id: 'bun', modifiers: [] },
    });
    expect(calcKitModifiersPrice(kit, groups)).toBeCloseTo(190.3);
    // Modifiers from groups are named before single ones, hence cup at the end.
    expect(describeKit(kit, groups)).toBe('Латте (oat, vanilla x2, cup), Булочка');
  });

  it('stays the customer’s as far as it can be had, and the backend doesn’t put something else into the combo', () => {
    const { drink, food } = kit.groups;
    const [drinks, foods] = groups;
    // Told groups without an id are filtered out; once none is left, settleKit goes by the
    // customer's own groups.
    for (const told of [undefined, { groups: { drink: { id: '' } } }])
      expect(settleKit(groups, kit, told)).toEqual(kit);
    expect(settleKit([{ ...drinks, items: [] }, foods], kit, undefined)).toEqual({ groups: { food } });
    // Only the told group is walked, so food drops out. The zeros that sent lacks come back from
    // the offered modifiers.
    expect(settleKit(groups, kit, { groups: { drink: { id: 'latte', modifiers: sent } } })).toEqual({
      groups: { drink },
    });
    const pie = { id: 'pie', modifiers: {} };
    const withPie = [drinks, { ...foods, items: [bun, { ...bun, id: 'pie' }] }];
    // One told group with an id is enough to set the customer's own groups aside: pie replaces
    // bun, and drink is gone.
    expect(settleKit(withPie, kit, { groups: { drink: { id: '' }, food: pie } })).toEqual({
      groups: { food: pie },
    });
    expect(settleKit(undefined, undefined, undefined)).toBeUndefined();
  });
});
