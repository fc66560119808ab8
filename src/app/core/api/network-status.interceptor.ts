import {
  HttpContextToken,
  HttpErrorResponse,
  HttpEvent,
  HttpHandlerFn,
  HttpRequest,
} from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { Observable, defer, finalize, tap } from 'rxjs';
import { NetworkStateService } from '../network/network-state.service';
import { AppPlugin } from '../platform/app.plugin';
import { NetworkPlugin } from '../platform/network.plugin';
import { ApiSettingsService } from './api-settings.service';

const slowAfterMs = 5000;

/** For requests that nobody waits for: their trouble is no trouble of the customer's. */
export const IN_BACKGROUND = new HttpContextToken(() => false);

/** Learns from the device and from the requests to the backend how good the connection is. */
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
    if (!request.url.includes(this.apiSettingsService.getUrl())) return next(request);
    if (request.context.get(IN_BACKGROUND)) {
      return next(request).pipe(tap({ complete: () => void this.updateStatus() }));
    }
    return defer(() => {
      let isSlow = false;
      let failure: unknown;
      const timer = setTimeout(() => {
        isSlow = true;
        this.slowRequests++;
        void this.updateStatus();
      }, slowAfterMs);
      return next(request).pipe(
        tap({ error: (error: unknown) => (failure = error) }),
        finalize(() => {
          clearTimeout(timer);
          if (isSlow) this.slowRequests--;
          // After a success too: the backend answers again, so an earlier outage is over.
          void this.updateStatus(failure);
        }),
      );
    });
  }

  async updateStatus(failure?: unknown): Promise<void> {
    try {
      const { connected, connectionType } = await this.networkPlugin.getStatus();
      this.connected = connected && connectionType !== 'none';
    } catch (error) {
      console.error('[NetworkStatusInterceptor] The device does not tell its network status', error);
    }
    if (failure instanceof HttpErrorResponse && failure.status >= 500) this.connected = false;
    this.networkStateService.updateNetworkStatus(this.connected, this.slow);
  }
}
