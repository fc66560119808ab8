import { Injectable, inject } from '@angular/core';
import { GlobalWindowToken } from './tokens';

/** Reads the query of the page's address. The route stands behind the "#" and is not part of it. */
@Injectable({ providedIn: 'root' })
export class UrlParseService {
  private readonly globalWindow = inject(GlobalWindowToken);

  /** The raw query, its "?" included. */
  get search(): string {
    return this.globalWindow.location.search;
  }

  getQueryParam(name: string): string | undefined {
    return this.getSearchParamsMap()[name];
  }

  /** For what must not happen again with a reload, or in the same tab next week. */
  forgetQueryParam(name: string): void {
    const { document, history, location } = this.globalWindow;
    const params = this.getParamsList();
    const others = params.filter((param) => param.split('=')[0] !== name);
    if (others.length === params.length) return;
    const search = others.length ? `?${others.join('&')}` : '';
    history.replaceState(history.state, '', location.pathname + search + location.hash);
    // The router takes each page's address from there.
    document.querySelector('base')?.setAttribute('href', location.href);
  }

  /** The entries as they stand in the address, not decoded. */
  getParamsList(): string[] {
    return this.search.replace(/^\?/, '').split('&');
  }

  getSearchParamsMap(): Record<string, string | undefined> {
    return Object.fromEntries(new URLSearchParams(this.search));
  }
}
