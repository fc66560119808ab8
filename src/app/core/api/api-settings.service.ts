/*
 * Holds a main and a default backend address and turns either into a URL when asked.
 * `prepareApiSettings` has to run before the getters, because both fields start empty.
 */
import { Injectable, inject } from '@angular/core';
import { PlatformService } from '../platform/platform.service';
import { EnvironmentConfig } from '../start/environment-config';
import { BackendAddress, linkedBackend } from '../start/linked-backend';
import { GlobalWindowToken } from '../start/tokens';

const { p, h, port, defp, defh, defport } = EnvironmentConfig;

/** Works out where the backend is. Every request, and with it the customer's token, goes there. */
@Injectable({ providedIn: 'root' })
export class ApiSettingsService {
  urlData: BackendAddress = { p: '', h: '', port: null };
  defaultUrlData: BackendAddress = { p: '', h: '', port: null };

  private readonly globalWindow = inject(GlobalWindowToken);
  private readonly platformService = inject(PlatformService);

  prepareApiSettings(): void {
    // `??` swaps the address as a whole, so a linked host never gets the built-in port.
    this.urlData = linkedBackend(this.globalWindow) ?? { p, h, port };
    this.defaultUrlData = linkedBackend(this.globalWindow, 'def') ?? { p: defp, h: defh, port: defport };
  }

  getUrl(): string {
    // `LIVERELOAD` affects the main address alone; `getDefaultUrl` doesn't look at it.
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
    // The port belongs between host and path: `localhost/api` with port 3000 ends as
    // `localhost:3000/api/`. The empty last element makes the closing slash.
    const [host, ...path] = h.split('/');
    return [`${p}://${host}${port ? `:${port}` : ''}`, ...path, ''].join('/');
  }
}
