/*
 * Turns each client name in organizationIds into demo organizations, one for each of its ids. The
 * position of the name among the keys becomes place, from which brandOf picks colours and dishes
 * and clientOrganization varies the card, so organizations of one client look alike. Fixed tables
 * add loyalty groups and telling dishes, and the entry in special, spread last, has the final
 * word. Inserting a client before others shifts their places and with them their looks.
 */
import {
  tremaldoBonusContent,
  vaskelineBonusContent,
  vaskelineShopCategory,
} from '../../src/app/content/client-content.ts';
import { type ClientName, organizationIds } from '../../src/app/core/org/organization-ids.ts';
import { restaurantMenu, sweetsMenu } from '../menu/menus.ts';
import type { Food } from '../pictures/food.ts';
import { quennivarArticles, tremaldoArticles, vaskelineArticles } from './client-articles.ts';
import { balance, banner, slider, stamps } from './blocks.ts';
import { type Brand, brandPicture } from './brand.ts';
import { defaultSideMenu } from './menus.ts';
import { type DemoOrganization, type MenuEntry, type Seed, demoOrganization } from './organization.ts';
import { manyVenues } from './venues.ts';

/** Colours of one brand: accent, header, page, surface, text, and the two its pictures run between. */
type Palette = [string, string, string, string, string, string, string];

/**
 * Rows are taken by place modulo eight, so place 9 gets the second row. In the third and seventh
 * rows header and page are equal, and brandOf takes that equality as the mark of a dark brand;
 * keep it in dark rows and out of light ones.
 */
const palettes: Palette[] = [
  ['#b3261e', '#ffffff', '#fdf5f3', '#ffffff', '#2b1512', '#e8674a', '#a11d2e'],
  ['#0f766e', '#0f766e', '#f1f8f6', '#ffffff', '#12312d', '#3fb8a3', '#0b5a60'],
  ['#f2b705', '#1b1b1f', '#1b1b1f', '#2a2a30', '#f6f1e4', '#54451a', '#1f1c17'],
  ['#3a5bd9', '#ffffff', '#f4f6fd', '#ffffff', '#151d3b', '#6f8cf5', '#2b3f9e'],
  ['#8a4f2a', '#fff9f2', '#fbf4ec', '#ffffff', '#33211a', '#c98a5b', '#6d3c22'],
  ['#4f7a1f', '#ffffff', '#f6f9ef', '#ffffff', '#213010', '#9ac653', '#44701f'],
  ['#e0559a', '#17131f', '#17131f', '#272033', '#f7eef6', '#6b2a5c', '#251a3a'],
  ['#c2410c', '#ffffff', '#fff7f0', '#ffffff', '#32180a', '#ff9c4a', '#c2410c'],
];

/**
 * Seven rows against eight palettes: place 8 returns to the first palette but takes the second
 * table, and a pairing of both repeats only after 56 places.
 */
const tables: [Food, ...Food[]][] = [
  ['burger', 'soup', 'lemonade', 'salad'],
  ['latte', 'croissant', 'cake', 'breakfast'],
  ['steak', 'wine', 'salad', 'bread'],
  ['rolls', 'soup', 'lemonade', 'icecream'],
  ['pizza', 'salad', 'lemonade', 'icecream'],
  ['bread', 'croissant', 'cappuccino', 'soup'],
  ['donut', 'icecream', 'smoothie', 'cake'],
];

/** Brands whose card or rules tell what they sell. */
const signs: Partial<Record<ClientName, [Food, ...Food[]]>> = {
  vaskeline: ['wine', 'steak', 'bread'],
  tulvessa: ['latte', 'croissant', 'cake'],
};

/** Loyalty groups by the exact names that the client's card looks for, blanks included. */
const knownGroups: Partial<Record<ClientName, string[]>> = {
  ketto: [' Знакомый 5%', ' Друг 7%', ' Лучший друг 10%', ' Часть семьи 15%'],
  korvedun: ['Карта 5%', 'Дисконт 10%', 'Дисконт 25%(Персонал)'],
  quorvane: [
    'Стандартная группа 10%',
    '2%',
    '3%',
    '5%',
    '7%',
    '10%',
    '15%',
    'Дисконт 10%',
    'Дисконт 20%',
    'Дисконт 25%(Персонал)',
    'Дисконт 50%',
  ],
  tulvessa: [
    'Стандартная группа 10%',
    '2%',
    '3%',
    '5%',
    '7%',
    '10%',
    '15%',
    'Дисконт 10%',
    'Дисконт 20%',
    'Дисконт 25%(Персонал)',
    'Дисконт 50%',
  ],
  sylquen: ['Карта 7%', 'Карта 10%', 'Скидка 10%', 'Карта 15%', 'Скидка 15%'],
  morqilla: ['5% Серебро', '10% Золото', 'Почётный гость'],
  ribellon: ['5%', '10%', 'Легенда'],
  druvo: ['Энсин 3%', 'Лейтенант 5%', 'Коммандер 7%'],
  dastrevo: ['Познакомились', 'Стали ближе', 'Platinum top'],
  vendimar: ['10% Зелёная карта', '15% ЧЁРНАЯ КАРТА', '20% ЗОЛОТАЯ КАРТА', 'VIP Золотая карта'],
  brenlowe: ['2% Карта', '3% Карта', '4% Карта'],
  osterlane: ['Стандартная 5%', 'Карта 10%'],
  tobrek: ['Silver', 'Gold', 'Platinum'],
  crandelo: ['Приятель - 3%', 'Надежный друг - 5%', 'Близкий друг - 7%', 'Друг навсегда - 10%'],
  morvetta: ['Карта 3%', 'Карта 7%', 'Карта 10%'],
  ivrandt: ['Карта 5%', 'Карта 7%', 'Карта 10%'],
  tremaldo: ['СЕРЕБРЯНЫЙ ГОСТЬ 5%', 'ЗОЛОТОЙ ГОСТЬ 10%'],
};

/**
 * Ties one venue to one way of ordering. With type preorder, takeaway is false, condition has the
 * single key preorder, the takeaway showcases are empty and the given showcase stands under
 * preorder, whose type is interval where the others have time.
 */
const kaltrimoGroup = (type: 'takeaway' | 'preorder', showcase: string, venue: string) => ({
  delivery: false,
  takeaway: type === 'takeaway',
  preorder: type === 'preorder',
  sale_point_ids: [venue],
  condition: { [type]: { cash: true, card_online: true, card_offline: true } },
  delivery_override: {
    delivery: { showcases: ['kaltrimo-courier'], type: 'time' },
    takeaway: { showcases: type === 'takeaway' ? [showcase] : [], type: 'time' },
    preorder: { showcases: type === 'preorder' ? [showcase] : [], type: 'interval' },
  },
});

/**
 * The entry goes into a new array, so defaultSideMenu stays as it is for everyone else. The
 * category has to be the one that the client's top tiles carry.
 */
const withTiles = (category: string): MenuEntry[] => [
  ...defaultSideMenu,
  { title: 'Меню в картинках', action: 'content_category', action_param: category, icon: 'catalogue' },
];

/** What makes single clients different beyond their colours. */
const special: Partial<Record<ClientName, (brand: Brand) => Partial<Seed>>> = {
  quennivar: () => ({
    about: 'Заказ за столиком: короткий список блюд и своя корзина (код столика T7)',
    appSettings: { menu_type: 1 },
    articles: quennivarArticles,
  }),
  // The showcase ids tie this entry together: showcaseMenus, showcases, the payment groups and the
  // banners below all refer to them, so a renamed id has to change in each place.
  kaltrimo: (brand) => ({
    about: 'Способ заказа задаёт витрина: «Заказ в кафе» или «Предзаказ»',
    showcaseMenus: { 'kaltrimo-preorder': sweetsMenu },
    shopSettings: {
      delivery_type: 'time',
      is_delivery_enabled: false,
      is_individual_delivery_payment: true,
      is_brands_enabled: true,
      brands: [
        { id: 'kaltrimo-cafe', name: 'Кафе', img: null, is_active: true },
        { id: 'kaltrimo-cakes', name: 'Торты на заказ', img: null, is_active: true },
      ],
      showcases: [
        { id: 'kaltrimo-menu', client_organization_brand_id: 'kaltrimo-cafe', city_ids: ['1'] },
        { id: 'kaltrimo-courier', client_organization_brand_id: 'kaltrimo-cakes', city_ids: ['1'] },
        // The last one is what its brand sells.
        { id: 'kaltrimo-preorder', client_organization_brand_id: 'kaltrimo-cakes', city_ids: ['1'] },
      ],
      delivery_payment_groups: [
        kaltrimoGroup('takeaway', 'kaltrimo-menu', 'tverskaya'),
        kaltrimoGroup('preorder', 'kaltrimo-preorder', 'pokrovka'),
      ],
      interval_periods: JSON.stringify([
        {
          id: 1,
          start_period: '2024-01-01T10:00:00',
          end_period: '2024-01-01T18:00:00',
          is_active: true,
          next_period: 1,
          next_day: 1,
        },
      ]),
    },
    appSettings: { product_showcases_type: 200 },
    // Replaces the common blocks, slider and stamps included. Each row's showcase serves as banner
    // id and as tap target, and `as const` keeps the food words literal, as brandPicture needs
    // them to accept them as Food.
    blocks: () => [
      balance(),
      ...(
        [
          ['Заказ в кафе', 'kaltrimo-menu', 'breakfast'],
          ['Торты на заказ', 'kaltrimo-preorder', 'cake'],
          ['Курьером', 'kaltrimo-courier', 'scooter'],
        ] as const
      ).map(([title, showcase, food]) =>
        banner(
          showcase,
          brandPicture(brand, 'banner', [1242, 520], { title }, food),
          { action: 'shop', showcase },
          {
            size: [1242, 520],
          },
        ),
      ),
    ],
  }),
  ambrisov: () => ({
    about: 'Доставка в аудитории: место выбирают из списков кассы',
    shopSettings: { is_iiko_integration: true },
  }),
  dorrisk: () => ({
    about: 'Интервалы доставки приходят с сервера',
    shopSettings: { delivery_type: 'interval' },
  }),
  // The first section of the restaurant menu is copied under the id vaskelineShopCategory, and the
  // rest follows unchanged; the shared menu itself is not touched. The side menu opens the
  // category that holds the top tiles of vaskelineArticles.
  vaskeline: () => ({
    about: 'Винный бар: спрашивает возраст; меню из картинок',
    texts: { 'group.title': 'Клуб' },
    articles: vaskelineArticles,
    sideMenu: withTiles(vaskelineBonusContent.idMenu),
    menu: [{ ...restaurantMenu[0], id: vaskelineShopCategory }, ...restaurantMenu.slice(1)],
  }),
  // Gives no about, so the general sentence from clientOrganization stays.
  tremaldo: () => ({ articles: tremaldoArticles, sideMenu: withTiles(tremaldoBonusContent.idMenu) }),
  bastiloy: () => ({ about: 'Печати на баннере и напоминание о чеках' }),
  tobrek: () => ({ about: 'Сеть из трёхсот магазинов', venues: manyVenues(300) }),
  brenlowe: () => ({ about: 'Не принимает отзывы', shopSettings: { is_feedback_disabled: true } }),
  osterlane: () => ({ about: 'Принимает оценки без слов', appSettings: { is_feedback_text_enable: false } }),
  gantermolo: () => ({ about: 'Свой профиль, печати по кофейням' }),
  // Shares the app value with ribellonPyrelle below; region tells the two apart.
  ribellon: () => ({
    about:
      'Два региона: спрашивает страну при первом запуске. Только самовывоз: меню начинается с выбора кафе',
    app: 'ribellon',
    region: 'Россия',
    shopSettings: {
      is_delivery_enabled: false,
      is_preorder_enabled: false,
      is_address_on_first_step: true,
    },
  }),
  ribellonPyrelle: () => ({
    about: 'Два региона: спрашивает страну при первом запуске',
    app: 'ribellon',
    region: 'Казахстан',
    countryCode: 'KZ',
  }),
};

function brandOf(client: ClientName, place: number): Brand {
  const [accent, header, page, surface, text, from, to] = palettes[place % palettes.length];
  // Darkness is read from equal header and page, not from brightness. The third palette thus gets
  // dark words on its yellow accent and white ones on the header. The second is light, but its
  // header equals its accent, so its header words are white too; otherwise they take the text
  // colour.
  const onDark = page === header;
  // The blank goes in before each capital first, then the first letter is raised: ribellonPyrelle
  // becomes "Ribellon Pyrelle". The other order would put a blank in front of the name.
  const name = client.replace(/([A-Z])/g, ' $1').replace(/^./, (letter) => letter.toUpperCase());
  return {
    name,
    slogan: 'Вкусно каждый день',
    accent,
    onAccent: onDark ? '#17131f' : '#ffffff',
    header,
    onHeader: onDark || header === accent ? '#ffffff' : text,
    page,
    surface,
    text,
    picture: [from, to],
    foods: signs[client] ?? tables[place % tables.length],
  };
}

/**
 * The order of the spreads matters: what special returns comes last and replaces whole fields,
 * without merging their contents. A client with blocks of its own loses the ones built here, and
 * one with its own about loses the general sentence.
 */
function clientOrganization(client: ClientName, place: number, id: string): DemoOrganization {
  const brand = brandOf(client, place);
  return demoOrganization({
    id,
    about: 'Карта лояльности этого бренда',
    brand,
    client,
    // Every other card reaches the edges, the header's too.
    style: place % 2 ? { blockBalanceHorizontalMargin: 0, blockBalanceVerticalMargin: 0 } : {},
    ...(knownGroups[client] ? { groups: knownGroups[client] } : {}),
    // Built from the call, since stamps depend on the buyer: null without one, while a buyer's
    // zero stays zero. Place 0 has both card options on, place 2 only the detailed balance, place
    // 3 only the payment code. At most three dishes become slides because titles and params have
    // three entries each. The second slide has its colours swapped, as its dish stands at index 1
    // in brand.foods. The venue list must not be empty.
    blocks: ({ session, organization }) => [
      balance({ balance_detailed: place % 2 === 0, balance_card_payment_code: place % 3 === 0 }),
      slider(
        'news',
        brand.foods.slice(0, 3).map((food, i) => ({
          file: brandPicture(
            brand,
            'banner',
            [1242, 621],
            { title: ['Новинка недели', 'Двойные бонусы', 'Обед за 390 ₽'][i] },
            food,
          ),
          tap: { action: 'content_item', param: ['story', 'program', 'stamps'][i] },
        })),
      ),
      stamps('gift', 6, session.buyer?.stamps ?? null, organization.venues[0].name, {
        logo: 'star',
        title: 'Шестая покупка в подарок',
        rules: 'Печать за каждую покупку.',
        tap: { action: 'content_item', param: 'stamps' },
      }),
    ],
    ...special[client]?.(brand),
  });
}

/** Every client with a loyalty card or rules of its own. */
export const clientOrganizations: DemoOrganization[] = (Object.keys(organizationIds) as ClientName[]).flatMap(
  (client, place) => organizationIds[client].map((id) => clientOrganization(client, place, id)),
);
