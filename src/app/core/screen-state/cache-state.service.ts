import { Injectable } from '@angular/core';

interface CacheEntry {
  readonly expiry: number;
  readonly response: unknown;
  readonly removalTimer: ReturnType<typeof setTimeout>;
}

export interface CacheRecord {
  cacheId?: string;
  response: unknown;
  timeCacheSeconds?: number;
}

// What belongs to the customer stays valid wherever he orders.
const KEPT_WHEN_CITY_CHANGES = ['status', 'buyerInfo', 'acquiringCards'];

/** Answers kept in memory for all screen states, so that coming back to a screen sends nothing. */
@Injectable({ providedIn: 'root' })
export class CacheStateService {
  private readonly entries = new Map<string, CacheEntry>();

  checkCache(isForce: boolean, cacheId: string): boolean {
    return !isForce && this.entries.has(cacheId) && !this.isCacheTimeOut(cacheId);
  }

  setCache({ cacheId, response, timeCacheSeconds }: CacheRecord): void {
    if (!timeCacheSeconds || !cacheId) return;
    this.deleteCache(cacheId);
    const lifetime = timeCacheSeconds * 1000;
    this.entries.set(cacheId, {
      expiry: Date.now() + lifetime,
      response,
      removalTimer: setTimeout(() => this.entries.delete(cacheId), lifetime),
    });
  }

  getCache(cacheId: string): unknown {
    return this.entries.get(cacheId)?.response;
  }

  clearCacheByCacheId(prefix: string): void {
    this.clearWhere((cacheId) => cacheId.startsWith(prefix));
  }

  clearCacheWhenCityChanged(): void {
    this.clearWhere((cacheId) => !KEPT_WHEN_CITY_CHANGES.includes(cacheId));
  }

  deleteCache(cacheId: string): void {
    clearTimeout(this.entries.get(cacheId)?.removalTimer);
    this.entries.delete(cacheId);
  }

  /** A phone that slept may be past the expiry before the removal timer gets its turn. */
  isCacheTimeOut(cacheId: string): boolean {
    const entry = this.entries.get(cacheId);
    return entry !== undefined && Date.now() >= entry.expiry;
  }

  private clearWhere(matches: (cacheId: string) => boolean): void {
    for (const cacheId of [...this.entries.keys()].filter(matches)) this.deleteCache(cacheId);
  }
}
