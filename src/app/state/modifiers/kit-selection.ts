import type { CartLine } from '../../core/api/records/cart';
import type {
  FlatKitSelection,
  KitGroup,
  KitSelection,
  ProductData,
  ProductFields,
} from '../../core/api/records/product';
import { calcModifiersPriceForCart } from './modifier-price';
import { prepareKitModifiersGroup, prepareModifiersAfterRemote } from './modifier-selection';

type KitChoices = KitSelection['groups'];

export function hasKitChoice(kit: KitSelection | FlatKitSelection | undefined): boolean {
  return Object.keys(kit?.groups ?? {}).length > 0;
}

/** The choice in a combo where each group holds the chosen product itself, or none. */
export function toKitSelection(items: Readonly<Record<string, ProductFields | null>>): KitSelection {
  const groups: KitChoices = {};
  for (const [groupId, item] of Object.entries(items)) {
    if (item) groups[groupId] = { id: item.id, modifiers: item.comboModifiers ?? [] };
  }
  return { groups };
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
  const known = previous?.product.kit?.groups;
  if (!info?.groups || !known) return info;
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
