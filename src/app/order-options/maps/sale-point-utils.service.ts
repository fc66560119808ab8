import { Injectable, inject } from '@angular/core';
import type { GeoPoint, SalePoint } from '../../core/api/records/sale-point';
import { getDistanceInMeter } from './get-distance-in-meter';
import { type Clusterer, type Placemark, type YandexMap, hasPlace } from './maps-script';
import { MapsScriptService } from './maps-script.service';

@Injectable({ providedIn: 'root' })
export class SalePointUtilsService {
  private readonly maps = inject(MapsScriptService);

  /** Puts the nearest points first, in the given list itself. */
  reorderByDistance(position: GeoPoint | null | undefined, points: SalePoint[] | null | undefined): void {
    if (!position || !points) return;
    this.calcSalePointsDistance(position, points);
    this.sortSalePointsByDistance(points);
  }

  calcSalePointsDistance(position: GeoPoint, points: readonly SalePoint[]): void {
    for (const point of points) {
      if (hasPlace(point)) point.distance = getDistanceInMeter(position, point);
    }
  }

  sortSalePointsByDistance(points: SalePoint[]): void {
    points.sort((a, b) => (a.distance ?? Infinity) - (b.distance ?? Infinity) || 0);
  }

  /** What is typed counts; without an event the given text does. */
  getSearchListToFilter(
    points: readonly SalePoint[],
    event?: Event | null,
    text?: string | null,
  ): SalePoint[] {
    const typed = event ? (event.target as HTMLInputElement | null)?.value : text;
    const needle = (typed ?? '').toLowerCase();
    return points.filter(({ address_street, name }) =>
      [address_street, name].some((field) => field?.toLowerCase().includes(needle)),
    );
  }

  getCenterBySalePointList(points: readonly SalePoint[]): GeoPoint | null {
    const places = points.map(readAddressCoord).filter((place) => place !== null);
    if (!places.length) return null;
    const mean = (key: keyof GeoPoint) => places.reduce((sum, place) => sum + place[key], 0) / places.length;
    return { latitude: mean('latitude'), longitude: mean('longitude') };
  }

  setClustersToYmaps({
    points,
    ymapsMap,
    isHasPreset,
  }: {
    points: Placemark[];
    ymapsMap: YandexMap;
    isHasPreset: boolean;
  }): Clusterer {
    const clusterer = new this.maps.script.Clusterer(
      isHasPreset ? { preset: 'islands#invertedBlackClusterIcons' } : {},
    );
    clusterer.add(points);
    ymapsMap.geoObjects.add(clusterer);
    return clusterer;
  }
}

/** The text holds the longitude first. */
function readAddressCoord({ address_coord }: SalePoint): GeoPoint | null {
  const parts = address_coord?.replace('(', '').replace(')', '').split(',').map(Number) ?? [];
  const [longitude, latitude] = parts;
  return parts.length === 2 && Number.isFinite(latitude + longitude) ? { latitude, longitude } : null;
}
