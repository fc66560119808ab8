import type { GeoPoint } from '../../core/api/records/sale-point';

/** One article of the organisation, as the backend sends it. */
export interface ContentItem {
  id: string;
  title: string;
  /** Markup with links, and with elements that do something in the app: see `MarkedElementsService`. */
  text: string;
  images?: string[] | null;
  /** Width to height, of the pictures and of the video. */
  image_ratio?: number;
  show_title?: boolean;
  button_text?: string;
  button_action?: string;
  button_action_param?: string;
  /** What the backend has to do before the button's action, such as giving bonuses. */
  button_script_action_id?: string;
  button_element_code?: string;
  custom_css?: string;
  /** The markup of an outside player. */
  video_url?: string | null;
  physical_sale_point?: {
    /** "{12,34}" */
    organization_brand_ids?: string;
    /** "(longitude,latitude)" */
    address_coord?: string;
  } | null;
}

/** Where the article's sale point is. */
export function placeOf({ physical_sale_point }: ContentItem): Partial<GeoPoint> {
  const [longitude, latitude] = (physical_sale_point?.address_coord ?? '')
    .slice(1, -1)
    .split(',')
    .map(Number);
  return { latitude, longitude };
}
