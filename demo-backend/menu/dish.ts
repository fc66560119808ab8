import type { Modifier, ModifierGroup, ProductFeature, ProductModifiers } from './product-data.ts';
import type { Food } from '../pictures/food.ts';

/** A dish as the kitchen tells it, in the few things that differ from one to the next. */
export interface Dish {
  id: string;
  name: string;
  food: Food;
  price: number;
  /** One line under the name: what is on the plate, or how much of it. */
  portion: string;
  about: string;
  oldPrice?: number;
  badge?: string;
  /** Further drawings that stand behind the dish. */
  beside?: Food[];
  /** Pictures to look through, in place of a single one. */
  photos?: Food[][];
  sizes?: Size[];
  /** Some tills send sizes and the modifiers of a group by their ids, not as lists. */
  asMap?: boolean;
  features?: ProductFeature[];
  modifiers?: ProductModifiers;
  combo?: ComboGroup[];
  weight?: Weight;
  /** How many are left today; by weight, how many kilograms. */
  stock?: number;
  /** Why nobody can order it. */
  withdrawn?: string;
  notToday?: boolean;
  hidden?: boolean;
  isService?: boolean;
  /** The only café that sells it, by its place in the chain's list; the menu shows it everywhere. */
  soldAt?: number;
  /** The only café that has it on its menu. */
  listedAt?: number;
}

/** The drawings of each of a dish's pictures, the foremost one first. */
export const drawingsOf = ({ food, beside = [], photos = [[food, ...beside]] }: Dish): Food[][] => photos;

/** One of the sizes of a dish. In the cart it stands alone, so its name begins with that of the dish. */
export interface Size {
  id: string;
  label: string;
  price: number;
  oldPrice?: number;
  usual?: boolean;
}

/** What somebody gets who asks for the dish without naming a size. */
export const usualSize = ({ sizes }: Dish): Size | undefined =>
  sizes?.find(({ usual }) => usual) ?? sizes?.[0];

/** One thing to choose for a combo. A dish with sizes comes in its usual one. */
export interface ComboGroup {
  id: string;
  name: string;
  required: boolean;
  items: Dish[];
}

/** Sold by weight: the price is for one counted unit, which weighs `factor` grams. */
export interface Weight {
  factor: number;
  /** In counted units. */
  min: number;
}

export interface MenuCategory {
  id: string;
  name: string;
  /** Without a picture of its own it shows what stands in it. */
  food?: Food;
  dishes: Dish[];
  sections?: MenuCategory[];
  /** It stands among the categories but leads out of the app. */
  link?: string;
  /** Hour of the day from which on nobody cooks it. */
  until?: number;
}

type Choice = [id: string, name: string, price: number | string];

/** Exactly one has to be chosen. */
export const oneOf = (id: string, name: string, choices: Choice[]): ModifierGroup => ({
  id,
  name,
  minAmount: 1,
  maxAmount: 1,
  required: true,
  childRestrictions: false,
  modifiers: choices.map((choice) => extra(...choice)),
});

/** Up to so many different ones, each of them once. */
export const upTo = (limit: number, id: string, name: string, choices: Choice[]): ModifierGroup => ({
  id,
  name,
  minAmount: 0,
  maxAmount: limit,
  required: false,
  childRestrictions: true,
  modifiers: choices.map((choice) => extra(...choice)),
});

/** So many portions in all, mixed as one likes. */
export const portions = (limit: number, id: string, name: string, choices: Choice[]): ModifierGroup => ({
  ...upTo(limit, id, name, choices),
  childRestrictions: false,
  modifiers: choices.map((choice) => extra(...choice, limit)),
});

/** The same, but no fewer either: the dish is made of them. */
export const exactly = (count: number, id: string, name: string, choices: Choice[]): ModifierGroup => ({
  ...portions(count, id, name, choices),
  minAmount: count,
  required: true,
});

export const extra = (id: string, name: string, price: number | string, most = 1): Modifier => ({
  id,
  name,
  price,
  minAmount: 0,
  maxAmount: most,
  defaultAmount: 0,
  required: false,
});
