import { DestroyRef, Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { readShowcase } from '../../core/api/records/category';
import type { ProductRow } from '../../core/api/records/product';
import { CacheKey } from '../../core/codes/cache-key';
import { ApiSignalStateBase } from '../../core/screen-state/api-signal-state.base';
import { menuCacheId } from '../order/occasion';
import { OrderService } from '../order/order.service';
import { type Recommendations, readRelatedProducts } from './suggestions';

const noRecommendations: Recommendations = { title: '', products: [] };

/** Narrows a showcase to what is sold at one place or time. */
export interface ProductListRequest {
  product_showcase_id?: string;
  physical_sale_point_id?: string | null;
  order_time?: string | null;
}

interface ProductInfoState {
  loading: boolean;
  isErrorResponse: boolean;
  recommendations: Recommendations;
  productListNoAuth: readonly ProductRow[];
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
    super({
      loading: false,
      isErrorResponse: false,
      recommendations: noRecommendations,
      productListNoAuth: [],
    });
  }

  /** Nobody has asked for them, so nobody is told when they fail. */
  async fetchRecommendation(productId: string, destroyRef: DestroyRef): Promise<void> {
    // Emptied first: the last product's recommendations would change under the customer's finger.
    this.updateState('recommendations', noRecommendations);
    await this.runObservable({
      source$: async () =>
        readRelatedProducts(
          await this.apiService.relatedProductsRecommendation({ products_ids: [productId] }),
        ),
      next: ({ data }) => this.updateState('recommendations', data),
      destroyRef,
      delayTime: 0,
      isShowLoading: false,
      cacheId: menuCacheId(this.orderService.$occasion(), CacheKey.PRODUCT_RECOMMENDATION, productId),
    }).catch(() => undefined);
  }

  fetchProductListNoAuth(body: ProductListRequest, destroyRef: DestroyRef): Promise<void> {
    this.updateState('isErrorResponse', false);
    return this.runObservable({
      source$: async () => readShowcase(await this.apiService.productList(body)),
      next: (rows) => this.updateState('productListNoAuth', rows),
      error: (failure) => {
        this.updateState('isErrorResponse', true);
        void this.showError(failure);
      },
      destroyRef,
      // The customer has tapped and waits: no pause against flickering.
      delayTime: 0,
      cacheId: menuCacheId(
        this.orderService.$occasion(),
        CacheKey.PRODUCT_LIST_NO_AUTH,
        JSON.stringify(body),
      ),
    });
  }
}
