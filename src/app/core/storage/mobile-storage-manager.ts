import { Injectable, inject } from '@angular/core';
import { skip } from 'rxjs';
import { AppState, LoadState as LoadAppState } from '../app-state/app.state';
import {
  LoadState as LoadOrderState,
  OrderState,
  ResetState as ResetOrderState,
} from '../../state/order/order.state';
import { StateDefinition } from '../store/define-state';
import { Store } from '../store/store';
import { MobileStorageEngine } from './mobile-storage-engine';
import { SettingsService } from './settings.service';

/** Brings back the two states that outlive a run and keeps their changes. */
@Injectable({ providedIn: 'root' })
export class MobileStorageManager {
  private readonly store = inject(Store);
  private readonly engine = inject(MobileStorageEngine);
  private readonly settingsService = inject(SettingsService);
  private loaded = false;
  private lastWrite = Promise.resolve();

  async load(): Promise<void> {
    if (this.loaded) return;
    this.loaded = true;
    const stored = await this.engine.init();
    const appState = parseState(stored.AppState);
    if (appState) this.store.dispatch(LoadAppState({ state: appState }));
    const orderState = parseState(stored.OrderState);
    if (orderState) this.store.dispatch(LoadOrderState({ state: orderState }));

    // Only from here on: earlier the launch defaults would replace what is stored.
    this.keep(AppState);
    this.keep(OrderState);
  }

  /**
   * Forgets everything but the device tokens. What is in memory goes too: the old organisation's table and
   * way to log in would be stored again with the next change, and its cart would be taken for the new one's.
   */
  async clear(): Promise<void> {
    const { organizationId, organizations } = this.store.selectSnapshot(AppState);
    this.store.dispatch(LoadAppState({ state: { ...AppState.defaults, organizationId, organizations } }));
    this.store.dispatch(ResetOrderState());
    await this.saved();
    await this.engine.clear();
    await this.settingsService.load();
  }

  /** Resolves when every change so far is on the device. Whoever reloads the page waits for it. */
  saved(): Promise<void> {
    return this.lastWrite;
  }

  /** Each state on its own: writing both would bring back the one that was just cleared. */
  private keep<RecordType>(state: StateDefinition<RecordType>): void {
    this.store
      .select(state, (record) => record)
      .pipe(skip(1))
      .subscribe((record) => {
        const write = this.engine.setItem(state.name, JSON.stringify(record));
        this.lastWrite = Promise.all([this.lastWrite, write]).then(() => undefined);
      });
  }
}

/** A state that cannot be read counts as none: a start with defaults is better than no start. */
function parseState(text = ''): Record<string, unknown> | null {
  // Earlier versions stored the text in quotes of its own.
  const json = text.startsWith('"') ? text.replaceAll('\\"', '"').trim().slice(1, -1) : text;
  try {
    const state: unknown = JSON.parse(json || 'null');
    return typeof state === 'object' ? (state as Record<string, unknown> | null) : null;
  } catch (error) {
    console.warn('[MobileStorageManager] a stored state could not be read', error);
    return null;
  }
}
