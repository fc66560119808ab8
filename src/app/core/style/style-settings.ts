/*
 * Describes the brand's look once, as a reader that turns an unknown value into typed settings,
 * and derives the types from that reader. Fields differ in what happens when the brand leaves them
 * out: some take a default, others stay undefined and leave the choice to whoever uses them. The
 * store reads an empty object for its initial state, so a field added here has to cope with being
 * absent.
 */
import {
  type ReadBy,
  flag,
  number,
  optionalNumber,
  optionalText,
  record,
  text,
  withDefault,
} from '../api/read';

/**
 * With a default the field's type loses its undefined, so users such as getContentImageRateProduct
 * can return a plain number.
 */
const numberOr = (value: number) => withDefault(optionalNumber, value);
const textOr = (value: string) => withDefault(optionalText, value);

/** How the client's brand looks. Colours are texts, sizes are pixels; what is missing was not set by the brand. */
export const readStyle = record({
  appMaxWidth: numberOr(800),
  navBackgroundColor: optionalText,
  navTextColor: optionalText,
  nextButtonColor: optionalText,
  sideMenuBgColor: optionalText,
  sideMenuTextColor: optionalText,
  sideMenuVerticalAlign: optionalText,
  sideMenuPaddingTopBottom: optionalNumber,
  sideMenuIconPaddingLeft: optionalNumber,
  sideMenuIconPaddingRight: optionalNumber,
  sideMenuDividerColor: optionalText,
  sideMenuIconColor: optionalText,
  sideMenuLogoPaddingTop: optionalNumber,
  sideMenuLogoImage: text,
  sideMenuLogoImageResized: optionalText,
  sideMenuShowDivider: flag,
  sideMenuShowDevelopedBy: flag,
  bottomMenu: record({
    background_color: optionalText,
    button_text_color: optionalText,
    icon_size: optionalNumber,
    icon_padding: optionalNumber,
    text_size: optionalNumber,
    button_background_color: optionalText,
    button_border_color: optionalText,
    /** "left": icon after the label, "only": no label, anything else: icon above the label. */
    icon_type: optionalText,
  }),
  elementBackgroundColor: textOr('#000'),
  elementTextColor: textOr('#fff'),
  mainPageBackgroundColor: optionalText,
  infoButtonBackgroundColor: optionalText,
  backgroundImage: optionalText,
  catalogSliderTextColor: optionalText,
  catalogButtonPriceBackgroundColor: optionalText,
  pageBackgroundColor: optionalText,
  menuBlockBackgroundColor: optionalText,
  mainMenuButtonsOpacity: optionalNumber,
  blockBalanceHorizontalMargin: number,
  blockBalanceVerticalMargin: number,
  notBalanceBlockHorizontalMargin: optionalNumber,
  notBalanceBlockVerticalMargin: optionalNumber,
  contentImageRateProduct: numberOr(1),
  contentImageRateArticle: numberOr(1),
  customCss: text,
});
/**
 * Taken from the reader, so a field added to or removed from the record changes the type too.
 */
export type StyleSettings = ReadBy<typeof readStyle>;
export type BottomMenuStyle = StyleSettings['bottomMenu'];
