import { DestroyRef } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Subject, firstValueFrom } from 'rxjs';
import { ApiService } from '../core/api/api.service';
import { AlertService } from '../core/overlay/alert.service';
import { RequestDelayToken } from '../core/start/tokens';
import { OrderService } from '../state/order/order.service';
import { ProductListStateService } from './product-list-state.service';

describe('ProductListStateService', () => {
  const shopProductListPage = vi.fn();
  const alert = { error: vi.fn() };
  let cafe: string;
  let products: ProductListStateService;

  beforeEach(() => {
    vi.resetAllMocks();
    cafe = 'arbat';
    const order = {
      $occasion: () => ({ showCaseId: null, place: cafe, time: null }),
      getOrderParams: (isForRequest = true) =>
        isForRequest ? { physical_sale_point_id: cafe } : { order_time: null },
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
    products = TestBed.inject(ProductListStateService);
  });

  const fetch = (isForceCache = false) =>
    products.fetchProductList({ categoryId: 'soups', isForceCache, destroyRef: TestBed.inject(DestroyRef) });
  const answer = (id: string) => ({
    category: { id: 'soups' },
    product_list: { [id]: { id, active: true } },
  });
  const shown = () => products.$productList().map(({ product }) => product.id);

  it('shows what the chosen café sells, and knows it again', async () => {
    shopProductListPage.mockImplementation(async ({ physical_sale_point_id: id }: Record<string, string>) =>
      answer(`borscht-${id}`),
    );
    await fetch();
    expect(shown()).toEqual(['borscht-arbat']);
    cafe = 'pokrovka';
    await fetch();
    expect(shown()).toEqual(['borscht-pokrovka']);
    cafe = 'arbat';
    await fetch();
    expect(shown()).toEqual(['borscht-arbat']);
    expect(shopProductListPage).toHaveBeenCalledTimes(2);
  });

  it('leaves a guest the list until the café answers that he has just named', async () => {
    const nowhere = null as unknown as string;
    shopProductListPage.mockResolvedValueOnce(answer('borscht')).mockResolvedValueOnce(answer('ramen'));
    cafe = nowhere;
    await fetch();
    cafe = 'arbat';
    const load = fetch();
    expect(shown()).toEqual(['borscht']);
    await load;
    expect(shown()).toEqual(['ramen']);
  });

  it('leaves an answer aside that comes after the customer has changed the café', async () => {
    const late = new Subject<unknown>();
    shopProductListPage.mockReturnValueOnce(firstValueFrom(late)).mockResolvedValueOnce(answer('ramen'));
    const first = fetch();
    cafe = 'pokrovka';
    await fetch();
    late.next(answer('borscht'));
    await first;
    expect(shown()).toEqual(['ramen']);
    expect(products.$loading()).toBe(false);
  });

  it('offers another try when no answer comes, and shows one that comes all the same', async () => {
    vi.useFakeTimers();
    const late = new Subject<unknown>();
    shopProductListPage.mockReturnValueOnce(firstValueFrom(late));
    const load = fetch();
    await vi.advanceTimersByTimeAsync(60_000);
    vi.useRealTimers();
    expect(products.$isErrorResponse()).toBe(true);
    late.next(answer('ramen'));
    await load;
    expect([products.$isErrorResponse(), shown()]).toEqual([false, ['ramen']]);
  });

  it('keeps what it shows after a failed refresh, but not for another café', async () => {
    shopProductListPage
      .mockResolvedValueOnce(answer('ramen'))
      .mockRejectedValue({ error_description: 'Нет' });
    await fetch();
    await fetch(true);
    expect(alert.error).toHaveBeenCalledTimes(1);
    expect(products.$state()).toMatchObject({ loading: false, isErrorResponse: false });
    expect(shown()).toEqual(['ramen']);
    cafe = 'pokrovka';
    const another = fetch();
    expect(shown()).toEqual([]);
    await another;
    expect(alert.error).toHaveBeenCalledTimes(1);
    expect(products.$state()).toMatchObject({ loading: false, isErrorResponse: true, category: null });
    expect(shown()).toEqual([]);
  });
});
