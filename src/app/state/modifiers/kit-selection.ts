import type { CartLine } from '../../core/api/records/cart';
import type {
  FlatKitSelection,
  KitGroup,
  KitSelection,
  ModifierSelection,
  ProductData,
} from '../../core/api/records/product';
import { calcModifiersPriceForCart } from './modifier-price';
import { isModifiersValid } from './modifier-rules';
import { namesOfChosen, prepareKitModifiersGroup, prepareModifiersAfterRemote } from './modifier-selection';

type KitChoices = KitSelection['groups'];

export function hasKitChoice(kit: KitSelection | FlatKitSelection | undefined): boolean {
  return Object.keys(kit?.groups ?? {}).length > 0;
}

/** What fills each group of a combo while it is being chosen: a product with its modifiers, or nothing yet. */
export type KitItems = Readonly<Record<string, ProductData | null>>;

export function toKitSelection(items: KitItems): KitSelection {
  const groups: KitChoices = {};
  for (const [groupId, item] of Object.entries(items)) {
    if (item) groups[groupId] = { id: item.id, modifiers: item.comboModifiers ?? [] };
  }
  return { groups };
}

/** Whether the kitchen knows how to make the product. */
export function isItemComplete(item: ProductData): boolean {
  return isModifiersValid(item, (item.comboModifiers as ModifierSelection | null | undefined) ?? {});
}

/** A saved choice as it was made. What a group no longer offers in this way has to be chosen anew. */
export function toKitItems(groups: readonly KitGroup[], kit?: KitSelection): KitItems {
  const items = groups.map(({ id }): [string, ProductData | null] => {
    const { id: itemId = null, modifiers = [] } = kit?.groups[id] ?? {};
    const found = findItem(groups, id, itemId);
    const item = found && { ...found, comboModifiers: Array.isArray(modifiers) ? null : modifiers };
    return [id, item && isItemComplete(item) ? item : null];
  });
  return Object.fromEntries(items);
}

/** What the chosen modifiers add to one combo. The products in it have no price of their own. */
export function calcKitModifiersPrice(
  kit: KitSelection | undefined,
  groups: readonly KitGroup[] = [],
): number {
  return Object.entries(kit?.groups ?? {}).reduce((total, [groupId, { id, modifiers }]) => {
    const item = findItem(groups, groupId, id);
    return !item || Array.isArray(modifiers)
      ? total
      : total + calcModifiersPriceForCart(modifiers, item.modifiers);
  }, 0);
}

/** Such as "Рамен, Латте (Овсяное, Сироп x2)". */
export function describeKit(kit: FlatKitSelection | undefined, groups: readonly KitGroup[] = []): string {
  return groups
    .flatMap(({ id }) => {
      const { id: itemId = null, modifiers = [] } = kit?.groups?.[id] ?? {};
      const item = findItem(groups, id, itemId);
      if (!item) return [];
      const extras = Array.isArray(modifiers) ? [] : namesOfChosen(item.modifiers, modifiers);
      return [extras.length ? `${item.name} (${extras.join(', ')})` : item.name];
    })
    .join(', ');
}

/** The groups as the backend is told them. */
export function prepareKitModifiersGroups(groups: KitChoices): FlatKitSelection['groups'] {
  return mapChoices(groups, ({ id, modifiers }) => ({
    id,
    modifiers: Array.isArray(modifiers)
      ? modifiers
      : { ...modifiers, groups: prepareKitModifiersGroup(modifiers.groups) },
  }));
}

/** Puts the counts in a priced combo back into their groups, which only the catalogue's product knows. */
export function prepareKitAfterRemote(
  info: FlatKitSelection | undefined,
  previous: Pick<CartLine, 'product'> | undefined,
): KitSelection | undefined {
  // Some tills send an empty list for what is no combo.
  if (!info?.groups) return undefined;
  const known = previous?.product.kit?.groups;
  if (!known) return info;
  return {
    ...info,
    groups: mapChoices(info.groups, (choice, groupId) => {
      const item = findItem(known, groupId, choice.id);
      return !item || Array.isArray(choice.modifiers)
        ? choice
        : { ...choice, modifiers: prepareModifiersAfterRemote(item.modifiers, choice.modifiers) };
    }),
  };
}

function findItem(
  groups: readonly KitGroup[],
  groupId: string,
  itemId: string | null,
): ProductData | undefined {
  return groups.find(({ id }) => id === groupId)?.items.find(({ id }) => id === itemId);
}

function mapChoices<From, To>(
  groups: Record<string, From>,
  change: (choice: From, groupId: string) => To,
): Record<string, To> {
  return Object.fromEntries(
    Object.entries(groups).map(([groupId, choice]) => [groupId, change(choice, groupId)]),
  );
}
