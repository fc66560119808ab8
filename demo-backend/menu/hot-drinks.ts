/*
 * Describes the coffee and tea category, with the milk and the extras that two of its drinks
 * share. The helpers from `dish.ts` fill in the limits of each choice, and `toProduct` reads the
 * result when a menu is sent. Latte and cappuccino point to the same milk group and the same list
 * of extras, so a change to either reaches both drinks. Latte stands first, which makes it the
 * dish that `hits` suggests from here, and `combo-lunch` finds it by its id.
 */
import { type MenuCategory, extra, oneOf } from './dish.ts';

/**
 * Exactly one milk has to be chosen, and none is preselected: `extra` sets `defaultAmount` to 0
 * for ordinary milk as well. Prices pass through unchanged, so the '70' stays a text and has to be
 * converted before it is added up.
 */
const milk = oneOf('milk', 'Молоко', [
  ['milk-cow', 'Обычное', 0],
  ['milk-oat', 'Овсяное', 60],
  ['milk-almond', 'Миндальное', 60],
  // Some prices come as texts.
  ['milk-coconut', 'Кокосовое', '70'],
]);
/**
 * These stand outside any group, so each has just its own limit: three of either syrup, and one
 * espresso shot because `extra` defaults to 1. All of them together add 3 × 40 + 3 × 40 + 70 =
 * 310.
 */
const syrups = [
  extra('syrup-caramel', 'Сироп «Солёная карамель»', 40, 3),
  extra('syrup-vanilla', 'Сироп «Ваниль»', 40, 3),
  extra('espresso-shot', 'Порция эспрессо', 70),
];

/**
 * The latte's own price repeats that of its usual size, 290. Cappuccino marks no usual size, so
 * `usualSize` falls back to the first, the small one for 230. Its `asMap` makes `toProduct` build
 * a new group with a record of milks, which leaves the shared `milk` a list for the latte.
 */
export const hotDrinks: MenuCategory = {
  id: 'hot-drinks',
  name: 'Кофе и чай',
  food: 'cappuccino',
  dishes: [
    {
      id: 'latte',
      name: 'Латте',
      food: 'latte',
      price: 290,
      portion: 'Двойной эспрессо и густая молочная пена',
      about:
        'Варим на зерне недельной обжарки: в чашке молочный шоколад, фундук и немного карамели. Молоко взбиваем до шёлка, без пузырей.',
      sizes: [
        { id: 'latte-250', label: '250 мл', price: 250 },
        { id: 'latte-350', label: '350 мл', price: 290, usual: true },
        { id: 'latte-450', label: '450 мл', price: 340 },
      ],
      modifiers: { groups: [milk], single: syrups },
    },
    {
      id: 'cappuccino',
      name: 'Капучино',
      food: 'cappuccino',
      price: 230,
      portion: 'Плотная пена и сердце на ней',
      about: 'Классика в тёплой керамике. Пена держит ложку сахара ровно столько, сколько нужно.',
      sizes: [
        { id: 'cappuccino-small', label: 'маленький', price: 230 },
        { id: 'cappuccino-large', label: 'большой', price: 280, oldPrice: 310 },
      ],
      asMap: true,
      modifiers: { groups: [milk], single: syrups },
    },
    {
      id: 'raf',
      name: 'Раф апельсиновый',
      food: 'raf',
      price: 340,
      portion: '350 мл · сливки, эспрессо, цедра',
      about: 'Сливки взбиваем вместе с кофе и апельсиновой цедрой. Пахнет Новым годом в любой месяц.',
      badge: 'Новинка',
    },
    {
      id: 'filter',
      name: 'Фильтр дня',
      food: 'filter',
      price: 220,
      portion: '200 мл · зерно на выбор',
      about: 'Чистый чёрный кофе без горечи. Сегодня — Бразилия, Эфиопия и Кения.',
      features: [
        { feature_id: 'bean-brazil', is_default: true, price_diff: 0 },
        { feature_id: 'bean-ethiopia', is_default: false, price_diff: 60 },
        { feature_id: 'bean-kenya', is_default: false, price_diff: '90.50' },
      ],
    },
    {
      id: 'matcha',
      name: 'Матча-латте',
      food: 'matcha',
      price: 320,
      portion: '300 мл · церемониальная матча',
      about: 'Взбиваем бамбуковым венчиком. Бодрит мягко и долго, без кофейных качелей.',
    },
    {
      id: 'tea',
      name: 'Облепиховый чай с мёдом',
      food: 'tea',
      price: 360,
      portion: 'Чайник 600 мл, на двоих',
      about: 'Протёртая облепиха, липовый мёд, апельсин и веточка розмарина. Согревает до кончиков пальцев.',
    },
    {
      id: 'cocoa',
      name: 'Какао с маршмеллоу',
      food: 'cocoa',
      price: 280,
      portion: '300 мл · бельгийский шоколад',
      about: 'Топим плитку шоколада в горячем молоке и накрываем сверху поджаренным маршмеллоу.',
    },
  ],
};
