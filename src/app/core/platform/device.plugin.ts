import { Injectable, inject } from '@angular/core';
import { ShellService } from './shell.service';

@Injectable({
  providedIn: 'root',
  useFactory: () => inject(ShellService).plugin('Device', () => new BrowserDevice()),
})
export abstract class DevicePlugin {
  abstract getInfo(): Promise<{ osVersion: string }>;
  abstract getId(): Promise<{ identifier: string }>;
}

class BrowserDevice implements DevicePlugin {
  async getInfo(): Promise<{ osVersion: string }> {
    return { osVersion: '' };
  }

  async getId(): Promise<{ identifier: string }> {
    return { identifier: '' };
  }
}
