import type {
  FlatKitSelection,
  KitGroup,
  KitSelection,
  ProductModel,
  ToldChoice,
} from '../../core/api/records/product';
import { calcModifiersPrice } from './modifier-price';
import { isModifiersValid } from './modifier-rules';
import { namesOfChosen, prepareKitModifiersGroup, settleChoice } from './modifier-selection';

export function hasKitChoice(kit: KitSelection | undefined): boolean {
  return Object.keys(kit?.groups ?? {}).length > 0;
}

/** What fills each group of a combo while it is being chosen: a product with its modifiers, or nothing yet. */
export type KitItems = Readonly<Record<string, ProductModel | null>>;

export function toKitSelection(items: KitItems): KitSelection {
  const groups: KitSelection['groups'] = {};
  for (const [groupId, item] of Object.entries(items)) {
    if (item) groups[groupId] = { id: item.id, modifiers: item.comboModifiers ?? {} };
  }
  return { groups };
}

/** Whether the kitchen knows how to make the product. */
export function isItemComplete(item: ProductModel): boolean {
  return isModifiersValid(item, item.comboModifiers ?? {});
}

/** Brings back a saved choice. Where a group no longer offers what was chosen, it is empty. */
export function toKitItems(groups: readonly KitGroup[], kit?: KitSelection): KitItems {
  const items = groups.map(({ id }): [string, ProductModel | null] => {
    const choice = kit?.groups[id];
    const found = findItem(groups, id, choice?.id);
    const item = found && { ...found, comboModifiers: choice?.modifiers };
    return [id, item && isItemComplete(item) ? item : null];
  });
  return Object.fromEntries(items);
}

/** What the chosen modifiers add to one combo. The products in it have no price of their own. */
export function calcKitModifiersPrice(
  kit: KitSelection | undefined,
  groups: readonly KitGroup[] = [],
): number {
  return Object.entries(kit?.groups ?? {}).reduce(
    (total, [groupId, { id, modifiers }]) =>
      total + calcModifiersPrice(modifiers, findItem(groups, groupId, id)?.modifiers),
    0,
  );
}

/** Such as "Рамен, Латте (Овсяное, Сироп x2)". */
export function describeKit(kit: KitSelection | undefined, groups: readonly KitGroup[] = []): string {
  return groups
    .flatMap(({ id }) => {
      const choice = kit?.groups[id];
      const item = findItem(groups, id, choice?.id);
      if (!item) return [];
      const extras = namesOfChosen(item.modifiers, choice?.modifiers);
      return [extras.length ? `${item.name} (${extras.join(', ')})` : item.name];
    })
    .join(', ');
}

export function prepareKitModifiersGroups(groups: KitSelection['groups']): FlatKitSelection['groups'] {
  return Object.fromEntries(
    Object.entries(groups).map(([groupId, { id, modifiers }]) => [
      groupId,
      {
        id,
        modifiers: Object.keys(modifiers).length
          ? { ...modifiers, groups: prepareKitModifiersGroup(modifiers.groups) }
          : [],
      },
    ]),
  );
}

/**
 * What the customer has chosen for a combo, as far as it is still on offer. Where the backend says what it takes to be
 * in it, it has the last word.
 */
export function settleKit(
  offered: readonly KitGroup[] = [],
  chosen: KitSelection | undefined,
  told: ToldChoice['kit_info'],
): KitSelection | undefined {
  if (!chosen && !told) return undefined;
  const own = chosen?.groups ?? {};
  // Some backends name the groups without what is in them.
  const filled = Object.entries(told?.groups ?? {}).filter(([, { id }]) => id);
  const groups: KitSelection['groups'] = {};
  for (const [groupId, { id }] of filled.length ? filled : Object.entries(own)) {
    const item = findItem(offered, groupId, id);
    if (offered.length && !item) continue;
    const before = own[groupId]?.id === id ? own[groupId].modifiers : undefined;
    const modifiers = settleChoice(item?.modifiers, before, told?.groups[groupId]?.modifiers);
    groups[groupId] = { id, modifiers: modifiers ?? {} };
  }
  return { groups };
}

function findItem(groups: readonly KitGroup[], groupId: string, itemId?: string): ProductModel | undefined {
  return groups.find(({ id }) => id === groupId)?.items.find(({ id }) => id === itemId);
}
