import { bakery } from './food/bakery.ts';
import { breakfasts } from './food/breakfasts.ts';
import { coldDrinks } from './food/cold-drinks.ts';
import { desserts } from './food/desserts.ts';
import { hotDrinks } from './food/hot-drinks.ts';
import { lunch } from './food/lunch.ts';
import { mains } from './food/mains.ts';
import { pizzaAndRolls } from './food/pizza-and-rolls.ts';
import { takeHome } from './food/take-home.ts';

/**
 * Small drawings of food and drinks, each in a box of 200 × 200. Tiles show only the middle half of a square
 * picture, so what a dish is known by stands between 35 and 165.
 */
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

export function isFood(name: string): name is Food {
  return Object.hasOwn(foods, name);
}
