import type { Dish, MenuCategory } from './dish.ts';
import { type Menu, cafeMenu, dishesOf, restaurantMenu } from './menus.ts';

const CATEGORIES = 40;
const DISHES = 3000;
/** Dishes of one category that is as long as anybody's patience. */
const LONGEST = 300;

const samples = [...new Set([...dishesOf(cafeMenu), ...dishesOf(restaurantMenu)])].filter(
  ({ combo, isService }) => !combo && !isService,
);

/** Each dish has a picture of its own, as in a real shop: a few shared ones would come from the browser's cache. */
function dish(number: number): Dish {
  const { name, food, price, portion, about, modifiers } = samples[number % samples.length];
  const beside = samples[(number * 7 + Math.floor(number / samples.length)) % samples.length].food;
  return {
    id: `dish-${number}`,
    name: `${name} № ${number + 1}`,
    food,
    beside: [beside],
    price: price + (number % 10) * 10,
    portion,
    about,
    modifiers,
  };
}

function category(place: number): MenuCategory {
  const from = place === 0 ? 0 : Math.round(LONGEST + ((place - 1) * (DISHES - LONGEST)) / (CATEGORIES - 1));
  const to = Math.round(LONGEST + (place * (DISHES - LONGEST)) / (CATEGORIES - 1));
  const dishes = Array.from({ length: to - from }, (_, i) => dish(from + i));
  return { id: `category-${place}`, name: `Раздел ${place + 1}`, food: dishes[0].food, dishes };
}

/** The menu of a shop that sells everything, to measure with. */
export const bigMenu: Menu = Array.from({ length: CATEGORIES }, (_, place) => category(place));
