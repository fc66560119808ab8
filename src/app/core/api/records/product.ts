import { ProductType } from '../../codes/app-codes';
import { toPlainText } from '../../texts/plain-text.pipe';
import {
  type ReadBy,
  type Reader,
  flag,
  list,
  map,
  number,
  optional,
  optionalFlag,
  optionalNumber,
  optionalText,
  record,
  text,
} from '../read';

/** One priced variant of a product. */
export const readFeature = record({ feature_id: text, is_default: flag, price_diff: number });
export type ProductFeature = ReadBy<typeof readFeature>;

const readModifier = record({
  id: text,
  name: text,
  /** Missing where only the menu tells it. */
  price: optionalNumber,
  minAmount: optionalNumber,
  maxAmount: optionalNumber,
  defaultAmount: optionalNumber,
  required: optionalFlag,
});
export type Modifier = ReadBy<typeof readModifier>;

const readModifierGroup = record({
  id: text,
  name: text,
  minAmount: optionalNumber,
  maxAmount: optionalNumber,
  required: optionalFlag,
  /** The limits of its modifiers hold, too. */
  childRestrictions: optionalFlag,
  modifiers: list(readModifier),
});
export type ModifierGroup = ReadBy<typeof readModifierGroup>;

export interface ProductModifiers {
  single: Modifier[];
  groups: ModifierGroup[];
}

const readCounts = optional(map(number));
/** Chosen counts: of single modifiers by their id, of grouped ones by group and id. */
export const readSelection = record({ single: readCounts, groups: optional(map(map(number))) });
export type ModifierSelection = ReadBy<typeof readSelection> & {
  /** What it adds to the price of one unit. */
  sum?: number;
};

const readFlatSelection = record({ single: readCounts, groups: readCounts });
/** The same on its way to the backend and back: grouped ones too by their id alone. */
export type FlatModifierSelection = ReadBy<typeof readFlatSelection>;

/** What fills each group of a combo product. */
export interface KitSelection {
  groups: Record<string, { id: string; modifiers: ModifierSelection }>;
}

/** The same as the backend is told it; an empty list for what is taken as it comes. */
export interface FlatKitSelection {
  groups: Record<string, { id: string; modifiers: FlatModifierSelection | [] }>;
}

/** What the backend says was chosen with a product. Some tills leave that to the app. */
export const readToldChoice = record({
  modifiers_info: optional(readFlatSelection),
  kit_info: optional(record({ groups: map(record({ id: text, modifiers: optional(readFlatSelection) })) })),
});
export type ToldChoice = ReadBy<typeof readToldChoice>;

const readModifierLists = record({ single: list(readModifier), groups: list(readModifierGroup) });
const readModifierInfo = map(record({ name: optionalText, price: optionalNumber }));
/** Names and prices by modifier id. */
export type ModifierInfoMap = ReadBy<typeof readModifierInfo>;

/** Gives modifiers the names that the brand has for them, and those prices that stand nowhere else. */
export function completeModifiers(
  { single, groups }: ProductModifiers,
  info: ModifierInfoMap,
): ProductModifiers {
  const fill = (modifier: Modifier): Modifier => {
    const { name, price } = info[modifier.id] ?? {};
    return { ...modifier, name: name || modifier.name, price: modifier.price ?? price };
  };
  return {
    single: single.map(fill),
    groups: groups.map((group) => ({ ...group, modifiers: group.modifiers.map(fill) })),
  };
}

export function toModifierInfo({ single, groups }: ProductModifiers): ModifierInfoMap {
  const all = [...single, ...groups.flatMap(({ modifiers }) => modifiers)];
  return Object.fromEntries(all.map(({ id, name, price }) => [id, { name, price }]));
}

function readModifiers(sent: unknown, { modifiers_info }: { modifiers_info?: unknown }) {
  const modifiers = sent ? readModifierLists(sent) : undefined;
  if (!modifiers?.single.length && !modifiers?.groups.length) return undefined;
  return completeModifiers(modifiers, readModifierInfo(modifiers_info));
}

function readPictures(sent: unknown): string[] | undefined {
  const urls = (typeof sent === 'object' ? list(text)(sent) : [text(sent)]).filter(Boolean);
  return urls.length ? urls : undefined;
}

/** Missing for no limit, which is also written as the number 0. The text "0" means that nothing is left. */
export const readStockCount: Reader<string | undefined> = (sent) =>
  sent === 0 ? undefined : optionalText(sent);

const ownFields = {
  id: text,
  /** Without markup, which only tiles show: their rows have it. A service needs some name to be paid for. */
  name: (sent: unknown, { type }: { type?: unknown }) =>
    toPlainText(text(sent)) || (optionalNumber(type) === ProductType.SERVICE ? 'Услуга' : ''),
  short_description: optionalText,
  description: optionalText,
  image_url: optionalText,
  /** Some products have their pictures in the one field, some in the other. */
  images_url: (sent: unknown, { image_url }: { image_url?: unknown }) =>
    readPictures(sent) ?? readPictures(image_url),
  full_image_url: optionalText,
  price: optionalNumber,
  old_price: optionalNumber,
  unit: optionalText,
  price_unit: optionalText,
  price_factor: optionalNumber,
  quantity_increment: optionalNumber,
  quantity_min: optionalNumber,
  /** Its count is shown as a weight, also where any quantity can be had. */
  count_items_weight: optionalFlag,
  features: optional(map(readFeature)),
  modifiers: readModifiers,
  error_message: optionalText,
  is_promotional: optionalFlag,
  /** Missing counts as active, null does not. A product that was kept on this device has the app's own names already. */
  is_active: (kept: unknown, { active }: { active?: unknown }) =>
    active === undefined ? optionalFlag(kept) : flag(active),
  is_hidden: (kept: unknown, { hidden }: { hidden?: unknown }) => optionalFlag(hidden ?? kept),
  available_today: optionalFlag,
  /** Where it is sold: everywhere when none is named. */
  allowed_physical_sale_points: optional(list(record({ id: text, amount: optionalNumber }))),
  type: optionalNumber,
  badge_name: optionalText,
  badge_image: optionalText,
  badge_is_active: optionalFlag,
  badge_style: optionalText,
  external_id: optionalText,
  stock_count: readStockCount,
  /** Of the sizes, the one that shows first. */
  is_default: optionalFlag,
};

/** A product as the app holds it: plain data, since the cart outlives the app as text. */
export interface ProductModel extends Partial<ReadBy<ReturnType<typeof record<typeof ownFields>>>> {
  id: string;
  kit?: { groups: KitGroup[] };
  children?: ProductSize[];
  /** What was chosen for it as a part of a combo. */
  comboModifiers?: ModifierSelection;
  /** In the cart: where the customer has found it, and what the backend asks for it. */
  cart_add_source?: number;
  recommend_slider_id?: string;
  amount?: number;
  promo_id?: string;
}

/** One of the sizes in which a product is sold: a whole product of its own. */
export type ProductSize = ProductModel;

export interface KitGroup {
  id: string;
  name: string;
  required: boolean;
  items: ProductModel[];
}

export const readProduct: Reader<ProductModel> = record({
  ...ownFields,
  kit: (sent): ProductModel['kit'] => {
    const groups = sent ? readKitGroups(sent).groups : [];
    return groups.length ? { groups } : undefined;
  },
  children: (sent, { name, images_url, image_url }): ProductModel['children'] => {
    const pictures = readPictures(images_url) ?? readPictures(image_url);
    return sent
      ? readProducts(sent).map((size) => ({
          ...nameSize(size, toPlainText(text(name))),
          images_url: size.images_url ?? pictures,
        }))
      : undefined;
  },
});

/** One without an id could not be ordered. */
const readProducts: Reader<ProductModel[]> = (sent) => list(readProduct)(sent).filter(({ id }) => id);
const readKitGroups = record({
  groups: list(record({ id: text, name: text, required: flag, items: readProducts })),
});

/** A size stands alone in the cart, where "450 мл" says nothing. */
function nameSize(size: ProductSize, name: string): ProductSize {
  const isNamed = [name, ...name.split(' ').filter((word) => word.length > 2)].some((part) =>
    size.name?.toLowerCase().includes(part.toLowerCase()),
  );
  return isNamed ? size : { ...size, name: `${name} ${size.name ?? ''}`.trim() };
}

/** What tiles and the checks before the cart receive. */
export interface ProductRow {
  product: ProductModel;
  /** With its markup: what searches and filters match. */
  name: string;
}
const readName = record({ name: text });

/** Products by their ids, or as a list. */
export const readProductRows: Reader<ProductRow[]> = (sent) =>
  list((entry) => ({ product: readProduct(entry), ...readName(entry) }))(sent).filter(
    ({ product }) => product.id,
  );
