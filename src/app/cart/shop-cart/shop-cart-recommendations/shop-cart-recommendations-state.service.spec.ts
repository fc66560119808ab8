/*
 * Checks where the offers below the cart come from: the learned recommendations if there are any,
 * otherwise the related products together with the sliders of the calculated cart. The two
 * recommendation calls are mocks, while the states under test and the cart state are real. Each
 * check plays a whole visit to the page, so that it also shows what lasts from one visit to the
 * next.
 */
import { EnvironmentInjector, createEnvironmentInjector } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ApiService } from '../../../core/api/api.service';
import { AlertService } from '../../../core/overlay/alert.service';
import { RequestDelayToken } from '../../../core/start/tokens';
import { readCalcCart } from '../../../core/api/records/cart';
import { CartStateService } from '../../../state/cart/cart-state.service';
import { ServerStateService } from '../../../state/server-state/server-state.service';
import { ShopCartStateService } from '../../../state/shop-cart/shop-cart-state.service';
import { ShopSettingsStateService } from '../../../state/shop-settings/shop-settings-state.service';
import { AiRecommendationsStateService } from './ai-recommendations-state.service';
import { ShopCartRecommendationsStateService } from './shop-cart-recommendations-state.service';

describe('ShopCartRecommendationsStateService', () => {
  const recSysRecommendations = vi.fn();
  const relatedProductsRecommendation = vi.fn();
  // The delivery, of type 3, is in the cart only to be left out of the request for related
  // products.
  const product = (id: string, type = 1) => ({ product: { id, type } });

  beforeEach(() => {
    vi.resetAllMocks();
    TestBed.configureTestingModule({
      providers: [
        { provide: AlertService, useValue: {} },
        { provide: ApiService, useValue: { recSysRecommendations, relatedProductsRecommendation } },
        { provide: RequestDelayToken, useValue: 0 },
        { provide: ServerStateService, useValue: {} },
        {
          provide: ShopCartStateService,
          useValue: { prepareItemsForCart: () => [product('tea'), product('delivery', 3)] },
        },
      ],
    });
    TestBed.inject(ShopSettingsStateService).setSettings({
      payment_types: {},
      interval_settings: { interval_days: {} },
      is_ai_recommendations_cart_enabled: true,
    });
    const products = [{ id: 'cake', name: 'Торт', price: 340, images_url: ['cake.png'] }];
    const slides = [{ file: 'soup.png', action_params: 'soup' }];
    setBlocks(
      { type: 'slider', id: 'till', cashbox_products: products },
      { type: 'slider', slider_content: slides },
    );
  });

  // The text block in front shows that blocks other than sliders are passed over.
  const setBlocks = (...blocks: object[]) =>
    TestBed.inject(CartStateService).setCalcedCart(readCalcCart({ blocks: [{ type: 'text' }, ...blocks] }));

  /** Each visit has states of its own, as each page has. */
  async function visit() {
    // Only these two states are made anew for a visit; the rest comes from the shared injector.
    // What the second visit need not ask for again must therefore be kept outside of them.
    const own = [AiRecommendationsStateService, ShopCartRecommendationsStateService];
    const page = createEnvironmentInjector(own, TestBed.inject(EnvironmentInjector));
    const state = page.get(ShopCartRecommendationsStateService);
    // The order counts: the suggestions are skipped if learned products are there, so loading
    // those has to end first.
    await state.loadAiProducts();
    await state.takeSuggestions();
    return state;
  }

  it('offers the first ten of what was learned, and asks for that once in half a day', async () => {
    // Of these 25 the first ten remain, dish-0 to dish-9, and they come out active although the
    // answer says otherwise.
    const data = Array.from({ length: 25 }, (_, number) => ({ id: `dish-${number}`, active: false }));
    recSysRecommendations.mockResolvedValue({ data });
    await visit();
    const { $aiProducts, $suggestions } = await visit();
    expect($aiProducts().map((row) => row.product)).toMatchObject(
      data.slice(0, 10).map(({ id }) => ({ id, is_active: true })),
    );
    expect($suggestions()).toEqual([]);
    expect(recSysRecommendations).toHaveBeenCalledTimes(1);
  });

  it('offers what goes with the dishes and what the till suggests, when nothing was learned', async () => {
    // The failure is swallowed, so the visit goes on to the suggestions.
    recSysRecommendations.mockRejectedValue({});
    const bread = { file: 'bread.png', name: 'Хлеб', action_params: 'bread' };
    relatedProductsRecommendation.mockResolvedValue({ data: { block: { slider_content: [bread] } } });
    const suggested = async () => (await visit()).$suggestions().map(({ name, product }) => [name, product]);
    const cake = [
      'Торт',
      { id: 'cake', name: 'Торт', price: 340, images_url: ['cake.png'], recommend_slider_id: 'till' },
    ];
    // This slide has no name and its slider no id, so the name is empty and no slider is noted,
    // unlike with the cake.
    const soup = ['', { id: 'soup', name: '', images_url: ['soup.png'] }];
    expect(await suggested()).toEqual([
      ['Хлеб', { id: 'bread', name: 'Хлеб', images_url: ['bread.png'] }],
      cake,
      soup,
    ]);
    expect(relatedProductsRecommendation).toHaveBeenCalledWith({ products_ids: ['tea'] });

    // A failed request for related products is logged and leaves the till's suggestions standing;
    // the spy keeps the log quiet.
    vi.spyOn(console, 'error').mockReturnValue();
    relatedProductsRecommendation.mockRejectedValue({});
    expect(await suggested()).toEqual([cake, soup]);
    // With no slider left the list is empty, whatever the related products would be.
    setBlocks();
    expect(await suggested()).toEqual([]);
  });
});
