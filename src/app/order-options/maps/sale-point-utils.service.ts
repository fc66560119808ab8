/*
 * Orders, searches and averages lists of sale points, and puts their marks on a map in clusters.
 * Sorting takes two steps: distances are first written into the points, then compared.
 * `getNearestFirst` does this on copies, while the other ordering methods change what they are
 * given.
 */
import { Injectable, inject } from '@angular/core';
import type { GeoPoint, SalePoint } from '../../core/api/records/sale-point';
import { getDistanceInMeter } from './get-distance-in-meter';
import { type Clusterer, type Placemark, type YandexMap, hasPlace } from './maps-script';
import { MapsScriptService } from './maps-script.service';

@Injectable({ providedIn: 'root' })
export class SalePointUtilsService {
  private readonly mapsScriptService = inject(MapsScriptService);

  /** In new records, because those of an answer may be handed out again. */
  getNearestFirst<Point extends SalePoint>(
    position: GeoPoint | null | undefined,
    points: readonly Point[],
  ): Point[] {
    // Shallow copies suffice, since ordering writes only the top-level `distance`.
    const copies = points.map((point) => ({ ...point }));
    this.reorderByDistance(position, copies);
    return copies;
  }

  /** Puts the nearest points first, in the given list itself. */
  reorderByDistance(position: GeoPoint | null | undefined, points: SalePoint[] | null | undefined): void {
    // Without a position the list keeps the order it came in.
    if (!position || !points) return;
    this.calcSalePointsDistance(position, points);
    this.sortSalePointsByDistance(points);
  }

  calcSalePointsDistance(position: GeoPoint, points: readonly SalePoint[]): void {
    for (const point of points) {
      // A point without coordinates gets no distance here, and keeps one it already had.
      if (hasPlace(point)) point.distance = getDistanceInMeter(position, point);
    }
  }

  sortSalePointsByDistance(points: SalePoint[]): void {
    // Points without a distance go last: 300, none, 100 becomes 100, 300, none. For two of them
    // Infinity minus Infinity is NaN, which `|| 0` turns into a tie, so they keep their order.
    points.sort((a, b) => (a.distance ?? Infinity) - (b.distance ?? Infinity) || 0);
  }

  /** For lists. */
  search<Point extends SalePoint>(points: readonly Point[], text: string): Point[] {
    return points.filter(({ name, address_street, short_description }) =>
      isFound(text, [name, address_street, short_description]),
    );
  }

  /** For maps, which have no room for descriptions. */
  getSearchListToFilter<Point extends SalePoint>(points: readonly Point[], text: string): Point[] {
    return points.filter(({ name, address_street }) => isFound(text, [name, address_street]));
  }

  /**
   * Points whose text gives no coordinates are left out of the mean; null when none is left, which
   * also avoids dividing by zero.
   */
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
    // The constructor comes from the loaded script, so the map must have been made before.
    const clusterer = new this.mapsScriptService.script.Clusterer(
      isHasPreset ? { preset: 'islands#invertedBlackClusterIcons' } : {},
    );
    clusterer.add(points);
    ymapsMap.geoObjects.add(clusterer);
    return clusterer;
  }
}

/**
 * Case is ignored and a missing field never matches. An empty text matches a point with at least
 * one of the fields.
 */
function isFound(text: string, fields: readonly (string | undefined)[]): boolean {
  return fields.some((field) => field?.toLowerCase().includes(text.toLowerCase()));
}

/** The text holds the longitude first. */
function readAddressCoord({ address_coord }: SalePoint): GeoPoint | null {
  // "(37.5,55.7)" becomes [37.5, 55.7], that is longitude 37.5 and latitude 55.7.
  const parts = address_coord?.replace('(', '').replace(')', '').split(',').map(Number) ?? [];
  const [longitude, latitude] = parts;
  // The sum is finite only if both numbers are, so one check covers the two.
  return parts.length === 2 && Number.isFinite(latitude + longitude) ? { latitude, longitude } : null;
}
