import { TestBed } from '@angular/core/testing';
import { CacheStateService } from './cache-state.service';

describe('CacheStateService', () => {
  let cache: CacheStateService;

  beforeEach(() => {
    vi.useFakeTimers();
    cache = TestBed.inject(CacheStateService);
  });
  afterEach(() => vi.useRealTimers());

  const keep = (...cacheIds: string[]) => {
    for (const cacheId of cacheIds) cache.setCache({ cacheId, response: cacheId, timeCacheSeconds: 300 });
  };
  const kept = (...cacheIds: string[]) => cacheIds.filter((cacheId) => cache.checkCache(false, cacheId));

  it('gives a replaced answer the full time again', () => {
    keep('mainPage');
    vi.advanceTimersByTime(200_000);
    cache.setCache({ cacheId: 'mainPage', response: 'new', timeCacheSeconds: 300 });
    vi.advanceTimersByTime(299_000);
    expect(kept('mainPage')).toEqual(['mainPage']);
    expect(cache.getCache('mainPage')).toBe('new');
    vi.advanceTimersByTime(1000);
    expect(kept('mainPage')).toEqual([]);
    expect(cache.getCache('mainPage')).toBeUndefined();
  });

  it('serves nothing outdated after the phone has slept through the removal', () => {
    keep('mainPage');
    vi.setSystemTime(Date.now() + 300_000);
    expect(cache.isCacheTimeOut('mainPage')).toBe(true);
    expect(kept('mainPage')).toEqual([]);
  });

  it('drops all answers of one kind together', () => {
    keep('productList-7', 'productListNoData', 'mainPage');
    cache.clearCacheByCacheId('productList');
    expect(kept('productList-7', 'productListNoData', 'mainPage')).toEqual(['mainPage']);
  });

  it("keeps only the customer's own answers when the city changes", () => {
    keep('status', 'buyerInfo', 'acquiringCards', 'mainPage', 'salePointList-1');
    cache.clearCacheWhenCityChanged();
    expect(kept('status', 'buyerInfo', 'acquiringCards', 'mainPage', 'salePointList-1')).toEqual([
      'status',
      'buyerInfo',
      'acquiringCards',
    ]);
  });
});
