/*
 * Configures one demo organisation as a seed that demoOrganization completes when the module
 * loads. Settings, login and style are laid over the shared defaults key by key, and the two
 * articles go in front of the usual ones, but venues, groups and menu replace theirs entirely.
 * Several parts refer to each other by plain string ids, so a rename has to reach both ends: the
 * showcase names its delivery service 'courier', the main page's button names the showcase
 * 'grill-menu', and the slides name the articles.
 */
import { grillMenu } from '../menu/menus.ts';
import { BUTTON_ROOM, balance, banner, slider, suggestions, text } from './blocks.ts';
import { type Brand, brandPicture } from './brand.ts';
import { demoOrganization } from './organization.ts';
import { MOSCOW, YEKATERINBURG } from '../town/cities.ts';

/**
 * One object feeds both the seed, from which style, texts and the usual articles are derived, and
 * the pictures and button colours below, so a colour changed here changes in all of them. `foods`
 * must not be empty: ownPage takes the length of a venue's id modulo its length, so 'grill-moscow'
 * gives 12 % 5 = 2, while an empty list would give NaN.
 */
const brand: Brand = {
  name: 'Уголь',
  slogan: 'Огонь, мясо, дым',
  accent: '#ff6a2b',
  onAccent: '#1a0d06',
  header: '#141416',
  onHeader: '#f5f2ee',
  page: '#141416',
  surface: '#212125',
  text: '#f5f2ee',
  picture: ['#4a2418', '#141013'],
  foods: ['steak', 'burger', 'salad', 'soup', 'lemonade'],
};

/** A dark grill house in two time zones; an outside courier service prices and carries its deliveries. */
export const grill = demoOrganization({
  id: '0c5d7c1e-4b1f-4f0a-9a63-5a1f0a7e1a03',
  about: 'Гриль-бар в двух часовых поясах, доставляет курьерская служба',
  brand,
  menu: grillMenu,
  style: { customCss: '.card { border: 1px solid rgb(255 255 255 / 8%); }' },
  // Nobody fills in a form at a grill: a code is enough to become a guest.
  appSettings: { show_registration_profile: false },
  login: { login_email_enabled: false, login_vk_enabled: true },
  signupSettings: { is_address_required: false, time_from: '20:00', time_till: '02:00' },
  groups: ['5% Искра', '7% Пламя', '12% Уголь'],
  statusWords: {
    header_text: '<h3>Чем жарче, тем выгоднее</h3><p>Статус растёт с каждым ужином.</p>',
    chain_image_url: brandPicture(brand, 'banner', [780, 400], { title: '5 · 7 · 12 %' }),
    additional_info_text: '<p class="small">Статус пересчитывается сразу после оплаты.</p>',
    additional_info_custom_css: '.small { font-size: 13px }',
  },
  shopSettings: {
    is_inverted_materials_list: true,
    is_salepoint_autodetecting: true,
    is_iiko_integration: true,
    cities: { [MOSCOW]: 'Москва', [YEKATERINBURG]: 'Екатеринбург' },
    showcases: [
      {
        id: 'grill-menu',
        client_organization_brand_id: null,
        city_ids: [MOSCOW, YEKATERINBURG],
        delivery_time_option: 'nearest',
        delivery_calculation_services_id: 'courier',
      },
    ],
    delivery_calculation_services: [{ id: 'courier', type: 2 }],
  },
  venues: [
    {
      id: 'grill-moscow',
      name: 'Уголь на Цветном',
      street: 'Цветной бульвар, 104',
      cityId: MOSCOW,
      hours: '12:00-00:00',
      about: 'Открытая кухня, посадка у печи',
    },
    {
      id: 'grill-yekaterinburg',
      name: 'Уголь на Плотинке',
      street: 'проспект Ленина, 257',
      cityId: YEKATERINBURG,
      hours: '11:00-23:00',
      zone: 5,
      phone: '73430000000',
    },
  ],
  articles: [
    {
      id: 'steak',
      category: 'news',
      title: 'Стейк дня −30 %',
      foods: ['steak'],
      text: '<p>По будням с 12 до 16. Отруб выбирает шеф.</p>',
      button: { text: 'Забронировать стол', action: 'signup' },
    },
    {
      id: 'burger',
      category: 'news',
      title: 'Бургер «Два дыма»',
      foods: ['burger'],
      text: '<p>Грудинка коптится 14 часов на вишнёвой щепе.</p>',
      button: { text: 'Заказать', action: 'catalog' },
    },
  ],
  // A function of the call, so suggestions receives the organisation being asked for, and these
  // pictures are made at each call, not once at load like chain_image_url. Each slide's `param`
  // repeats an article's id: 'steak' and 'burger' are both listed above. 'story' is not among
  // them, so that link relies on the usual articles which demoOrganization appends. The delivery
  // banner has two targets, the catalogue for itself and the showcase for its button.
  blocks: ({ organization }) => [
    balance(),
    slider('news', [
      {
        file: brandPicture(
          brand,
          'banner',
          [1242, 621],
          { title: 'Стейк дня −30 %', text: 'По будням с 12 до 16' },
          'steak',
        ),
        tap: { action: 'content_item', param: 'steak' },
      },
      {
        file: brandPicture(
          brand,
          'banner',
          [1242, 621],
          { title: 'Бургер «Два дыма»', text: 'Копчёная грудинка и чеддер' },
          'burger',
        ),
        tap: { action: 'content_item', param: 'burger' },
      },
    ]),
    banner(
      'delivery',
      brandPicture(
        brand,
        'banner',
        [1242, 700],
        { title: 'Горячим за 45 минут', covered: BUTTON_ROOM },
        'scooter',
      ),
      { action: 'catalog' },
      {
        wide: { title: 'Заказать доставку', action: 'shop', showcase: 'grill-menu' },
        look: { buttonBackgroundColor: brand.accent, buttonTextColor: brand.onAccent },
      },
    ),
    suggestions('menu', organization),
    text(
      'fire',
      '<p><b>Огонь не гаснет с 2016 года.</b><br>Зажгли от печи в Тбилиси и привезли в Москву.</p>',
      {
        action: 'content_item',
        param: 'story',
      },
    ),
  ],
});
