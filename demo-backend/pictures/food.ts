import { bakery } from './food/bakery.ts';
import { breakfasts } from './food/breakfasts.ts';
import { coldDrinks } from './food/cold-drinks.ts';
import { desserts } from './food/desserts.ts';
import { hotDrinks } from './food/hot-drinks.ts';
import { lunch } from './food/lunch.ts';
import { mains } from './food/mains.ts';
import { pizzaAndRolls } from './food/pizza-and-rolls.ts';
import { takeHome } from './food/take-home.ts';

/** Small drawings of food and drinks, each in a box of 200 × 200, where it stands on its shadow. */
export const foods = {
  ...hotDrinks,
  ...breakfasts,
  ...bakery,
  ...lunch,
  ...mains,
  ...pizzaAndRolls,
  ...desserts,
  ...coldDrinks,
  ...takeHome,
} as const;

export type Food = keyof typeof foods;

/** Height at which the shadows of all dishes end. */
export const FOOT = 176;

/** Where those begin that are higher than most. */
const tops: Partial<Record<Food, number>> = {
  latte: 12,
  cappuccino: 12,
  raf: 12,
  filter: 12,
  matcha: 14,
  tea: 12,
  cocoa: 12,
  ramen: 28,
  salad: 22,
  caesar: 22,
  burger: 32,
  fries: 28,
  rolls: 20,
  cake: 20,
  baguette: 26,
  icecream: 8,
  lemonade: 2,
  smoothie: 0,
  milkshake: 2,
  icedCoffee: 4,
  mors: 12,
  wine: 14,
  jam: 26,
  beans: 34,
  gift: 26,
  banquet: 32,
};

export const heightOf = (food: Food): number => FOOT - (tops[food] ?? 40);

export function isFood(name: string): name is Food {
  return Object.hasOwn(foods, name);
}
