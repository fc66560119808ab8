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

  /** The entries as they stand in the address, not decoded. */
  getParamsList(): string[] {
    return this.search.replace(/^\?/, '').split('&');
  }

  getSearchParamsMap(): Record<string, string | undefined> {
    return Object.fromEntries(new URLSearchParams(this.search));
  }
}
