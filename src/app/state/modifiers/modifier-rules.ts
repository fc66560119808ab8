/*
 * Decides whether chosen counts meet a product's limits: each single modifier is checked by its
 * own count, each group by the sum of its counts, and both checks must pass.
 */
import type {
  Modifier,
  ModifierGroup,
  ModifierSelection,
  ProductModel,
} from '../../core/api/records/product';

type Limits = Pick<Modifier, 'minAmount' | 'maxAmount' | 'required'>;

/** A limit that is missing never fails. */
function isWithin({ minAmount = 0, maxAmount = Infinity, required }: Limits, count: number): boolean {
  // A required entry rejects a count of 0 even where minAmount is left out and defaults to 0.
  return !(required && !count) && count >= minAmount && count <= maxAmount;
}

export function validateSingleModifiers(
  modifiers: readonly Modifier[],
  counts: Readonly<Record<string, number>> = {},
): boolean {
  return modifiers.every((modifier) => isWithin(modifier, counts[modifier.id] ?? 0));
}

export function validateGroupModifiers(
  groups: readonly ModifierGroup[],
  selection: ModifierSelection,
): boolean {
  return groups.every((group) => {
    const counts = selection.groups?.[group.id] ?? {};
    const total = Object.values(counts).reduce((sum, count) => sum + count, 0);
    // With maxAmount 5 on the group and 1 on its modifier, a count of 2 passes unless
    // childRestrictions is set.
    return (
      isWithin(group, total) && (!group.childRestrictions || validateSingleModifiers(group.modifiers, counts))
    );
  });
}

/** Whether the product can be ordered with this choice. */
export function isModifiersValid(
  { modifiers }: Pick<ProductModel, 'modifiers'>,
  selection: ModifierSelection,
): boolean {
  return (
    !modifiers ||
    (validateSingleModifiers(modifiers.single, selection.single) &&
      validateGroupModifiers(modifiers.groups, selection))
  );
}
