/*
 * Defines what a message is, picks the ones a customer can already see, and builds two ready-made
 * conversations. A message may sit in the customer's list with a time still ahead, and it shows up
 * once the clock passed as `now` reaches that time. Both conversations count every time back from
 * the `now` they are given, so they keep the same age whenever they are built.
 */
import { type Brand, dishPicture } from '../organizations/brand.ts';
import type { DemoOrganization } from '../organizations/organization.ts';
import type { Buyer } from './buyer.ts';
import type { Order } from './purchase.ts';

/** One message between the organisation and a customer. */
export interface Message {
  id: string;
  /** Lies ahead while somebody is still writing it. */
  createdAt: number;
  read: boolean;
  text: string;
  image?: string;
  button?: { title: string; action: string; param: string };
  /** The customer's own: what he thinks of a visit or an order. */
  feedback?: Feedback;
}

export interface Feedback {
  rating: number;
  photos: { src: string; width: number; height: number }[];
  salePointName: string;
  order: Pick<Order, 'kind' | 'code' | 'externalCode' | 'address'> | null;
}

const MINUTE_MS = 60_000;
const DAY_MS = 24 * 60 * MINUTE_MS;

/** What has come so far, the newest first. */
export function arrivedMessages({ messages }: Buyer, now: number): Message[] {
  // `filter` makes a new array, so the in-place `sort` leaves the customer's own list in its
  // stored order. A message stamped exactly `now` has arrived, and messages with equal times keep
  // their stored order.
  return messages
    .filter(({ createdAt }) => createdAt <= now)
    .sort((one, other) => other.createdAt - one.createdAt);
}

/**
 * The only unread message in either conversation. Its id is fixed, so a list can hold it just
 * once.
 */
const welcome = (brand: Brand, now: number): Message => ({
  id: 'welcome',
  read: false,
  createdAt: now - DAY_MS,
  text: `${brand.name}: на выходных двойные бонусы за всё меню. Подробности на https://demo.example/news`,
});

/** Half a year of a regular guest: he writes, the café answers. */
export function longConversation({ brand, venues }: DemoOrganization, now: number): Message[] {
  // `more` is spread last and so overrides the defaults. The two messages of day 8 rely on this:
  // both would get the id `day-8`, so the answer brings its own, and the customer's text is set 24
  // minutes earlier to sort below that answer.
  const old = (daysAgo: number, text: string, more: Partial<Message> = {}): Message => ({
    id: `day-${daysAgo}`,
    createdAt: now - daysAgo * DAY_MS,
    read: true,
    text,
    ...more,
  });
  const photos = brand.foods.slice(0, 2).map((food) => ({
    src: dishPicture(brand, [food]),
    width: 800,
    height: 800,
  }));
  // The brand needs at least one food, since `photos[0]` is read further down. `1 % venues.length`
  // picks the second venue, or the first where there is just one (1 % 1 = 0).
  return [
    {
      ...welcome(brand, now),
      button: { title: 'Все акции', action: 'content_category', param: 'news' },
    },
    old(8, 'Анна, спасибо, что написали! В следующий раз упакуем каждое блюдо отдельно.', { id: 'answer' }),
    old(8, 'Всё очень вкусно и ещё тёплое.\nНо в дороге помялось.', {
      createdAt: now - 8 * DAY_MS - 24 * MINUTE_MS,
      feedback: {
        rating: 4,
        photos,
        salePointName: venues[1 % venues.length].name,
        order: { kind: 'takeaway', code: '4821', address: null },
      },
    }),
    old(16, 'Спасибо, что вы с нами! Подарили вам 50 бонусов.'),
    old(24, 'Новое меню уже в кафе. Приходите пробовать!', { image: photos[0].src }),
    old(40, 'В праздники работаем с 10:00 до 20:00.'),
    old(58, 'Ваш столик ждёт: на завтрак до 11:00 скидка 15 %.'),
    old(75, 'Спасибо за покупку! Оцените её: напишите на hello@demo.example.'),
    old(110, 'Теперь в приложении можно заказать доставку.'),
    old(170, 'Добро пожаловать! За первую покупку начислим 100 бонусов.'),
  ];
}

/** Few, but long ones. */
export function shortConversation({ brand, venues }: DemoOrganization, now: number): Message[] {
  return [
    welcome(brand, now),
    {
      id: 'survey',
      createdAt: now - 3 * DAY_MS,
      read: true,
      text: `Константин-Александр, помогите нам стать лучше! Пять вопросов, две минуты, сто бонусов:
www.demo.example/survey?guest=konstantin-aleksandr&from=application&campaign=guests-of-the-year.`,
    },
    {
      id: 'thanks',
      createdAt: now - 5 * DAY_MS,
      read: true,
      text: 'Курьер приехал раньше, чем обещали, позвонил и дождался. Отдельное спасибо за приборы!',
      feedback: {
        rating: 5,
        photos: [],
        salePointName: venues[0].name,
        order: {
          kind: 'delivery',
          code: '3307',
          address: {
            id: 'konstantin-home',
            city: 'Санкт-Петербург',
            street: 'Большая Конюшенная',
            house: '27',
            building: 'литера А',
            porch: '3',
            apartment: '128',
            level: '11',
          },
        },
      },
    },
  ];
}
