/*
 * Holds one price list and picks dishes from it by their pictures, so food serves as the key that
 * links a brand's foods to names and prices.
 */
import type { Food } from '../pictures/food.ts';

export interface Dish {
  food: Food;
  name: string;
  price: number;
}

/** What the cafés sell: one list for purchases, orders and table bills, so that the same dish costs the same. */
const dishes: Dish[] = [
  { food: 'latte', name: 'Латте на овсяном молоке', price: 290 },
  { food: 'cappuccino', name: 'Капучино большой', price: 260 },
  { food: 'croissant', name: 'Круассан с миндалём', price: 210 },
  { food: 'cake', name: 'Торт «Вишня и сливки»', price: 340 },
  { food: 'burger', name: 'Бургер с копчёной грудинкой', price: 540 },
  { food: 'pizza', name: 'Пицца «Пепперони»', price: 690 },
  { food: 'salad', name: 'Салат с яйцом и томатами', price: 420 },
  { food: 'soup', name: 'Тыквенный суп', price: 330 },
  { food: 'lemonade', name: 'Домашний лимонад', price: 240 },
  { food: 'donut', name: 'Клубничный пончик', price: 150 },
  { food: 'rolls', name: 'Роллы с лососем', price: 580 },
  { food: 'icecream', name: 'Три шарика мороженого', price: 270 },
  { food: 'breakfast', name: 'Яичница с беконом', price: 390 },
  { food: 'steak', name: 'Стейк на углях', price: 1290 },
  { food: 'wine', name: 'Бокал красного', price: 450 },
  { food: 'bread', name: 'Хлеб на закваске', price: 180 },
  { food: 'smoothie', name: 'Ягодный смузи', price: 310 },
];

/**
 * The result follows the order of the list, not of foods, and a repeated food counts once: wine,
 * latte, latte gives the latte at 290, then the wine at 450. Foods without an entry, such as gift,
 * are left out, so the result can be empty.
 */
export function dishesOf(foods: readonly Food[]): Dish[] {
  return dishes.filter(({ food }) => foods.includes(food));
}
