/*
 * Copies a product's single and grouped modifiers and puts the names from modifiers_info over
 * their own; a missing list stays missing.
 */
import type {
  Modifier,
  ModifierInfoMap,
  ProductFields,
  ProductModifiers,
} from '../../core/api/records/product';
import { modifiersOf } from './modifier-selection';

/** A catalogue product's modifiers under the names that its brand gives them. */
export function prepareModifiersForProduct({
  modifiers,
  modifiers_info,
}: Pick<ProductFields, 'modifiers' | 'modifiers_info'>): ProductModifiers {
  const info = (modifiers_info ?? {}) as ModifierInfoMap;
  // An empty name in the info also falls back to the modifier's own, because of || in place of ??.
  const rename = (modifier: Modifier) => ({ ...modifier, name: info[modifier.id]?.name || modifier.name });
  return {
    ...modifiers,
    ...(modifiers?.single && { single: modifiers.single.map(rename) }),
    ...(modifiers?.groups && {
      groups: modifiers.groups.map((group) => ({ ...group, modifiers: modifiersOf(group).map(rename) })),
    }),
  };
}
