/*
 * Turns the organisation's style settings into the text of a style sheet. pageVariables maps each
 * setting to a variable, with small helpers adding units or wrapping addresses, and drops those
 * without a value. pageStyle puts these and the brand colours on app-root, adds a second set of
 * colours for menu blocks with a background of their own, and appends the custom rules. Nothing is
 * kept between calls, so the same settings give the same text.
 */
import { brandColorVariables, brandColorVariablesOn } from '../../core/style/contrast';
import { cssUrl } from '../../core/style/css-url';
import type { StyleSettings } from '../../core/style/style-settings';
import { shadeBlendColor } from './shade-blend-color';

type Value = string | number | null | undefined;

/**
 * Zero is a real size and gives "0px"; only a missing or empty value leaves the variable out.
 * textSize below differs: there a zero counts as not set.
 */
const px = (value: Value): string | undefined =>
  value === undefined || value === null || value === '' ? undefined : `${value}px`;
/** Grows with the size that the customer has set for texts. */
const textSize = (value: Value): string | undefined =>
  value ? `calc(${parseFloat(String(value))} * var(--text-unit))` : undefined;
/**
 * Without an address there is no variable at all, rather than one with an empty image.
 */
const url = (address: Value): string | undefined => (address ? cssUrl(String(address)) : undefined);

/** The organisation's colours and sizes as page variables. What it left open keeps the page's own value. */
export function pageVariables(style: StyleSettings): Record<string, string> {
  const menu = style.bottomMenu;
  // A share of 0 moves nothing and only brings the colour into hex form, because the target is
  // hex: rgb(10,20,30) becomes #0a141e. The slice further down counts on that form. A colour that
  // cannot be read, such as a name, gives undefined, and the variables made from it drop out.
  const element = shadeBlendColor(0, style.elementBackgroundColor, '#fff');
  const variables: Record<string, Value> = {
    'max-width': px(style.appMaxWidth),
    'nav-background-color': style.navBackgroundColor,
    'nav-text-color': style.navTextColor,
    'next-button-color': style.nextButtonColor || style.navBackgroundColor,
    'leftmenu-background-color': style.sideMenuBgColor,
    'leftmenu-text-color': style.sideMenuTextColor,
    'leftmenu-vertical-align': style.sideMenuVerticalAlign,
    'leftmenu-item-padding-top-bottom': px(style.sideMenuPaddingTopBottom),
    'leftmenu-item-padding-left': px(style.sideMenuIconPaddingLeft),
    'leftmenu-item-padding-right': px(style.sideMenuIconPaddingRight),
    'leftmenu-divider-color': style.sideMenuDividerColor,
    'leftmenu-icon-color': style.sideMenuIconColor,
    'leftmenu-icon-padding-left': px(style.sideMenuIconPaddingLeft),
    'leftmenu-icon-padding-right': px(style.sideMenuIconPaddingRight),
    'leftmenu-logo-padding-top': px(style.sideMenuLogoPaddingTop),
    'leftmenu-logo-image': url(style.sideMenuLogoImageResized),
    'bottommenu-background-color': menu.background_color,
    'bottommenu-text-color': menu.button_text_color,
    'bottommenu-icon-size': px(menu.icon_size && menu.icon_size + 2),
    'bottommenu-icon-size-font': px(menu.icon_size && menu.icon_size - 2),
    'bottommenu-icon-padding-top': px(menu.icon_padding),
    'bottommenu-text-size': textSize(menu.text_size),
    'bottommenu-selected-background-color': menu.button_background_color,
    'bottommenu-selected-border-color': menu.button_border_color,
    // Only the colour's own digits: a further alpha behind an alpha would be no colour at all.
    'opacited-element-background-color': element && `${element.slice(0, 7)}31`,
    'element-background-color': element,
    'element-tapped-background-color': shadeBlendColor(0.02, style.elementBackgroundColor, '#fff'),
    'element-text-color': style.elementTextColor,
    'mainpage-background-color': style.mainPageBackgroundColor,
    'mainpage-info-background-color': style.infoButtonBackgroundColor,
    'mainpage-bg-img': url(style.backgroundImage),
    'catalog-slider-text-color': style.catalogSliderTextColor,
    'catalog-button-price-background-color': style.catalogButtonPriceBackgroundColor,
    'page-background-color': style.pageBackgroundColor,
    'menu-block-background-color': style.menuBlockBackgroundColor,
  };
  // The filter names the three empty values one by one instead of testing for truth, so that a
  // plain 0 would stay. The prefix is added here, which is why the names above go without it.
  return Object.fromEntries(
    Object.entries(variables)
      .filter(([, value]) => value !== undefined && value !== null && value !== '')
      .map(([name, value]) => [`--app-${name}`, String(value)]),
  );
}

/** The page-wide style text: the organisation's variables first, so that its own rules can use and override them. */
export function pageStyle(style: StyleSettings): string {
  // The brand colours are spread last, so they win where both sets have the same name.
  const rules = [rule('app-root', { ...pageVariables(style), ...brandColorVariables(style) })];
  const { menuBlockBackgroundColor: block } = style;
  // Variables are inherited from the nearest element that sets them, so inside a menu block these
  // colours, made for the block's own background, replace those of app-root.
  if (block) rules.push(rule('.menu-blocks', brandColorVariablesOn(block, style)));
  // Of two rules with equal weight the later one wins in CSS, so the custom rules have to stay at
  // the end.
  return [...rules, style.customCss ?? ''].join(' ');
}

/**
 * Writes one CSS rule on a single line: 'a' with { '--b': '1px' } becomes "a { --b: 1px; }". The
 * names have to come with their leading dashes.
 */
function rule(selector: string, variables: Record<string, string>): string {
  const lines = Object.entries(variables).map(([name, value]) => `${name}: ${value};`);
  return `${selector} { ${lines.join(' ')} }`;
}
