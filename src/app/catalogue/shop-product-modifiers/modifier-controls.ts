import type {
  Modifier,
  ModifierGroup,
  ModifierSelection,
  ProductModifiers,
} from '../../core/api/records/product';

type Counts = Record<string, number>;

/** How many can be taken. */
interface Range {
  minAmount: number;
  maxAmount: number;
}

export interface ModifierControl extends Range {
  id: string;
  type: 'checkbox' | 'incrementer';
  defaultAmount: number;
  modifier: Modifier;
}

export interface ModifierGroupControl extends Range {
  id: string;
  type: 'radio' | 'default';
  modifiers: ModifierControl[];
  group: ModifierGroup;
}

export interface ModifierControls {
  single: ModifierControl[];
  groups: ModifierGroupControl[];
}

/** Of a modifier where only its group has limits: all of them may be the same thing. */
const ANY_AMOUNT: Range = { minAmount: 0, maxAmount: 99 };

/** How a product's modifiers are chosen. Whether a choice can be ordered is decided by the limits as they came. */
export function prepareModifierControls(
  { single, groups }: ProductModifiers = { single: [], groups: [] },
): ModifierControls {
  return {
    single: single.map((modifier) => toControl(modifier, rangeOf(modifier, modifier.required ? 1 : 0))),
    groups: groups.map((group) => {
      const range = rangeOf(group, group.required ? Infinity : 0);
      const type = (group.maxAmount ?? Infinity) < 2 ? 'radio' : 'default';
      const isChoosable = type === 'radio' || group.required || range.minAmount > 0;
      return {
        id: group.id,
        type,
        ...range,
        modifiers: group.modifiers.map((modifier) =>
          toControl(modifier, group.childRestrictions ? rangeOf(modifier, isChoosable ? 1 : 0) : ANY_AMOUNT),
        ),
        group,
      };
    }),
  };
}

/** What is chosen when the customer comes. A saved choice holds as it is, with nothing added to it. */
export function startSelection(
  { single, groups }: ModifierControls,
  saved: ModifierSelection | null,
): ModifierSelection {
  const start = (controls: ModifierControl[], savedCounts: Counts = {}) =>
    countEach(controls, ({ id, defaultAmount, ...range }) =>
      saved ? fit(savedCounts[id] ?? 0, range) : defaultAmount,
    );
  return {
    single: start(single, saved?.single),
    groups: Object.fromEntries(
      groups.map((group) => {
        const counts = start(group.modifiers, saved?.groups?.[group.id]);
        return [group.id, group.type === 'radio' ? keepOne(group, counts) : counts];
      }),
    ),
  };
}

function toControl(modifier: Modifier, range: Range): ModifierControl {
  return {
    id: modifier.id,
    type: range.maxAmount < 2 ? 'checkbox' : 'incrementer',
    ...range,
    defaultAmount: fit(toLimit(modifier.defaultAmount) ?? range.minAmount, range),
    modifier,
  };
}

/** What the backend sets no limits for can be taken `unlimited` times: not at all, unless the dish needs it. */
function rangeOf(
  { minAmount, maxAmount }: Pick<Modifier, 'minAmount' | 'maxAmount'>,
  unlimited: number,
): Range {
  const min = toLimit(minAmount) ?? 0;
  return { minAmount: min, maxAmount: toLimit(maxAmount) ?? (min || unlimited) };
}

/** A negative limit is none. */
const toLimit = (value = -1) => (value >= 0 ? value : undefined);

const fit = (count: number, { minAmount, maxAmount }: Range) =>
  Math.max(minAmount, Math.min(count, maxAmount));

function keepOne({ modifiers, minAmount, maxAmount }: ModifierGroupControl, counts: Counts): Counts {
  const chosen =
    modifiers.find(({ id }) => counts[id] > 0) ?? (minAmount === 1 ? modifiers.at(0) : undefined);
  return countEach(modifiers, ({ id }) => (id === chosen?.id && maxAmount ? 1 : 0));
}

const countEach = (controls: ModifierControl[], count: (control: ModifierControl) => number): Counts =>
  Object.fromEntries(controls.map((control) => [control.id, count(control)]));
