import { Injectable, inject } from '@angular/core';
import { PlatformService } from '../platform/platform.service';
import { BackendHosts, EnvironmentConfig } from '../start/environment-config';
import { GlobalWindowToken } from '../start/tokens';
import { UrlParseService } from '../start/url-parse.service';

interface BackendAddress {
  p: string;
  /** May carry a path behind the host. */
  h: string;
  port: string | number | null;
}

/** The names under which the parts of an address stand in the page's address. */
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
  urlData: BackendAddress = { p: '', h: '', port: null };
  defaultUrlData: BackendAddress = { p: '', h: '', port: null };
  queryParams: Partial<Record<string, string>> = {};

  private readonly globalWindow = inject(GlobalWindowToken);
  private readonly platformService = inject(PlatformService);
  private readonly urlParseService = inject(UrlParseService);

  prepareApiSettings(): void {
    this.queryParams = this.urlParseService.getSearchParamsMap();
    if (this.globalWindow.WEB_MO) {
      this.queryParams = { ...this.queryParams, p: undefined, h: undefined, o: undefined };
    }
    this.urlData = this.readAddress({ p: 'p', h: 'h', port: 'port' });
    this.defaultUrlData = this.readAddress({ p: 'defp', h: 'defh', port: 'defport' });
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

  /** Anyone can make a link, so it is believed only as a whole: a host we know, and encrypted. */
  private readAddress(names: AddressNames): BackendAddress {
    const [p = '', h = '', port = ''] = [names.p, names.h, names.port].map((name) => this.queryParams[name]);
    const host = hostField.exec(h)?.[1].toLowerCase();
    if (!host || !this.trustedHosts.includes(host)) {
      return {
        p: EnvironmentConfig[names.p],
        h: EnvironmentConfig[names.h],
        port: EnvironmentConfig[names.port],
      };
    }
    const isPlain = p === 'http' && thisMachine.includes(host);
    return { p: isPlain ? p : 'https', h, port: /^\d+$/.test(port) ? port : null };
  }

  private get trustedHosts(): string[] {
    const { TRUSTED_API_HOSTS = '' } = this.globalWindow;
    return [...Object.values(BackendHosts), ...TRUSTED_API_HOSTS.toLowerCase().split(/[\s,]+/)];
  }
}
