import { DestroyRef, Injectable, inject } from '@angular/core';
import { type Category, readMenuPage } from '../core/api/records/category';
import { CacheKey } from '../core/codes/cache-key';
import { AppSettingsStateService } from '../state/app-settings/app-settings-state.service';
import { readMainPage } from '../state/main-page/main-page.records';
import { OrderSalePointStateService } from '../state/order-sale-point/order-sale-point-state.service';
import type { ProductListRequest } from '../state/products/product-info-state.service';
import { MenuStateBase } from './menu-state.base';

interface CategoryListState {
  loading: boolean;
  isErrorResponse: boolean;
  /** Null until the first answer. */
  categoryList: Category[] | null;
  /** Null until it is known. */
  balance: number | null;
}

/** The categories on the catalogue's first page, and the bonuses in its header. The page provides its own. */
@Injectable()
export class CategoryListStateService extends MenuStateBase<CategoryListState> {
  private readonly appSettingsStateService = inject(AppSettingsStateService);
  private readonly orderSalePointStateService = inject(OrderSalePointStateService);

  readonly $isErrorResponse = this.getComputedProp('isErrorResponse');
  readonly $categoryList = this.getComputedProp('categoryList');
  readonly $balance = this.getComputedProp('balance');

  constructor() {
    super({ loading: false, isErrorResponse: false, categoryList: null, balance: null });
  }

  fetchCatalog(isForceCache: boolean, destroyRef: DestroyRef): Promise<boolean> {
    const body = { order_time: null, ...this.getMenuRequest() };
    return this.loadMenu({
      // Always asked anew: the breakfast of an hour ago may be over.
      ...this.ask(CacheKey.CATEGORY_LIST, '', async () =>
        readMenuPage(await this.apiService.shopRootCategoryListPage(body, true)),
      ),
      next: ({ category_list }) => {
        this.updateState('categoryList', category_list);
        void this.fillPictures(body);
        if (this.appSettingsStateService.mainPageTypeCatalog) void this.fetchMainPageData(destroyRef);
      },
      isForceCache,
      destroyRef,
    });
  }

  /** The balance in the header. Customers came for the menu, and are not told when only this fails. */
  async fetchMainPageData(destroyRef: DestroyRef): Promise<void> {
    const { cityId } = this.orderSalePointStateService;
    await this.runObservable({
      source$: async () =>
        readMainPage(await this.apiService.mainPage(cityId ? { city_id: cityId } : {}, true)),
      next: ({ card }) => this.updateState('balance', card?.balanceTotal ?? card?.balance_total ?? 0),
      destroyRef,
      // The kept answer may be from before the login, and so a guest's.
      isForceCache: true,
      cacheId: CacheKey.MAIN_PAGE,
      delayTime: 0,
      isShowLoading: false,
    }).catch((error: unknown) => console.error('[CategoryListStateService] No balance', error));
  }

  /** A category without a picture shows one of what stands in it. */
  private async fillPictures({ product_showcase_id }: ProductListRequest): Promise<void> {
    const bare = (this.$categoryList() ?? []).filter((category) => !category.raw_image_url);
    if (!bare.length) return;
    const find = async ({ id }: Category) =>
      [id, await this.findPicture({ category_id: id, product_showcase_id })] as const;
    try {
      const pictures = new Map(await Promise.all(bare.map(find)));
      // Read again, since a newer list may show by now.
      const list = this.$categoryList()?.map((category) => ({
        ...category,
        raw_image_url: category.raw_image_url || pictures.get(category.id) || '',
      }));
      if (list) this.updateState('categoryList', list);
    } catch (error) {
      console.error('[CategoryListStateService] No pictures', error);
    }
  }

  private async findPicture(category: ProductListRequest & { category_id: string }) {
    const { product_list, category_list } = readMenuPage(
      await this.apiService.shopProductListPage(category, false, { inBackground: true }),
    );
    return product_list.at(0)?.product.full_image_url ?? category_list.at(0)?.raw_image_url ?? '';
  }
}
