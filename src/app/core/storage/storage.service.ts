import { Injectable, inject } from '@angular/core';
import { PreferencesPlugin } from '../platform/preferences.plugin';
import { foreignBackend } from '../start/linked-backend';
import { GlobalWindowToken, StoragePrefixToken } from '../start/tokens';
import { SETTING_NAMES } from './setting-names';
import { SharedCustomerService } from './shared-customer.service';

/** A stored text comes back as it is, except for "true" and "false". */
export type StoredValue = string | boolean | null;

/** Begins the keys of what the page's address has told: which organisation to preview, and as whom. */
export const PREVIEW_PREFIX = 'mobile_brolt_';

/**
 * Everything the app keeps on the device between runs. None of it ever fails: on a full device, or one that cannot
 * be read, customers must still be able to start the app, log in and order, even if it forgets that afterwards.
 */
@Injectable({ providedIn: 'root' })
export class StorageService {
  private readonly preferences = inject(PreferencesPlugin);
  private readonly prefix = inject(StoragePrefixToken);
  private readonly sharedCustomerService = inject(SharedCustomerService);
  /** A backend that a link names gets a token and records of its own, and never touches those of the app's own one. */
  private readonly group = ['NativeStorage', foreignBackend(inject(GlobalWindowToken))]
    .filter(Boolean)
    .join(' ');
  private readonly migration = this.migrate();

  async get(key: string): Promise<{ value: StoredValue }> {
    await this.migration;
    const { value } = await this.read({ value: null }, () => this.preferences.get({ key }));
    return { value: value === 'true' || value === 'false' ? value === 'true' : value };
  }

  async set(key: string, value: unknown): Promise<void> {
    await this.migration;
    const text = typeof value === 'string' ? value : JSON.stringify(value ?? null);
    await this.attempt(key, () => this.preferences.set({ key, value: text }));
  }

  async remove(key: string): Promise<void> {
    await this.migration;
    await this.attempt(key, () => this.preferences.remove({ key }));
  }

  /**
   * Forgets everything but the device tokens and the organisation that is previewed. The keys go one by one: were
   * the store emptied and the tokens written back, an app killed in between would lose the customer's account.
   */
  async clear(): Promise<void> {
    const { keys } = await this.keys();
    await Promise.all(
      keys.map(async (key) => {
        const isKept =
          key.startsWith(PREVIEW_PREFIX) || (key.includes('_token') && !!(await this.get(key)).value);
        if (!isKept) await this.remove(key);
      }),
    );
  }

  async keys(): Promise<{ keys: string[] }> {
    await this.migration;
    return this.read({ keys: [] }, () => this.preferences.keys());
  }

  loadByKeys(keys: readonly string[]): Promise<Record<string, StoredValue>[]> {
    return Promise.all(keys.map(async (key) => ({ [key]: (await this.get(key)).value })));
  }

  /** Brings the keys of earlier versions to their present names. */
  private async migrate(): Promise<void> {
    const { keys } = await this.read({ keys: [] }, async () => {
      await this.preferences.configure({ group: this.group });
      return this.preferences.keys();
    });
    await Promise.all(
      keys.map(async (key) => {
        if (key.startsWith('.')) {
          await this.move(key, key.slice(1), (value) => value);
        } else if (SETTING_NAMES.includes(key)) {
          // Keys of earlier versions had no prefix.
          await this.move(key, this.prefix + key, (value) =>
            value.startsWith('"') ? value.slice(1, -1) : value,
          );
        }
      }),
    );
  }

  private move(from: string, to: string, convert: (value: string) => string): Promise<void> {
    return this.attempt(to, async () => {
      const { value } = await this.preferences.get({ key: from });
      await this.preferences.set({ key: to, value: convert(value ?? '') });
      await this.preferences.remove({ key: from });
    });
  }

  private async read<Answer>(nothing: Answer, ask: () => Promise<Answer>): Promise<Answer> {
    try {
      return await ask();
    } catch (error) {
      console.error('[StorageService] The device could not be read', error);
      return nothing;
    }
  }

  /** Logs a failing write instead of throwing: the app goes on, and forgets this after a restart. */
  private async attempt(key: string, change: () => Promise<void>): Promise<void> {
    // This tab would bring back what another one has just removed together with its customer.
    if (this.sharedCustomerService.isOvertaken()) return;
    try {
      await change();
    } catch (error) {
      // The question that an answer is stored under may hold the device token.
      console.error(`[StorageService] ${key.split('{')[0]} could not be stored`, error);
    }
  }
}
