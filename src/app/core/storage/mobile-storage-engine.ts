import { Injectable, inject } from '@angular/core';
import { StorageService } from './storage.service';

/** Where the two states that outlive a run are on the device: each whole, as JSON text, under its own name. */
@Injectable({ providedIn: 'root' })
export class MobileStorageEngine {
  private readonly storage = inject(StorageService);
  readonly statesToInit = ['AppState', 'OrderState'] as const;

  setItem(stateName: string, text: string): Promise<void> {
    return this.storage.set(stateName, text);
  }

  clear(): Promise<void> {
    return this.storage.clear();
  }

  async init(): Promise<Partial<Record<'AppState' | 'OrderState', string>>> {
    const states = await this.storage.loadByKeys(this.statesToInit);
    return Object.fromEntries(
      states.flatMap((state) => Object.entries(state)).filter(([, text]) => typeof text === 'string' && text),
    );
  }
}
