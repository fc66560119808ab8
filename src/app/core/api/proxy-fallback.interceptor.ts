import { HttpErrorResponse, HttpEvent, HttpHandlerFn, HttpRequest } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { Observable, catchError, throwError } from 'rxjs';
import { BackendHosts, proxyPath } from '../start/environment-config';
import { GlobalWindowToken } from '../start/tokens';
import { OPERATIONS, Operation } from './operations';

const directHosts: Partial<Record<string, string>> = {
  [BackendHosts.production]: BackendHosts.productionDirect,
  [BackendHosts.staging]: BackendHosts.stagingDirect,
};

/** Asks the backend itself when the proxy before it fails. */
@Injectable({ providedIn: 'root' })
export class ProxyFallbackInterceptor {
  private readonly globalWindow = inject(GlobalWindowToken);

  intercept(request: HttpRequest<unknown>, next: HttpHandlerFn): Observable<HttpEvent<unknown>> {
    return next(request).pipe(
      catchError((error: unknown) =>
        request.url.includes(proxyPath) && this.mayRepeat(request, error)
          ? next(request.clone({ url: this.directUrl(request.url) }))
          : throwError(() => error),
      ),
    );
  }

  private mayRepeat({ url }: HttpRequest<unknown>, error: unknown): boolean {
    if (!(error instanceof HttpErrorResponse)) return false;
    const { status } = error;
    const operation = url.slice(url.lastIndexOf('/') + 1) as Operation;
    const { once, verified } = OPERATIONS[operation] ?? {};
    const isNotTaken = status === 404 || (status === 503 && !verified);
    // After any other error the backend may have done it all the same: nobody wants to pay twice.
    return isNotTaken || (status >= 500 && !once);
  }

  private directUrl(proxyUrl: string): string {
    const url = new URL(proxyUrl, this.globalWindow.location.href);
    url.pathname = url.pathname.replace(proxyPath, '');
    // Any other backend takes the operations at its own root. An order must never end up elsewhere.
    url.host = directHosts[url.host] ?? url.host;
    return url.href;
  }
}
