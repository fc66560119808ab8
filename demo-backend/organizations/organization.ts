import type { Call } from '../operation.ts';
import type { Block } from './blocks.ts';
import { type Brand, brandStyle } from './brand.ts';
import { defaultAppSettings, defaultLogin, defaultTexts } from './defaults.ts';
import { defaultBottomMenu, defaultSideMenu } from './menus.ts';
import { defaultShopSettings } from './shop.ts';

export interface MenuEntry {
  title: string;
  action: string;
  icon: string;
  action_param?: string;
  element_code?: string;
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
  /** Shown on the region page when one app serves several organisations. */
  region: string;
  countryCode: string;
  /** What this organisation is good for when trying the app out. */
  about: string;
  brand: Brand;
  style: Record<string, unknown>;
  texts: Record<string, string>;
  appSettings: Record<string, unknown>;
  shopSettings: Record<string, unknown>;
  /** Texts by nested keys, for an organisation that keeps them with the text service. */
  textTree?: Record<string, unknown>;
  login: LoginSettings;
  sideMenu: MenuEntry[];
  bottomMenu: MenuEntry[];
  /** The main page's blocks, balance card included, as this customer sees them. */
  blocks: (call: Call) => Block[];
}

type Seed = Pick<DemoOrganization, 'id' | 'about' | 'brand' | 'blocks'> &
  Partial<Omit<DemoOrganization, 'login'>> & { login?: Partial<LoginSettings> };

/** An organisation with the shared settings, except for what the seed names. */
export function demoOrganization(seed: Seed): DemoOrganization {
  return {
    region: 'Россия',
    countryCode: 'RU',
    sideMenu: defaultSideMenu,
    bottomMenu: defaultBottomMenu,
    ...seed,
    style: { ...brandStyle(seed.brand), ...seed.style },
    texts: { ...defaultTexts(seed.brand.name), ...seed.texts },
    appSettings: { ...defaultAppSettings, ...seed.appSettings },
    shopSettings: { ...defaultShopSettings, ...seed.shopSettings },
    login: { ...defaultLogin, ...seed.login },
  };
}
