import type { Modifier, ModifierInfo, ProductData, ProductModifiers } from './product-data.ts';
import { type Brand, dishPicture } from '../organizations/brand.ts';
import { badgeAddress } from '../pictures/picture.ts';
import { type ComboGroup, type Dish, type Size, type Weight, drawingsOf, usualSize } from './dish.ts';

/** What decides how a dish is offered beside the menu itself. */
export interface Kitchen {
  brand: Brand;
  /** Ids of the chain's cafés, in its own order. */
  venueIds: readonly string[];
  /** What is left of the dishes that can run out. */
  stock: ReadonlyMap<string, number>;
}

/** Kinds of products. */
const DISH = 2;
export const SERVICE = 3;

const mapBy = <Key extends string, T extends Record<Key, string>>(key: Key, list: readonly T[]) =>
  Object.fromEntries(list.map((entry) => [entry[key], entry])) as Record<string, T>;

/** Every modifier of a product, whether it stands alone or in a group. */
export function modifiersOf({ single = [], groups = [] }: ProductModifiers): Modifier[] {
  return [...groups.flatMap(({ modifiers }) => Object.values(modifiers)), ...single];
}

function modifiers({ modifiers, asMap }: Dish): Partial<ProductData> {
  if (!modifiers) return {};
  const groups = modifiers.groups?.map((group) =>
    asMap ? { ...group, modifiers: mapBy('id', Object.values(group.modifiers)) } : group,
  );
  const info: ModifierInfo = Object.fromEntries(
    modifiersOf(modifiers).map(({ id, name, price }) => [id, { name, price }]),
  );
  return { modifiers: { ...modifiers, ...(groups ? { groups } : {}) }, modifiers_info: info };
}

function availability(dish: Dish, { stock, venueIds }: Kitchen): Partial<ProductData> {
  const left = stock.get(dish.id);
  const error = dish.withdrawn ?? (left === 0 ? 'Закончилось, приготовим завтра' : '');
  return {
    active: !error,
    available_today: !dish.notToday,
    has_error: error !== '',
    error_message: error,
    allowed_physical_sale_points:
      dish.soldAt === undefined ? [] : [{ id: venueIds[dish.soldAt] ?? venueIds[0], amount: 20 }],
    // A text, since the number 0 would mean that there is no limit.
    ...(left === undefined ? {} : { stock_count: String(left) }),
  };
}

const countedUnit = (weight?: Weight): Partial<ProductData> =>
  weight
    ? {
        unit: 'кг',
        price_unit: 'г',
        price_factor: weight.factor,
        quantity_increment: 1,
        quantity_min: weight.min,
        count_items_weight: true,
      }
    : { unit: 'шт' };

const badge = (name?: string): Partial<ProductData> => ({
  badge_is_active: name !== undefined,
  badge_name: name ?? '',
  badge_image: name ? badgeAddress(name) : '',
  badge_style: '',
});

const kit = (groups: readonly ComboGroup[], kitchen: Kitchen): ProductData['kit'] => ({
  groups: groups.map((group) => ({
    ...group,
    items: group.items.map((dish) => toProduct(dish, kitchen, usualSize(dish))),
  })),
});

/** A dish as the app receives it. A size is a product of its own with everything that the dish has. */
export function toProduct(dish: Dish, kitchen: Kitchen, size?: Size): ProductData {
  const { features, combo } = dish;
  const pictures = drawingsOf(dish).map((foods) => dishPicture(kitchen.brand, foods));
  const sizes = size ? [] : (dish.sizes ?? []).map((entry) => toProduct(dish, kitchen, entry));
  return {
    id: size?.id ?? dish.id,
    external_id: `till-${size?.id ?? dish.id}`,
    name: size ? `${dish.name} ${size.label}` : dish.name,
    short_description: dish.portion,
    description: `<p>${dish.about}</p>`,
    image_url: pictures[0],
    images_url: pictures,
    full_image_url: pictures[0],
    price: (size ?? dish).price,
    old_price: (size ?? dish).oldPrice ?? 0,
    type: dish.isService ? SERVICE : DISH,
    hidden: dish.hidden ?? false,
    is_promotional: false,
    ...countedUnit(dish.weight),
    ...badge(dish.badge),
    ...availability(dish, kitchen),
    ...modifiers(dish),
    ...(features ? { features: mapBy('feature_id', features) } : {}),
    ...(combo ? { kit: kit(combo, kitchen) } : {}),
    ...(sizes.length ? { children: dish.asMap ? mapBy('id', sizes) : sizes } : {}),
    ...(size ? { is_default: size.usual ?? false } : {}),
  };
}
