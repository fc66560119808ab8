import { DestroyRef, Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { type SalePoint, readSalePoints } from '../../core/api/records/sale-point';
import { CacheKey } from '../../core/codes/cache-key';
import { OrgService } from '../../core/org/org.service';
import { ApiSignalStateBase } from '../../core/screen-state/api-signal-state.base';
import { OrderSalePointStateService } from '../../state/order-sale-point/order-sale-point-state.service';
import { PresentsStateService } from '../../state/presents/presents-state.service';
import { ServerStateService } from '../../state/server-state/server-state.service';
import { ShopSettingsUtilsService } from '../../state/working-hours/shop-settings-utils.service';

interface SalePointListState {
  loading: boolean;
  isErrorResponse: boolean;
  list: SalePoint[];
}

interface SalePointListRequest {
  /** "presents" leaves only the points that hand out the chosen present. */
  mode: string | null;
  isForceCache: boolean;
  destroyRef: DestroyRef;
}

/** The organisation's sale points, as the backend tells them. */
@Injectable()
export class SalePointListStateService extends ApiSignalStateBase<SalePointListState> {
  private readonly apiService = inject(ApiService);
  private readonly shopSettingsUtilsService = inject(ShopSettingsUtilsService);
  private readonly orderSalePointStateService = inject(OrderSalePointStateService);
  private readonly orgService = inject(OrgService);
  private readonly presentsStateService = inject(PresentsStateService);
  private readonly serverStateService = inject(ServerStateService);

  readonly $loading = this.getComputedProp('loading');
  readonly $isErrorResponse = this.getComputedProp('isErrorResponse');
  readonly $list = this.getComputedProp('list');

  constructor() {
    super({ loading: false, isErrorResponse: false, list: [] });
  }

  async fetchSalePoints({ mode, isForceCache, destroyRef }: SalePointListRequest): Promise<void> {
    const { cityId } = this.orderSalePointStateService;
    const brandId = this.orgService.isRibellonOrRibellonPyrelle
      ? null
      : this.orderSalePointStateService.brandId;
    const present = mode === 'presents' ? this.presentsStateService.$physicalSalePointForPresent() : null;
    // A present that can be had everywhere has an empty text as its only id.
    const salePointIds = present?.physical_sale_point_ids?.filter(Boolean) ?? [];
    // The list shows the points of all brands, so none counts as chosen.
    if (!brandId) void this.serverStateService.set({ brand_id: null });

    return this.loadContent({
      source$: async () => {
        const body = {
          ...(cityId && { city_id: cityId }),
          ...(brandId && { brand_id: brandId }),
          ...(salePointIds.length && { physical_sale_point_ids: salePointIds }),
        };
        return readSalePoints(await this.apiService.salePointList(body, true));
      },
      next: (points) => {
        // Dropped when the city has changed since: the start may have found it only now.
        if (cityId === this.orderSalePointStateService.cityId) this.handleSuccessFetchSalePoints(points);
      },
      isShown: () => this.$list().length > 0,
      destroyRef,
      isForceCache,
      cacheId: [CacheKey.SALE_POINT_LIST, cityId, brandId, salePointIds.join(',')].filter(Boolean).join('-'),
    });
  }

  /** Prepared for this moment, also when the answer is one of some minutes ago. */
  handleSuccessFetchSalePoints(points: readonly SalePoint[]): void {
    this.updateState('list', this.shopSettingsUtilsService.getWorkingTime(points));
  }
}
