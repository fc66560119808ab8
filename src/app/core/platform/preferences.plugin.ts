import { Injectable, inject } from '@angular/core';
import { BrowserStore, openBrowserStore } from './browser-store';
import { ShellService } from './shell.service';

/** The device's key-value store. Its calls count for the group chosen with `configure`, which comes first. */
@Injectable({
  providedIn: 'root',
  useFactory: () =>
    inject(ShellService).plugin('Preferences', () => new BrowserPreferences(), { answersAtOnce: true }),
})
export abstract class PreferencesPlugin {
  abstract configure(options: { group: string }): Promise<void>;
  abstract get(options: { key: string }): Promise<{ value: string | null }>;
  abstract set(options: { key: string; value: string }): Promise<void>;
  abstract remove(options: { key: string }): Promise<void>;
  abstract keys(): Promise<{ keys: string[] }>;
}

export class BrowserPreferences implements PreferencesPlugin {
  private group = '';
  private store!: Promise<BrowserStore>;

  async configure({ group }: { group: string }): Promise<void> {
    this.group = group;
    this.store = openBrowserStore(group);
    await this.store;
  }

  async get({ key }: { key: string }): Promise<{ value: string | null }> {
    return { value: (await this.use((store) => store.get(key))) ?? null };
  }

  async set({ key, value }: { key: string; value: string }): Promise<void> {
    await this.use((store) => store.set(key, value));
  }

  async remove({ key }: { key: string }): Promise<void> {
    await this.use((store) => store.delete(key));
  }

  async keys(): Promise<{ keys: string[] }> {
    return { keys: [...(await this.use((store) => store.keys()))] };
  }

  /** Phones may cut off the store of a page that was long in the background. Opened anew, it mostly works again. */
  private async use<Result>(call: (store: BrowserStore) => Result | Promise<Result>): Promise<Result> {
    const { store } = this;
    try {
      return await call(await store);
    } catch {
      // Another call may have opened it anew meanwhile.
      if (this.store === store) this.store = openBrowserStore(this.group);
      return call(await this.store);
    }
  }
}
