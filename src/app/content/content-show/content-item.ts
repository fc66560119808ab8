import {
  type ReadBy,
  flag,
  list,
  optional,
  optionalNumber,
  optionalText,
  record,
  text,
} from '../../core/api/read';
import type { GeoPoint } from '../../core/api/records/sale-point';

/** One article of the organisation. */
export const readContentItem = record({
  id: text,
  title: text,
  /** Markup with links, and with elements that do something in the app: see `MarkedElementsService`. */
  text,
  images: list(text),
  /** Width to height, of the pictures and of the video. */
  image_ratio: optionalNumber,
  show_title: flag,
  button_text: optionalText,
  button_action: optionalText,
  button_action_param: optionalText,
  /** What the backend has to do before the button's action, such as giving bonuses. */
  button_script_action_id: optionalText,
  button_element_code: optionalText,
  custom_css: text,
  /** The markup of an outside player. */
  video_url: optionalText,
  physical_sale_point: optional(
    record({
      /** "{12,34}" */
      organization_brand_ids: optionalText,
      /** "(longitude,latitude)" */
      address_coord: optionalText,
    }),
  ),
});
export type ContentItem = ReadBy<typeof readContentItem>;

/** Where the article's sale point is. */
export function placeOf({ physical_sale_point }: ContentItem): Partial<GeoPoint> {
  const [longitude, latitude] = (physical_sale_point?.address_coord ?? '')
    .slice(1, -1)
    .split(',')
    .map(Number);
  return { latitude, longitude };
}
