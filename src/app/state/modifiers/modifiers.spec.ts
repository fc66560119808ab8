import type { KitSelection, ProductModifiers } from '../../core/api/records/product';
import {
  calcKitModifiersPrice,
  describeKit,
  prepareKitAfterRemote,
  prepareKitModifiersGroups,
  toKitItems,
  toKitSelection,
} from './kit-selection';
import { calcModifiersPriceForCart } from './modifier-price';
import { isModifiersValid } from './modifier-rules';
import { prepareModifiers, prepareModifiersAfterRemote } from './modifier-selection';

const modifier = (id: string, price: number | string, limits = {}) => ({ id, name: id, price, ...limits });

const offered: ProductModifiers = {
  single: [modifier('ice', 0), modifier('cup', '30.5')],
  groups: [
    { id: 'milk', name: 'Молоко', modifiers: { oat: modifier('oat', 60), cow: modifier('cow', 0) } },
    { id: 'syrup', name: 'Сироп', modifiers: [modifier('vanilla', 49.9), modifier('mint', 49.9)] },
  ],
};
const chosen = {
  single: { ice: 0, cup: 1 },
  groups: { milk: { oat: 1, cow: 0 }, syrup: { vanilla: 2, mint: 0 } },
};

describe('the choice of modifiers', () => {
  it('comes back from the backend as it was sent, and costs the same in both forms', () => {
    const sent = prepareModifiers(chosen);
    expect(sent).toEqual({ single: { cup: 1 }, groups: { oat: 1, vanilla: 2 } });
    expect(prepareModifiersAfterRemote(offered, sent)).toEqual(chosen);
    expect(calcModifiersPriceForCart(chosen, offered)).toBeCloseTo(190.3);
    expect(calcModifiersPriceForCart(sent, offered)).toBeCloseTo(190.3);
  });

  it('is empty where the backend sends an empty list in place of a table', () => {
    expect(prepareModifiersAfterRemote(offered, [])).toEqual({});
  });

  it.each([
    ['a required one that is missing', { required: true }, {}, 0, false],
    ['fewer than asked for', { minAmount: 1 }, {}, 0, false],
    ['more than allowed, with the limit as a text', { maxAmount: '2' }, {}, 3, false],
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
    const product = { modifiers: { groups: [{ id: 'milk', name: '', modifiers, ...group }] } };
    expect(isModifiersValid(product, { groups: { milk: { oat: count } } })).toBe(isValid);
  });
});

describe('the choice in a combo', () => {
  const latte = { id: 'latte', name: 'Латте', modifiers: offered };
  const bun = { id: 'bun', name: 'Булочка' };
  const combo = {
    id: 'breakfast',
    kit: {
      groups: [
        { id: 'drink', name: 'Напиток', items: [latte] },
        { id: 'food', name: 'Еда', items: [bun] },
      ],
    },
  };
  const kit: KitSelection = {
    groups: { drink: { id: 'latte', modifiers: chosen }, food: { id: 'bun', modifiers: [] } },
  };

  it('is saved by ids and opens again with the products themselves', () => {
    const items = { drink: { ...latte, comboModifiers: chosen }, food: { ...bun, comboModifiers: null } };
    expect(toKitSelection({ ...items, gift: null })).toEqual(kit);
    expect(toKitItems(combo.kit.groups, kit)).toEqual(items);
  });

  it('has to be made anew where the menu has changed', () => {
    const saved = { groups: { drink: { id: 'mocha', modifiers: chosen } } };
    expect(toKitItems(combo.kit.groups, saved)).toEqual({ drink: null, food: null });
  });

  it('comes back from the backend as it was sent, with its modifiers priced', () => {
    const sent = { groups: prepareKitModifiersGroups(kit.groups) };
    expect(sent.groups['drink'].modifiers).toEqual({
      single: { ice: 0, cup: 1 },
      groups: { oat: 1, cow: 0, vanilla: 2, mint: 0 },
    });
    expect(prepareKitAfterRemote(sent, { product: combo })).toEqual(kit);
    expect(calcKitModifiersPrice(kit, combo.kit.groups)).toBeCloseTo(190.3);
    expect(describeKit(sent, combo.kit.groups)).toBe('Латте (oat, vanilla x2, cup), Булочка');
  });

  it('keeps what the catalogue no longer knows', () => {
    const sent = { groups: { drink: { id: 'mocha', modifiers: { groups: { oat: 1 } } } } };
    expect(prepareKitAfterRemote(sent, { product: combo })).toEqual(sent);
    expect(prepareKitAfterRemote(sent, undefined)).toEqual(sent);
  });
});
