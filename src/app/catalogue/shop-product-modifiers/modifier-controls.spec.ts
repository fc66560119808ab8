/*
 * Checks which counts the modifiers of a product start with, and where the plus buttons are
 * locked. Limits first go through `prepareModifierControls`, which turns them into ranges and
 * types; the resulting controls then go to `startSelection` or `describeGroups`. A saved choice
 * and none at all are told apart throughout, because defaults apply only to the latter.
 */
import type { Modifier, ModifierGroup } from '../../core/api/records/product';
import { prepareModifierControls, startSelection } from './modifier-controls';
import { describeGroups } from './modifier-sections';

const extra = (id: string, limits: Partial<Modifier> = {}): Modifier => ({
  id,
  name: id,
  price: 0,
  ...limits,
});
/**
 * Without `childRestrictions` the modifiers' own maximum of 1 is ignored and each may be taken 0
 * to 99 times, so the group's limits decide. `limits` comes last and can replace the modifiers
 * too.
 */
const milk = (limits: Partial<ModifierGroup>): ModifierGroup => ({
  id: 'milk',
  name: '',
  modifiers: [extra('cow', { maxAmount: 1 }), extra('oat', { maxAmount: 1, defaultAmount: 0 })],
  ...limits,
});

describe('what is chosen at first', () => {
  // Each row gives a title, the limits, the expected control and the starting count. A default of
  // 5 within 0 to 3 is cut to 3. A default of 1 without limits falls to 0, as the range is 0 to 0,
  // unless `required` widens it to 0 to 1.
  it.each([
    ['nothing of what may be left out', { maxAmount: 3 }, 'incrementer', 0],
    [
      'as much as the kitchen proposes, if that many are allowed',
      { maxAmount: 3, defaultAmount: 5 },
      'incrementer',
      3,
    ],
    ['what always belongs to the dish', { minAmount: 1, maxAmount: 1 }, 'checkbox', 1],
    ['nothing where no limit is known', { defaultAmount: 1 }, 'checkbox', 0],
    ['what is needed, also where no limit is known', { defaultAmount: 1, required: true }, 'checkbox', 1],
  ])('%s', (_, limits, type, count) => {
    const controls = prepareModifierControls({ single: [extra('ice', limits)], groups: [] });
    expect(controls.single[0].type).toBe(type);
    expect(startSelection(controls, null).single).toEqual({ ice: count });
  });

  const one = { minAmount: 1, maxAmount: 1 };
  const any = { minAmount: 0, maxAmount: 1 };
  // All these groups allow fewer than two, so they are radios and at most one modifier keeps a
  // count. With both cow and oat saved, the first in the group's order wins. A maximum of 0
  // empties even the usual one.
  it.each<[string, object, Record<string, Record<string, number>> | null, object]>([
    ['the first one where one is needed', one, null, { cow: 1, oat: 0 }],
    ['none where none is needed', any, null, { cow: 0, oat: 0 }],
    [
      'none where none is allowed, also of what is usual',
      { maxAmount: 0, modifiers: [extra('cow', { defaultAmount: 1 }), extra('oat')] },
      null,
      { cow: 0, oat: 0 },
    ],
    ['the saved one', one, { milk: { oat: 1 } }, { cow: 0, oat: 1 }],
    ['a single one, whatever was saved', any, { milk: { cow: 1, oat: 1 } }, { cow: 1, oat: 0 }],
    [
      'the saved one, also where no limit is known',
      { ...any, childRestrictions: true, modifiers: [extra('cow'), extra('oat')] },
      { milk: { oat: 1 } },
      { cow: 0, oat: 1 },
    ],
  ])('of a group: %s', (_, limits, groups, counts) => {
    const controls = prepareModifierControls({ single: [], groups: [milk(limits)] });
    // Keeps null as null, since `{ groups: null }` would already count as a saved choice.
    expect(startSelection(controls, groups && { groups }).groups).toEqual({ milk: counts });
  });

  it('has modifiers without limits only where something is needed', () => {
    // No limits at all: the group may take any number, but each modifier only 0 to 1, because the
    // group is required. With cow at 1 its plus is locked, while oat at 0 can still be added.
    const group = milk({ required: true, childRestrictions: true, modifiers: [extra('cow'), extra('oat')] });
    const controls = prepareModifierControls({ single: [], groups: [group] });
    const [section] = describeGroups(controls, { groups: { milk: { cow: 1, oat: 0 } } });
    expect(section.isMissing).toBe(false);
    expect(section.rows.map(({ isPlusLocked }) => isPlusLocked)).toEqual([true, false]);
    // Once nothing is needed, the same modifiers get the range 0 to 0, so both are locked although
    // the group would allow 3.
    const free = prepareModifierControls({
      single: [],
      groups: [{ ...group, required: false, maxAmount: 3 }],
    });
    expect(describeGroups(free, {})[0].rows.map(({ isPlusLocked }) => isPlusLocked)).toEqual([true, true]);
  });

  it('adds nothing to a saved choice that the customer had left out', () => {
    const controls = prepareModifierControls({
      single: [extra('sugar', { maxAmount: 3, defaultAmount: 1 })],
      groups: [],
    });
    expect(startSelection(controls, { single: { sugar: 0 } }).single).toEqual({ sugar: 0 });
    // An empty object is a saved choice as well: the missing sugar counts as 0, and the default of
    // 1 would come back only with null.
    expect(startSelection(controls, {}).single).toEqual({ sugar: 0 });
  });
});
