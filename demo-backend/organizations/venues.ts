/*
 * Provides the cafés that demoOrganization falls back on, and a generator for chains of any
 * length. The venues are plain data: venue.ts turns their hours into timetables and their
 * addresses into map points, and sale-point.ts builds the records sent out. Ids are referred to
 * elsewhere, as in the pizzeria's payment groups, so renaming one means changing those too.
 */
import { paths } from '../paths.ts';
import { KAZAN, MOSCOW } from '../town/cities.ts';
import { housesOf, numberOf, streets } from '../town/streets.ts';
import type { Venue } from './venue.ts';

/** Elements by whose classes the app knows what a tap on them does. */
export const everythingToTap = `
<p><button class="order-delivery">Заказать доставку отсюда</button></p>
<p><button class="menu link ${paths.partner}menu.pdf">Меню кафе</button></p>
<p><button class="route">Проложить маршрут</button></p>
<p><button class="booking">Забронировать стол</button></p>
<p><button class="yandex-taxi">Вызвать такси</button></p>`;

/** The usual chain: between them these cafés show every state that a list or a map has to draw. */
export const usualVenues: Venue[] = [
  {
    id: 'tverskaya',
    name: 'Кафе на Тверской',
    street: 'Тверская, 25',
    cityId: MOSCOW,
    hours: '08:00-22:00',
    weekendHours: '10:00-22:00',
    about: 'Веранда во дворе и завтраки весь день',
    page: everythingToTap,
  },
  {
    id: 'pokrovka',
    name: 'Кафе на Покровке',
    street: 'Покровка, 76',
    cityId: MOSCOW,
    hours: '12:00-02:00',
    about: 'Открыто до двух ночи',
  },
  {
    id: 'patriki',
    name: 'Кафе на Патриарших',
    street: 'Малая Бронная, 34',
    cityId: MOSCOW,
    hours: '10:00-21:00',
    closedToday: true,
    about: 'Сегодня санитарный день',
    video:
      '<iframe width="1280" height="720" src="https://vkvideo.ru/video_ext.php?oid=-1&id=1" allowfullscreen></iframe>',
  },
  {
    id: 'arbat',
    name: 'Кафе на Арбате',
    street: 'Арбат, 31',
    cityId: MOSCOW,
    hours: '09:00-14:00,15:00-21:00',
    hoursAsText: true,
    about: 'С 14 до 15 перерыв: печём хлеб',
    accepts: { delivery: false },
  },
  {
    id: 'airport',
    name: 'Кафе в терминале',
    street: 'Терминал B, 2 этаж, после контроля',
    cityId: MOSCOW,
    hours: '--',
    about: 'Круглосуточно, только навынос',
    accepts: { delivery: false, preorder: false },
    page: false,
  },
  {
    id: 'bauman',
    name: 'Кафе на Баумана',
    street: 'Баумана, 111',
    cityId: KAZAN,
    hours: '09:00-23:00',
    phone: '78430000000',
    about: 'Пешеходная улица, вход с арки',
  },
  {
    id: 'kremlevskaya',
    name: 'Кафе на Кремлёвской',
    street: 'Кремлёвская, 61к2',
    cityId: KAZAN,
    hours: '10:00-22:00',
    phone: '78430000000',
  },
];

/** A chain with a shop on every corner, for lists and maps that have to stay quick. */
export function manyVenues(count: number): Venue[] {
  // Only Moscow's streets, because every shop below gets that cityId and placeOf looks an address
  // up together with its city's name.
  const here = streets.filter(({ city }) => city.id === MOSCOW);
  // All is derived from the index, so the same count gives the same chain; zero gives an empty
  // list.
  return Array.from({ length: count }, (_, i) => {
    // Starts over at the first street once all have had a shop.
    const street = here[i % here.length];
    // Copied into an array, as the next line needs a length and an index.
    const houses = [...housesOf(street)];
    // Steps of 7 vary the house between rounds: with 3 streets and 20 houses, shops 0 and 3 share
    // a street but take houses 0 and 1.
    const address = `${street.name}, ${numberOf(houses[(i * 7) % houses.length])}`;
    // Every third shop never closes, and every tenth is shut today: 'shop-10' is index 9, with
    // hours '08:00-22:00'.
    return {
      id: `shop-${i + 1}`,
      name: `Магазин № ${i + 1}`,
      street: address,
      cityId: MOSCOW,
      hours: ['08:00-22:00', '09:00-21:00', '--'][i % 3],
      closedToday: i % 10 === 9,
    };
  });
}
