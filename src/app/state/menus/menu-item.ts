import {
  type ReadBy,
  list,
  optionalFlag,
  optionalNumber,
  optionalText,
  record,
  text,
} from '../../core/api/read';

const readMenuItem = record({
  title: text,
  /** An entry without any only says or shows something. */
  action: text,
  action_param: optionalText,
  /** A word for the icon. */
  icon: optionalText,
  element_code: optionalText,
  /** The bottom menu shows a picture in place of the icon. */
  is_unusual_icon: optionalFlag,
  unusual_img: optionalText,
  unusual_border_width: optionalNumber,
  unusual_border_color: optionalText,
  unusual_border_radius: optionalNumber,
});

/** An entry of the side or the bottom menu, with the class that the app finds for its icon. */
export type MenuItem = ReadBy<typeof readMenuItem> & { class?: string };

export const readMenus = record({ side_menu: list(readMenuItem), bottom_menu: list(readMenuItem) });
export type Menus = ReadBy<typeof readMenus>;
