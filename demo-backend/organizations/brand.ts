import type { StyleSettings } from '../../src/app/core/style/style-settings';
import type { Food } from '../pictures/food.ts';
import { type PictureKind, type PictureSpec, pictureAddress, widthOfName } from '../pictures/picture.ts';

/** What makes one company look unlike the next: everything it draws and colours comes from here. */
export interface Brand {
  name: string;
  /** One sentence in the company's own voice. */
  slogan: string;
  /** Colour of buttons and marks, and of the words on it. */
  accent: string;
  onAccent: string;
  /** Header and page. */
  header: string;
  onHeader: string;
  page: string;
  /** Cards and the bottom menu. */
  surface: string;
  text: string;
  /** Two colours that pictures run between. */
  picture: [string, string];
  /** The company's sign, then what it is known for. */
  foods: [Food, ...Food[]];
}

type Words = Pick<PictureSpec, 'title' | 'text' | 'covered'>;

const plain = (color: string) => color.replace('#', '');

/** A picture in the brand's colours; `turn` picks the next of its dishes and swaps the colours now and then. */
export function brandPicture(
  brand: Brand,
  kind: PictureKind,
  [width, height]: [number, number],
  words: Words = {},
  food: Food | number = 0,
): string {
  const turn = typeof food === 'number' ? food : brand.foods.indexOf(food);
  const [from, to] = turn % 2 === 0 ? brand.picture : [brand.picture[1], brand.picture[0]];
  return pictureAddress(kind, {
    width,
    height,
    from: plain(from),
    to: plain(to),
    food: typeof food === 'number' ? brand.foods[food % brand.foods.length] : food,
    ...words,
  });
}

export function brandLogo(
  brand: Brand,
  ink = brand.text,
  // As wide as sign and name, so that it stands in the middle of wherever it is shown.
  [width, height]: [number, number] = [Math.ceil(188 + 70.4 * widthOfName(brand.name)), 160],
): string {
  const [from, to] = brand.picture.map(plain);
  return pictureAddress('logo', {
    width,
    height,
    from,
    to,
    ink: plain(ink),
    food: brand.foods[0],
    title: brand.name,
  });
}

const channels = (color: string) => [1, 3, 5].map((at) => parseInt(color.slice(at, at + 2), 16));

/** The first colour with a share of the second one in it. */
function mix(color: string, other: string, share: number): string {
  const more = channels(other);
  const mixed = channels(color).map((channel, i) => Math.round(channel + (more[i] - channel) * share));
  return mixed.map((channel) => channel.toString(16).padStart(2, '0')).join('');
}

/**
 * Dishes, the first one in front. All of a brand's dishes stand on the same ground, near to the colour of its
 * cards, so that nothing on a menu is louder than the food.
 */
export function dishPicture(brand: Brand, [food, ...beside]: readonly Food[]): string {
  const { page, surface, text, picture } = brand;
  const isDark = channels(surface)[1] < 128;
  const ground = isDark ? `#${mix(surface, text, 0.16)}` : page;
  return pictureAddress('dish', {
    width: 800,
    height: 800,
    from: mix(ground, picture[0], 0.08),
    to: mix(isDark ? surface : ground, picture[0], 0.24),
    food,
    ...(beside.length ? { beside: beside.join() } : {}),
  });
}

/** The style record of the start answer, derived from the brand's few colours. */
export function brandStyle(brand: Brand): Partial<StyleSettings> {
  return {
    appMaxWidth: 800,
    navBackgroundColor: brand.header,
    navTextColor: brand.onHeader,
    nextButtonColor: brand.accent,
    elementBackgroundColor: brand.accent,
    elementTextColor: brand.onAccent,
    mainPageBackgroundColor: brand.page,
    pageBackgroundColor: brand.page,
    infoButtonBackgroundColor: brand.surface,
    sideMenuBgColor: brand.surface,
    sideMenuTextColor: brand.text,
    sideMenuIconColor: brand.accent,
    sideMenuDividerColor: `${brand.text}22`,
    sideMenuVerticalAlign: 'top',
    sideMenuPaddingTopBottom: 12,
    sideMenuIconPaddingLeft: 16,
    sideMenuIconPaddingRight: 16,
    sideMenuLogoPaddingTop: 24,
    sideMenuLogoImage: brandLogo(brand),
    sideMenuLogoImageResized: brandLogo(brand),
    sideMenuShowDivider: true,
    sideMenuShowDevelopedBy: true,
    mainMenuButtonsOpacity: 1,
    blockBalanceHorizontalMargin: 16,
    blockBalanceVerticalMargin: 12,
    notBalanceBlockHorizontalMargin: 16,
    notBalanceBlockVerticalMargin: 8,
    contentImageRateArticle: 1.5,
    contentImageRateProduct: 1,
    customCss: '',
    bottomMenu: {
      background_color: brand.surface,
      button_text_color: brand.text,
      icon_size: 22,
      icon_padding: 4,
      text_size: 11,
      button_background_color: brand.surface,
      button_border_color: brand.accent,
      icon_type: 'top',
    },
  };
}
