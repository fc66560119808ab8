/*
 * Asks the backend for the categories and products that match a text, and keeps the last answer as
 * signals. `search` hands the request, and the ways to store or drop its answer, to `loadMenu` of
 * the base class.
 */
import { DestroyRef, Injectable, inject } from '@angular/core';
import { type Category, readMenuPage } from '../../core/api/records/category';
import type { ProductRow } from '../../core/api/records/product';
import { CacheKey } from '../../core/codes/cache-key';
import { CartStore } from '../../state/cart-store/cart-store';
import { MenuStateBase } from '../menu-state.base';

interface SearchListState {
  loading: boolean;
  isErrorResponse: boolean;
  /** What was found and for which text; null before the first answer. */
  found: { search: string; categoryList: Category[]; productList: ProductRow[] } | null;
}

/** What a search in the whole menu has found. */
@Injectable()
export class SearchListStateService extends MenuStateBase<SearchListState> {
  private readonly cartStore = inject(CartStore);

  readonly $loading = this.getComputedProp('loading');
  readonly $isErrorResponse = this.getComputedProp('isErrorResponse');
  readonly $found = this.getComputedProp('found');

  /**
   * `found` starts as null and not as empty lists, so that "not searched yet" differs from
   * "nothing found".
   */
  constructor() {
    super({ loading: false, isErrorResponse: false, found: null });
  }

  search(search: string, destroyRef: DestroyRef): Promise<boolean> {
    // Put together at the call, so the request carries the order's parameters and the showcase of
    // that moment.
    const body = {
      ...this.orderService.getOrderParams(),
      product_name: search,
      product_showcase_id: this.cartStore.showCaseId,
    };
    return this.loadMenu({
      ...this.ask(CacheKey.PRODUCT_LIST, `search-${search}`, async () =>
        readMenuPage(await this.apiService.shopProductSearchListPage(body, true)),
      ),
      // The text is stored in the same update as its results, so both change together even when
      // the customer has typed on since.
      next: ({ category_list, product_list }) =>
        this.updateState('found', { search, categoryList: category_list, productList: product_list }),
      // Puts the state back to where it was before the first answer.
      clear: () => this.updateState('found', null),
      isForceCache: true,
      // No pause against flickering: the customer waits for the answer.
      delayTime: 0,
      destroyRef,
    });
  }
}
