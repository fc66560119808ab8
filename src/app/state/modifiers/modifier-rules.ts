import type {
  Modifier,
  ModifierGroup,
  ModifierSelection,
  ProductFields,
} from '../../core/api/records/product';
import { modifiersOf } from './modifier-selection';

type Limits = Pick<Modifier, 'minAmount' | 'maxAmount' | 'required'>;

/** A limit that is missing never fails. */
function isWithin({ minAmount, maxAmount, required }: Limits, count: number): boolean {
  return !(required && !count) && !(count < Number(minAmount)) && !(count > Number(maxAmount));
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
    return (
      isWithin(group, total) &&
      (!group.childRestrictions || validateSingleModifiers(modifiersOf(group), counts))
    );
  });
}

/** Whether the product can be ordered with this choice. */
export function isModifiersValid(
  { modifiers }: Pick<ProductFields, 'modifiers'>,
  selection: ModifierSelection,
): boolean {
  return (
    validateSingleModifiers(modifiers?.single ?? [], selection.single) &&
    validateGroupModifiers(modifiers?.groups ?? [], selection)
  );
}
