/*
 * Checks what SalePointListStateService asks the backend for, under which cache id it remembers
 * the answer, and what stays in its state when a reload fails. The backend, the alerts, the
 * organisation, the present and the server state are replaced by mocks, while the chosen city and
 * brand and the cache are the real services from the TestBed. The mocks are shared by the tests
 * and cleared before each one.
 */
import { DestroyRef } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ApiService } from '../../core/api/api.service';
import { OrgService } from '../../core/org/org.service';
import { AlertService } from '../../core/overlay/alert.service';
import { CacheStateService } from '../../core/screen-state/cache-state.service';
import { RequestDelayToken } from '../../core/start/tokens';
import { OrderSalePointStateService } from '../../state/order-sale-point/order-sale-point-state.service';
import { PresentsStateService } from '../../state/presents/presents-state.service';
import { ServerStateService } from '../../state/server-state/server-state.service';
import { SalePointListStateService } from './sale-point-list-state.service';

describe('SalePointListStateService', () => {
  const salePointList = vi.fn();
  const set = vi.fn();
  const error = vi.fn();
  // A plain object that the service reads at each fetch, so a test can change the flag after the
  // service has been made. Clearing the mocks does not touch it.
  const org = { isRibellonOrRibellonPyrelle: false };
  const $physicalSalePointForPresent = vi.fn();
  let salePointListStateService: SalePointListStateService;

  beforeEach(() => {
    // The tests compare whole call lists and counts, which would otherwise add up from one test to
    // the next.
    vi.clearAllMocks();
    // Set anew each time, since a test may leave another answer behind.
    salePointList.mockResolvedValue({ success: true, sale_point_list: [{ id: '1', name: 'Арбат' }] });
    TestBed.configureTestingModule({
      providers: [
        SalePointListStateService,
        { provide: RequestDelayToken, useValue: 0 },
        { provide: ApiService, useValue: { salePointList } },
        { provide: AlertService, useValue: { error } },
        { provide: OrgService, useValue: org },
        { provide: PresentsStateService, useValue: { $physicalSalePointForPresent } },
        { provide: ServerStateService, useValue: { set } },
      ],
    });
    salePointListStateService = TestBed.inject(SalePointListStateService);
  });

  // By default no present is asked for and a cached answer will do; true as the second argument
  // forces a new request.
  const fetch = (mode = 'default', isForceCache = false) =>
    salePointListStateService.fetchSalePoints({ mode, isForceCache, destroyRef: TestBed.inject(DestroyRef) });

  // The ids of the present count only in the "presents" mode, so the first two rows ignore their
  // '7'. In the third, city c, brand b and ids 7 and 8 join to salePointList-c-b-7,8. In the last,
  // the empty id is filtered out, which leaves neither ids in the body nor a trailing part in the
  // cache id.
  it.each([
    ['a city and a brand', false, 'default', ['7'], { city_id: 'c', brand_id: 'b' }, 'salePointList-c-b'],
    ['a client that shows all brands', true, 'default', ['7'], { city_id: 'c' }, 'salePointList-c'],
    [
      'a present',
      false,
      'presents',
      ['7', '8'],
      { city_id: 'c', brand_id: 'b', physical_sale_point_ids: ['7', '8'] },
      'salePointList-c-b-7,8',
    ],
    ['a present of all places', true, 'presents', [''], { city_id: 'c' }, 'salePointList-c'],
  ])('asks for the places of %s, and keeps them apart', async (_, isForAll, mode, ids, body, cacheId) => {
    org.isRibellonOrRibellonPyrelle = isForAll;
    $physicalSalePointForPresent.mockReturnValue({ physical_sale_point_ids: ids });
    // City and brand must stand before the fetch, which reads them when it is called.
    TestBed.inject(OrderSalePointStateService).setCityId('c');
    TestBed.inject(OrderSalePointStateService).setBrandId('b');
    await fetch(mode);
    expect(salePointList).toHaveBeenCalledWith(body, true);
    expect(TestBed.inject(CacheStateService).checkCache(false, cacheId)).toBe(true);
    // The server is told to forget the brand only when the fetch goes without one.
    expect(set.mock.calls).toEqual(isForAll ? [[{ brand_id: null }]] : []);
  });

  // Three steps on one service: a first load brings one place, a forced reload fails, and another
  // succeeds.
  it('leaves the known places on screen when they cannot be loaded anew', async () => {
    await fetch();
    salePointList.mockRejectedValue({ error_description: 'Позже' });
    await expect(fetch('default', true)).rejects.toBeTruthy();
    expect(salePointListStateService.$list()).toHaveLength(1);
    // The failure is told once by an alert, but does not count as an error state, because a list
    // is already on screen.
    expect([salePointListStateService.$isErrorResponse(), error.mock.calls.length]).toEqual([false, 1]);
    // A success without any sale_point_list is an empty answer, not a failed one: it does replace
    // the old list.
    salePointList.mockResolvedValue({ success: true });
    await fetch('default', true);
    expect([salePointListStateService.$isErrorResponse(), salePointListStateService.$list()]).toEqual([
      false,
      [],
    ]);
  });
});
