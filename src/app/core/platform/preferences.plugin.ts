import { Injectable, inject } from '@angular/core';
import { UseStore, clear, createStore, del, get, keys, set } from 'idb-keyval';
import { ShellService } from './shell.service';

/** The device's key-value store. Every call counts for the group chosen with `configure`. */
@Injectable({
  providedIn: 'root',
  useFactory: () => inject(ShellService).plugin('Preferences', () => new BrowserPreferences()),
})
export abstract class PreferencesPlugin {
  abstract configure(options: { group: string }): Promise<void>;
  abstract get(options: { key: string }): Promise<{ value: string | null }>;
  abstract set(options: { key: string; value: string }): Promise<void>;
  abstract remove(options: { key: string }): Promise<void>;
  abstract clear(): Promise<void>;
  abstract keys(): Promise<{ keys: string[] }>;
}

/** In IndexedDB, because the few megabytes of the simpler browser storage fill up with stored answers. */
class BrowserPreferences implements PreferencesPlugin {
  private store?: UseStore;

  async configure({ group }: { group: string }): Promise<void> {
    this.store = createStore(group, 'values');
  }

  async get({ key }: { key: string }): Promise<{ value: string | null }> {
    return { value: (await get<string>(key, this.store)) ?? null };
  }

  set({ key, value }: { key: string; value: string }): Promise<void> {
    return set(key, value, this.store);
  }

  remove({ key }: { key: string }): Promise<void> {
    return del(key, this.store);
  }

  clear(): Promise<void> {
    return clear(this.store);
  }

  async keys(): Promise<{ keys: string[] }> {
    return { keys: await keys<string>(this.store) };
  }
}
