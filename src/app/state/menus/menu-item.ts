/** An entry of the side or the bottom menu. */
export interface MenuItem {
  title: string;
  action: string;
  action_param?: string;
  /** A word for the icon; the app adds the icon class that belongs to it. */
  icon?: string;
  class?: string;
  element_code?: string;
  /** The bottom menu shows a picture in place of the icon. */
  is_unusual_icon?: boolean;
  unusual_img?: string;
  unusual_border_width?: number;
  unusual_border_color?: string;
  unusual_border_radius?: number;
}
