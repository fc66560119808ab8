/*
 * Holds one menu category as plain data: its dishes with prices, portions and texts, and the hour
 * at which it ends. Only the pancakes carry modifiers, a group of priced toppings built by upTo.
 */
import { type MenuCategory, upTo } from './dish.ts';

/**
 * The end hour is exclusive: the catalogue tests hour < until, so 11 still serves these dishes and
 * 12 doesn't. From then on categories() drops the entry and products() gives none, while find()
 * still returns a dish, inactive and with the reason. It takes the first match in the showcase, so
 * a dish id used twice would hide the later dish.
 */
export const breakfasts: MenuCategory = {
  id: 'breakfasts',
  name: 'Завтраки до 12:00',
  food: 'breakfast',
  until: 12,
  dishes: [
    {
      id: 'breakfast',
      name: 'Завтрак «Деревенский» с беконом и яйцом',
      food: 'breakfast',
      price: 390,
      portion: '320 г · 540 ккал',
      about: 'Два яйца с жидким желтком, хрустящий бекон, томаты черри и ломоть тёплого хлеба.',
    },
    {
      id: 'syrniki',
      name: 'Сырники со сметаной',
      food: 'syrniki',
      price: 370,
      portion: '240 г · 3 штуки',
      about:
        'Творог от фермы под Суздалем и совсем немного муки. Снаружи корочка, внутри нежные, как пудинг.',
    },
    {
      id: 'porridge',
      name: 'Овсянка с ягодами',
      food: 'porridge',
      price: 260,
      portion: '300 г · на молоке или на воде',
      about: 'Томим двадцать минут, кладём кусочек масла, малину и голубику.',
    },
    {
      id: 'pancakes',
      name: 'Панкейки с кленовым сиропом',
      food: 'pancakes',
      price: 350,
      portion: '280 г · стопка из четырёх',
      about: 'Пышные, с растаявшим кубиком масла. Сироп приносим отдельно — лейте, сколько душа просит.',
      modifiers: {
        groups: [
          upTo(2, 'toppings', 'К панкейкам', [
            ['topping-berries', 'Свежие ягоды', 90],
            ['topping-banana', 'Банан', 50],
            ['topping-nuts', 'Карамельный пекан', 70],
            ['topping-icecream', 'Шарик пломбира', 80],
          ]),
        ],
      },
    },
    {
      id: 'toast',
      name: 'Тост с авокадо и яйцом пашот',
      food: 'toast',
      price: 420,
      portion: '260 г · хлеб на закваске',
      about: 'Спелый авокадо с лаймом, яйцо, которое растекается под вилкой, и щепотка копчёной соли.',
    },
  ],
};
