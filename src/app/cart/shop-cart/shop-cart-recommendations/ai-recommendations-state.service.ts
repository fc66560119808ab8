/*
 * Fetches the dishes recommended to the customer and keeps them as signals for the cart. The
 * showcase is worked out from the settings and the cart, and goes into both the request and the
 * cache key. The base class runs the request; the answer is cut down and stored as the products.
 */
import { DestroyRef, Injectable, inject } from '@angular/core';
import { ApiService } from '../../../core/api/api.service';
import { record } from '../../../core/api/read';
import { type ProductRow, readProductRows } from '../../../core/api/records/product';
import { ApiSignalStateBase } from '../../../core/screen-state/api-signal-state.base';
import { AppSettingsStateService } from '../../../state/app-settings/app-settings-state.service';
import { CartStore } from '../../../state/cart-store/cart-store';
import { ShopSettingsStateService } from '../../../state/shop-settings/shop-settings-state.service';

const HALF_A_DAY_SECONDS = 12 * 60 * 60;
const MOST_ASKED = 100;
const MOST_SHOWN = 10;

const readRecommendations = record({ data: readProductRows });

interface AiRecommendationsState {
  loading: boolean;
  products: readonly ProductRow[];
}

/** What the backend has learned that this customer likes. */
@Injectable()
export class AiRecommendationsStateService extends ApiSignalStateBase<AiRecommendationsState> {
  private readonly apiService = inject(ApiService);
  private readonly appSettingsStateService = inject(AppSettingsStateService);
  private readonly cartStore = inject(CartStore);
  private readonly shopSettingsStateService = inject(ShopSettingsStateService);

  readonly $loading = this.getComputedProp('loading');
  readonly $products = this.getComputedProp('products');

  constructor() {
    super({ loading: false, products: [] });
  }

  /**
   * The payload is made once and up front, so that request and cache key name the same showcase.
   * Up to 100 products are asked for, but only the first ten are kept, each marked as active
   * whatever the answer says.
   */
  fetchCartRecommendationProducts(destroyRef: DestroyRef): Promise<void> {
    const payload = this.getRecSysPayload();
    return this.runObservable({
      source$: async () => readRecommendations(await this.apiService.recSysRecommendations(payload)),
      next: ({ data }) =>
        this.updateState(
          'products',
          data
            .slice(0, MOST_SHOWN)
            .map(({ name, product }) => ({ name, product: { ...product, is_active: true } })),
        ),
      destroyRef,
      cacheId: `cartProductRecommendations-${payload.product_showcase_id}`,
      timeCacheSeconds: HALF_A_DAY_SECONDS,
    });
  }

  /**
   * With a single showcase its id is sent, with several the one chosen in the cart. If neither
   * gives an id, as when none is chosen yet, null is sent, and the cache key then ends in "null".
   */
  private getRecSysPayload(): { product_showcase_id: string | null; max_count: number } {
    const { isMonoShowCase, isMultiShowCase } = this.appSettingsStateService;
    const onlyShowCase = isMonoShowCase
      ? this.shopSettingsStateService.$settings().showCases.at(0)?.id
      : null;
    const chosenShowCase = isMultiShowCase ? this.cartStore.showCaseId : null;
    return { product_showcase_id: onlyShowCase ?? chosenShowCase ?? null, max_count: MOST_ASKED };
  }
}
