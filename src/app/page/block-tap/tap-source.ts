import { BlockActionCode } from '../../core/start/block-action-code';

const { SHOP, SHOP_GROUP, SHOP_PRODUCT } = BlockActionCode;

/** What was tapped. Each answers some actions in its own way. */
export const TapSource = {
  IMAGE: 'image',
  IMAGE_BUTTON: 'imageButton',
  TEXT: 'text',
  BUTTON_ROW: 'buttonRow',
  /** Anywhere on a slide: opens products and catalogue groups. */
  SLIDE: 'slide',
  /** The picture of a slide: does everything else that a slide can ask for. */
  SLIDE_PICTURE: 'slidePicture',
  BOTTOM_MENU: 'bottomMenu',
  SIDE_MENU: 'sideMenu',
} as const;
export type TapSource = (typeof TapSource)[keyof typeof TapSource];

export interface TapRules {
  /** The only actions that it answers, or the ones that it leaves to another part of the same block. */
  readonly only?: readonly string[];
  readonly except?: readonly string[];
  /** Some showcases must settle the order type first. Menus leave that to the action itself. */
  readonly isChecked: boolean;
  /** Outside pages open straight from the tap: browsers refuse new windows that come later. */
  readonly unchecked?: readonly string[];
  /** Content opens over the page instead of on a page of its own. */
  readonly isSheetOpened?: boolean;
  readonly isWidgetShown: boolean;
  /** Actions after which the catalogue opens with the brand of the tapped showcase. */
  readonly taken: readonly string[];
  /** The shop opens at the showcase of the block, not at the parameter. */
  readonly isShopByShowCase?: boolean;
}

const checked = { isChecked: true, isWidgetShown: true };
const unchecked = { isChecked: false, isWidgetShown: false, taken: [] };

export const tapRules: Readonly<Record<TapSource, TapRules>> = {
  image: { ...checked, taken: [SHOP, SHOP_GROUP, SHOP_PRODUCT], isShopByShowCase: true, isSheetOpened: true },
  imageButton: {
    ...checked,
    taken: [SHOP, SHOP_GROUP, SHOP_PRODUCT],
    isShopByShowCase: true,
    unchecked: ['url_external'],
  },
  text: { ...checked, taken: [], isSheetOpened: true },
  buttonRow: { ...checked, taken: [SHOP_GROUP, SHOP_PRODUCT], isSheetOpened: true },
  slide: {
    ...checked,
    taken: [SHOP_GROUP, SHOP_PRODUCT],
    only: [SHOP_GROUP, SHOP_PRODUCT],
  },
  slidePicture: { ...unchecked, except: [SHOP_GROUP, SHOP_PRODUCT], isSheetOpened: true },
  bottomMenu: { ...unchecked, isSheetOpened: true },
  sideMenu: unchecked,
};
