import { Injectable, inject } from '@angular/core';
import { PlatformService } from '../platform/platform.service';
import { BackendHosts, EnvironmentConfig } from '../start/environment-config';
import { GlobalWindowToken } from '../start/tokens';
import { UrlParseService } from '../start/url-parse.service';
import { StorageService } from '../storage/storage.service';

interface BackendAddress {
  p: string;
  /** May carry a path behind the host. */
  h: string;
  port: string | null;
}

/** The names under which the parts of an address stand in the page's address and on the device. */
interface AddressNames {
  readonly p: 'p' | 'defp';
  readonly h: 'h' | 'defh';
  readonly port: 'port' | 'defport';
}

const hostField = /^([a-z\d][a-z\d.-]*)(\/[\w./-]*)?$/i;
const thisMachine = ['localhost', '127.0.0.1'];

/** Works out where the backend is. Every request, and with it the customer's token, goes there. */
@Injectable({ providedIn: 'root' })
export class ApiSettingsService {
  readonly prefix = 'mobile_brolt_';
  urlData: BackendAddress = { p: '', h: '', port: null };
  defaultUrlData: BackendAddress = { p: '', h: '', port: null };
  queryParams: Partial<Record<string, string>> = {};

  private readonly globalWindow = inject(GlobalWindowToken);
  private readonly platformService = inject(PlatformService);
  private readonly storageService = inject(StorageService);
  private readonly urlParseService = inject(UrlParseService);

  async prepareApiSettings(): Promise<void> {
    this.queryParams = this.urlParseService.getSearchParamsMap();
    if (this.globalWindow.WEB_MO) {
      this.queryParams = { ...this.queryParams, p: undefined, h: undefined, o: undefined };
    }
    [this.urlData, this.defaultUrlData] = await Promise.all([
      this.readAddress({ p: 'p', h: 'h', port: 'port' }),
      this.readAddress({ p: 'defp', h: 'defh', port: 'defport' }),
    ]);
  }

  getUrl(): string {
    return this.platformService.isFromLocalWeb || this.globalWindow.LIVERELOAD
      ? this.globalWindow.API_URL
      : this.buildUrl(this.urlData);
  }

  getDefaultUrl(): string {
    return this.platformService.isFromLocalWeb
      ? this.globalWindow.DEFAULT_API_URL
      : this.buildUrl(this.defaultUrlData);
  }

  private buildUrl({ p, h, port }: BackendAddress): string {
    const [host, ...path] = h.split('/');
    return [`${p}://${host}${port ? `:${port}` : ''}`, ...path, ''].join('/');
  }

  private async readAddress(names: AddressNames): Promise<BackendAddress> {
    const [storedP, storedH, storedPort] = await Promise.all(
      [names.p, names.h, names.port].map((name) => this.readStored(name)),
    );
    const query = this.readQuery(names);
    const p = query.p ?? EnvironmentConfig[names.p];
    const h = query.h ?? EnvironmentConfig[names.h];
    // A port belongs to the host it was given for, and to no other.
    const port = query.port ?? (storedH === h ? storedPort : '');
    await Promise.all([
      this.keep(names.p, storedP, p),
      this.keep(names.h, storedH, h),
      this.keep(names.port, storedPort, port),
    ]);
    return { p, h, port: port || null };
  }

  /** Anyone can make a link, so its parts count only together with a host we know, and encrypted. */
  private readQuery(names: AddressNames): Partial<Record<keyof BackendAddress, string>> {
    const h = this.queryParams[names.h] || undefined;
    const host = hostField.exec(h ?? EnvironmentConfig[names.h])?.[1].toLowerCase();
    if (!host || !this.trustedHosts.includes(host)) return {};

    const p = this.queryParams[names.p] ?? '';
    const port = this.queryParams[names.port] ?? '';
    return {
      h,
      p: p === 'https' || (p === 'http' && thisMachine.includes(host)) ? p : undefined,
      port: /^\d+$/.test(port) ? port : undefined,
    };
  }

  private get trustedHosts(): string[] {
    const { TRUSTED_API_HOSTS = '' } = this.globalWindow;
    return [...Object.values(BackendHosts), ...TRUSTED_API_HOSTS.toLowerCase().split(/[\s,]+/)];
  }

  private async readStored(name: string): Promise<string> {
    const { value } = await this.storageService.get(this.prefix + name);
    return typeof value === 'string' ? value : '';
  }

  /** The app waits for this at every start, so it writes only what has changed. */
  private async keep(name: string, stored: string, value: string): Promise<void> {
    if (value === stored) return;
    const key = this.prefix + name;
    await (value ? this.storageService.set(key, value) : this.storageService.remove(key));
  }
}
