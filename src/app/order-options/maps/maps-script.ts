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
  /** An area. */
  GeoObject: new (
    feature: { geometry: AreaGeometry; properties?: BalloonProperties },
    options: AreaOptions,
  ) => Area;
  Clusterer: new (options: ClustererOptions) => Clusterer;
  templateLayoutFactory: {
    /**
     * Text may name properties, which are shown as text: `{{ properties.name }}`; a part may depend on one:
     * `{% if properties.name %}...{% else %}...{% endif %}`.
     */
    createClass(template: string, overrides?: LayoutOverrides): LayoutClass;
  };
  pane: { StaticPane: new (map: YandexMap, options: PaneOptions) => StaticPane };
  geocode(
    request: string | MapCoordinates,
    options: { kind: 'house'; results: number },
  ): PromiseLike<GeocodeAnswer>;
  suggest(text: string): PromiseLike<SuggestedAddress[]>;
}

export type MapCoordinates = [latitude: number, longitude: number];

export interface YandexMap {
  readonly geoObjects: {
    add(object: MapObject): unknown;
    remove(object: MapObject): unknown;
    removeAll(): unknown;
  };
  readonly container: { fitToViewport(): void };
  readonly panes: { append(name: string, pane: StaticPane): unknown };
  /** Ends every move and every change of the zoom, by hand or by program. */
  readonly events: MapEvents<'actionend'>;
  getCenter(): MapCoordinates;
  getZoom(): number;
  /** A list leads from place to place. */
  panTo(center: MapCoordinates | MapCoordinates[]): PromiseLike<unknown>;
  setCenter(center: MapCoordinates, zoom: number, options: { duration: number }): PromiseLike<unknown>;
  destroy(): void;
}

export type MapObject = Placemark | Clusterer | Area;

export interface MapEvents<Name extends string> {
  add(name: Name, listener: (event: MapEvent) => void): unknown;
}

export interface MapEvent {
  /** Keeps the script from showing what it has to say about the object. */
  preventDefault(): unknown;
}

export interface Placemark {
  readonly events: MapEvents<'click'>;
}

export interface Area {
  readonly events: MapEvents<'click'>;
}

export interface Clusterer {
  /** Clicks are those on its placemarks. */
  readonly events: MapEvents<'click' | 'balloonopen' | 'balloonclose'>;
  readonly balloon: { close(): unknown };
  add(placemarks: Placemark[]): unknown;
  removeAll(): unknown;
}

export interface BalloonProperties {
  balloonContentHeader?: string;
  /** The script takes both as markup: what others wrote has to be cleaned before. */
  balloonContentBody?: string;
}

export interface PlacemarkProperties extends BalloonProperties {
  /** Told to whoever points at the mark. */
  hintContent?: string;
  /** Whatever the layouts of the placemark show. */
  [name: string]: unknown;
}

export interface PlacemarkOptions {
  preset?: string;
  /** The second also has room for what `iconContentLayout` shows. */
  iconLayout?: 'default#image' | 'default#imageWithContent';
  iconImageHref?: string;
  iconImageSize?: [width: number, height: number];
  /** From the place on the map to the picture's upper left corner. */
  iconImageOffset?: [x: number, y: number];
  iconContentLayout?: LayoutClass;
}

export interface ClustererOptions {
  preset?: string;
  /** One placemark among those that no zoom can part. */
  clusterBalloonItemContentLayout?: LayoutClass;
  clusterBalloonPanelMaxMapArea?: number;
  useMapMargin?: boolean;
  zoomMargin?: number[];
}

export interface AreaGeometry {
  type: 'Polygon';
  coordinates: MapCoordinates[][];
  fillRule?: 'nonZero' | 'evenOdd';
}

export interface AreaOptions {
  fillColor: string;
  strokeColor: string;
  strokeWidth: number;
  opacity: number;
}

/** What is inside a layout that has been drawn. */
export interface Layout {
  getParentElement(): HTMLElement;
  getData(): { properties: { get(name: string): unknown } };
  build(): void;
  clear(): void;
}

export interface LayoutClass {
  readonly superclass: Layout;
}

/** `build` and `clear` have to call those of `superclass`. */
export interface LayoutOverrides {
  build?(this: Layout): void;
  clear?(this: Layout): void;
}

export interface PaneOptions {
  zIndex: number;
  css: Partial<CSSStyleDeclaration>;
}

export interface StaticPane {
  getElement(): HTMLElement;
}

export interface GeocodeAnswer {
  readonly geoObjects: { get(index: number): FoundAddress | undefined };
}

export interface FoundAddress {
  readonly geometry: { getCoordinates(): MapCoordinates };
  getAddressLine(): string;
  getLocalities(): string[];
  getThoroughfare(): string | undefined;
  getPremiseNumber(): string | undefined;
}

export interface SuggestedAddress {
  value: string;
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
