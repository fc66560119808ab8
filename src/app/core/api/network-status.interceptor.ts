import { HttpContextToken, HttpEvent, HttpHandlerFn, HttpRequest } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { Observable, defer, finalize, tap } from 'rxjs';
import { NetworkStateService } from '../network/network-state.service';
import { AppPlugin } from '../platform/app.plugin';
import { NetworkPlugin } from '../platform/network.plugin';
import { ApiSettingsService } from './api-settings.service';

const slowAfterMs = 5000;

/** For requests that nobody waits for: he isn't told that they take long. */
export const IN_BACKGROUND = new HttpContextToken(() => false);

/**
 * Knows how good the connection is: whether there is one the device tells, and it is slow while customers wait for the
 * backend. A request that fails says nothing of the connection. It is the business of the screen that has sent it.
 */
@Injectable({ providedIn: 'root' })
export class NetworkStatusInterceptor {
  private readonly apiSettingsService = inject(ApiSettingsService);
  private readonly networkPlugin = inject(NetworkPlugin);
  private readonly networkStateService = inject(NetworkStateService);

  private connected = true;
  private slowRequests = 0;

  constructor() {
    const update = () => void this.updateStatus();
    void this.networkPlugin.addListener('networkStatusChange', update);
    void inject(AppPlugin).addListener('appStateChange', ({ isActive }) => {
      if (isActive) update();
    });
    update();
  }

  /** The network is slow for as long as a request is open that has already taken too long. */
  private get slow(): boolean {
    return this.slowRequests > 0;
  }

  intercept(request: HttpRequest<unknown>, next: HttpHandlerFn): Observable<HttpEvent<unknown>> {
    const isWaitedFor =
      request.url.includes(this.apiSettingsService.getUrl()) && !request.context.get(IN_BACKGROUND);
    if (!isWaitedFor) return next(request);
    return defer(() => {
      let isSlow = false;
      const timer = setTimeout(() => {
        isSlow = true;
        this.slowRequests++;
        void this.updateStatus();
      }, slowAfterMs);
      return next(request).pipe(
        // Some devices don't tell of a change, but know it when they are asked.
        tap({ error: () => void this.updateStatus() }),
        finalize(() => {
          clearTimeout(timer);
          if (!isSlow) return;
          this.slowRequests--;
          void this.updateStatus();
        }),
      );
    });
  }

  async updateStatus(): Promise<void> {
    try {
      const { connected, connectionType } = await this.networkPlugin.getStatus();
      this.connected = connected && connectionType !== 'none';
    } catch (error) {
      console.error('[NetworkStatusInterceptor] The device does not tell its network status', error);
    }
    this.networkStateService.updateNetworkStatus(this.connected, this.slow);
  }
}
