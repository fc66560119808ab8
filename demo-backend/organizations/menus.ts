/*
 * Supplies the navigation of organisations whose seed names none. demoOrganization puts both lists
 * before the seed's own fields, so a seed's menu replaces the whole list and is not merged with
 * it. Organisations without their own share these very arrays, and changing one in place would
 * change it for all of them. The import must stay type-only, because organization.ts imports this
 * module's values.
 */
import type { MenuEntry } from './organization.ts';

/**
 * 'Карта' here is the customer's card, opened by ident_code, not a map. Unlike the side menu, each
 * entry carries an element_code.
 */
export const defaultBottomMenu: MenuEntry[] = [
  { title: 'Главная', action: 'home', icon: 'home_new', element_code: 'bottom_home' },
  { title: 'Меню', action: 'shop', icon: 'catalogue', element_code: 'bottom_catalog' },
  { title: 'Карта', action: 'ident_code', icon: 'qr_1', element_code: 'bottom_code' },
  { title: 'Корзина', action: 'cart', icon: 'cart', element_code: 'bottom_cart' },
  { title: 'Профиль', action: 'profile', icon: 'profile', element_code: 'bottom_profile' },
];

/**
 * The action_param 'news' is an article category, the same word that the grill's articles carry.
 */
export const defaultSideMenu: MenuEntry[] = [
  { title: 'Главная', action: 'home', icon: 'home_new' },
  { title: 'Меню и заказ', action: 'catalog', icon: 'catalogue' },
  { title: 'Наши кафе', action: 'sale_point_list', icon: 'placeholder' },
  { title: 'Мои покупки', action: 'purchase_history', icon: 'history' },
  { title: 'Сообщения', action: 'messages', icon: 'message' },
  { title: 'Акции и новости', action: 'content_category', action_param: 'news', icon: 'percent' },
  { title: 'Партнёры', action: 'cross', icon: 'www' },
  { title: 'Промокод', action: 'promocode', icon: 'promokod' },
  { title: 'Подарить бонусы', action: 'present_bonus', icon: 'bonus_gift' },
  { title: 'Пригласить друга', action: 'invite_friend_code', icon: 'friend' },
  { title: 'Бонусы за соцсети', action: 'social_earn_bonus', icon: 'social_like' },
  { title: 'Мы в соцсетях', action: 'social_list', icon: 'social' },
  { title: 'Оставить отзыв', action: 'feedback', icon: 'write_note' },
  { title: 'Забронировать стол', action: 'signup', icon: 'date' },
  { title: 'Я за столиком', action: 'register_desk', icon: 'dinner' },
  { title: 'Профиль', action: 'profile', icon: 'profile' },
];
