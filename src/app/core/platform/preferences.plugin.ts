import { Injectable, inject } from '@angular/core';
import { BrowserStore, openBrowserStore } from './browser-store';
import { ShellService } from './shell.service';

/** The device's key-value store. Its calls count for the group chosen with `configure`, which comes first. */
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

class BrowserPreferences implements PreferencesPlugin {
  private store!: BrowserStore;

  async configure({ group }: { group: string }): Promise<void> {
    this.store = await openBrowserStore(group);
  }

  async get({ key }: { key: string }): Promise<{ value: string | null }> {
    return { value: (await this.store.get(key)) ?? null };
  }

  async set({ key, value }: { key: string; value: string }): Promise<void> {
    await this.store.set(key, value);
  }

  async remove({ key }: { key: string }): Promise<void> {
    await this.store.delete(key);
  }

  async clear(): Promise<void> {
    await this.store.clear();
  }

  async keys(): Promise<{ keys: string[] }> {
    return { keys: [...(await this.store.keys())] };
  }
}
