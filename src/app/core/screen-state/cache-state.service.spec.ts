import { TestBed } from '@angular/core/testing';
import { CacheStateService } from './cache-state.service';

describe('CacheStateService', () => {
  let cacheStateService: CacheStateService;

  beforeEach(() => {
    vi.useFakeTimers();
    cacheStateService = TestBed.inject(CacheStateService);
  });
  afterEach(() => vi.useRealTimers());

  const keep = (...cacheIds: string[]) => {
    for (const cacheId of cacheIds)
      cacheStateService.setCache({ cacheId, response: cacheId, timeCacheSeconds: 300 });
  };
  const kept = (...cacheIds: string[]) =>
    cacheIds.filter((cacheId) => cacheStateService.checkCache(false, cacheId));

  it('gives a replaced answer the full time again', () => {
    keep('mainPage');
    vi.advanceTimersByTime(200_000);
    cacheStateService.setCache({ cacheId: 'mainPage', response: 'new', timeCacheSeconds: 300 });
    vi.advanceTimersByTime(299_000);
    expect(kept('mainPage')).toEqual(['mainPage']);
    expect(cacheStateService.getCache('mainPage')).toBe('new');
    vi.advanceTimersByTime(1000);
    expect(kept('mainPage')).toEqual([]);
    expect(cacheStateService.getCache('mainPage')).toBeUndefined();
  });

  it('serves nothing outdated after the phone has slept through the removal', () => {
    keep('mainPage');
    vi.setSystemTime(Date.now() + 300_000);
    expect(cacheStateService.isCacheTimeOut('mainPage')).toBe(true);
    expect(kept('mainPage')).toEqual([]);
  });

  it('drops all answers of one kind together', () => {
    keep('productList-7', 'productListNoData', 'mainPage');
    cacheStateService.clearCacheByCacheId('productList');
    expect(kept('productList-7', 'productListNoData', 'mainPage')).toEqual(['mainPage']);
  });

  it("keeps only the customer's own answers when the city changes", () => {
    keep('status', 'buyerInfo', 'acquiringCards', 'mainPage', 'salePointList-1');
    cacheStateService.clearCacheWhenCityChanged();
    expect(kept('status', 'buyerInfo', 'acquiringCards', 'mainPage', 'salePointList-1')).toEqual([
      'status',
      'buyerInfo',
      'acquiringCards',
    ]);
  });
});
