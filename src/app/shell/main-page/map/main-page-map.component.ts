/*
 * Shows the sale points as marks on a map and as a list that can be searched. load fetches them
 * into MapMainStateService, and the signals here derive from that list and the position: first the
 * order by distance, then the entries that match the search. Two effects carry points and position
 * over to the map once it reports that it is ready. An entry and a mark both end in addressClick.
 */
import { Component, DestroyRef, computed, effect, inject, input, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed, toObservable, toSignal } from '@angular/core/rxjs-interop';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { Observable, filter, switchMap } from 'rxjs';
import { SearchBarComponent } from '../../../catalogue/search-bar/search-bar.component';
import type { SalePoint } from '../../../core/api/records/sale-point';
import { ErrorPageComponent } from '../../../core/error-page/error-page.component';
import { ImageService } from '../../../core/image/image.service';
import { NavigationService } from '../../../core/navigation/navigation.service';
import { VarTextPipe } from '../../../core/texts/var-text.pipe';
import { GeolocationService } from '../../../order-options/maps/geolocation.service';
import {
  type Clusterer,
  DEFAULT_MAP_CENTER,
  type Placemark,
  type YandexMap,
  coordinatesOf,
  hasPlace,
} from '../../../order-options/maps/maps-script';
import { MapsScriptService } from '../../../order-options/maps/maps-script.service';
import { NoMapNoteComponent } from '../../../order-options/maps/no-map-note.component';
import { SalePointUtilsService } from '../../../order-options/maps/sale-point-utils.service';
import { YandexMapComponent } from '../../../order-options/maps/yandex-map.component';
import { YandexMapsService } from '../../../order-options/maps/yandex-maps.service';
import { LibraryFunctionService } from '../../../state/library/library-function.service';
import { MapMainStateService, type MapSalePoint } from './map-main-state.service';

/** The organisation's places, on a map and nearest first below it. */
@Component({
  selector: 'main-page-map',
  imports: [
    ErrorPageComponent,
    IonSpinner,
    NoMapNoteComponent,
    SearchBarComponent,
    VarTextPipe,
    YandexMapComponent,
  ],
  providers: [MapMainStateService],
  templateUrl: './main-page-map.component.html',
  styleUrl: './main-page-map.component.scss',
  host: { '[class.without-map]': 'mapsScriptService.$isMissing()' },
})
export class MainPageMapComponent {
  /** A change to true loads the chosen city's sale points anew. */
  readonly updateMainMap = input(false);
  /** Each value fits the map to its view again. */
  readonly updateMap = input.required<Observable<boolean>>();

  private readonly destroyRef = inject(DestroyRef);
  private readonly imageService = inject(ImageService);
  private readonly libraryFunctionService = inject(LibraryFunctionService);
  protected readonly mapsScriptService = inject(MapsScriptService);
  private readonly navigationService = inject(NavigationService);
  private readonly salePointUtilsService = inject(SalePointUtilsService);
  private readonly mapMainStateService = inject(MapMainStateService);
  private readonly yandexMapsService = inject(YandexMapsService);

  protected readonly mapBadgeLabelConfig = {
    delivery: 'order.type.delivery',
    takeaway: 'order.type.takeaway',
    preorder: 'order.type.preorder',
  };
  protected readonly $view = signal<'loading' | 'map' | 'failed'>('loading');
  protected readonly $search = signal('');
  /**
   * requireSync relies on the position being known, if only as null, at the moment of
   * subscription. Otherwise creating the component throws.
   */
  private readonly $position = toSignal(inject(GeolocationService).position, { requireSync: true });
  private readonly $points = computed(() =>
    this.salePointUtilsService.getNearestFirst(this.$position(), this.mapMainStateService.$salePointList()),
  );
  /**
   * Searches the sorted points, so typing doesn't sort them again.
   */
  protected readonly $entries = computed(() =>
    this.salePointUtilsService.search(this.$points(), this.$search()),
  );
  /** Without a position on the first place, so that a map of another city never opens empty. */
  protected readonly $center = computed(
    () => this.$position() ?? this.$points().find(hasPlace) ?? DEFAULT_MAP_CENTER,
  );

  private readonly mapElement = viewChild(YandexMapComponent);
  /**
   * A signal, so that the effects run again when the map is ready, which may be before or after
   * the points arrive.
   */
  private readonly $map = signal<YandexMap | null>(null);
  /**
   * The marks drawn last, kept because they must be taken off before new ones are put on. A plain
   * field will do, as no effect has to react to it.
   */
  private clusterer?: Clusterer;

  constructor() {
    // The first value passes even as false, which gives the load at the start. After that only
    // true counts: false, true, false, true loads three times.
    toObservable(this.updateMainMap)
      .pipe(
        filter((isCityChanged, index) => isCityChanged || index === 0),
        takeUntilDestroyed(),
      )
      .subscribe(() => void this.load());
    // A required input can't be read in the constructor yet, and toObservable reads it later. If
    // another observable is bound, switchMap leaves the old one.
    toObservable(this.updateMap)
      .pipe(
        switchMap((updates) => updates),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.mapElement()?.fitToViewMap());
    effect(() => {
      const map = this.$map();
      if (map) this.drawPoints(map, this.mapMainStateService.$salePointList());
    });
    // The service is given the map's component and not the map itself, so $map serves here only as
    // the sign that it is ready. Until then the list of maps is empty.
    effect(() => {
      const map = this.$map() && this.mapElement();
      this.yandexMapsService.updateCurrentPositionOnMap({
        position: this.$position(),
        maps: map ? [map] : [],
      });
    });
  }

  protected async load(): Promise<void> {
    // Only a failure goes back to the loading view. A load for another city leaves the present map
    // standing until the new points arrive.
    if (this.$view() === 'failed') this.$view.set('loading');
    try {
      await this.mapMainStateService.fetchSalePoints(false, this.destroyRef);
      this.openMap();
      // Comes after the points and isn't awaited, so they are shown whether or not the customer's
      // position can be had.
      this.yandexMapsService.updatePosition();
    } catch {
      this.$view.set('failed');
    }
  }

  protected openMap(): void {
    this.$view.set('map');
  }

  protected onMapReady(map: YandexMap): void {
    // The old clusterer belongs to the former map. It has to be forgotten before $map changes, or
    // drawPoints would ask the new map to remove something it never held.
    this.clusterer = undefined;
    this.$map.set(map);
  }

  protected addressClick(point: SalePoint): void {
    void this.navigationService.openSalePointFullInfoModal({
      salePointInfo: this.mapMainStateService.addTodaysHours(point),
    });
  }

  protected cutAddress({ address_street }: SalePoint): string {
    return this.libraryFunctionService.cutText(address_street, 75);
  }

  protected getPicture({ background }: MapSalePoint): string | null {
    return this.imageService.resizeCover({ url: background, width: -32, height: 115, coefficient: 2 });
  }

  private drawPoints(map: YandexMap, points: readonly SalePoint[]): void {
    // Without this, each new list would add its marks to those of the list before.
    if (this.clusterer) map.geoObjects.remove(this.clusterer);
    // Points that hasPlace turns down get no mark but stay in the list below the map.
    this.clusterer = this.salePointUtilsService.setClustersToYmaps({
      points: points.filter(hasPlace).map((point) => this.makePlacemark(point)),
      ymapsMap: map,
      isHasPreset: true,
    });
  }

  private makePlacemark(point: SalePoint & { latitude: number; longitude: number }): Placemark {
    // The class comes from the loaded script, so this can run only once there is a map. The icon
    // is 32 by 32 and moved by -16 and -32, which puts the middle of its lower edge on the point.
    const placemark = new this.mapsScriptService.script.Placemark(
      coordinatesOf(point),
      { hintContent: point.name },
      {
        iconLayout: 'default#image',
        iconImageHref: point.brand_logo,
        iconImageSize: [32, 32],
        iconImageOffset: [-16, -32],
      },
    );
    placemark.events.add('click', () => this.addressClick(point));
    return placemark;
  }
}
