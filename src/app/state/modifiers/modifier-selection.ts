import type {
  FlatModifierSelection,
  ModifierGroup,
  ModifierSelection,
  ProductModifiers,
} from '../../core/api/records/product';

type Counts = Record<string, number>;
type GroupedCounts = Record<string, Counts | undefined>;

/** Counts by modifier id alone. */
export function prepareKitModifiersGroup(groups: GroupedCounts = {}): Counts {
  const flat: Counts = {};
  // A modifier may stand in two groups and be chosen in one of them.
  for (const counts of Object.values(groups))
    for (const [id, count] of Object.entries(counts ?? {})) flat[id] = count || flat[id] || 0;
  return flat;
}

const chosenOnly = (counts: Counts): Counts =>
  Object.fromEntries(Object.entries(counts).filter(([, count]) => count > 0));

/** What the backend is told: only what was chosen. */
export function prepareModifiers({ single, groups }: ModifierSelection): FlatModifierSelection {
  return {
    ...(single && { single: chosenOnly(single) }),
    ...(groups && { groups: chosenOnly(prepareKitModifiersGroup(groups)) }),
  };
}

/**
 * What the customer has chosen, as far as it is still on offer: everything that is gets a count, if only 0. Where the
 * backend says what it takes to be chosen, it has the last word. Many say nothing.
 */
export function settleChoice(
  offered: ProductModifiers | undefined,
  chosen: ModifierSelection | undefined,
  told: FlatModifierSelection | undefined,
): ModifierSelection | undefined {
  const { single, groups = {} } = told ?? {
    single: chosen?.single,
    groups: prepareKitModifiersGroup(chosen?.groups),
  };
  if (!offered) {
    const isAnyTold = told && Object.keys({ ...single, ...groups }).length;
    return isAnyTold ? { single, groups: { '': groups } } : chosen;
  }
  return {
    single: Object.fromEntries(offered.single.map(({ id }) => [id, single?.[id] ?? 0])),
    groups: regroup(offered.groups, groups, chosen?.groups),
  };
}

/** Puts counts into the groups where the customer has chosen them, and what is new into the first that has it. */
function regroup(groups: readonly ModifierGroup[], counts: Counts, own: GroupedCounts = {}) {
  const before = prepareKitModifiersGroup(Object.fromEntries(groups.map(({ id }) => [id, own[id]])));
  const placed = new Set<string>();
  const countIn = (group: ModifierGroup, id: string) => {
    const chosen = own[group.id]?.[id] ?? 0;
    const count = counts[id] ?? 0;
    if (count === before[id]) return chosen;
    if (before[id] ? !chosen : placed.has(id)) return 0;
    placed.add(id);
    return count;
  };
  return Object.fromEntries(
    groups.map((group) => [
      group.id,
      Object.fromEntries(group.modifiers.map(({ id }) => [id, countIn(group, id)])),
    ]),
  );
}

/** The chosen ones by name, such as "Сыр x2", in the order in which they are offered. */
export function namesOfChosen(
  { single, groups }: ProductModifiers = { single: [], groups: [] },
  selection: ModifierSelection = {},
): string[] {
  const write = (modifiers: ProductModifiers['single'], counts: Counts = {}) =>
    modifiers.flatMap(({ id, name }) => {
      const count = counts[id] ?? 0;
      return name && count > 0 ? [count > 1 ? `${name} x${count}` : name] : [];
    });
  return [
    ...groups.flatMap((group) => write(group.modifiers, selection.groups?.[group.id])),
    ...write(single, selection.single),
  ];
}
