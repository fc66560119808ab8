import { DestroyRef, Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import type { ApiResponseEnvelope } from '../../core/api/records/api-response-envelope';
import { CacheKey } from '../../core/codes/cache-key';
import { ApiSignalStateBase } from '../../core/screen-state/api-signal-state.base';
import { OrderSalePointStateService } from '../../state/order-sale-point/order-sale-point-state.service';
import type { ContentItem } from '../content-show/content-item';

interface ContentCategory {
  title: string;
}

interface ContentListState {
  loading: boolean;
  isErrorResponse: boolean;
  category: ContentCategory | null;
  list: ContentItem[];
}

interface ContentListRequest {
  id: string;
  isForceCache: boolean;
  destroyRef: DestroyRef;
}

type ContentCategoryResponse = ApiResponseEnvelope & { category: ContentCategory; list: ContentItem[] };

export const ContentListStateDefaults: ContentListState = {
  loading: false,
  isErrorResponse: false,
  category: null,
  list: [],
};

/** The articles of one category, as they are for the customer's city. */
@Injectable()
export class ContentListStateService extends ApiSignalStateBase<ContentListState> {
  private readonly apiService = inject(ApiService);
  private readonly orderSalePointStateService = inject(OrderSalePointStateService);

  readonly $loading = this.getComputedProp('loading');
  readonly $isErrorResponse = this.getComputedProp('isErrorResponse');
  readonly $category = this.getComputedProp('category');
  readonly $list = this.getComputedProp('list');

  constructor() {
    super(ContentListStateDefaults);
  }

  async fetchContentList({ id, isForceCache, destroyRef }: ContentListRequest): Promise<void> {
    const city_id = this.orderSalePointStateService.cityId;
    return this.loadContent({
      source$: () => this.apiService.contentCategory<ContentCategoryResponse>({ id, city_id }),
      next: (answer) => this.handleSuccessFetchContentList(answer),
      isShown: () => !!this.$category(),
      destroyRef,
      isForceCache,
      cacheId: `${CacheKey.CONTENT_LIST}-${id}${city_id}`,
    });
  }

  handleSuccessFetchContentList({ category, list }: ContentCategoryResponse): void {
    // Copied, so that an answer without a list counts as failed.
    this.$state.update((state) => ({ ...state, category, list: [...list] }));
  }
}
