import { Injectable, inject } from '@angular/core';
import { GuidService } from '../storage/guid.service';
import { detectSystemVersion } from './browser-name';
import { openBrowserStore } from './browser-store';
import { ShellService } from './shell.service';

@Injectable({
  providedIn: 'root',
  useFactory: () => inject(ShellService).plugin('Device', () => new BrowserDevice(), { answersAtOnce: true }),
})
export abstract class DevicePlugin {
  abstract getInfo(): Promise<{ osVersion: string }>;
  abstract getId(): Promise<{ identifier: string }>;
}

class BrowserDevice implements DevicePlugin {
  private readonly guidService = inject(GuidService);
  private identifier?: Promise<string>;

  async getInfo(): Promise<{ osVersion: string }> {
    return { osVersion: detectSystemVersion(navigator) };
  }

  async getId(): Promise<{ identifier: string }> {
    // Kept, because two who ask at the first start must not be told two ids.
    this.identifier ??= this.readIdentifier();
    return { identifier: await this.identifier };
  }

  /** From a store of its own: the browser stays the same device when the app's data is cleared. */
  private async readIdentifier(): Promise<string> {
    const store = await openBrowserStore('Device');
    const stored = await store.get('identifier');
    if (stored) return stored;
    const identifier = this.guidService.random();
    try {
      await store.set('identifier', identifier);
    } catch (error) {
      // On a full device it lasts as long as the app runs.
      console.error('The device id could not be stored', error);
    }
    return identifier;
  }
}
