/*
 * Builds the articles of three clients and, while it loads, writes category titles into the shared
 * categoryTitles. Picture menus are square tiles made by one helper; the wine bar's has two
 * levels, tied together by the from and to ids of idSubMenu. Importing it is therefore enough to
 * name the categories, before anyone asks for an article.
 */
import { tremaldoBonusContent, vaskelineBonusContent } from '../../src/app/content/client-content.ts';
import type { Food } from '../pictures/food.ts';
import { type Article, categoryTitles } from './articles.ts';

type Tile = [title: string, food: Food];

const { idMenu, idSubMenu, idGift } = vaskelineBonusContent;

/** The sections of the wine bar's menu, each with its dishes. */
const wineBar: Record<keyof typeof idSubMenu, [Tile, ...Tile[]]> = {
  bar: [
    ['Бар', 'lemonade'],
    ['Спритц', 'lemonade'],
  ],
  food: [
    ['Кухня', 'steak'],
    ['Стейк мачете', 'steak'],
    ['Салат с печёной свёклой', 'salad'],
    ['Хлеб на закваске с маслом из костного мозга', 'bread'],
  ],
  drinks: [
    ['Напитки', 'smoothie'],
    ['Смузи', 'smoothie'],
  ],
  desserts: [
    ['Десерты', 'cake'],
    ['Медовик', 'cake'],
  ],
  wine: [
    ['Вино', 'wine'],
    ['Рислинг', 'wine'],
    ['Пино-нуар', 'wine'],
  ],
  hookah: [
    ['Кальяны', 'gift'],
    ['На грейпфруте', 'gift'],
  ],
};

const tile = (id: string, category: string, [title, food]: Tile): Article => ({
  id,
  category,
  title,
  foods: [food],
  isSquare: true,
  text: '<p>Подаём до часа ночи. Спросите у бармена, что к этому выбрать.</p>',
});

/**
 * Each section gives one tile in the top menu, then one per dish in its own category. For food
 * that is a tile with id idSubMenu.food.from, then food-0 to food-2 under idSubMenu.food.to.
 */
export const vaskelineArticles: Article[] = [
  ...Object.entries(wineBar).flatMap(([name, [title, ...dishes]]) => {
    // Object.entries widens the keys to string, so the cast restores them for the lookup.
    const { from, to } = idSubMenu[name as keyof typeof wineBar];
    categoryTitles[to] = title[0];
    return [tile(from, idMenu, title), ...dishes.map((dish, i) => tile(`${name}-${i}`, to, dish))];
  }),
  {
    id: 'evening',
    category: 'news',
    title: 'Вечер с сомелье',
    foods: ['wine', 'steak'],
    text: '<p>Каждый четверг в восемь.</p><p><button class="booking-vaskeline">Забронировать стол</button></p><p><button class="take-gift-vaskeline">Подарок гостям вечера</button></p>',
  },
  {
    id: idGift,
    category: 'gifts',
    title: 'Бокал игристого от нас',
    foods: ['gift'],
    text: '<p>Покажите код бармену.</p>',
    button: { text: 'Показать код', action: 'ident_code' },
  },
];

/**
 * One level only: the entries become menu-0 to menu-2 in order, so moving one changes its id.
 */
export const tremaldoArticles: Article[] = (
  [
    ['Завтраки', 'breakfast'],
    ['Супы', 'soup'],
    ['Десерты', 'cake'],
  ] as Tile[]
).map((entry, i) => tile(`menu-${i}`, tremaldoBonusContent.idMenu, entry));

export const quennivarArticles: Article[] = [
  {
    id: 'bonuses',
    category: 'news',
    title: 'Три способа получить бонусы',
    foods: ['gift'],
    text: '<p><button class="earn-bonuses">Заработать</button></p><p><button class="invite-friend">Пригласить друга</button></p><p><button class="present-bonuses">Подарить</button></p>',
  },
];

for (const id of [idMenu, tremaldoBonusContent.idMenu]) categoryTitles[id] = 'Меню';
