import type { DayCode } from '../../codes/day-code';
import { type ReadBy, list, optionalText, record, text } from '../read';

export type { DayCode };

/** One value, or one for each period of the day. "--" leaves that side open. */
export type DayHours = Partial<Record<DayCode, string | string[]>>;

export interface WorkingHours {
  /** Only the keys count: they are the working days. */
  in_work?: Partial<Record<DayCode, unknown>>;
  time_start_hours?: DayHours;
  time_start_minutes?: DayHours;
  time_end_hours?: DayHours;
  time_end_minutes?: DayHours;
}

export interface WorkingTimeToday {
  period: string;
  shortPeriod: string;
  is_all_day: boolean;
  working_today: boolean;
  available_hours: boolean;
  /** The day's first opening and last closing, as the main page's map tells them. */
  from?: string | null;
  till?: string | null;
}

export interface SalePointContentItem {
  id?: string;
  title?: string;
  content_show_title?: boolean;
  content_text?: string;
  content_style?: string;
  content_images?: string | string[];
  content_images_preview?: string;
  image_ratio?: number;
  video_url?: string;
}

export interface GeoPoint {
  latitude: number;
  longitude: number;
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
  /** The backend sends either the table or its JSON text. */
  order_time?: WorkingHours | string | null;
  order_time_additional?: WorkingHours | string | null;
  /** Whole hours ahead of GMT. Without it the place is taken to be in the phone's zone. */
  timezone_offset?: number;
  order_types_payment?: { delivery?: boolean; takeaway?: boolean; preorder?: boolean };
  brand_logo?: string;
  /** A JSON text inside a JSON text: the corners of one polygon. */
  delivery_zone?: string;
  delivery_zones?: { name: string; coordinates: GeoPoint[] }[] | null;
  organization_brand_ids?: string;

  // Worked out by the app, never sent.
  distance?: number;
  working_time_today?: WorkingTimeToday;
  working_today?: boolean;
  available_hours?: boolean;
}

export interface NearestSalePointResult {
  error_description?: string;
  result?: {
    id: string;
    order_time_all?: WorkingHours;
    /** Whole hours ahead of GMT. */
    timezone_offset?: number;
    nearest_delivery_time?: string;
  };
}

export const readDeliveryAddress = record({
  id: text,
  city: optionalText,
  street: optionalText,
  house: optionalText,
  building: optionalText,
  bld: optionalText,
  str: optionalText,
  apartment: optionalText,
  porch: optionalText,
  level: optionalText,
  door_phone: optionalText,
  address_for_geocode: optionalText,
});
export type DeliveryAddress = ReadBy<typeof readDeliveryAddress>;

export const readAddressList = record({ list: list(readDeliveryAddress) });

export interface GeoPosition extends GeoPoint {
  accuracy: number;
}
