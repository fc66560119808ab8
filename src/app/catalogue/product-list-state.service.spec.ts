/*
 * Checks how the list of one category follows the chosen café: what is asked for again, what stays
 * on the screen meanwhile, and what a failure leaves there. The order is a small fake around one
 * signal, and each test changes that signal between calls of the real service. The backend is a
 * mock whose promises the tests settle in the order they need.
 */
import { DestroyRef, computed, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Subject, firstValueFrom } from 'rxjs';
import { ApiService } from '../core/api/api.service';
import { AlertService } from '../core/overlay/alert.service';
import { RequestDelayToken } from '../core/start/tokens';
import { OrderService } from '../state/order/order.service';
import { ServerStateService } from '../state/server-state/server-state.service';
import { ProductListStateService } from './product-list-state.service';

describe('ProductListStateService', () => {
  const shopProductListPage = vi.fn();
  const alert = { error: vi.fn() };
  const $cafe = signal<string | null>('arbat');
  // Computed from the café, so setting that signal alone makes it another occasion.
  const $occasion = computed(() => ({ showCaseId: null, place: $cafe(), time: null }));
  let productListStateService: ProductListStateService;

  beforeEach(() => {
    // The mocks and the café signal outlive a test: queued answers, counted calls and the last
    // café would otherwise reach the next one.
    vi.resetAllMocks();
    $cafe.set('arbat');
    const order = {
      $occasion,
      // Only the form for a request names the café; the other one gives the body that the test of
      // the told backend expects.
      getOrderParams: (isForRequest = true) =>
        isForRequest ? { physical_sale_point_id: $cafe() } : { order_time: null },
      getProdctShowCaseId: () => null,
    };
    TestBed.configureTestingModule({
      providers: [
        ProductListStateService,
        { provide: ApiService, useValue: { shopProductListPage } },
        { provide: AlertService, useValue: alert },
        { provide: OrderService, useValue: order },
        { provide: RequestDelayToken, useValue: 0 },
      ],
    });
    productListStateService = TestBed.inject(ProductListStateService);
  });

  const fetch = (isForceCache = false) =>
    productListStateService.fetchProductList({
      categoryId: 'soups',
      isForceCache,
      destroyRef: TestBed.inject(DestroyRef),
    });
  const answer = (id: string) => ({
    category: { id: 'soups' },
    product_list: { [id]: { id, active: true } },
  });
  const shown = () => productListStateService.$productList().map(({ product }) => product.id);

  it('shows what the chosen café sells, and knows it again', async () => {
    // The café is read when the request is made, so the id tells which one was asked about.
    shopProductListPage.mockImplementation(async () => answer(`borscht-${$cafe()}`));
    await fetch();
    expect(shown()).toEqual(['borscht-arbat']);
    $cafe.set('pokrovka');
    await fetch();
    expect(shown()).toEqual(['borscht-pokrovka']);
    $cafe.set('arbat');
    await fetch();
    expect(shown()).toEqual(['borscht-arbat']);
    // Three fetches but two requests: the way back to the first café is served from the kept
    // answer.
    expect(shopProductListPage).toHaveBeenCalledTimes(2);
  });

  it('leaves a guest the list until the café answers that he has just named', async () => {
    shopProductListPage.mockResolvedValueOnce(answer('borscht')).mockResolvedValueOnce(answer('ramen'));
    $cafe.set(null);
    await fetch();
    $cafe.set('arbat');
    const load = fetch();
    // Read before the load is awaited, while the second answer is still on its way.
    expect(shown()).toEqual(['borscht']);
    await load;
    expect(shown()).toEqual(['ramen']);
  });

  it('asks for the menu only once the backend knows of the café, which the request doesn’t name', async () => {
    const told = new Subject<void>();
    const serverStateService = TestBed.inject(ServerStateService);
    vi.spyOn(serverStateService, 'isHeld').mockReturnValue(false);
    // The subject is subscribed to right here, so the later signal can't be missed.
    vi.spyOn(serverStateService, 'settled').mockReturnValue(firstValueFrom(told));
    shopProductListPage.mockResolvedValue(answer('ramen'));
    const load = fetch();
    // A timer runs after all promise steps that are ready, so a request sent too early would have
    // shown up by now.
    await new Promise((resolve) => setTimeout(resolve));
    expect(shopProductListPage).not.toHaveBeenCalled();
    told.next();
    await load;
    expect(shopProductListPage.mock.calls).toEqual([[{ category_id: 'soups', order_time: null }, true]]);
  });

  it('leaves an answer aside that comes after the customer has changed the café', async () => {
    const late = new Subject<unknown>();
    // The first request hangs until the subject emits, the second is answered at once: the answers
    // arrive in reverse order.
    shopProductListPage.mockReturnValueOnce(firstValueFrom(late)).mockResolvedValueOnce(answer('ramen'));
    const first = fetch();
    $cafe.set('pokrovka');
    await fetch();
    late.next(answer('borscht'));
    await first;
    expect(shown()).toEqual(['ramen']);
    expect(productListStateService.$loading()).toBe(false);
  });

  it('keeps what it shows after a failed refresh, but not for another café', async () => {
    // One good answer, then every further request fails.
    shopProductListPage
      .mockResolvedValueOnce(answer('ramen'))
      .mockRejectedValue({ error_description: 'Нет' });
    await fetch();
    // Forced, since the kept answer for the same café would otherwise do and no request could
    // fail.
    await fetch(true);
    expect(alert.error).toHaveBeenCalledTimes(1);
    expect(productListStateService.$state()).toMatchObject({ loading: false, isErrorResponse: false });
    expect(shown()).toEqual(['ramen']);
    $cafe.set('pokrovka');
    const another = fetch();
    // The list is emptied at once, before the request for the other café has failed.
    expect(shown()).toEqual([]);
    await another;
    // Still the one from before: with nothing left to show, the failure is told by the error state
    // instead of another alert.
    expect(alert.error).toHaveBeenCalledTimes(1);
    expect(productListStateService.$state()).toMatchObject({
      loading: false,
      isErrorResponse: true,
    });
    expect(shown()).toEqual([]);
  });
});
