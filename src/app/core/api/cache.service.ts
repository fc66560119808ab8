import { Injectable, inject } from '@angular/core';
import { StoragePrefixToken } from '../start/tokens';
import { StorageService, StoredValue } from '../storage/storage.service';

/** The organisation's texts on the device, among them the stored answers of the backend. */
@Injectable({ providedIn: 'root' })
export class CacheService {
  private readonly prefix = inject(StoragePrefixToken);
  private readonly storageService = inject(StorageService);

  async get(key: string): Promise<StoredValue> {
    return (await this.storageService.get(this.prefix + key)).value;
  }

  /** Gives null for what was never stored, or cannot be read. */
  async getRecord(key: string): Promise<unknown> {
    const text = await this.get(key);
    try {
      return typeof text === 'string' ? JSON.parse(text) : null;
    } catch {
      return null;
    }
  }

  set(key: string, value: unknown): Promise<void> {
    return this.storageService.set(this.prefix + key, this.toText(key, value));
  }

  remove(key: string): Promise<void> {
    return this.storageService.remove(this.prefix + key);
  }

  /** The organisation's keys, as the other operations take them. */
  async keys(): Promise<string[]> {
    const { keys } = await this.storageService.keys();
    return keys.filter((key) => key.startsWith(this.prefix)).map((key) => key.slice(this.prefix.length));
  }

  private toText(key: string, value: unknown): string {
    switch (typeof value) {
      case 'string':
        return value;
      case 'number':
      case 'boolean':
        return String(value);
      case 'object':
        try {
          return value ? JSON.stringify(value) : '';
        } catch {
          console.warn(`[CacheService] SET error for key ${key} and value `, value);
        }
    }
    return '';
  }
}
