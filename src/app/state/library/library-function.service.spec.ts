/*
 * Covers the shared helpers in two suites. The first calls the formatting and checking methods on
 * a service with its ordinary dependencies. The second replaces the backend client, the alerts,
 * the order, the server state and the screen width, then follows a product lookup from the raw
 * answer to the finished product.
 */
import { DestroyRef } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ApiService } from '../../core/api/api.service';
import { AlertService } from '../../core/overlay/alert.service';
import { PlatformService } from '../../core/platform/platform.service';
import { RequestDelayToken } from '../../core/start/tokens';
import { OrderService } from '../order/order.service';
import { ServerStateService } from '../server-state/server-state.service';
import { LibraryFunctionService } from './library-function.service';

describe('LibraryFunctionService', () => {
  let libraryFunctionService: LibraryFunctionService;
  beforeEach(() => (libraryFunctionService = TestBed.inject(LibraryFunctionService)));

  // Half past midnight is chosen on purpose: a conversion through UTC would give 1990-01-06 in any
  // zone east of Greenwich. The month counts from 0, so January has to come out as 01.
  it('writes dates and intervals in local time', () => {
    expect(
      libraryFunctionService.getIntervalString({
        start_period: '2024-05-01T09:05:00',
        end_period: '2024-05-01T12:00:00',
      }),
    ).toBe('c 09:05 до 12:00');
    expect(libraryFunctionService.convertBirthDate(new Date(1990, 0, 7, 0, 30))).toBe('1990-01-07');
  });

  // The scale is 100 divided by the longer side, but at most 1. So 400 x 200 shrinks by 0.25 to
  // 100 x 50, while 50 x 80 keeps its size instead of growing.
  it.each([
    [50, 80, 50, 80],
    [200, 200, 100, 100],
    [400, 200, 100, 50],
    [200, 400, 50, 100],
  ])('fits %i x %i into a square of 100', (width, height, fittedWidth, fittedHeight) => {
    expect(libraryFunctionService.getCorrectgabarites(width, height)).toEqual({
      width: fittedWidth,
      height: fittedHeight,
    });
  });

  // The limit includes the three dots: 16 letters with a limit of 10 keep 7 and add the dots. A
  // text exactly as long as its limit stays whole.
  it('cuts texts and numbers to their place', () => {
    expect(libraryFunctionService.cutText('Капучино большой', 10)).toBe('Капучин...');
    expect(libraryFunctionService.cutText('Капучино', 8)).toBe('Капучино');
    expect(libraryFunctionService.cutText(null, 8)).toBe('');
  });

  // Empty lists count as no choice, and so does a row without a product, so callers need not check
  // for either first.
  it('tells a plain product from one that needs a choice', () => {
    const modifier = { id: 'm', name: 'Сироп', price: 30 };
    expect(
      libraryFunctionService.checkModifiers({ product: { modifiers: { single: [], groups: [] } } }),
    ).toBe(false);
    expect(
      libraryFunctionService.checkModifiers({ product: { modifiers: { single: [modifier], groups: [] } } }),
    ).toBe(true);
    expect(libraryFunctionService.checkKit({ product: { kit: { groups: [] } } })).toBe(false);
    expect(libraryFunctionService.checkKit({})).toBe(false);
  });
});

describe('LibraryFunctionService, looking for a product', () => {
  const api = { productList: vi.fn() };
  const alert = { error: vi.fn() };
  const serverState = { set: vi.fn() };
  let libraryFunctionService: LibraryFunctionService;

  beforeEach(() => {
    TestBed.configureTestingModule({
      providers: [
        { provide: ApiService, useValue: api },
        { provide: AlertService, useValue: alert },
        { provide: OrderService, useValue: { $occasion: () => ({}) } },
        { provide: ServerStateService, useValue: serverState },
        { provide: PlatformService, useValue: { width: 390 } },
        { provide: RequestDelayToken, useValue: 0 },
      ],
    });
    // Comes after the providers are set, since TestBed refuses further configuration once
    // something has been injected.
    libraryFunctionService = TestBed.inject(LibraryFunctionService);
  });

  const find = (id: string) =>
    libraryFunctionService.getProductFromProductId(TestBed.inject(DestroyRef), id, 'evening');

  // The answer mixes plain members such as md5 with categories, and one category has no products;
  // the search has to get past both to reach the second list.
  it('finds it in any category of its showcase, with pictures as wide as the screen', async () => {
    api.productList.mockResolvedValue({
      success: true,
      md5: 'x',
      soups: { products: { borsch: { id: 'borsch' } } },
      empty: {},
      teas: { products: { mint: { id: 'mint', active: true, image_url: 'mint.png' } } },
    });
    const mint = await find('mint');
    expect(mint).toMatchObject({ id: 'mint', is_active: true });
    // The screen is 390 wide and pictures are asked for at twice that, hence 780. The height is
    // equal because the product shape is square here.
    expect(mint?.images_url).toEqual([expect.stringMatching(/780x780.*mint\.png$/)]);
    expect(serverState.set).toHaveBeenCalledWith({ showcase_id: 'evening' });
    // A miss in the same showcase is answered from the list already loaded, so the count below
    // stays at one request.
    expect(await find('coffee')).toBeUndefined();
    expect(api.productList).toHaveBeenCalledTimes(1);
  });

  // The service catches the error, logs it and resolves to undefined. It raises no alert of its
  // own, as the customer has already been told by then and would otherwise see two.
  it('tells of a failure once and gives nothing', async () => {
    vi.spyOn(console, 'error').mockImplementation(() => undefined);
    api.productList.mockRejectedValue({ error_description: 'Закрыто' });
    expect(await find('mint')).toBeUndefined();
    expect(alert.error).toHaveBeenCalledTimes(1);
  });
});
