import { bakery } from './bakery.ts';
import { breakfasts } from './breakfasts.ts';
import { catering, combos, takeHome } from './combos-and-gifts.ts';
import type { Dish, MenuCategory } from './dish.ts';
import { hotDrinks } from './hot-drinks.ts';
import { mains, salads, soups } from './lunch.ts';
import { pizzas, rolls } from './pizza-and-rolls.ts';
import { coldDrinks, desserts } from './sweets-and-drinks.ts';

/*
 * Which dish shows what, by id. All of it is on the first organisation's menu, but for the pizzas.
 *
 * - sizes: latte (with milk that has to be chosen, and counters), pizza; as maps: cappuccino, margherita
 * - choices: pancakes up to two check boxes, burger up to three portions in all, icecream exactly three of
 *   them and check boxes, caesar extras alone
 * - priced variants: filter, beans; combos: combo-lunch (its latte has milk to choose), combo-burger
 * - old price and badge: croissant, combo-burger; a badge that stays hidden: donut; three pictures: cake
 * - by weight: cheese (1.5 kg left), cookies; few left: cheesecake 2, eclair 3
 * - nobody can order: borscht (withdrawn), pie (not today); a service: gift-wrap
 * - only at the second café: kebab (on every menu), baguette (on that café's menu); until noon: breakfasts
 * - categories: take-home has two inside and no picture of its own, catering leads out of the app
 *
 * Promo codes stand in `pricing/promo-codes.ts`; customers, their bonuses and presents in `customers/personas.ts`.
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

const treats = ['croissant', 'lemonade', 'donut', 'soup', 'rolls'];

/**
 * What customers are given. Tills keep it apart from the dishes on the menu, which cost what they cost, also for
 * somebody who has the same one as a present.
 */
export const presentsOf = (menu: Menu): MenuCategory => ({
  id: 'presents',
  name: 'Подарки',
  dishes: treats.flatMap((id) => {
    const dish = dishesOf(menu).find((entry) => entry.id === id);
    return dish ? [{ ...dish, id: `present-${id}` }] : [];
  }),
});

export const fullStock = (menu: Menu): Map<string, number> =>
  new Map(dishesOf(menu).flatMap(({ id, stock }) => (stock === undefined ? [] : [[id, stock]])));
