import type { StatusDataInfo } from '../../src/app/profile/status/status-data-info';
import type { ClientName } from '../../src/app/core/org/organization-ids';
import type { MenuItem } from '../../src/app/state/menus/menu-item';
import type { SignupSettings } from '../../src/app/state/signup-settings/signup-settings';
import type { AppSettingsData } from '../../src/app/state/app-settings/app-settings';
import type { StyleSettings } from '../../src/app/core/style/style-settings';
import type { Call } from '../operation.ts';
import { type Menu, restaurantMenu } from '../menu/menus.ts';
import { type Article, usualArticles } from './articles.ts';
import type { Block } from './blocks.ts';
import { type Brand, brandStyle } from './brand.ts';
import { defaultAppSettings, defaultLogin, defaultSignupSettings, defaultTexts } from './defaults.ts';
import { defaultBottomMenu, defaultSideMenu } from './menus.ts';
import { defaultShopSettings } from './shop.ts';
import type { Venue } from './venue.ts';
import { usualVenues } from './venues.ts';

export interface MenuEntry extends MenuItem {
  /** Shown in this city only. */
  city?: string;
  is_unusual_icon?: boolean;
  unusual_img?: string;
  unusual_border_width?: number;
  unusual_border_color?: string;
  unusual_border_radius?: number;
}

export interface LoginSettings {
  login_phone_enabled: boolean;
  login_email_enabled: boolean;
  login_vk_enabled: boolean;
  smart_captcha_enabled: boolean;
  smart_captcha_site_key: string;
}

/** One client organisation: the whole configuration that the app receives from its backend. */
export interface DemoOrganization {
  id: string;
  /** The client whose card and rules the app shows here. */
  client?: ClientName;
  /** Shown on the region page when one app serves several organisations. */
  region: string;
  countryCode: string;
  /** Organisations of one app share this word; the customer chooses among them at the first start. */
  app: string;
  /** What this organisation is good for when trying the app out. */
  about: string;
  brand: Brand;
  style: Partial<StyleSettings>;
  texts: Record<string, string>;
  appSettings: Partial<AppSettingsData>;
  shopSettings: Record<string, unknown>;
  /** When and what guests can book. */
  signupSettings: Partial<SignupSettings>;
  /** The loyalty ladder from its lowest step up. */
  groups: string[];
  /** What the customer reads in place of the ladder. */
  statusWords?: Partial<Record<keyof StatusDataInfo, string>>;
  venues: Venue[];
  menu: Menu;
  /** Showcases that sell something else than the usual menu, by their ids. */
  showcaseMenus: Record<string, Menu>;
  articles: Article[];
  /** Addresses of the recipe cards' pictures; a card may still lack its own. */
  recipes: (string | null)[];
  /** Its pages in social networks open in the phone's browser, not inside the app. */
  opensNetworksOutside: boolean;
  /** Where customers pay online: on a page of the bank, or in the widget that the host page brings along. */
  paysIn: 'page' | 'widget';
  /** Codes of the order types that only a card which can be charged again may pay. */
  oneClickOrderTypes: number[];
  login: LoginSettings;
  sideMenu: MenuEntry[];
  bottomMenu: MenuEntry[];
  /** The main page's blocks, balance card included, as this customer sees them. */
  blocks: (call: Call) => Block[];
}

/** What an organisation has to name; everything else has a usual value. */
export type Seed = Pick<DemoOrganization, 'id' | 'about' | 'brand' | 'blocks'> &
  Partial<Omit<DemoOrganization, 'login'>> & { login?: Partial<LoginSettings> };

/** An organisation with the shared settings, except for what the seed names. */
export function demoOrganization(seed: Seed): DemoOrganization {
  return {
    app: seed.id,
    region: 'Россия',
    countryCode: 'RU',
    sideMenu: defaultSideMenu,
    bottomMenu: defaultBottomMenu,
    groups: ['3% Гость', '5% Друг', '7% Старый друг', '10% Свой человек'],
    venues: usualVenues,
    menu: restaurantMenu,
    showcaseMenus: {},
    opensNetworksOutside: false,
    paysIn: 'page',
    oneClickOrderTypes: [],
    recipes: [],
    ...seed,
    articles: [...(seed.articles ?? []), ...usualArticles(seed.brand)],
    style: { ...brandStyle(seed.brand), ...seed.style },
    texts: { ...defaultTexts(seed.brand.name), ...seed.texts },
    appSettings: { ...defaultAppSettings, ...seed.appSettings },
    shopSettings: { ...defaultShopSettings, ...seed.shopSettings },
    signupSettings: { ...defaultSignupSettings, ...seed.signupSettings },
    login: { ...defaultLogin, ...seed.login },
  };
}
