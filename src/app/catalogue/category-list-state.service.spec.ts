/*
 * Checks how the catalogue's list fills in missing pictures and the balance, with only the
 * backend, the order and the request delay replaced. The list shows before its pictures are looked
 * up, so the tests wait for those separately or hold them back on purpose.
 */
import { DestroyRef, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Subject, firstValueFrom } from 'rxjs';
import { ApiService } from '../core/api/api.service';
import { RequestDelayToken } from '../core/start/tokens';
import { AppSettingsStateService } from '../state/app-settings/app-settings-state.service';
import { OrderService } from '../state/order/order.service';
import { CategoryListStateService } from './category-list-state.service';

describe('CategoryListStateService', () => {
  const api = {
    shopRootCategoryListPage: vi.fn(),
    shopProductListPage: vi.fn(),
    mainPage: vi.fn(),
  };
  let categoryListStateService: CategoryListStateService;

  beforeEach(() => {
    // Also drops implementations and queued answers, so the main page's answer is set anew below.
    vi.resetAllMocks();
    api.mainPage.mockResolvedValue({ card: { balanceTotal: 120 } });
    TestBed.configureTestingModule({
      providers: [
        CategoryListStateService,
        { provide: ApiService, useValue: api },
        {
          provide: OrderService,
          useValue: { $occasion: signal({}), getOrderParams: () => ({}), getProdctShowCaseId: () => null },
        },
        { provide: RequestDelayToken, useValue: 0 },
      ],
    });
    categoryListStateService = TestBed.inject(CategoryListStateService);
  });

  // Queues one answer for one fetch, so two calls of serve give two successive lists.
  const serve = (pictures: Record<string, string>) =>
    api.shopRootCategoryListPage.mockResolvedValueOnce({
      category_list: Object.entries(pictures).map(([id, raw_image_url]) => ({ id, raw_image_url })),
    });
  const fetch = () => categoryListStateService.fetchCatalog(true, TestBed.inject(DestroyRef));
  const pictures = () =>
    Object.fromEntries(
      categoryListStateService.$categoryList()!.map(({ id, raw_image_url }) => [id, raw_image_url]),
    );

  it('gives a category without a picture one of its products, or of its subcategories', async () => {
    serve({ soups: 'soups.png', teas: '', cakes: '', news: '' });
    api.shopProductListPage.mockImplementation(async ({ category_id }: { category_id: string }) =>
      category_id === 'teas'
        ? { product_list: ['mint', 'black'].map((id) => ({ id, full_image_url: `${id}.png` })) }
        : {
            product_list: {},
            category_list: category_id === 'cakes' ? [{ id: 'pies', raw_image_url: 'pies.png' }] : [],
          },
    );
    // Makes this the main page, without which the balance wouldn't be fetched.
    TestBed.inject(AppSettingsStateService).setData({ main_page_type: 2 });
    await fetch();
    // fetchCatalog doesn't wait for the pictures, so the list is polled until they are in.
    await vi.waitFor(() =>
      expect(pictures()).toEqual({ soups: 'soups.png', teas: 'mint.png', cakes: 'pies.png', news: '' }),
    );
    // Teas, cakes and news are looked up. Soups has a picture and costs no request.
    expect(api.shopProductListPage).toHaveBeenCalledTimes(3);
    expect(categoryListStateService.$balance()).toBe(120);
  });

  it('never brings an older list back with its late pictures', async () => {
    // Holds back the pictures of the first list until the second one shows.
    const late = new Subject<unknown>();
    api.shopProductListPage.mockReturnValue(firstValueFrom(late));
    serve({ breakfasts: '', teas: '' });
    await fetch();
    serve({ teas: 'teas.png' });
    await fetch();
    late.next({ product_list: { mint: { full_image_url: 'mint.png' } } });
    // A timer fires after the pending promise callbacks, so the late pictures have been dealt with
    // by then.
    await new Promise((resolve) => setTimeout(resolve));
    // Breakfasts must not return, and mint.png must not replace the picture that teas has of its
    // own.
    expect(pictures()).toEqual({ teas: 'teas.png' });
  });
});
