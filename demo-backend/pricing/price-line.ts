import type {
  Modifier,
  ModifierGroup,
  ProductData,
  ProductFeature,
  ProductModifiers,
} from '../menu/product-data.ts';
import type { CartItem, ChosenItem, ChosenModifiers } from './cart-request.ts';

/** A product with all that is chosen for it, at the price of one counted unit. */
export interface ChosenProduct {
  price: number;
  feature: ProductFeature;
  modifiers: ChosenModifiers;
  kit: Record<string, ChosenItem>;
  /** Why nobody can make it as it was chosen. */
  error: string;
}

type Counts = Record<string, number>;

const NO_FEATURE: ProductFeature = { feature_id: '', is_default: false, price_diff: 0 };
const TOO_MUCH = 'Недоступен для заказа: добавок больше, чем помещается';
const NO_SIZE = 'Недоступен для заказа: выберите размер';
const INCOMPLETE = 'Недоступен для заказа: выберите, из чего собрать комбо';
const RUN_OUT = 'Недоступен для заказа: выбранное закончилось';

const total = (modifiers: readonly Modifier[], counts: Counts) =>
  modifiers.reduce((sum, { id }) => sum + (counts[id] ?? 0), 0);

function featureOf({ features = {} }: ProductData, id: string | null): ProductFeature {
  const all = Object.values(features);
  return (
    all.find(({ feature_id }) => feature_id === id) ??
    all.find(({ is_default }) => is_default) ??
    all[0] ??
    NO_FEATURE
  );
}

/** A required choice that was left open gets the first modifier, as a cook would do it. */
function complete(group: ModifierGroup, counts: Counts): Counts {
  const modifiers = Object.values(group.modifiers);
  const least = Math.max(Number(group.minAmount ?? 0), group.required ? 1 : 0);
  const missing = least - total(modifiers, counts);
  if (missing <= 0 || !modifiers.length) return counts;
  const [{ id }] = modifiers;
  return { ...counts, [id]: (counts[id] ?? 0) + missing };
}

/** A limit that is missing forbids nothing. */
const isOver = (count: number, limit: Modifier['maxAmount']) => limit !== undefined && count > Number(limit);

function choose(groups: readonly ModifierGroup[], asked: Counts) {
  const chosen: Counts = {};
  let price = 0;
  let isTooMuch = false;
  for (const group of groups) {
    const modifiers = Object.values(group.modifiers);
    const counts = complete(group, asked);
    isTooMuch ||= isOver(total(modifiers, counts), group.maxAmount);
    for (const modifier of modifiers) {
      const count = counts[modifier.id] ?? 0;
      isTooMuch ||= Boolean(group.childRestrictions) && isOver(count, modifier.maxAmount);
      if (count) chosen[modifier.id] = count;
      price += count * Number(modifier.price);
    }
  }
  return { chosen, price, isTooMuch };
}

function chooseModifiers({ single = [], groups = [] }: ProductModifiers, asked: ChosenModifiers) {
  const alone = choose(
    single.map((modifier) => ({ ...modifier, modifiers: [modifier] })),
    asked.single,
  );
  const grouped = choose(groups, asked.groups);
  return {
    modifiers: { single: alone.chosen, groups: grouped.chosen },
    price: alone.price + grouped.price,
    error: alone.isTooMuch || grouped.isTooMuch ? TOO_MUCH : '',
  };
}

function isAsAsked(asked: ChosenItem, { modifiers }: Pick<ChosenItem, 'modifiers'>): boolean {
  const isIn = (wanted: Counts, chosen: Counts) =>
    Object.entries(wanted).every(([id, count]) => chosen[id] === count);
  return isIn(asked.modifiers.single, modifiers.single) && isIn(asked.modifiers.groups, modifiers.groups);
}

/** For a backend that doesn't tell what is in a dish: it refuses one of which something chosen has run out. */
export function findShortage(item: CartItem, { modifiers, kit }: ChosenProduct): string {
  const isWhole = Object.entries(item.kit).every(
    ([group, asked]) => kit[group]?.id === asked.id && isAsAsked(asked, kit[group]),
  );
  return isWhole && isAsAsked(item, { modifiers }) ? '' : RUN_OUT;
}

export function chooseProduct(product: ProductData, item: CartItem): ChosenProduct {
  const feature = featureOf(product, item.featureId);
  const own = chooseModifiers(product.modifiers ?? {}, item.modifiers);
  const kit: ChosenProduct['kit'] = {};
  let price = Number(product.price) + Number(feature.price_diff) + own.price;
  let error = Object.keys(product.children ?? {}).length ? NO_SIZE : own.error;
  for (const { id, items, required } of product.kit?.groups ?? []) {
    const part = items.find((entry) => entry.id === item.kit[id]?.id);
    if (!part) {
      if (required) error ||= INCOMPLETE;
      continue;
    }
    // A combo has a price of its own: of what fills it only the modifiers are paid for.
    const chosen = chooseModifiers(part.modifiers ?? {}, item.kit[id].modifiers);
    kit[id] = { id: part.id, modifiers: chosen.modifiers };
    price += chosen.price;
    error ||= chosen.error;
  }
  return { price, feature, modifiers: own.modifiers, kit, error };
}
