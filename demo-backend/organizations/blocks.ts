import { drawingsOf } from '../menu/dish.ts';
import { hits } from '../menu/menus.ts';
import { dishPicture } from './brand.ts';
import type { DemoOrganization } from './organization.ts';

/** One block of the main page as the backend sends it; the fields depend on its type. */
export interface Block {
  type: 'balance' | 'image_with_buttons' | 'slider' | 'text' | 'shtamps' | 'block_with_buttons' | 'widget';
  id: string;
  [field: string]: unknown;
}

/** What a tap leads to: an action code of the app with its parameter. */
export interface Tap {
  action: string;
  param?: string;
  showcase?: string;
}

const style = {
  marginVertical: 12,
  marginHorizontal: 16,
  borderWidthVertical: 0,
  borderWidthHorizontal: 0,
  borderColor: 'transparent',
  customCss: '',
};

/** The words on a picture, for those who cannot see it. They stand in its address. */
function wordsOn(picture: string): string {
  const { searchParams } = new URL(picture, 'http://demo');
  return [searchParams.get('title'), searchParams.get('text')].filter(Boolean).join(' — ');
}

export function balance(params: Record<string, unknown> = {}): Block {
  return {
    type: 'balance',
    id: 'balance',
    title: '',
    style,
    params: {
      balance_detailed: false,
      balance_generate_code: true,
      balance_card_payment_code: false,
      ...params,
    },
  };
}

export function slider(
  id: string,
  slides: { file: string; tap: Tap; name?: string; price?: number }[],
  { image = [1242, 621], options = {}, more = {} }: SliderLook = {},
): Block {
  return {
    type: 'slider',
    id,
    title: '',
    element_code: `main_${id}`,
    style,
    image_param: { width: image[0], height: image[1] },
    slider_options: {
      autoplay: true,
      loop: true,
      pager: true,
      free_mode: false,
      space_between: '0',
      slides_per_view: '1',
      show_slide_name: false,
      show_slider_mode: 'main',
      ...options,
    },
    slider_content: slides.map(({ file, tap, name = wordsOn(file), price }, i) => ({
      file,
      name,
      title: name,
      action_code: tap.action,
      action_params: tap.param ?? '',
      upper_block_product_showcase_id: tap.showcase ?? '',
      element_code: `main_${id}_${i + 1}`,
      image_width: image[0],
      image_height: image[1],
      ...(price === undefined ? {} : { price }),
    })),
    ...more,
  };
}

/** What the till suggests to add to an order. */
export function suggestions(id: string, { menu, brand }: DemoOrganization): Block {
  return slider(id, [], {
    options: {
      autoplay: false,
      loop: false,
      pager: false,
      slides_per_view: '2',
      slides_offset: '20',
      space_between: '12',
    },
    more: {
      cashbox_products: hits(menu).map((dish) => ({
        id: dish.id,
        name: dish.name,
        price: dish.price,
        images_url: [dishPicture(brand, drawingsOf(dish)[0])],
        element_code: `main_${id}_${dish.id}`,
      })),
    },
  });
}

interface SliderLook {
  image?: [number, number];
  options?: Record<string, unknown>;
  more?: Record<string, unknown>;
}

type Button = Tap & { title: string };

/** What a row of buttons takes of a banner 1242 pixels wide. */
export const BUTTON_ROOM = 190;

/** A banner with up to four half-width buttons; `wide` is the one over the whole width below them. */
export function banner(
  id: string,
  image: string,
  tap: Tap | null,
  { buttons = [], wide, size = [1242, 700], look = {} }: BannerLook = {},
): Block {
  const button = ({ title, action, param, showcase }: Button, i: number) => ({
    title,
    action,
    action_param: param ?? '',
    product_showcase_id: showcase ?? '',
    element_code: `main_${id}_button_${i}`,
  });
  return {
    type: 'image_with_buttons',
    id,
    title: wordsOn(image),
    element_code: `main_${id}`,
    image,
    image_param: { width: size[0], height: size[1] },
    action: tap?.action ?? '',
    action_param: tap?.param ?? '',
    product_showcase_id: tap?.showcase ?? '',
    ...(wide ? { button0: button(wide, 0) } : {}),
    // Two buttons stand in the lower row, as near to the edge as a wide one would.
    ...Object.fromEntries(
      buttons.map((entry, i) => {
        const place = buttons.length > 2 ? i + 1 : i + 3;
        return [`button${place}`, button(entry, place)];
      }),
    ),
    style: {
      ...style,
      buttonHeight: 44,
      buttonInnerSpacing: 8,
      buttonOuterSpacing: 12,
      buttonBackgroundColor: '#ffffff',
      buttonTextColor: '#1d1d1f',
      buttonOpacity: 0.95,
      ...look,
    },
  };
}

interface BannerLook {
  buttons?: Button[];
  wide?: Button;
  size?: [number, number];
  look?: Record<string, unknown>;
}

export function text(id: string, html: string, tap?: Tap): Block {
  return {
    type: 'text',
    id,
    title: '',
    // The app keeps five pixels around the words, which are to begin where the pictures do.
    style: { ...style, marginHorizontal: 11 },
    text_content: {
      text: html,
      action_code: tap?.action ?? '',
      action_params: tap?.param ?? '',
      upper_block_product_showcase_id: tap?.showcase ?? '',
      element_code: `main_${id}`,
    },
  };
}

interface StampLook {
  /** Names of the app's stamp drawings. */
  logo: string;
  gift?: string;
  title: string;
  rules: string;
  tap?: Tap;
  hidden?: boolean;
}

const stampOptions = ({ logo, gift, title, rules, tap }: StampLook) => ({
  logo,
  surprise_logo: gift ?? 'surprise1',
  iconSize: 'medium',
  promotion_title: title,
  promotion_description: rules,
  link: tap?.action ?? '',
  link_params: tap?.param ?? '',
});

/** Purchases that are counted up to a gift; the gift itself is the last of the cycle. */
export function stamps(
  id: string,
  cycle: number,
  collected: number | null,
  salePoint: string,
  look: StampLook,
): Block {
  return {
    type: 'shtamps',
    id,
    title: 'Ваши подарки',
    element_code: `main_${id}`,
    style,
    shtamps_options: stampOptions(look),
    counter: { id, max_value: cycle },
    counter_value: collected === null ? [] : [{ value: collected % cycle, sale_point_name: salePoint }],
    hide_block_on_main: look.hidden ?? false,
  };
}

/** Paid in advance and used up visit by visit. */
export function subscription(
  id: string,
  visits: number,
  left: number,
  expiresAt: Date,
  look: StampLook,
): Block {
  return {
    type: 'shtamps',
    id,
    title: 'Абонементы',
    element_code: `main_${id}`,
    style,
    shtamps_options: stampOptions(look),
    subscription: { id, init_value: visits, constraint_sale_point: false },
    subscription_value: [{ value: left, expire_at: expiresAt.toISOString(), sale_point_name: '' }],
    hide_block_on_main: look.hidden ?? false,
  };
}

export function widget(id: string, hash: string): Block {
  return { type: 'widget', id, title: '', style, widget_hash: hash };
}

/** Picture buttons side by side. */
export function buttonRow(id: string, buttons: { file: string; tap: Tap }[], image: [number, number]): Block {
  return {
    type: 'block_with_buttons',
    id,
    title: buttons.map(({ file }) => wordsOn(file)).join(', '),
    style: { ...style, buttonBackgroundColor: '#000000' },
    image_param: { width: image[0], height: image[1] },
    block_options: true,
    block_content: buttons.map(({ file, tap }, i) => ({
      file,
      action_code: tap.action,
      action_params: tap.param ?? '',
      upper_block_product_showcase_id: tap.showcase ?? '',
      element_code: `main_${id}_${i + 1}`,
    })),
  };
}
