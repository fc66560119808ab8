import { Injectable, inject, signal } from '@angular/core';
import type { GeoPoint } from '../../core/api/records/sale-point';
import { GeolocationService } from './geolocation.service';
import { type MapCoordinates, coordinatesOf, hasPlace } from './maps-script';
import type { YandexMapComponent } from './yandex-map.component';

const NOTICEABLE_MS = 50;
const STREET_ZOOM = 15;
const ZOOM_MS = 300;

@Injectable({ providedIn: 'root' })
export class YandexMapsService {
  private readonly geolocationService = inject(GeolocationService);
  private readonly $gettingLocation = signal(false);
  private busyTimer?: ReturnType<typeof setTimeout>;

  /** True while the customer waits for his position long enough to notice. */
  get gettingLocation(): boolean {
    return this.$gettingLocation();
  }

  /** Rings of a sale point's delivery area: of its text, which holds one, or of a list of them. */
  prepareDeliveryZones(zone: string | readonly (readonly Partial<GeoPoint>[])[]): MapCoordinates[][] {
    const rings = typeof zone === 'string' ? [decodeZone(zone)] : zone;
    return rings.map((ring) => ring.filter(hasPlace).map(coordinatesOf));
  }

  /** The position itself arrives through `GeolocationService`. */
  updatePosition(): void {
    clearTimeout(this.busyTimer);
    const timer = setTimeout(() => this.$gettingLocation.set(true), NOTICEABLE_MS);
    this.busyTimer = timer;
    this.geolocationService
      .requestPosition()
      // Without a position the screens show what they know; a refusal is the customer's own choice.
      .catch(() => undefined)
      .finally(() => {
        clearTimeout(timer);
        this.$gettingLocation.set(false);
      });
  }

  /** With `setZoom` the map also shows the streets around. */
  updateCurrentPositionOnMap({
    position,
    maps: [map],
    setZoom = false,
  }: {
    position: GeoPoint | null;
    maps: readonly YandexMapComponent[];
    setZoom?: boolean;
  }): void {
    if (!position || !map?.ymapsMap) return;
    const coordinates = coordinatesOf(position);
    map.addSelfPoint(coordinates);
    if (setZoom) void map.ymapsMap.setCenter(coordinates, STREET_ZOOM, { duration: ZOOM_MS });
    else void map.ymapsMap.panTo(coordinates);
  }
}

function decodeZone(zone: string): Partial<GeoPoint>[] {
  try {
    return (JSON.parse(JSON.parse(zone) as string) as Partial<GeoPoint>[] | null) ?? [];
  } catch {
    // One area that cannot be read must not keep the others off the map.
    return [];
  }
}
