/** Look of the bottom menu, as the server sends it. */
export interface BottomMenuStyle {
  background_color?: string;
  button_text_color?: string;
  icon_size?: number | string;
  icon_padding?: number;
  text_size?: number;
  button_background_color?: string;
  button_border_color?: string;
  /** "left": icon after the label, "only": no label, anything else: icon above the label. */
  icon_type?: string;
}

/** How the client's brand looks. Colours are texts, sizes are pixels; a missing field was not set by the brand. */
export interface StyleSettings {
  appMaxWidth: number;
  navBackgroundColor?: string;
  navTextColor?: string;
  nextButtonColor?: string;
  sideMenuBgColor?: string;
  sideMenuTextColor?: string;
  sideMenuVerticalAlign?: string;
  sideMenuPaddingTopBottom?: number;
  sideMenuIconPaddingLeft?: number;
  sideMenuIconPaddingRight?: number;
  sideMenuDividerColor?: string;
  sideMenuIconColor?: string;
  sideMenuLogoPaddingTop?: number;
  sideMenuLogoImage: string;
  sideMenuLogoImageResized?: string;
  sideMenuShowDivider: boolean;
  sideMenuShowDevelopedBy: boolean;
  bottomMenu: BottomMenuStyle;
  elementBackgroundColor: string;
  elementTextColor: string;
  mainPageBackgroundColor?: string;
  infoButtonBackgroundColor?: string;
  backgroundImage?: string;
  catalogSliderTextColor?: string;
  catalogButtonPriceBackgroundColor?: string;
  pageBackgroundColor?: string;
  menuBlockBackgroundColor?: string;
  mainMenuButtonsOpacity?: number;
  blockBalanceHorizontalMargin: number;
  blockBalanceVerticalMargin: number;
  notBalanceBlockHorizontalMargin?: number;
  notBalanceBlockVerticalMargin?: number;
  contentImageRateProduct: number;
  contentImageRateArticle: number;
  customCss: string;
  style: Record<string, unknown>;
  pageBgColor: string;
  blockBgColor: string;
  mainColor: string;
  blackColor: string;
  whiteColor: string;
}
