/*
 * Defines one café as a single record: colours, settings, venues, articles and the blocks of its
 * main page. Settings and articles are put together once, at load, while blocks is a function that
 * reads the city, the buyer and the clock from the call it is given. The parts refer to each other
 * by plain strings: slides, stamps, the story text and a side menu entry name article ids, and the
 * order buttons name the showcase coffee-menu. Renaming one of these means following it through
 * the whole record.
 */
import type { Call } from '../operation.ts';
import { cafeMenu } from '../menu/menus.ts';
import {
  BUTTON_ROOM,
  balance,
  banner,
  buttonRow,
  slider,
  stamps,
  subscription,
  suggestions,
  text,
  widget,
} from './blocks.ts';
import { type Brand, brandPicture } from './brand.ts';
import { defaultBottomMenu, defaultSideMenu } from './menus.ts';
import { demoOrganization } from './organization.ts';
import { paths } from '../paths.ts';
import { everythingToTap, usualVenues } from './venues.ts';
import { KAZAN, MOSCOW } from '../town/cities.ts';

/**
 * The order of foods carries meaning. The first dish is the sign that brandLogo draws, and
 * brandPicture runs the two picture colours forwards for a dish at an even index and backwards at
 * an odd one: latte at 0 goes from the lighter to the darker, croissant at 1 the other way. A dish
 * outside the list, such as the gift on the third quick button, has index -1 and gets the swapped
 * colours as well. Moving a dish can therefore change the ground of its pictures.
 */
const brand: Brand = {
  name: 'Тёплая кружка',
  slogan: 'Кофе, ради которого встают пораньше',
  accent: '#a8451f',
  onAccent: '#ffffff',
  header: '#fffaf4',
  onHeader: '#33211a',
  page: '#fbf3ea',
  surface: '#ffffff',
  text: '#33211a',
  picture: ['#c8703c', '#7a3b1e'],
  foods: ['latte', 'croissant', 'cappuccino', 'cake', 'breakfast', 'donut'],
};

/**
 * Thirty days of 24 hours, 2,592,000,000 milliseconds, not a calendar month: counted from 1 March
 * it ends on 31 March, from 1 April on 1 May.
 */
const MONTH_MS = 30 * 24 * 3_600_000;

/**
 * Makes the two blocks that depend on who is asking; blocks spreads them in between the slider and
 * the quick buttons. Without a buyer the stamps are null but the visits left are 0, and `??` keeps
 * a buyer's own zero as it is. The end of the lunches is counted from world.now() on each call, so
 * it moves along with that clock and is not stored with the buyer. The stamp card bears the name
 * of the first venue, so the organization needs at least one.
 */
function loyaltyBlocks({ session, organization, world }: Call) {
  const { buyer } = session;
  return [
    stamps('sixth-cup', 6, buyer?.stamps ?? null, organization.venues[0].name, {
      logo: 'coffee-cup',
      gift: 'surprise1',
      title: 'Шестой кофе в подарок',
      rules: 'Печать за каждый напиток.\nШестая кружка — от нас.',
      tap: { action: 'content_item', param: 'stamps' },
    }),
    subscription('lunches', 10, buyer?.visitsLeft ?? 0, new Date(world.now() + MONTH_MS), {
      logo: 'lunch',
      title: 'Десять обедов',
      rules: 'Обед по будням с 12 до 16. Один визит — один обед.',
    }),
  ];
}

/** A light café with everything switched on: the organisation to start with. */
export const coffee = demoOrganization({
  id: '0c5d7c1e-4b1f-4f0a-9a63-5a1f0a7e1a01',
  about: 'Кофейня: доставка, самовывоз, предзаказ ко времени, печати и абонемент',
  brand,
  menu: cafeMenu,
  login: { login_vk_enabled: true },
  appSettings: { menu_type: 1, add_address_type: 2 },
  sideMenu: [
    ...defaultSideMenu,
    {
      title: 'Экскурсия в обжарочную',
      action: 'content_item',
      action_param: 'roastery',
      icon: 'food_coffee',
      city: MOSCOW,
    },
  ],
  bottomMenu: defaultBottomMenu.map((entry) =>
    entry.action === 'ident_code'
      ? {
          ...entry,
          is_unusual_icon: true,
          unusual_img: brandPicture(brand, 'logo', [200, 200], {}, 'cappuccino'),
          unusual_border_width: 3,
          unusual_border_color: brand.surface,
          unusual_border_radius: 28,
        }
      : entry,
  ),
  shopSettings: {
    cities: { 1: 'Москва', 2: 'Казань' },
    is_multi_cities_enabled: true,
    show_institution_name_in_slider: true,
    showcases: [
      {
        id: 'coffee-menu',
        client_organization_brand_id: null,
        city_ids: ['1', '2'],
        delivery_time_option: 'choice_nearest_or_select',
      },
    ],
  },
  venues: [
    ...usualVenues,
    {
      id: 'window',
      name: 'Кофе с собой',
      // In the same house as another one: no map can be brought close enough to part them.
      street: 'Покровка, 76',
      cityId: MOSCOW,
      hours: '07:00-20:00',
      about: 'Окошко во дворе',
      accepts: { delivery: false, preorder: false },
    },
  ],
  articles: [
    {
      id: 'welcome',
      category: 'news',
      title: 'Дарим 150 бонусов за знакомство',
      foods: ['gift', 'cappuccino', 'croissant'],
      text: '<p>Бонусы появятся на карте сразу, потратить их можно в тот же день.</p>',
      button: { text: 'Забрать подарок', action: 'home_and_reload', script: 'welcome-gift' },
    },
    {
      id: 'arbat',
      category: 'about',
      title: 'Кофейня на Арбате снова открыта',
      foods: ['cappuccino'],
      venue: 'arbat',
      text: `<p>Полгода ремонта позади: двенадцать сортов зерна, длинный стол у окна и хлеб из своей печи.</p>
<p class="schedule">Каждый день с 9 до 21, с 14 до 15 печём хлеб.</p>
${everythingToTap}
<p><button class="close-window">Закрыть</button></p>
<p>Спросить что угодно: <a href="tel:+74950000000">+7 495 000-00-00</a>, <a href="mailto:hello@demo.example">hello@demo.example</a> или <a href="${paths.partner}">на сайте</a>.</p>`,
      css: '.element .schedule { padding: 12px 16px; border-radius: 12px; background: rgb(128 128 128 / 16%); }',
    },
    {
      id: 'film',
      category: 'about',
      title: 'Как мы жарим зерно',
      isTitleHidden: true,
      foods: ['cappuccino'],
      video:
        '<iframe width="560" height="315" src="https://www.youtube.com/embed/M7lc1UVf-VE" allowfullscreen></iframe>',
      text: '<h2>Как мы жарим зерно</h2><p>Три минуты у барабана с нашим обжарщиком.</p>',
    },
    {
      id: 'breakfast',
      category: 'news',
      title: 'Завтрак с капучино за 390 ₽',
      foods: ['breakfast'],
      text: '<p>Яичница с беконом, тост и большой капучино — каждый день до полудня.</p>',
      button: { text: 'К меню', action: 'catalog' },
    },
    {
      id: 'croissant',
      category: 'news',
      title: 'Круассан в подарок',
      foods: ['croissant'],
      text: '<p>Возьмите большой кофе с 8 до 10 утра — круассан за наш счёт.</p>',
      button: { text: 'Ближайшее кафе', action: 'sale_point_map' },
    },
    {
      id: 'roastery',
      category: 'news',
      title: 'Наша обжарочная',
      foods: ['cappuccino'],
      text: '<p>Зерно жарим по вторникам маленькими партиями. Приходите в гости: экскурсия по субботам в полдень.</p>',
    },
  ],
  // Runs for each call, and the order of the array is the order of the blocks. A slide for Kazan
  // comes first when city_id equals KAZAN; with another city or none, the spread of an empty array
  // adds nothing and three slides remain. Sizes of the single banners are written twice, once for
  // the picture and once for the block, and have to be changed together: 1242 by 760 for the order
  // banner, 1242 by 420 for the quiz. The order picture also passes BUTTON_ROOM as covered,
  // because two buttons belong to that banner.
  blocks: (call) => [
    balance({ balance_detailed: true, balance_card_payment_code: true }),
    slider('news', [
      ...(call.body.optionalText('city_id') === KAZAN
        ? [
            {
              file: brandPicture(
                brand,
                'banner',
                [1242, 621],
                { title: 'Исәнмесез, Казань!', text: 'Второе кафе — на Кремлёвской' },
                'cake',
              ),
              tap: { action: 'sale_point_list' },
            },
          ]
        : []),
      {
        file: brandPicture(
          brand,
          'banner',
          [1242, 621],
          { title: 'Завтрак с капучино за 390 ₽', text: 'До 12:00, каждый день' },
          'breakfast',
        ),
        tap: { action: 'content_item', param: 'breakfast' },
      },
      {
        file: brandPicture(
          brand,
          'banner',
          [1242, 621],
          { title: 'Круассан в подарок', text: 'К любому большому кофе' },
          'croissant',
        ),
        tap: { action: 'content_item', param: 'croissant' },
      },
      {
        file: brandPicture(
          brand,
          'banner',
          [1242, 621],
          { title: 'Пригласите друга', text: 'Вам и ему по 200 бонусов' },
          'cake',
        ),
        tap: { action: 'invite_friend_code' },
      },
    ]),
    ...loyaltyBlocks(call),
    buttonRow(
      'quick',
      [
        {
          file: brandPicture(brand, 'tile', [400, 400], { title: 'Меню' }, 'latte'),
          tap: { action: 'catalog' },
        },
        {
          file: brandPicture(brand, 'tile', [400, 400], { title: 'Кафе рядом' }, 'croissant'),
          tap: { action: 'sale_point_map' },
        },
        {
          file: brandPicture(brand, 'tile', [400, 400], { title: 'Подарки' }, 'gift'),
          tap: { action: 'promocode' },
        },
      ],
      [400, 400],
    ),
    banner(
      'order',
      brandPicture(
        brand,
        'banner',
        [1242, 760],
        { title: 'Закажите заранее', covered: BUTTON_ROOM },
        'cappuccino',
      ),
      { action: 'catalog' },
      {
        size: [1242, 760],
        buttons: [
          { title: 'Доставка', action: 'shop', showcase: 'coffee-menu' },
          { title: 'Самовывоз', action: 'shop', showcase: 'coffee-menu' },
        ],
      },
    ),
    suggestions('menu', call.organization),
    banner(
      'quiz',
      brandPicture(
        brand,
        'banner',
        [1242, 420],
        { title: 'Какой вы кофе?', text: 'Три вопроса — и промокод' },
        'donut',
      ),
      { action: 'tavik_widget', param: 'demo-quiz' },
      { size: [1242, 420] },
    ),
    text(
      'story',
      '<h3>Обжариваем сами</h3><p>Каждый вторник — новая партия зерна из нашей обжарочной на Чистых прудах.</p>',
      { action: 'content_item', param: 'roastery' },
    ),
    widget('feedback', 'demo-feedback'),
  ],
});
