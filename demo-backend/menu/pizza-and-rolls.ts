/*
 * Describes the pizza and the roll categories. Two pizzas get their sizes from one base price, the
 * middle size, and share one group of toppings; the third pizza and the rolls are plain dishes
 * with a single price. With a base of 690, `pizzaSizes` gives 510, 690 and 880. The size ids are
 * built from the id passed in, so it has to differ from pizza to pizza.
 */
import { type Dish, type MenuCategory, upTo } from './dish.ts';

/** Every pizza comes in the same three sizes. */
const pizzaSizes = (id: string, price: number): Dish['sizes'] => [
  { id: `${id}-25`, label: '25 см', price: price - 180 },
  { id: `${id}-30`, label: '30 см', price, usual: true },
  { id: `${id}-35`, label: '35 см', price: price + 190 },
];

/**
 * Up to three different toppings, each once, or none at all. The dearest three add 110 + 90 + 70 =
 * 270.
 */
const onPizza = upTo(3, 'on-pizza', 'Добавить на пиццу', [
  ['pizza-mozzarella', 'Моцарелла', 90],
  ['pizza-pepperoni', 'Пепперони', 110],
  ['pizza-mushrooms', 'Шампиньоны', 70],
  ['pizza-jalapeno', 'Халапеньо', 60],
]);

/**
 * The base price is written twice, as the dish's `price` and as the argument of `pizzaSizes`, and
 * both have to change together. `asMap` sends the sizes and toppings of the margherita as records
 * by id, while the pepperoni sends lists. The badge of `funghi` is typed by hand: 100 off 890 is
 * 11 %.
 */
export const pizzas: MenuCategory = {
  id: 'pizzas',
  name: 'Пицца',
  food: 'pizza',
  dishes: [
    {
      id: 'pizza',
      name: 'Пицца «Пепперони»',
      food: 'pizza',
      price: 690,
      portion: 'Тонкое тесто, много колбасок',
      about: 'Тесто стоит трое суток, печь — 400 градусов. Край воздушный, колбаски закручиваются и хрустят.',
      sizes: pizzaSizes('pizza', 690),
      modifiers: { groups: [onPizza] },
    },
    {
      id: 'margherita',
      name: 'Пицца «Маргарита»',
      food: 'margherita',
      price: 590,
      portion: 'Моцарелла, томаты, базилик',
      about: 'Три вкуса и ни одного лишнего. Сыр тянется, базилик кладём уже после печи.',
      sizes: pizzaSizes('margherita', 590),
      asMap: true,
      modifiers: { groups: [onPizza] },
    },
    {
      id: 'funghi',
      name: 'Пицца с грибами и трюфелем',
      food: 'funghi',
      price: 790,
      oldPrice: 890,
      badge: '−11 %',
      portion: '30 см · белый соус',
      about: 'Лесные грибы, сливочный соус и капля трюфельного масла. Пахнет осенью и корзиной из леса.',
    },
  ],
};

/**
 * The category and its first dish share the id `rolls`. That does no harm to `presentsOf`, which
 * searches dishes alone and gives its copy the id `present-rolls`.
 */
export const rolls: MenuCategory = {
  id: 'rolls',
  name: 'Роллы',
  food: 'rolls',
  dishes: [
    {
      id: 'rolls',
      name: 'Роллы с лососем',
      food: 'rolls',
      price: 580,
      portion: '8 штук · 260 г',
      about: 'Рис ещё тёплый, лосось прохладный. Крутим после вашего заказа, не раньше.',
    },
    {
      id: 'nigiri',
      name: 'Нигири ассорти',
      food: 'nigiri',
      price: 640,
      portion: '6 штук · лосось, креветка, тунец',
      about: 'Рыба накрывает рис, как одеяло. Васаби уже внутри — совсем немного.',
    },
    {
      id: 'gyoza',
      name: 'Гёдза с курицей',
      food: 'gyoza',
      price: 390,
      portion: '5 штук · 180 г',
      about: 'Снизу поджаренные, сверху паровые. Макайте в соевый соус с имбирём.',
    },
  ],
};
