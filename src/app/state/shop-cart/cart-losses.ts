import type { CartLine, LocalCart } from '../../core/api/records/cart';
import type { ModifierSelection } from '../../core/api/records/product';
import { describeKit } from '../modifiers/kit-selection';
import { namesOfChosen, prepareKitModifiersGroup } from '../modifiers/modifier-selection';
import { isService } from './change-cart';

/** What is chosen with a dish, a word each. Dishes that are to be made alike have the same words. */
export function listChoices({ modifiers, kit }: Pick<CartLine, 'modifiers' | 'kit'>): string[] {
  return [
    ...listModifiers(modifiers),
    ...Object.entries(kit?.groups ?? {}).flatMap(([groupId, { id, modifiers }]) =>
      ['', ...listModifiers(modifiers)].map((choice) => [groupId, id, choice].join(':')),
    ),
  ].sort();
}

/** What a price has taken from the customer or replaced, a sentence each: he would pay for it, or drink it. */
export function describeLosses(before: LocalCart['products'], after: LocalCart['products']): string[] {
  return Object.entries(before).flatMap(([key, line]) => {
    const { name, is_promotional } = line.product;
    if (is_promotional || isService(line.product)) return [];
    if (!after[key]) return [`Больше нет в меню: ${name}.`];
    const left = listChoices(after[key]);
    if (listChoices(line).every((choice) => left.includes(choice))) return [];
    const now = nameChoices(after[key]);
    return [`${name}: ${now ? `«${now}» вместо` : 'без'} «${nameChoices(line)}».`];
  });
}

function listModifiers({ single, groups }: ModifierSelection = {}): string[] {
  return [single, prepareKitModifiersGroup(groups)]
    .flatMap((counts) => Object.entries(counts ?? {}))
    .flatMap(([id, count]) => (count > 0 ? [`${id}x${count}`] : []));
}

function nameChoices({ product, modifiers, kit }: CartLine): string {
  return namesOfChosen(product.modifiers, modifiers).join(', ') || describeKit(kit, product.kit?.groups);
}
