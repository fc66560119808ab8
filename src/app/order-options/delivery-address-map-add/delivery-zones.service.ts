/*
 * Fetches the shops and adds their delivery zones to a map as polygons with balloons. The shops of
 * the chosen brand are taken if they can be had, else those of the city that have a place. The
 * settings then decide whether a shop gets its whole zone in the common colour or its separate
 * areas in random ones, and both ways end in the same drawing step. A failure is only logged, so
 * the caller can't tell it from a map without zones.
 */
import { Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { type SalePoint, readSalePoints } from '../../core/api/records/sale-point';
import { AlertService } from '../../core/overlay/alert.service';
import { cleanWords } from '../../core/texts/clean-words';
import { AppSettingsStateService } from '../../state/app-settings/app-settings-state.service';
import { OrderSalePointStateService } from '../../state/order-sale-point/order-sale-point-state.service';
import {
  type AreaOptions,
  type BalloonProperties,
  type MapCoordinates,
  type YandexMap,
  hasPlace,
} from '../maps/maps-script';
import { MapsScriptService } from '../maps/maps-script.service';
import { YandexMapsService } from '../maps/yandex-maps.service';

const COMMON_COLOR = '#00b900';

/** Where the shop delivers, on one map. */
@Injectable()
export class DeliveryZonesService {
  private readonly alertService = inject(AlertService);
  private readonly apiService = inject(ApiService);
  private readonly appSettingsStateService = inject(AppSettingsStateService);
  private readonly mapsScriptService = inject(MapsScriptService);
  private readonly orderSalePointStateService = inject(OrderSalePointStateService);
  private readonly yandexMapsService = inject(YandexMapsService);

  async setPolygons(map: YandexMap): Promise<void> {
    // Both are read before the first request, so a choice changed during the wait can't mix two
    // cities or brands.
    const { cityId, brandId } = this.orderSalePointStateService;
    try {
      // Asked for even when a brand is chosen, because this list is what remains if the brand's
      // own can't be loaded.
      const points = readSalePoints(
        await this.apiService.salePointList(cityId ? { city_id: cityId } : {}, true, { inBackground: true }),
      );
      // Null means no brand or a failed request, and falls back on the city's shops. An empty list
      // of the brand is not null: it stays, and nothing is painted.
      const ofBrand = brandId ? await this.loadSalePointForBrand(brandId) : null;
      this.addDeliveryZonesToMap(ofBrand ?? points.filter(hasPlace), map);
    } catch (failure) {
      // The map serves its purpose without them, and the backend decides in the end.
      console.error('[DeliveryZones]', failure);
    }
  }

  /** An area that several shops share is painted once, or its colour would be darker. Each has its own balloon there. */
  private addDeliveryZonesToMap(points: readonly SalePoint[], map: YandexMap): void {
    // Holds the borders met so far, as text, for this one call.
    const painted = new Set<string>();
    for (const point of points) {
      if (!point.delivery_zone) continue;
      const rings = this.yandexMapsService.prepareDeliveryZones(point.delivery_zone);
      // Joining flattens the nested arrays: [[[55.7, 37.5], [55.8, 37.6]]] becomes
      // "55.7,37.5,55.8,37.6". Zones count as shared only if their points are equal and in the
      // same order.
      const border = rings.join();
      // Shops without a border all give the same empty text, which must not make the second of
      // them pass for a repetition.
      const isVisible = !border || !painted.has(border);
      painted.add(border);
      if (this.appSettingsStateService.isAddressAddWithMap)
        this.addCommonDeliveryAreaForBrand(point, rings, isVisible, map);
      else this.addDeliveryAreasForBrand(point, isVisible, map);
    }
  }

  private addCommonDeliveryAreaForBrand(
    { name }: SalePoint,
    rings: MapCoordinates[][],
    isVisible: boolean,
    map: YandexMap,
  ): void {
    // The name comes from the backend and ends up in the markup of a balloon, so it goes through
    // cleanWords first.
    const text = cleanWords(`Зона доставки ${name}`);
    const balloon = { balloonContentHeader: text, balloonContentBody: `<p>${text}</p>` };
    this.addArea(rings, balloon, COMMON_COLOR, isVisible, map);
  }

  private addDeliveryAreasForBrand(
    { delivery_zones: areas }: SalePoint,
    isVisible: boolean,
    map: YandexMap,
  ): void {
    // A shop without such areas draws nothing. Each area is prepared by itself, to become a
    // polygon with its own colour and name, but whether it is visible was decided by the shop's
    // whole zone.
    for (const { name, coordinates } of areas ?? []) {
      const rings = this.yandexMapsService.prepareDeliveryZones([coordinates]);
      this.addArea(rings, { balloonContentBody: cleanWords(name) }, getRandomColor(), isVisible, map);
    }
  }

  private addArea(
    rings: MapCoordinates[][],
    properties: BalloonProperties,
    color: string,
    isVisible: boolean,
    map: YandexMap,
  ): void {
    // With this fill rule, rings that run the same way stay filled where they overlap. The
    // even-odd rule would leave a hole there.
    const geometry = { type: 'Polygon', coordinates: rings, fillRule: 'nonZero' } as const;
    const look: AreaOptions = {
      fillColor: color,
      strokeColor: color,
      strokeWidth: 3,
      opacity: isVisible ? 0.5 : 0,
    };
    map.geoObjects.add(new this.mapsScriptService.script.GeoObject({ geometry, properties }, look));
  }

  /**
   * Tells the customer about a failure and gives null instead of throwing, so that the caller can
   * go on with the city's shops.
   */
  private async loadSalePointForBrand(brandId: string): Promise<SalePoint[] | null> {
    try {
      return readSalePoints(
        await this.apiService.selfSalePointList({ brand_id: brandId }, true, { inBackground: true }),
      );
    } catch (failure) {
      await this.alertService.error(failure);
      return null;
    }
  }
}

function getRandomColor(): string {
  // Each digit is drawn from 0 to 15 and written in hexadecimal: a random 0.7 gives 11.2, so 11,
  // so "b".
  return `#${Array.from({ length: 6 }, () => Math.floor(Math.random() * 16).toString(16)).join('')}`;
}
