import type { GeoPoint } from '../../core/api/records/sale-point';

/** The part of the outside maps script that the app uses, as the script itself names it. */
export interface MapsScript {
  ready(callback: () => void): unknown;
  Map: new (
    container: HTMLElement,
    state: { center: MapCoordinates; zoom: number; controls: string[] },
    options: Record<string, unknown>,
  ) => YandexMap;
  Placemark: new (
    coordinates: MapCoordinates,
    properties: PlacemarkProperties,
    options: PlacemarkOptions,
  ) => Placemark;
  Clusterer: new (options: { preset?: string }) => Clusterer;
}

export type MapCoordinates = [latitude: number, longitude: number];

export interface YandexMap {
  readonly geoObjects: {
    add(object: MapObject): unknown;
    remove(object: MapObject): unknown;
  };
  readonly container: { fitToViewport(): void };
  panTo(center: MapCoordinates): PromiseLike<unknown>;
  destroy(): void;
}

export type MapObject = Placemark | Clusterer;

export interface Placemark {
  readonly events: { add(name: 'click', listener: () => void): unknown };
}

export interface Clusterer {
  add(placemarks: Placemark[]): unknown;
}

export interface PlacemarkProperties {
  /** Told to whoever points at the mark. */
  hintContent?: string;
}

export interface PlacemarkOptions {
  preset?: string;
  iconLayout?: 'default#image';
  iconImageHref?: string;
  iconImageSize?: [width: number, height: number];
  /** From the place on the map to the picture's upper left corner. */
  iconImageOffset?: [x: number, y: number];
}

/** Where maps open when neither the customer's place nor the shown points tell more. */
export const DEFAULT_MAP_CENTER: Readonly<GeoPoint> = {
  latitude: 55.75393030000001,
  longitude: 37.620795000000044,
};

export function coordinatesOf({ latitude, longitude }: GeoPoint): MapCoordinates {
  return [latitude, longitude];
}

/** The backend sends zeros for a place that it doesn't know. */
export function hasPlace<Point extends Partial<GeoPoint>>(point: Point): point is Point & GeoPoint {
  return !!point.latitude && !!point.longitude;
}
