import type { CartLine, LocalCart } from '../../core/api/records/cart';
import type { ModifierSelection } from '../../core/api/records/product';
import { quantityText } from '../../core/texts/numbers';
import { describeKit } from '../modifiers/kit-selection';
import { namesOfChosen, prepareKitModifiersGroup } from '../modifiers/modifier-selection';
import { isService, lineKey } from './change-cart';

/** What is chosen with a dish, a word each. Dishes that are to be made alike have the same words. */
export function listChoices({ modifiers, kit }: Pick<CartLine, 'modifiers' | 'kit'>): string[] {
  return [
    ...listModifiers(modifiers),
    ...Object.entries(kit?.groups ?? {}).flatMap(([groupId, { id, modifiers }]) =>
      ['', ...listModifiers(modifiers)].map((choice) => [groupId, id, choice].join(':')),
    ),
  ].sort();
}

/** What a new price has removed from the cart or replaced, a sentence each. */
export function describeLosses(before: LocalCart['products'], after: LocalCart['products']): string[] {
  return Object.entries(before).flatMap(([key, line]) => {
    const { name, is_promotional } = line.product;
    if (is_promotional || isService(line.product)) return [];
    const left = after[key];
    if (!left) return [`Больше нет в меню: ${name}.`];
    // Those that have become presents aren't lost.
    const count = left.count + (after[lineKey({ id: key, is_promotional: true })]?.count ?? 0);
    const choices = listChoices(left);
    const isAsChosen = listChoices(line).every((choice) => choices.includes(choice));
    const now = nameChoices(left);
    return [
      ...(count < line.count ? [`${name}: ${quantityText(count)} вместо ${quantityText(line.count)}.`] : []),
      ...(isAsChosen ? [] : [`${name}: ${now ? `«${now}» вместо` : 'без'} «${nameChoices(line)}».`]),
    ];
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
