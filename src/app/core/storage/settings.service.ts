import { Injectable, inject } from '@angular/core';
import { ReadyServiceBase } from '../start/ready-service.base';
import { StoragePrefixToken } from '../start/tokens';
import { SETTING_NAMES, type SettingName } from './setting-names';
import { StorageService } from './storage.service';

/** The organisation's own settings: held in memory, so that they can be read at once, and on the device. */
@Injectable({ providedIn: 'root' })
export class SettingsService extends ReadyServiceBase {
  protected readonly serviceName = 'SettingsService';

  readonly prefix = inject(StoragePrefixToken);
  readonly autoloadVars = SETTING_NAMES;
  private readonly vars = new Map<string, unknown>();
  private readonly storageService = inject(StorageService);

  constructor() {
    super([]);
  }

  protected override async doInit(): Promise<void> {
    await this.load();
    this.initResolve();
  }

  /** Takes over what the device holds now; asked again when the device has been cleared. */
  async load(): Promise<void> {
    const { keys } = await this.storageService.keys();
    const names = new Set(this.autoloadVars.map((name) => this.prefix + name));
    // Most were never set, and the start waits for each that is asked for.
    const records = await this.storageService.loadByKeys(
      keys.filter((key) => names.has(key) || key.includes('_token')),
    );
    this.vars.clear();
    for (const [key, value] of records.flatMap((record) => Object.entries(record))) {
      this.vars.set(key.replace(this.prefix, ''), value);
    }
  }

  /** What was loaded at the start is a text or a boolean; what was set in this run is as it was given; null for nothing. */
  get(name: SettingName): unknown {
    return this.vars.get(name) ?? null;
  }

  /** What was set as JSON. Nothing in the app may end on a text that nobody can read: it is as good as missing. */
  getRecord<Value>(name: SettingName): Value | null {
    const text = this.get(name);
    try {
      return typeof text === 'string' ? (JSON.parse(text) as Value) : null;
    } catch {
      return null;
    }
  }

  /** The new value counts at once. The result tells when it is on the device. */
  set(name: SettingName, value: unknown): Promise<void> {
    this.vars.set(name, value);
    return this.storageService.set(this.prefix + name, value);
  }

  remove(name: SettingName): Promise<void> {
    this.vars.delete(name);
    return this.storageService.remove(this.prefix + name);
  }
}
