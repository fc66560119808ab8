import {
  Component,
  DestroyRef,
  computed,
  effect,
  inject,
  input,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { GeoPoint } from '../../core/api/records/sale-point';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { GeolocationService } from '../maps/geolocation.service';
import { DEFAULT_MAP_CENTER, type MapCoordinates, type YandexMap, coordinatesOf } from '../maps/maps-script';
import { YandexMapComponent } from '../maps/yandex-map.component';
import { YandexMapsService } from '../maps/yandex-maps.service';
import { AddressSearchService } from './address-search.service';
import { DeliveryZonesService } from './delivery-zones.service';

/** How long the sheet takes to open. Both would jerk, were the map drawn meanwhile. */
const SHEET_OPENING_MS = 400;
/** Up to this zoom the map shows the whole town: who only brushes it would be in another street. */
const TOWN_ZOOM = 12;
const BRUSH_PIXELS = 16;
/** A map that was led to a place may stand this far beside it. */
const ROUNDING_PIXELS = 2;

/** The map moves below a pin, and the house at its tip is looked up. */
@Component({
  selector: 'app-address-map',
  imports: [YandexMapComponent],
  templateUrl: './address-map.component.html',
  styleUrl: './address-map.component.scss',
})
export class AddressMapComponent {
  /** Stands on the map once it shows a house. */
  readonly hint = input('');

  private readonly addressSearchService = inject(AddressSearchService);
  private readonly variablesStateService = inject(VariablesStateService);
  private readonly yandexMapsService = inject(YandexMapsService);
  private readonly deliveryZonesService = inject(DeliveryZonesService);
  private readonly mapElement = viewChild(YandexMapComponent);

  protected readonly defaultCenter = DEFAULT_MAP_CENTER;
  protected readonly $isShown = signal(false);
  protected readonly $position = signal<GeoPoint | null>(null);
  protected readonly $notice = computed(() => {
    if (this.yandexMapsService.gettingLocation) {
      return this.variablesStateService.getVariable('modal.deliveryAddressMapAdd.getLocationLabel');
    }
    return this.addressSearchService.$place().address
      ? this.hint()
      : 'Найдите свой дом на карте или впишите адрес';
  });
  /** Where the pin stands, unless the customer has moved the map since. */
  private pin = coordinatesOf(DEFAULT_MAP_CENTER);

  constructor() {
    inject(GeolocationService)
      .position.pipe(takeUntilDestroyed())
      .subscribe((position) => {
        const { hasChosen, $isTyping } = this.addressSearchService;
        if (!position || hasChosen || $isTyping()) return;
        this.showPosition(position);
        void this.addressSearchService.find(this.pin);
      });
    this.yandexMapsService.updatePosition();
    effect(() => {
      const target = this.addressSearchService.$target();
      if (target) untracked(() => this.showPosition({ latitude: target[0], longitude: target[1] }));
    });
    const opening = setTimeout(() => this.$isShown.set(true), SHEET_OPENING_MS);
    inject(DestroyRef).onDestroy(() => clearTimeout(opening));
  }

  protected onMapReady(map: YandexMap): void {
    this.showPosition(this.$position());
    map.events.add('actionend', () => this.onMapRest(map));
    void this.deliveryZonesService.setPolygons(map);
  }

  private onMapRest(map: YandexMap): void {
    const [center, zoom] = [map.getCenter(), map.getZoom()];
    const way = pixelsBetween(this.pin, center, zoom);
    if (way < ROUNDING_PIXELS) return;
    const isBrushed = zoom <= TOWN_ZOOM && way < BRUSH_PIXELS;
    if (isBrushed && this.addressSearchService.$place().address) return void map.panTo(this.pin);
    this.pin = center;
    this.addressSearchService.hasChosen = true;
    this.addressSearchService.$isTyping.set(false);
    void this.addressSearchService.find(center);
  }

  private showPosition(position: GeoPoint | null): void {
    this.$position.set(position);
    if (position) this.pin = coordinatesOf(position);
    const map = this.mapElement();
    this.yandexMapsService.updateCurrentPositionOnMap({ position, maps: map ? [map] : [], setZoom: true });
  }
}

function pixelsBetween([y, x]: MapCoordinates, [toY, toX]: MapCoordinates, zoom: number): number {
  // Maps are drawn the taller, the farther they are from the equator.
  const height = (toY - y) / Math.cos((y * Math.PI) / 180);
  return (Math.hypot(toX - x, height) * 256 * 2 ** zoom) / 360;
}
