import { Injectable, inject } from '@angular/core';
import { skip } from 'rxjs';
import { AppState, LoadState } from '../app-state/app.state';
import { AnyState, StateDefinition } from '../store/define-state';
import { Store } from '../store/store';
import { KEPT_STATES, MobileStorageEngine } from './mobile-storage-engine';
import { SettingsService } from './settings.service';

/** Brings back the states that outlive a run and keeps their changes. */
@Injectable({ providedIn: 'root' })
export class MobileStorageManager {
  private readonly store = inject(Store);
  private readonly engine = inject(MobileStorageEngine);
  private readonly settingsService = inject(SettingsService);
  private readonly keptStates = inject(KEPT_STATES);
  /** Asked for at once: the start waits for the device several times as it is. */
  private readonly stored = this.engine.init();
  private loaded = false;
  private lastWrite = Promise.resolve();

  async load(): Promise<void> {
    if (this.loaded) return;
    this.loaded = true;
    const stored = await this.stored;
    for (const { state, load } of this.keptStates) {
      const record = parseState(stored[state.name]);
      if (record) this.store.dispatch(load({ state: record }));
    }
    // Only from here on: earlier the launch defaults would replace what is stored.
    for (const { state } of this.keptStates) this.keep(state);
  }

  /**
   * Forgets everything but the device tokens. What is in memory goes too: the old organisation's table and
   * way to log in would be stored again with the next change, and its cart would be taken for the new one's.
   */
  async clear(): Promise<void> {
    const { organizationId, organizations } = this.store.selectSnapshot(AppState);
    this.store.dispatch(LoadState({ state: { ...AppState.defaults, organizationId, organizations } }));
    await this.forgetCustomer();
    await this.engine.clear();
    await this.settingsService.load();
  }

  /** Resets the states. With the last customer's table, the next one would order on his bill. */
  async forgetCustomer(): Promise<void> {
    for (const { state, load } of this.keptStates) {
      if (state !== AppState) this.store.dispatch(load({ state: state.defaults as object }));
    }
    await this.saved();
  }

  /** Resolves when every change so far is on the device. Whoever reloads the page waits for it. */
  saved(): Promise<void> {
    return this.lastWrite;
  }

  /** Writes only the state that has changed: with all others, one that was just cleared would come back. */
  private keep(state: AnyState): void {
    this.store
      .select(state as StateDefinition<unknown>, (record) => record)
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
