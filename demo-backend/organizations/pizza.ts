/*
 * Describes a pizzeria whose rules differ from café to café, and hands them to demoOrganization as
 * one seed. The payment groups point at venues by id, and those ids come from two places: the
 * usual chain and the café added here. A seed's venues replace the default list, so usualVenues
 * has to be spread in again, or 'tverskaya' and the others would name cafés that this organisation
 * lacks.
 */
import { pizzaMenu } from '../menu/menus.ts';
import { VLADIVOSTOK } from '../town/cities.ts';
import { balance, banner, slider } from './blocks.ts';
import { type Brand, brandPicture } from './brand.ts';
import { demoOrganization } from './organization.ts';
import { usualVenues } from './venues.ts';

/**
 * The slogan also stands in for a venue without `about`: 'kremlevskaya' has none, so salePoint and
 * ownPage print this line instead.
 */
const brand: Brand = {
  name: 'Пицца Ура',
  slogan: 'Тесто стоит трое суток, вы — ни минуты',
  accent: '#d8262c',
  onAccent: '#ffffff',
  header: '#ffffff',
  onHeader: '#2a1414',
  page: '#fff6f1',
  surface: '#ffffff',
  text: '#2a1414',
  picture: ['#ff7a45', '#c8161f'],
  foods: ['pizza', 'salad', 'icecream', 'lemonade'],
};

/**
 * Spread last into appSettings, so a key added here would win over the same key written there, and
 * over the shared defaults.
 */
const everythingRequired = {
  form_surname_required: true,
  form_birth_date_required: true,
  form_email_required: true,
  form_gender_required: true,
  form_city_required: true,
  form_children_default_display: true,
};

/**
 * Payment rules by café, not the loyalty groups, which keep their defaults here. In each group the
 * order types set to true are the ones with an entry in `condition`: delivery from 'pokrovka'
 * takes only card_online, while takeaway from 'arbat' takes cash or card_offline. An id has to
 * match a venue's exactly; 'patriki', 'airport' and 'kremlevskaya' are in neither group.
 */
const groups = [
  {
    delivery: true,
    takeaway: true,
    preorder: false,
    in_institution: true,
    sale_point_ids: ['tverskaya', 'pokrovka', 'vladivostok'],
    condition: {
      delivery: { cash: false, card_online: true, card_offline: false },
      takeaway: { cash: true, card_online: true, card_offline: true },
      in_institution: { cash: true, card_online: false, card_offline: true },
    },
  },
  {
    delivery: false,
    takeaway: true,
    preorder: true,
    in_institution: false,
    // A map in place of a list, as some shops send it.
    sale_point_ids: { 0: 'arbat', 1: 'bauman' },
    condition: {
      takeaway: { cash: true, card_online: false, card_offline: true },
      preorder: { cash: false, card_online: true, card_offline: false },
    },
  },
];

/** Its catalogue is the main page; what can be ordered, where it is delivered and how it is paid depends on the café. */
export const pizza = demoOrganization({
  id: '0c5d7c1e-4b1f-4f0a-9a63-5a1f0a7e1a04',
  about: 'Пиццерия: вместо главной — меню, у каждого кафе свои зоны и способы оплаты',
  brand,
  menu: pizzaMenu,
  paysIn: 'widget',
  appSettings: {
    main_page_type: 2,
    menu_type: 1,
    menu_view: 2,
    add_address_type: 3,
    ...everythingRequired,
  },
  login: { smart_captcha_enabled: true },
  texts: {
    'shop.order.sendButton.before.text': 'Нажимая кнопку, вы соглашаетесь с <b>правилами доставки</b>',
  },
  shopSettings: {
    is_individual_delivery_payment: true,
    // The till itself decides how many bonuses an order is paid with: as many as it can.
    allow_change_write_off_bonus_amount: false,
    is_salepoint_autodetecting: true,
    delivery_payment_groups: groups,
  },
  venues: [
    ...usualVenues,
    {
      id: 'vladivostok',
      name: 'Кафе у моря',
      street: 'Набережный проспект, 203',
      cityId: VLADIVOSTOK,
      hours: '10:00-23:00',
      zone: 10,
      about: 'Здесь уже завтра, когда в Москве ещё вечер',
    },
  ],
  // Needs nothing from the call. Each picture size is given twice, to brandPicture and to the
  // block that shows it, so change both together. The seed has no articles, so 'stamps' and
  // 'story' have to come from the usual ones.
  blocks: () => [
    balance(),
    slider(
      'offers',
      [
        {
          file: brandPicture(
            brand,
            'banner',
            [1242, 500],
            { title: 'Третья пицца за 1 ₽', text: 'По вторникам' },
            'pizza',
          ),
          tap: { action: 'content_item', param: 'stamps' },
        },
        {
          file: brandPicture(
            brand,
            'banner',
            [1242, 500],
            { title: 'Мороженое к обеду', text: 'До 16:00' },
            'icecream',
          ),
          tap: { action: 'content_item', param: 'story' },
        },
      ],
      { image: [1242, 500], options: { show_slider_mode: 'all' } },
    ),
    banner(
      'delivery',
      brandPicture(brand, 'banner', [1242, 640], { title: '30 минут — и на столе' }, 'scooter'),
      { action: 'catalog' },
      { size: [1242, 640] },
    ),
  ],
});
