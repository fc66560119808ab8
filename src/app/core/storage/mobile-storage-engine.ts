import { Injectable, InjectionToken, inject } from '@angular/core';
import { Action, AnyState } from '../store/define-state';
import { StorageService } from './storage.service';

export interface KeptState {
  readonly state: AnyState;
  /** Puts what was stored into the state. */
  load(payload: { state: object | null }): Action;
}

/** The states that outlive a run. Like all states they are handed in from above. */
export const KEPT_STATES = new InjectionToken<readonly KeptState[]>('KEPT_STATES');

/** Where these states are on the device: each whole, as JSON text, under its own name. */
@Injectable({ providedIn: 'root' })
export class MobileStorageEngine {
  private readonly storageService = inject(StorageService);
  readonly statesToInit = inject(KEPT_STATES).map(({ state }) => state.name);

  setItem(stateName: string, text: string): Promise<void> {
    return this.storageService.set(stateName, text);
  }

  clear(): Promise<void> {
    return this.storageService.clear();
  }

  async init(): Promise<Record<string, string | undefined>> {
    const states = await this.storageService.loadByKeys(this.statesToInit);
    return Object.fromEntries(
      states
        .flatMap((state) => Object.entries(state))
        .filter((entry): entry is [string, string] => typeof entry[1] === 'string' && !!entry[1]),
    );
  }
}
