/*
 * Turns the modifier controls and the current selection into rows and sections ready to draw, with
 * counts, locks, hints and gaps worked out. Nothing is kept between calls, so the whole
 * description can be built again after each change of the selection. Groups and single extras
 * share one row builder, and the modifier rules decide whether something is missing.
 */
import type { ModifierSelection } from '../../core/api/records/product';
import { validateGroupModifiers, validateSingleModifiers } from '../../state/modifiers/modifier-rules';
import type { ModifierControl, ModifierControls, ModifierGroupControl } from './modifier-controls';

export interface ModifierRow extends ModifierControl {
  count: number;
  isMinusLocked: boolean;
  isPlusLocked: boolean;
  isMissing: boolean;
}

export interface ModifierSection {
  id: string;
  name: string;
  /** How many to choose, in words. */
  hint: string;
  isRadio: boolean;
  isNeeded: boolean;
  /** Takes nothing more. In a radio list one choice replaces the other: it is full only where none is allowed. */
  isFull: boolean;
  /** The product cannot be ordered with what is chosen here. */
  isMissing: boolean;
  rows: ModifierRow[];
}

export function describeGroups(
  { groups }: ModifierControls,
  selection: ModifierSelection,
): ModifierSection[] {
  return groups.map((control) => {
    const counts = selection.groups?.[control.id] ?? {};
    // Portions are summed, not rows: two of one modifier and one of another make 3.
    const total = Object.values(counts).reduce((sum, count) => sum + count, 0);
    const isRadio = control.type === 'radio';
    // With a maximum of 2 and counts 1 and 1 the group is full, and each plus in it locks.
    const isFull = isRadio ? !control.maxAmount : total >= control.maxAmount;
    // A required group with a minimum of 0 still needs 1, while a minimum of 2 stays 2.
    const needed = Math.max(control.minAmount, control.group.required ? 1 : 0);
    return {
      id: control.id,
      name: control.group.name,
      hint: getHint(control, needed),
      isRadio,
      isNeeded: needed > 0,
      isFull,
      isMissing: !validateGroupModifiers([control.group], selection),
      rows: control.modifiers.map((modifier) => toRow(modifier, counts[modifier.id], isFull)),
    };
  });
}

/**
 * Extras share no limit, so only a modifier's own maximum locks its plus.
 */
export function describeSingle({ single }: ModifierControls, selection: ModifierSelection): ModifierRow[] {
  return single.map((control) => ({
    ...toRow(control, selection.single?.[control.id], false),
    isMissing: !validateSingleModifiers([control.modifier], selection.single),
  }));
}

/**
 * A modifier absent from the selection arrives as undefined and counts as 0.
 */
function toRow(control: ModifierControl, count = 0, isGroupFull: boolean): ModifierRow {
  return {
    ...control,
    count,
    isMinusLocked: count <= control.minAmount,
    isPlusLocked: count >= control.maxAmount || isGroupFull,
    isMissing: false,
  };
}

function getHint({ type, maxAmount, modifiers }: ModifierGroupControl, needed: number): string {
  if (!needed) return maxAmount > 1 ? `до ${maxAmount}` : '';
  // Has to come before the next comparison, which Infinity would also pass and print as the upper
  // bound.
  if (maxAmount === Infinity) return `выберите хотя бы ${needed}`;
  if (maxAmount > needed) return `выберите от ${needed} до ${maxAmount}`;
  // "2 из 3" is true only where a row can be taken once. Where a row can be counted up, the hint
  // gives just the number.
  const isOnceEach = type === 'radio' || modifiers.every((modifier) => modifier.type === 'checkbox');
  return isOnceEach ? `выберите ${needed} из ${modifiers.length}` : `выберите ${needed}`;
}
