/*
 * Sets up the demo's bakery: its brand, menus, recipes, delivery periods and main page, handed to
 * `demoOrganization` as one object. The small helpers above that call build the periods and the
 * recipe pictures, and `brand` colours both the recipes and the banners. The menus are derived
 * from the default ones: the cart's place at the bottom goes to the list of bakeries, and the
 * recipes slip in before the last side entry. The main page alone is a function, since its stamps
 * depend on who is asking.
 */
import { bakeryMenu } from '../menu/menus.ts';
import type { Food } from '../pictures/food.ts';
import { BUTTON_ROOM, balance, banner, slider, stamps, text } from './blocks.ts';
import { type Brand, brandPicture } from './brand.ts';
import { noFormFields } from './defaults.ts';
import { defaultBottomMenu, defaultSideMenu } from './menus.ts';
import { demoOrganization } from './organization.ts';

/**
 * Colours need the full `#rrggbb` form, because `deeper` cuts them into pairs of digits: '#2f6f4f'
 * under white words becomes '214e37'. The order of `foods` counts too: the first stands on card
 * backgrounds, and the first three serve as loyalty signs.
 */
const brand: Brand = {
  name: 'Корка',
  slogan: 'Хлеб, который слышно',
  accent: '#2f6f4f',
  onAccent: '#ffffff',
  header: '#2f6f4f',
  onHeader: '#ffffff',
  page: '#f4f6ee',
  surface: '#ffffff',
  text: '#1f3229',
  picture: ['#7fae6a', '#2f6f4f'],
  foods: ['bread', 'croissant', 'soup', 'breakfast', 'cake'],
};

/**
 * Two hours from `from`, so 10 gives 10:00 to 12:00. The hour is not padded and must have two
 * digits, and above 21 the end would leave the day. `next` is the id of the period that follows,
 * and `nextDay` is 1 where that falls on the day after: 16:00 leads back to period 1 of tomorrow.
 */
const period = (id: number, from: number, next: number, nextDay: number) => ({
  id,
  start_period: `2024-01-01T${from}:00:00`,
  end_period: `2024-01-01T${from + 2}:00:00`,
  is_active: true,
  next_period: next,
  next_day: nextDay,
});

/**
 * Gives a picture's address, with the steps as lines of its text. The list of recipes below also
 * holds a null, so its readers must expect either.
 */
const recipe = (title: string, food: Food, steps: string[]) =>
  brandPicture(brand, 'recipe', [1080, 1080], { title, text: steps.join('\n') }, food);

/** Delivers in three fixed periods of the day; takes its texts from the text service. */
export const bakery = demoOrganization({
  id: '0c5d7c1e-4b1f-4f0a-9a63-5a1f0a7e1a02',
  about: 'Пекарня: доставка по трём интервалам, рецепты в приложении',
  brand,
  menu: bakeryMenu,
  style: {
    nextButtonColor: '#24563d',
    catalogSliderTextColor: '#2f6f4f',
    catalogButtonPriceBackgroundColor: '#dbe8cf',
    menuBlockBackgroundColor: '#fffef8',
  },
  appSettings: {
    menu_type: 2,
    menu_view: 2,
    use_kestrune_variables: true,
    common_code_type: 2,
    ...noFormFields,
  },
  signupSettings: { delay_type: 'next_day', is_address_required: false, service_list: null, time_step: null },
  login: { login_email_enabled: false },
  bottomMenu: defaultBottomMenu.map((entry) =>
    entry.action === 'cart' ? { title: 'Пекарни', action: 'sale_point_list', icon: 'placeholder' } : entry,
  ),
  sideMenu: [
    ...defaultSideMenu.slice(0, -1),
    { title: 'Мои рецепты', action: 'kiosk_recipes', icon: 'cook_1' },
    ...defaultSideMenu.slice(-1),
  ],
  opensNetworksOutside: true,
  recipes: [
    recipe('Гренки из вчерашнего хлеба', 'bread', [
      'Нарежьте хлеб ломтями в палец',
      'Окуните в яйцо с молоком и солью',
      'Жарьте на масле по две минуты',
    ]),
    null,
    recipe('Суп из тыквы с сухарями', 'soup', [
      'Запеките тыкву с луком 40 минут',
      'Взбейте с горячим бульоном',
      'Посыпьте сухарями из корочек',
    ]),
    recipe('Круассан с яйцом и зеленью', 'croissant', [
      'Разрежьте и подсушите круассан',
      'Сварите яйцо пашот: три минуты',
      'Добавьте зелень и каплю масла',
    ]),
  ],
  shopSettings: {
    // Its cart suggests what the till names, not what a machine has learned.
    is_ai_recommendations_cart_enabled: false,
    delivery_type: 'interval',
    interval_periods: JSON.stringify([period(1, 10, 2, 0), period(2, 12, 3, 0), period(3, 16, 1, 1)]),
    is_preorder_enabled: false,
  },
  // Without a buyer the stamps are null and the counter stays empty; otherwise they are counted
  // modulo 10, so 13 show as 3 and 10 as 0. The stamps also need a first venue for its name.
  // Picture sizes are given twice, to the drawing and to the block, and should agree: the slides
  // match the slider's default of 1242 by 621. `covered` tells the drawing how much the button
  // takes up.
  blocks: ({ session, organization }) => [
    balance({ balance_generate_code: true }),
    slider('news', [
      {
        file: brandPicture(
          brand,
          'banner',
          [1242, 621],
          { title: 'Горячий хлеб в 8:00 и 17:00', text: 'Приходите к печи' },
          'bread',
        ),
        tap: { action: 'content_item', param: 'story' },
      },
      {
        file: brandPicture(
          brand,
          'banner',
          [1242, 621],
          { title: 'Суп дня и булочка', text: '330 ₽ до 16:00' },
          'soup',
        ),
        tap: { action: 'catalog' },
      },
    ]),
    stamps('tenth-loaf', 10, session.buyer?.stamps ?? null, organization.venues[0].name, {
      logo: 'bread',
      title: 'Десятая буханка в подарок',
      rules: 'Печать за каждый хлеб.',
    }),
    banner(
      'delivery',
      brandPicture(
        brand,
        'banner',
        [1242, 640],
        { title: 'Утренняя доставка', covered: BUTTON_ROOM },
        'scooter',
      ),
      { action: 'catalog' },
      { size: [1242, 640], wide: { title: 'Заказать', action: 'shop' } },
    ),
    text('flour', '<p><b>Мука с одной мельницы.</b> Закваске двенадцать лет.</p>', {
      action: 'content_item',
      param: 'story',
    }),
  ],
});
