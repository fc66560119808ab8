/*
 * Asks the device for its position on request and shares the latest answer with whoever
 * subscribes, now or later.
 */
import { Injectable, inject } from '@angular/core';
import { BehaviorSubject } from 'rxjs';
import type { GeoPosition } from '../../core/api/records/sale-point';
import { type DevicePosition, GeolocationPlugin } from '../../core/platform/geolocation.plugin';

const POSITION_AGE_MS = 60_000;

/** Where the customer is. */
@Injectable({ providedIn: 'root' })
export class GeolocationService {
  private readonly geolocation = inject(GeolocationPlugin);
  private readonly latest$ = new BehaviorSubject<GeoPosition | null>(null);

  /** Begins with the last known position. */
  readonly position = this.latest$.asObservable();

  async requestPosition(timeout = 10_000): Promise<DevicePosition> {
    try {
      const position = await this.geolocation.getCurrentPosition({ timeout, maximumAge: POSITION_AGE_MS });
      const { latitude, longitude, accuracy } = position.coords;
      // Only a success gets here, so a failed request leaves subscribers with the earlier
      // position. The other fields of the device's answer stay out of the shared value.
      this.latest$.next({ latitude, longitude, accuracy });
      return position;
    } catch (error) {
      // Callers have to handle the rejection; the original error stays reachable as the cause.
      throw new Error(`[GeolocationService]: ${(error as Error).message}`, { cause: error });
    }
  }
}
