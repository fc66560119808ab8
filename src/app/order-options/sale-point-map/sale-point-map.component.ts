/*
 * Draws sale points on a map and reports a tap on one of them. Points that have a place and a page
 * of their own get one placemark each, and the search only decides which of these go into the
 * clusterer. How marks and clusterer look is left to the injected SalePointMarks. Nothing is drawn
 * until the map reports that it is ready; from then on one effect keeps the marks up to date and
 * another the customer's position and the view.
 */
import { Component, computed, effect, inject, input, output, signal, viewChild } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import type { GeoPoint, SalePoint } from '../../core/api/records/sale-point';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { GeolocationService } from '../maps/geolocation.service';
import { getDistanceInMeter } from '../maps/get-distance-in-meter';
import {
  type Clusterer,
  DEFAULT_MAP_CENTER,
  type YandexMap,
  coordinatesOf,
  hasPlace,
} from '../maps/maps-script';
import { SalePointUtilsService } from '../maps/sale-point-utils.service';
import { YandexMapComponent } from '../maps/yandex-map.component';
import { YandexMapsService } from '../maps/yandex-maps.service';
import { type PlacedSalePoint, SalePointMarks } from './sale-point-marks';

/** Sale points around the customer: those that he searches for, or all of them when none of those has a place here. */
@Component({
  selector: 'app-sale-point-map',
  imports: [YandexMapComponent],
  template: `
    <yandex-map [center]="$center()" [zoom]="10" (onReady)="onMapReady($event)" />
    <p class="map-notice" role="status">{{ $notice() }}</p>
  `,
  styles: `
    :host {
      position: relative;
      display: block;
      height: 100%;
    }
  `,
})
export class SalePointMapComponent {
  readonly points = input.required<readonly SalePoint[]>();
  readonly search = input('');
  readonly pointTap = output<SalePoint>();

  private readonly marks = inject(SalePointMarks);
  private readonly salePointUtilsService = inject(SalePointUtilsService);
  private readonly variablesStateService = inject(VariablesStateService);
  private readonly yandexMapsService = inject(YandexMapsService);
  private readonly $position = toSignal(inject(GeolocationService).position, { requireSync: true });
  private readonly mapElement = viewChild.required(YandexMapComponent);
  /**
   * Null until the map is ready, which keeps both effects idle. Being a signal, it wakes them once
   * it is set.
   */
  private readonly $map = signal<YandexMap | null>(null);
  private clusterer?: Clusterer;

  /** A point without a page of its own has nothing to show, and stands in lists only. */
  private readonly $placed = computed(() =>
    this.points().filter(
      (point): point is PlacedSalePoint => hasPlace(point) && !!point.mobile_app_content_items?.length,
    ),
  );
  /** Made once for a set of points: searching only takes marks away and puts them back. */
  private readonly $placemarks = computed(
    () => new Map(this.$placed().map((point) => [point, this.mark(point)])),
  );
  /**
   * The comparison keeps the old array when a new search text finds the same points, so typing one
   * more letter does not redraw the marks for nothing.
   */
  private readonly $found = computed(
    () => this.salePointUtilsService.getSearchListToFilter(this.$placed(), this.search()),
    { equal: hasSameItems },
  );
  /**
   * The customer's position comes first, then the point nearest to the middle of all, and the
   * fixed centre only when no point can be placed.
   */
  protected readonly $center = computed(() => this.$position() ?? this.findMiddle() ?? DEFAULT_MAP_CENTER);
  protected readonly $notice = computed(() => {
    // Goes before the message about the location. With no placed points at all it would be untrue,
    // as there would be nothing to show instead.
    if (this.$placed().length && !this.$found().length) return 'На карте такого нет, показаны все места';
    return this.yandexMapsService.gettingLocation
      ? this.variablesStateService.getVariable('organizationSalePointList.gettingLocationMessage')
      : '';
  });

  /**
   * Two effects, because they follow different signals: draw reads the points and the search
   * result, move reads the position and the search as well. A new position alone thus gives draw
   * no reason to run.
   */
  constructor() {
    effect(() => {
      const map = this.$map();
      if (map) this.draw(map);
    });
    effect(() => {
      const map = this.$map();
      if (map) this.move(map);
    });
  }

  /**
   * The clusterer is stored before the signal is set, so whoever finds a map there also finds a
   * clusterer; draw relies on it.
   */
  protected onMapReady(map: YandexMap): void {
    this.clusterer = this.marks.makeClusterer(map);
    this.$map.set(map);
  }

  private mark(point: PlacedSalePoint) {
    const placemark = this.marks.makePlacemark(point);
    placemark.events.add('click', () => this.pointTap.emit(point));
    return placemark;
  }

  private draw(map: YandexMap): void {
    // A search without a hit shows all placed points, in line with the notice under the map.
    const shown = this.$found().length ? this.$found() : this.$placed();
    const marked = this.marks.canListHouse ? shown : takeFirstOfHouses(shown);
    const clusterer = this.clusterer!;
    // Taken off the map while it is emptied and filled, then put back once with its new content.
    map.geoObjects.remove(clusterer);
    clusterer.removeAll();
    // The placemarks are looked up by the point object itself, so the search has to return the
    // same objects that it was given, not copies.
    clusterer.add(marked.map((point) => this.$placemarks().get(point)!));
    map.geoObjects.add(clusterer);
  }

  private move(map: YandexMap): void {
    this.yandexMapsService.updateCurrentPositionOnMap({
      position: this.$position(),
      maps: [this.mapElement()],
    });
    // Without a search text all points count as found, and a lone one among them must not pull the
    // map away from the customer. Several hits leave the view as it is.
    const found = this.search() ? this.$found() : [];
    if (found.length === 1) void map.panTo(coordinatesOf(found[0]));
  }

  /** The point next to it: between the cafés of two cities there may be nothing to see. */
  private findMiddle(): GeoPoint | undefined {
    const middle = this.salePointUtilsService.getCenterBySalePointList(this.points());
    // Without a middle all distances are 0, and the stable sort leaves the first placed point in
    // front.
    const distance = (point: GeoPoint) => (middle ? getDistanceInMeter(middle, point) : 0);
    // Sorted as a copy, since sort works in place and the array belongs to the computed signal.
    // With no placed points the result is undefined.
    return [...this.$placed()].sort((a, b) => distance(a) - distance(b)).at(0);
  }
}

/**
 * Compares object by object and in order: the same points in another order count as a change.
 */
function hasSameItems(a: readonly unknown[], b: readonly unknown[]): boolean {
  return a.length === b.length && a.every((item, i) => item === b[i]);
}

function takeFirstOfHouses(points: readonly PlacedSalePoint[]): PlacedSalePoint[] {
  const houses = new Set<string>();
  return points.filter((point) => {
    // Turned into text because a Set compares arrays by identity: two separate pairs [55.75, 37.6]
    // would differ, while "55.75,37.6" equals itself.
    const house = String(coordinatesOf(point));
    // The add call returns the set, which is truthy, so the first point of a house is noted and
    // kept in one go; a later one gives false and is dropped.
    return !houses.has(house) && houses.add(house);
  });
}
