import type {
  FlatModifierSelection,
  Modifier,
  ModifierGroup,
  ModifierSelection,
  ProductModifiers,
} from '../../core/api/records/product';

type Counts = Record<string, number>;

export type AnySelection = ModifierSelection | FlatModifierSelection;

/** A group's modifiers come as a list or by their id. */
export function modifiersOf({ modifiers }: Pick<ModifierGroup, 'modifiers'>): Modifier[] {
  return Object.values(modifiers ?? {});
}

/** Pairs of modifier id and count. What comes from the backend has lost its groups. */
export function groupedCounts(groups: Readonly<Record<string, Counts | number>> = {}): [string, number][] {
  return Object.entries(groups).flatMap(([id, entry]): [string, number][] =>
    typeof entry === 'object' ? Object.entries(entry) : [[id, entry]],
  );
}

/** Counts by modifier id alone. */
export function prepareKitModifiersGroup(groups: AnySelection['groups']): Counts {
  const flat: Counts = {};
  // A modifier may stand in two groups and be chosen in one of them.
  for (const [id, count] of groupedCounts(groups)) flat[id] = count || flat[id] || 0;
  return flat;
}

const chosenOnly = (counts: Counts): Counts =>
  Object.fromEntries(Object.entries(counts).filter(([, count]) => count > 0));

/** What the backend is told: only what was chosen. */
export function prepareModifiers({ single, groups }: AnySelection): FlatModifierSelection {
  return {
    ...(single && { single: chosenOnly(single) }),
    ...(groups && { groups: chosenOnly(prepareKitModifiersGroup(groups)) }),
  };
}

/** Puts counts from the backend back into their groups. Everything on offer gets a count, if only 0. */
export function prepareModifiersAfterRemote(
  offered: ProductModifiers | undefined,
  chosen: FlatModifierSelection | [] | undefined,
): ModifierSelection {
  if (!offered || !chosen || Array.isArray(chosen)) return {};
  const countAll = (modifiers: Modifier[], counts: Counts = {}) =>
    Object.fromEntries(modifiers.map(({ id }) => [id, Math.max(counts[id] ?? 0, 0)]));
  const { single, groups } = offered;
  return {
    ...(single?.length && { single: countAll(single, chosen.single) }),
    ...(groups?.length && {
      groups: Object.fromEntries(
        groups.map((group) => [group.id, countAll(modifiersOf(group), chosen.groups)]),
      ),
    }),
  };
}

/** The chosen ones by name, such as "Сыр x2", in the order in which they are offered. */
export function namesOfChosen(
  { single = [], groups = [] }: ProductModifiers = {},
  selection: AnySelection = {},
): string[] {
  const counts = new Map([...Object.entries(selection.single ?? {}), ...groupedCounts(selection.groups)]);
  return [...groups.flatMap(modifiersOf), ...single].flatMap(({ id, name }) => {
    const count = counts.get(id) ?? 0;
    return name && count > 0 ? [count > 1 ? `${name} x${count}` : name] : [];
  });
}
