/*
 * Gives the device's identifier as a plain string, taken out of the object that DevicePlugin
 * answers with.
 */
import { Injectable, inject } from '@angular/core';
import { DevicePlugin } from './device.plugin';

@Injectable({ providedIn: 'root' })
export class DeviceIdService {
  private readonly device = inject(DevicePlugin);

  async getUniqueDeviceId(): Promise<string> {
    return (await this.device.getId()).identifier;
  }
}
