import { Injectable, inject } from '@angular/core';
import type { GeoPoint, SalePoint } from '../../core/api/records/sale-point';
import { type Clusterer, type Placemark, type YandexMap, coordinatesOf } from '../maps/maps-script';
import { MapsScriptService } from '../maps/maps-script.service';

export type PlacedSalePoint = SalePoint & GeoPoint;

/** How sale points look on a map. A screen may provide marks of its own. */
@Injectable()
export class SalePointMarks {
  protected readonly mapsScriptService = inject(MapsScriptService);
  /** No zoom parts the points of one house: either a list shows them, or the first one stands for them all. */
  readonly canListHouse: boolean = false;

  makePlacemark(point: PlacedSalePoint): Placemark {
    return new this.mapsScriptService.script.Placemark(coordinatesOf(point), { hintContent: point.name }, {});
  }

  /** Once for each map. */
  makeClusterer(_map: YandexMap): Clusterer {
    return new this.mapsScriptService.script.Clusterer({});
  }
}
