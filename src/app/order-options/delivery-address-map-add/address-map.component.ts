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
import { DEFAULT_MAP_CENTER, type YandexMap } from '../maps/maps-script';
import { YandexMapComponent } from '../maps/yandex-map.component';
import { YandexMapsService } from '../maps/yandex-maps.service';
import { AddressSearchService } from './address-search.service';
import { DeliveryZonesService } from './delivery-zones.service';

/** How long the sheet takes to open. Both would jerk, were the map drawn meanwhile. */
const SHEET_OPENING_MS = 400;
/** Pixels from which on a finger moves the map on purpose. */
const DRAG_REACH = 16;

/** The map moves below a pin, and the house at its tip is looked up. */
@Component({
  selector: 'app-address-map',
  imports: [YandexMapComponent],
  templateUrl: './address-map.component.html',
  styleUrl: './address-map.component.scss',
  host: {
    '(pointerdown)': 'onPointerDown($event)',
    '(pointermove)': 'onPointerMove($event)',
    '(wheel)': 'look()',
  },
})
export class AddressMapComponent {
  /** What the form has to say; the map says the rest. */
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
    const { address, coordinates } = this.addressSearchService.$place();
    if (this.yandexMapsService.gettingLocation) {
      return this.variablesStateService.getVariable('modal.deliveryAddressMapAdd.getLocationLabel');
    }
    if (!address) return 'Найдите свой дом на карте или впишите адрес';
    const isOutside = !!coordinates && this.deliveryZonesService.isOutside(coordinates);
    return isOutside ? this.variablesStateService.getVariable('salePointDelivery.notSupported') : this.hint();
  });

  /** Where a single finger has come down. */
  private touch?: PointerEvent;
  /** What has moved the map since it last rested: who only brushes it or looks closer asks for no other house. */
  private mover?: 'choice' | 'look';

  constructor() {
    inject(GeolocationService)
      .position.pipe(takeUntilDestroyed())
      .subscribe((position) => {
        if (!position || this.addressSearchService.hasChosen) return;
        this.mover = 'choice';
        this.showPosition(position);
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

  protected onPointerDown(event: PointerEvent): void {
    this.touch = event.isPrimary ? event : undefined;
  }

  protected onPointerMove({ buttons, clientX, clientY }: PointerEvent): void {
    if (buttons === 0) return;
    const way = this.touch ? Math.hypot(clientX - this.touch.clientX, clientY - this.touch.clientY) : 0;
    if (way >= DRAG_REACH) this.takePlace();
    else this.look();
  }

  protected look(): void {
    this.mover ??= 'look';
  }

  private takePlace(): void {
    this.mover = 'choice';
    this.addressSearchService.hasChosen = true;
    this.addressSearchService.$isTyping.set(false);
  }

  private onMapRest(map: YandexMap): void {
    const { mover } = this;
    this.mover = undefined;
    if (this.addressSearchService.$isTyping()) return;
    const { address, coordinates } = this.addressSearchService.$place();
    if (mover === 'choice' || !address) void this.addressSearchService.find(map.getCenter());
    else if (mover === 'look' && coordinates) void map.panTo(coordinates);
  }

  private showPosition(position: GeoPoint | null): void {
    this.$position.set(position);
    const map = this.mapElement();
    this.yandexMapsService.updateCurrentPositionOnMap({ position, maps: map ? [map] : [], setZoom: true });
  }
}
