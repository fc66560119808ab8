import type { DayCode } from '../../codes/day-code';
import { readPictures } from '../../image/read-pictures';
import {
  type ReadBy,
  type Reader,
  flag,
  json,
  list,
  map,
  number,
  optional,
  optionalFlag,
  optionalList,
  optionalNumber,
  optionalText,
  record,
  text,
  withDefault,
} from '../read';

export type { DayCode };

/** Two digits, or "--" where that side is left open. */
const readDigits = (sent: unknown) => (optionalText(sent) ?? '--').padStart(2, '0');

/** One value, or one for each period of the day: none of them may be left out, as the four lists match by position. */
const readDayHours = optional(
  map((sent: unknown): string | string[] =>
    typeof sent === 'object' ? Object.values(sent ?? {}).map(readDigits) : readDigits(sent),
  ),
) as Reader<DayHours | undefined>;
export type DayHours = Partial<Record<DayCode, string | string[]>>;

const readHoursTable = record({
  /** Only the keys count: they are the working days. */
  in_work: optional((sent) => sent as Partial<Record<DayCode, unknown>>),
  time_start_hours: readDayHours,
  time_start_minutes: readDayHours,
  time_end_hours: readDayHours,
  time_end_minutes: readDayHours,
});
export type WorkingHours = ReadBy<typeof readHoursTable>;

/** Hours come as a table or as its JSON text. A text that is no table counts as none. */
export const readHours = withDefault<WorkingHours | null>(json(optional(readHoursTable)), null);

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

const readPage = record({
  id: optionalText,
  title: optionalText,
  content_show_title: optionalFlag,
  content_text: optionalText,
  content_style: optionalText,
  content_images: readPictures,
  content_images_preview: readPictures,
  image_ratio: optionalNumber,
  video_url: optionalText,
});
export type SalePointContentItem = ReadBy<typeof readPage>;

export interface GeoPoint {
  latitude: number;
  longitude: number;
}

const readCorner = record({ latitude: number, longitude: number });

export const readSalePoint = record({
  id: text,
  name: text,
  address_street: optionalText,
  /** "(longitude,latitude)" */
  address_coord: optionalText,
  latitude: optionalNumber,
  longitude: optionalNumber,
  phone_number: optionalText,
  short_description: optionalText,
  mobile_app_description: optionalText,
  mobile_app_content_items: optionalList(readPage),
  order_time: readHours,
  order_time_additional: readHours,
  /** By order type, in the order in which they are shown. */
  order_types_payment: optional(map(flag)),
  brand_logo: optionalText,
  /** A JSON text inside a JSON text: the corners of one polygon. */
  delivery_zone: optionalText,
  delivery_zones: optionalList(record({ name: text, coordinates: list(readCorner) })),
  organization_brand_ids: optionalText,
});

/** A place, with what the app works out for the moment in which it is shown. */
export type SalePoint = Partial<ReadBy<typeof readSalePoint>> & {
  id: string;
  name: string;
  distance?: number;
  working_time_today?: WorkingTimeToday;
  working_today?: boolean;
  available_hours?: boolean;
};

/** Places that several brands share come once for each of them. */
export const readSalePoints: Reader<SalePoint[]> = (answer) => {
  const ids = new Set<string>();
  return record({ sale_point_list: list(readSalePoint) })(answer).sale_point_list.filter(
    ({ id }) => !ids.has(id) && ids.add(id),
  );
};

/** Who delivers to an address, and when. */
export const readNearestSalePoint = record({
  error_description: optionalText,
  result: optional(
    record({
      id: text,
      order_time_all: readHours,
      /** Whole hours ahead of GMT. */
      timezone_offset: optionalNumber,
      nearest_delivery_time: optionalText,
    }),
  ),
});
export type NearestSalePointResult = ReadBy<typeof readNearestSalePoint>;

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

/** No order can go to an address without an id: it would stand in the list for nothing. */
export const readAddressList = record({
  list: (sent) => list(readDeliveryAddress)(sent).filter(({ id }) => id),
});

export interface GeoPosition extends GeoPoint {
  accuracy: number;
}
