/*
 * Keeps string pairs in a Map behind the asynchronous interface of the preferences plugin. A test
 * can read or change the same pairs directly through the public map.
 */
import { PreferencesPlugin } from '../app/core/platform/preferences.plugin';

/** A device store that a test fills before and looks into after. */
export class MemoryPreferences implements PreferencesPlugin {
  readonly stored: Map<string, string>;

  constructor(stored: Record<string, string> = {}) {
    this.stored = new Map(Object.entries(stored));
  }

  async configure(): Promise<void> {}

  /**
   * Only a missing key gives null; a stored empty string comes back as it is.
   */
  async get({ key }: { key: string }): Promise<{ value: string | null }> {
    return { value: this.stored.get(key) ?? null };
  }

  async set({ key, value }: { key: string; value: string }): Promise<void> {
    this.stored.set(key, value);
  }

  async remove({ key }: { key: string }): Promise<void> {
    this.stored.delete(key);
  }

  async keys(): Promise<{ keys: string[] }> {
    return { keys: [...this.stored.keys()] };
  }
}
