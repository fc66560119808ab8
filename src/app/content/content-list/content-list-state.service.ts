/*
 * Fetches one category of articles and holds the answer in signals for the page that provides this
 * service. A fetch hands the base class a request, a handler and a cache id, and the handler
 * writes the answer into the state that the signals read.
 */
import { DestroyRef, Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { type ReadBy, list, record, text } from '../../core/api/read';
import { CacheKey } from '../../core/codes/cache-key';
import { ApiSignalStateBase } from '../../core/screen-state/api-signal-state.base';
import { OrderSalePointStateService } from '../../state/order-sale-point/order-sale-point-state.service';
import { type ContentItem, readContentItem } from '../content-show/content-item';

/**
 * Checks the answer and is also the source of its type through ReadBy, so a field added here
 * appears in ContentCategory, too.
 */
const readContentCategory = record({ category: record({ title: text }), list: list(readContentItem) });
type ContentCategory = ReadBy<typeof readContentCategory>;

interface ContentListState {
  loading: boolean;
  isErrorResponse: boolean;
  /**
   * Null until an answer has been stored, which sets "nothing loaded yet" apart from a category
   * with an empty list.
   */
  category: ContentCategory['category'] | null;
  list: ContentItem[];
}

interface ContentListRequest {
  id: string;
  isForceCache: boolean;
  destroyRef: DestroyRef;
}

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
    // Read anew at each fetch. It goes into the request and into the cache id, so that the
    // articles of one city are not kept under the id of another.
    const city_id = this.orderSalePointStateService.cityId;
    return this.loadContent({
      source$: async () => readContentCategory(await this.apiService.contentCategory({ id, city_id })),
      next: (answer) => this.handleSuccessFetchContentList(answer),
      // Goes by the category and not by the list, so that a category without articles counts as
      // shown, too.
      isShown: () => !!this.$category(),
      destroyRef,
      isForceCache,
      cacheId: `${CacheKey.CONTENT_LIST}-${id}${city_id}`,
    });
  }

  handleSuccessFetchContentList({ category, list }: ContentCategory): void {
    // Both change in one update, so no reader meets the new title beside the old articles. The
    // loading and error flags keep their values here.
    this.$state.update((state) => ({ ...state, category, list }));
  }
}
