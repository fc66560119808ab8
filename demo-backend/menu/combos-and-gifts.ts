/*
 * Holds the made-up parts of a menu as plain data: combos put together from dishes of other
 * categories, goods to take home, and a category that is just a link. The combos hold the very
 * dish objects of the imported categories, so a price changed there shows in the combo's choices
 * too. It is all built once, when the module loads. `menus.ts` then places the categories on
 * menus, and `toProduct` turns their dishes into products.
 */
import type { Dish, MenuCategory } from './dish.ts';
import { hotDrinks } from './hot-drinks.ts';
import { mains, salads, soups } from './lunch.ts';
import { coldDrinks } from './sweets-and-drinks.ts';

/**
 * The result keeps the order of the category, not that of the ids. An id that the category lacks
 * is dropped without an error, so renaming a dish elsewhere quietly shortens a combo's choice.
 */
const from = ({ dishes }: MenuCategory, ...ids: string[]): Dish[] =>
  dishes.filter(({ id }) => ids.includes(id));

/**
 * Prices and badges are written by hand and have to be changed together: (970 − 790) / 970 is 18.6
 * %, hence "−19 %". A dish with sizes is offered in its usual one, so the latte of the lunch goes
 * out as `latte-350`.
 */
export const combos: MenuCategory = {
  id: 'combos',
  name: 'Комбо',
  food: 'burger',
  dishes: [
    {
      id: 'combo-lunch',
      name: 'Обед из трёх блюд',
      food: 'soup',
      beside: ['salad', 'latte'],
      price: 590,
      oldPrice: 780,
      portion: 'Суп, салат и напиток на выбор',
      about: 'Успеете за полчаса и останетесь довольны до ужина.',
      combo: [
        { id: 'lunch-soup', name: 'Суп', required: true, items: from(soups, 'soup', 'ramen') },
        { id: 'lunch-salad', name: 'Салат', required: true, items: from(salads, 'salad', 'greek', 'caesar') },
        {
          id: 'lunch-drink',
          name: 'Напиток',
          required: false,
          items: [...from(hotDrinks, 'latte'), ...from(coldDrinks, 'lemonade', 'mors')],
        },
      ],
    },
    {
      id: 'combo-burger',
      name: 'Бургер, картофель и лимонад',
      food: 'burger',
      beside: ['fries', 'lemonade'],
      price: 790,
      oldPrice: 970,
      badge: '−19 %',
      portion: 'Всё сразу и горячее',
      about: 'Классика, ради которой мы встаём к грилю.',
      combo: [
        { id: 'burger-main', name: 'Бургер', required: true, items: from(mains, 'burger') },
        {
          id: 'burger-side',
          name: 'К бургеру',
          required: true,
          items: [...from(mains, 'fries'), ...from(salads, 'greek')],
        },
        {
          id: 'burger-drink',
          name: 'Напиток',
          required: true,
          items: from(coldDrinks, 'lemonade', 'milkshake', 'mors'),
        },
      ],
    },
  ],
};

/**
 * Reaches the menus through the sections of `takeHome`. The features become a record keyed by
 * `feature_id`, so a repeated id would overwrite the one before it.
 */
const beans: MenuCategory = {
  id: 'beans',
  name: 'Кофе в зёрнах',
  food: 'beans',
  dishes: [
    {
      id: 'beans',
      name: 'Кофе «Домашний»',
      food: 'beans',
      price: 690,
      portion: '250 г · свежая обжарка',
      about: 'Тот самый, на котором мы варим латте. Смелем под вашу кофеварку.',
      features: [
        { feature_id: 'whole-beans', is_default: true, price_diff: 0 },
        { feature_id: 'ground', is_default: false, price_diff: 0 },
        { feature_id: 'capsules', is_default: false, price_diff: 150 },
      ],
    },
  ],
};

/**
 * Prices are for 100 g and `min` counts such units: cheese starts at 3 units, 300 g, for 569.70.
 * Its stock is in kilograms, so 1.5 makes 15 units. Cookies have no stock and therefore no limit.
 */
const deli: MenuCategory = {
  id: 'deli',
  name: 'Сыр и сладости',
  food: 'cheese',
  dishes: [
    {
      id: 'cheese',
      name: 'Сыр с козьей фермы',
      food: 'cheese',
      price: 189.9,
      portion: 'Режем от куска, от 300 г',
      about: 'Выдержан полгода, с ореховой ноткой. Просит мёда, груши и хорошей компании.',
      weight: { factor: 100, min: 3 },
      stock: 1.5,
    },
    {
      id: 'cookies',
      name: 'Овсяное печенье',
      food: 'cookies',
      price: 95,
      portion: 'На вес, от 200 г',
      about: 'С изюмом и тёмным шоколадом, хрустит по краям и тянется в середине.',
      weight: { factor: 100, min: 2 },
    },
  ],
};

/**
 * `withSections` lists this category first and then its sections, so its dishes run jam,
 * gift-wrap, beans, cheese, cookies. `hits` looks at the top level alone and suggests the jam.
 */
export const takeHome: MenuCategory = {
  id: 'take-home',
  name: 'С собой домой',
  sections: [beans, deli],
  dishes: [
    {
      id: 'jam',
      name: 'Малиновое варенье',
      food: 'jam',
      price: 320,
      portion: 'Банка 250 г',
      about: 'Варим в медном тазу маленькими порциями. Ягода остаётся целой.',
    },
    {
      id: 'gift-wrap',
      name: 'Подарочная упаковка',
      food: 'gift',
      price: 90,
      portion: 'Коробка и лента',
      about: 'Завернём весь заказ и подпишем открытку. Только к заказам без доставки.',
      isService: true,
    },
  ],
};

/**
 * The empty list has to stay, since `dishesOf` and `hits` read `dishes` of each category; `hits`
 * skips one without dishes.
 */
export const catering: MenuCategory = {
  id: 'catering',
  name: 'Кейтеринг и банкеты',
  food: 'banquet',
  dishes: [],
  link: 'https://demo.example/catering',
};
