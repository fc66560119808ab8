import { DestroyRef, Injectable, inject } from '@angular/core';
import { ApiService } from '../../../core/api/api.service';
import type { ApiResponseEnvelope } from '../../../core/api/records/api-response-envelope';
import type { ProductData, ProductRow } from '../../../core/api/records/product';
import { ApiSignalStateBase } from '../../../core/screen-state/api-signal-state.base';
import { AppSettingsStateService } from '../../../state/app-settings/app-settings-state.service';
import { CartStore } from '../../../state/cart-store/cart-store';
import { ProductFactoryService } from '../../../state/products/product-factory.service';
import { ShopSettingsStateService } from '../../../state/shop-settings/shop-settings-state.service';

const HALF_A_DAY_SECONDS = 12 * 60 * 60;
const MOST_ASKED = 100;
const MOST_SHOWN = 10;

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
  private readonly productFactoryService = inject(ProductFactoryService);
  private readonly shopSettingsStateService = inject(ShopSettingsStateService);

  readonly $loading = this.getComputedProp('loading');
  readonly $products = this.getComputedProp('products');

  constructor() {
    super({ loading: false, products: [] });
  }

  fetchCartRecommendationProducts(destroyRef: DestroyRef): Promise<void> {
    type Answer = ApiResponseEnvelope & { data: ProductData[] };
    const payload = this.getRecSysPayload();
    return this.runObservable({
      source$: () => this.apiService.recSysRecommendations<Answer>(payload),
      next: ({ data }) => {
        const products = data.slice(0, MOST_SHOWN).map((product) => ({ ...product, active: true }));
        this.updateState(
          'products',
          products.map((product) => this.productFactoryService.getProductRow(product)),
        );
      },
      destroyRef,
      cacheId: `cartProductRecommendations-${payload.product_showcase_id}`,
      timeCacheSeconds: HALF_A_DAY_SECONDS,
    });
  }

  private getRecSysPayload(): { product_showcase_id: string | null; max_count: number } {
    const { isMonoShowCase, isMultiShowCase } = this.appSettingsStateService;
    const onlyShowCase = isMonoShowCase
      ? this.shopSettingsStateService.$settings().showCases.at(0)?.id
      : null;
    const chosenShowCase = isMultiShowCase ? this.cartStore.showCaseId : null;
    return { product_showcase_id: onlyShowCase ?? chosenShowCase ?? null, max_count: MOST_ASKED };
  }
}
