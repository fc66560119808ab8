import { DestroyRef, Injectable, inject } from '@angular/core';
import { type Category, readMenuPage } from '../core/api/records/category';
import type { ProductRow } from '../core/api/records/product';
import { CacheKey } from '../core/codes/cache-key';
import { CartStore } from '../state/cart-store/cart-store';
import { ProductFactoryService } from '../state/products/product-factory.service';
import { MenuStateBase } from './menu-state.base';

/** Time that a slow phone needs to open the page of a category, before it can draw its tiles. */
const OPENING_MS = 250;

export interface CategoryContent {
  category: Category | null;
  categoryList: Category[];
  productList: ProductRow[];
}

interface ProductListState extends CategoryContent {
  loading: boolean;
  isErrorResponse: boolean;
}

const emptyCategory: CategoryContent = { category: null, categoryList: [], productList: [] };

/** One category with its subcategories and products. Whoever shows it provides its own. */
@Injectable()
export class ProductListStateService extends MenuStateBase<ProductListState> {
  private readonly cartStore = inject(CartStore);
  private readonly productFactoryService = inject(ProductFactoryService);

  readonly $loading = this.getComputedProp('loading');
  readonly $isErrorResponse = this.getComputedProp('isErrorResponse');
  readonly $category = this.getComputedProp('category');
  readonly $categoryList = this.getComputedProp('categoryList');
  readonly $productList = this.getComputedProp('productList');

  constructor() {
    super({ loading: false, isErrorResponse: false, ...emptyCategory });
  }

  fetchProductList({
    categoryId,
    isForceCache = false,
    destroyRef,
  }: {
    categoryId: string;
    isForceCache?: boolean;
    destroyRef: DestroyRef;
  }): Promise<boolean> {
    return this.loadMenu({
      ...this.getRequest({ ...this.getMenuRequest(), category_id: categoryId }),
      next: (content) => this.show(content),
      // The category stays the same at another place.
      clear: () => this.show({ ...emptyCategory, category: this.$category() }),
      // The skeleton has been there since the tap, while the page opened.
      delayTime: Math.max(this.delayTimeState - OPENING_MS, 0),
      isForceCache,
      destroyRef,
    });
  }

  /** For a page with many categories. Failures are left to the caller, who may still show the others. */
  async fetchSliderProductList({
    categoryId,
    isForceCache,
    destroyRef,
  }: {
    categoryId: string;
    isForceCache: boolean;
    destroyRef: DestroyRef;
  }): Promise<CategoryContent> {
    let content = emptyCategory;
    const body = {
      ...this.orderService.getOrderParams(),
      category_id: categoryId,
      product_showcase_id: this.cartStore.showCaseId,
    };
    await this.runObservable({
      ...this.getRequest(body),
      next: (answer) => (content = answer),
      destroyRef,
      isForceCache,
      isShowLoading: false,
      // No pause against flickering: the skeleton has been there since the categories were asked for.
      delayTime: 0,
    });
    return content;
  }

  /** Its answer is kept as it shows: thousands of products are not to be made ready again at each visit. */
  private getRequest(body: { category_id: string }) {
    return this.ask(CacheKey.PRODUCT_LIST, body.category_id, async (): Promise<CategoryContent> => {
      const page = readMenuPage(await this.apiService.shopProductListPage(body, true));
      return {
        category: page.category ?? null,
        categoryList: page.category_list,
        productList: this.productFactoryService.sortProductList(page.product_list),
      };
    });
  }

  private show(content: CategoryContent): void {
    this.$state.update((state) => ({ ...state, ...content }));
  }
}
