/*
 * Turns the browser's callback-style geolocation into a promise for one position, behind a plug-in
 * that ShellService provides.
 */
import { Injectable, inject } from '@angular/core';
import { ShellService } from './shell.service';

export interface DevicePosition {
  coords: { latitude: number; longitude: number; accuracy: number };
}

@Injectable({
  providedIn: 'root',
  useFactory: () => inject(ShellService).plugin('Geolocation', () => new BrowserGeolocation()),
})
export abstract class GeolocationPlugin {
  abstract getCurrentPosition(options: PositionOptions): Promise<DevicePosition>;
}

class BrowserGeolocation implements GeolocationPlugin {
  getCurrentPosition(options: PositionOptions): Promise<DevicePosition> {
    // The browser's own error object is no `Error`, so its message is put into one; its code does
    // not reach the caller.
    return new Promise((resolve, reject) =>
      navigator.geolocation.getCurrentPosition(resolve, ({ message }) => reject(new Error(message)), options),
    );
  }
}
