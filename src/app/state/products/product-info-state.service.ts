import { DestroyRef, Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import type { ApiResponseEnvelope } from '../../core/api/records/api-response-envelope';
import type { ProductListNoAuth } from '../../core/api/records/category';
import { CacheKey } from '../../core/codes/cache-key';
import { ApiSignalStateBase } from '../../core/screen-state/api-signal-state.base';
import type { MainPageBlock } from '../main-page/main-page.records';
import { menuCacheId } from '../order/occasion';
import { OrderService } from '../order/order.service';

/** What goes well with a product: a slider under a title, or nothing. */
export interface ProductRecommendations {
  title?: string;
  block?: MainPageBlock;
}

type AnswerWithCategories = ApiResponseEnvelope & { md5?: unknown; logger?: unknown } & Record<string, never>;

/** Narrows a showcase to what is sold at one place or time. */
export interface ProductListRequest {
  product_showcase_id?: string;
  physical_sale_point_id?: string | null;
  order_time?: string | null;
}

interface ProductInfoState {
  loading: boolean;
  isErrorResponse: boolean;
  recommendations: ProductRecommendations;
  productListNoAuth: ProductListNoAuth | null;
}

/** What the product card needs besides the product: its recommendations, and products that only have an id. */
@Injectable({ providedIn: 'root' })
export class ProductInfoStateService extends ApiSignalStateBase<ProductInfoState> {
  private readonly apiService = inject(ApiService);
  private readonly orderService = inject(OrderService);

  readonly $isErrorResponse = this.getComputedProp('isErrorResponse');
  readonly $recommendations = this.getComputedProp('recommendations');
  readonly $productListNoAuth = this.getComputedProp('productListNoAuth');

  constructor() {
    super({ loading: false, isErrorResponse: false, recommendations: {}, productListNoAuth: null });
  }

  /** A product can be bought without them: after the alert nobody hears of a failure. */
  async fetchRecommendation(productId: string, destroyRef: DestroyRef): Promise<void> {
    type Answer = ApiResponseEnvelope & { data?: ProductRecommendations };
    // Those of the last product would change under the customer's finger.
    this.updateState('recommendations', {});
    await this.runObservable({
      source$: () => this.apiService.relatedProductsRecommendation<Answer>({ products_ids: [productId] }),
      next: ({ data }) => this.updateState('recommendations', data ?? {}),
      error: (failure) => void this.showError(failure),
      destroyRef,
      delayTime: 0,
      isShowLoading: false,
      cacheId: menuCacheId(this.orderService.$occasion(), CacheKey.PRODUCT_RECOMMENDATION, productId),
    }).catch(() => undefined);
  }

  fetchProductListNoAuth(body: ProductListRequest, destroyRef: DestroyRef): Promise<void> {
    this.updateState('isErrorResponse', false);
    return this.runObservable({
      source$: () => this.apiService.productList(body),
      next: (answer) => this.updateState('productListNoAuth', readShowcase(answer)),
      error: (failure) => {
        this.updateState('isErrorResponse', true);
        void this.showError(failure);
      },
      destroyRef,
      // Somebody has tapped something and waits.
      delayTime: 0,
      cacheId: menuCacheId(
        this.orderService.$occasion(),
        CacheKey.PRODUCT_LIST_NO_AUTH,
        JSON.stringify(body),
      ),
    });
  }
}

/** The categories stand beside what every answer has. */
function readShowcase(answer: ApiResponseEnvelope): ProductListNoAuth {
  const { success: _success, md5: _md5, logger: _logger, ...categories } = answer as AnswerWithCategories;
  return categories;
}
