import type { Venue } from './venue.ts';

export const MOSCOW = '1';
export const KAZAN = '2';
export const YEKATERINBURG = '3';
export const cityNames: Record<string, string> = {
  [MOSCOW]: 'Москва',
  [KAZAN]: 'Казань',
  [YEKATERINBURG]: 'Екатеринбург',
};

/** The usual chain: between them these cafés show every state that a list or a map has to draw. */
export const usualVenues: Venue[] = [
  {
    id: 'tverskaya',
    name: 'Кафе на Тверской',
    street: 'Тверская, 18, корпус 1',
    cityId: MOSCOW,
    at: [55.7652, 37.6046],
    hours: '08:00-22:00',
    about: 'Веранда во дворе и завтраки весь день',
  },
  {
    id: 'pokrovka',
    name: 'Кафе на Покровке',
    street: 'Покровка, 27, строение 1',
    cityId: MOSCOW,
    at: [55.7598, 37.6502],
    hours: '12:00-02:00',
    about: 'Открыто до двух ночи',
  },
  {
    id: 'patriki',
    name: 'Кафе на Патриарших',
    street: 'Малая Бронная, 34',
    cityId: MOSCOW,
    at: [55.7634, 37.5936],
    hours: '10:00-21:00',
    closedToday: true,
    about: 'Сегодня санитарный день',
  },
  {
    id: 'arbat',
    name: 'Кафе на Арбате',
    street: 'Арбат, 12',
    cityId: MOSCOW,
    at: [55.7512, 37.5985],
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
    at: null,
    hours: '--',
    about: 'Круглосуточно, только навынос',
    accepts: { delivery: false, preorder: false },
  },
  {
    id: 'bauman',
    name: 'Кафе на Баумана',
    street: 'Баумана, 51',
    cityId: KAZAN,
    at: [55.7903, 49.1147],
    hours: '09:00-23:00',
    phone: '78430000000',
    about: 'Пешеходная улица, вход с арки',
  },
  {
    id: 'kremlevskaya',
    name: 'Кафе на Кремлёвской',
    street: 'Кремлёвская, 25',
    cityId: KAZAN,
    at: [55.7929, 49.1182],
    hours: '10:00-22:00',
    phone: '78430000000',
  },
];
