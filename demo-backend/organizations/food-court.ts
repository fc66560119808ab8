/*
 * Defines the food court as one record in which several kitchens share an organization. Each
 * kitchen is a variant of the main brand, used for its tile and banner, and the keys juicy, rolls
 * and sweets link brands, showcases and venues. Venues are dealt to the kitchens in turn by index
 * modulo three, so the fourth belongs to juicy again. The main menu and the two in showcaseMenus
 * supply the dishes.
 */
import { juicyMenu, rollsMenu, sweetsMenu } from '../menu/menus.ts';
import { balance, slider } from './blocks.ts';
import { type Brand, brandPicture } from './brand.ts';
import { demoOrganization } from './organization.ts';
import { KAZAN, MOSCOW } from '../town/cities.ts';
import { usualVenues } from './venues.ts';

const brand: Brand = {
  name: 'Сочно!',
  slogan: 'Шесть кухонь под одной крышей',
  accent: '#7b2ff7',
  onAccent: '#ffffff',
  header: '#7b2ff7',
  onHeader: '#ffffff',
  page: '#fdf7ff',
  surface: '#ffffff',
  text: '#2a1245',
  picture: ['#ff5fa2', '#7b2ff7'],
  foods: ['smoothie', 'rolls', 'donut', 'icecream', 'salad'],
};

/**
 * Only name, picture colours and dishes differ; the other colours come from the main brand, so a
 * change there reaches both kitchens.
 */
const rolls: Brand = { ...brand, name: 'Роллы', picture: ['#1f9e8f', '#0c4a5b'], foods: ['rolls'] };
const sweets: Brand = {
  ...brand,
  name: 'Сладкое',
  picture: ['#ffb347', '#ff5f6d'],
  foods: ['donut', 'cake'],
};

/** Several kitchens in several cities; the main page is a map. */
export const foodCourt = demoOrganization({
  id: '0c5d7c1e-4b1f-4f0a-9a63-5a1f0a7e1a06',
  about: 'Фудкорт: несколько кухонь и городов, главная страница — карта',
  brand,
  menu: juicyMenu,
  oneClickOrderTypes: [10],
  showcaseMenus: { 'rolls-menu': rollsMenu, 'sweets-menu': sweetsMenu },
  appSettings: { main_page_type: 3, product_showcases_type: 200, menu_type: 2 },
  shopSettings: {
    // Each kitchen wants its money before it begins, also from guests at a table.
    is_add_order_allow: false,
    is_brands_enabled: true,
    is_multi_cities_enabled: true,
    brand_image_format: 'square_two_per_row',
    cities: { [MOSCOW]: 'Москва', [KAZAN]: 'Казань' },
    brands: [
      ...Object.entries({ juicy: brand, rolls, sweets }).map(([id, kitchen]) => ({
        id,
        name: kitchen.name,
        img: brandPicture(kitchen, 'tile', [600, 600], { title: kitchen.name }),
        is_active: true,
      })),
      { id: 'closed', img: null, is_active: false },
    ],
    showcases: [
      { id: 'juicy-menu', client_organization_brand_id: 'juicy', city_ids: [MOSCOW, KAZAN] },
      { id: 'rolls-menu', client_organization_brand_id: 'rolls', city_ids: [MOSCOW] },
      { id: 'sweets-menu', client_organization_brand_id: 'sweets', city_ids: [KAZAN] },
    ].map((showcase) => ({ ...showcase, delivery_time_option: 'choice_nearest_or_select' })),
  },
  venues: usualVenues.map((venue, i) => ({ ...venue, brandId: ['juicy', 'rolls', 'sweets'][i % 3] })),
  // Takes nothing from the call, so the blocks are the same for everyone. Each slide is drawn in
  // its own kitchen's colours, and its tap names a showcase id from shopSettings, which must stay
  // in step.
  blocks: () => [
    balance(),
    slider('kitchens', [
      {
        file: brandPicture(brand, 'banner', [1242, 621], { title: 'Два смузи по цене одного' }, 'smoothie'),
        tap: { action: 'shop', showcase: 'juicy-menu', param: 'juicy-menu' },
      },
      {
        file: brandPicture(rolls, 'banner', [1242, 621], { title: 'Роллы до полуночи' }, 'rolls'),
        tap: { action: 'shop', showcase: 'rolls-menu', param: 'rolls-menu' },
      },
    ]),
  ],
});
