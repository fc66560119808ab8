import type { WorkingHours } from './working-hours';

/** Today's hours of a sale point, ready to be shown. */
export interface WorkingTimeToday {
  period: string;
  /** Read by the table watch too, which splits it at " - " and ":". */
  shortPeriod: string;
  is_all_day: boolean;
  working_today: boolean;
  available_hours: boolean;
}

export interface SalePoint {
  id: string;
  name: string;
  address_street?: string;
  /** "(longitude,latitude)" */
  address_coord?: string;
  latitude?: number;
  longitude?: number;
  phone_number?: string;
  short_description?: string;
  mobile_app_description?: string;
  mobile_app_content_items?: SalePointContentItem[];
  order_time?: WorkingHours | string | null;
  order_time_additional?: WorkingHours | string | null;
  order_types_payment?: { delivery?: boolean; takeaway?: boolean; preorder?: boolean };
  brand_logo?: string;
  /** A JSON text whose value is again a JSON text: the corners of the delivery area. */
  delivery_zone?: string;
  delivery_zones?: { name: string; coordinates: { latitude: number; longitude: number }[] }[];
  organization_brand_ids?: string;

  /** Metres to the device, set by the app once a position is known. */
  distance?: number;
  /** Set by the app when it prepares a list. */
  working_time_today?: WorkingTimeToday;
}

export interface SalePointContentItem {
  id: string;
  title?: string;
  content_show_title?: boolean;
  content_text?: string;
  content_style?: string;
  content_images?: string | string[];
  content_images_preview?: string;
  image_ratio?: number;
  video_url?: string;
}
