import { Injectable, inject } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { Observable, defer, filter, map, startWith } from 'rxjs';

const MAIN_PAGE = '/main';

/** Tells whether the page being opened is the main page. */
@Injectable({ providedIn: 'root' })
export class AppLoadingService {
  private readonly router = inject(Router);

  isMainPageLoading(): Observable<boolean> {
    return defer(() => {
      // Only an ended navigation has its true address: an empty one is on its way to the main page.
      const opened$ = this.router.events.pipe(
        filter((event) => event instanceof NavigationEnd),
        map(({ url, urlAfterRedirects }) => [url, urlAfterRedirects]),
      );
      const addresses$ = this.router.navigated ? opened$.pipe(startWith([this.router.url])) : opened$;
      return addresses$.pipe(map((addresses) => addresses.some((url) => url.split(/[?#]/)[0] === MAIN_PAGE)));
    });
  }
}
