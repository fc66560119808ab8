import { bakery } from './bakery.ts';
import { breakfasts } from './breakfasts.ts';
import { catering, combos, takeHome } from './combos-and-gifts.ts';
import type { Dish, MenuCategory } from './dish.ts';
import { hotDrinks } from './hot-drinks.ts';
import { mains, salads, soups } from './lunch.ts';
import { pizzas, rolls } from './pizza-and-rolls.ts';
import { coldDrinks, desserts } from './sweets-and-drinks.ts';

/*
 * Where to find what, by id; the first organisation's menu has all of it.
 *
 * sizes: latte (also with a choice that must be made, and counters), pizza; as maps: cappuccino, margherita
 * old price and badge: croissant, combo-burger; badge that stays hidden: donut; three pictures: cake
 * up to two check boxes: pancakes, icecream; three portions in all: burger; extras alone: caesar
 * priced variants: filter, beans; combos: combo-lunch (a drink with milk to choose), combo-burger
 * by weight: cheese (1.5 kg left), cookies; few left: cheesecake 2, eclair 3
 * nobody can order: borscht (withdrawn), pie (not today); a service: gift-wrap
 * only at the second café: kebab (shown everywhere), baguette (shown there); only until noon: breakfasts
 * category inside a category, and one without a picture: take-home; link out of the app: catering
 *
 * Promo codes stand in `pricing/promo-codes.ts`, customers in `customers/personas.ts`.
 */

export type Menu = readonly MenuCategory[];

export const cafeMenu: Menu = [
  hotDrinks,
  breakfasts,
  bakery,
  combos,
  soups,
  salads,
  mains,
  desserts,
  coldDrinks,
  takeHome,
  catering,
];
export const bakeryMenu: Menu = [bakery, breakfasts, soups, desserts, hotDrinks, takeHome];
export const grillMenu: Menu = [mains, combos, salads, soups, desserts, coldDrinks];
export const pizzaMenu: Menu = [pizzas, combos, salads, desserts, coldDrinks];
export const rollsMenu: Menu = [rolls, soups, coldDrinks];
export const sweetsMenu: Menu = [desserts, hotDrinks, bakery];
export const juicyMenu: Menu = [coldDrinks, salads, breakfasts, desserts];
/** What a restaurant that nothing else is told of cooks. */
export const restaurantMenu: Menu = [mains, salads, soups, pizzas, rolls, desserts, hotDrinks, coldDrinks];

/** What each part of a menu is known for: the dishes to suggest, and those that customers have had before. */
export const hits = (menu: Menu): Dish[] =>
  menu.flatMap(({ dishes, until }) => (until || !dishes.length ? [] : [dishes[0]]));

/** Each category of a menu with those inside it. */
export const withSections = (menu: Menu): MenuCategory[] =>
  menu.flatMap((category) => [category, ...withSections(category.sections ?? [])]);

export const dishesOf = (menu: Menu): Dish[] => withSections(menu).flatMap(({ dishes }) => dishes);

export const fullStock = (menu: Menu): Map<string, number> =>
  new Map(dishesOf(menu).flatMap(({ id, stock }) => (stock === undefined ? [] : [[id, stock]])));
