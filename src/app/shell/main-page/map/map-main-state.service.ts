import { DestroyRef, Injectable, inject } from '@angular/core';
import { ApiService } from '../../../core/api/api.service';
import {
  type SalePoint,
  type SalePointContentItem,
  readSalePoints,
} from '../../../core/api/records/sale-point';
import { CacheKey } from '../../../core/codes/cache-key';
import { ApiSignalStateBase } from '../../../core/screen-state/api-signal-state.base';
import { CartStore } from '../../../state/cart-store/cart-store';
import { OrderSalePointStateService } from '../../../state/order-sale-point/order-sale-point-state.service';
import { ShopSettingsUtilsService } from '../../../state/working-hours/shop-settings-utils.service';

const BADGES = ['delivery', 'takeaway', 'preorder'] as const;
type Badge = (typeof BADGES)[number];

export interface MapSalePoint extends SalePoint {
  /** Picture behind the entry, empty when the place has none. */
  background: string;
  /** How one can order there. */
  orderTypes: Badge[];
}

interface MapMainState {
  loading: boolean;
  isErrorResponse: boolean;
  salePointList: MapSalePoint[];
}

/** The places of the main page's map. */
@Injectable()
export class MapMainStateService extends ApiSignalStateBase<MapMainState> {
  private readonly apiService = inject(ApiService);
  private readonly cartStore = inject(CartStore);
  private readonly shopSettingsUtilsService = inject(ShopSettingsUtilsService);
  private readonly orderSalePointStateService = inject(OrderSalePointStateService);

  readonly $salePointList = this.getComputedProp('salePointList');

  constructor() {
    super({ loading: false, isErrorResponse: false, salePointList: [] });
  }

  fetchSalePoints(isForceCache: boolean, destroyRef: DestroyRef): Promise<void> {
    const { brandId, cityId } = this.orderSalePointStateService;
    // The map shows the places of all brands, so none is chosen any more. A filled cart keeps its brand.
    if (brandId) void this.cartStore.setBrandId(null);
    return this.loadContent({
      source$: async () =>
        readSalePoints(await this.apiService.salePointList(cityId ? { city_id: cityId } : {}, true)),
      next: (points) => this.handleSuccessFetchSalePoints(points),
      destroyRef,
      isForceCache,
      cacheId: [CacheKey.MAP_MAIN_SALE_POINT_LIST, ...(cityId ? [cityId] : [])].join('-'),
    });
  }

  /** New records, because the answer's own may be handed out again. */
  handleSuccessFetchSalePoints(points: readonly SalePoint[]): void {
    this.updateState(
      'salePointList',
      points.map((point) => ({
        ...point,
        background: this.getBackground(point.mobile_app_content_items),
        orderTypes: this.setOrderTypes(point.order_types_payment),
      })),
    );
  }

  /** Worked out anew at each call: the list may have been on the screen since yesterday. */
  addTodaysHours(point: SalePoint): SalePoint {
    return this.shopSettingsUtilsService.getWorkingTime([point])[0];
  }

  setOrderTypes(flags: SalePoint['order_types_payment'] | null): Badge[] {
    return (Object.keys(flags ?? {}) as Badge[]).filter((key) => flags?.[key] && BADGES.includes(key));
  }

  getBackground(items: SalePointContentItem[] | null | undefined): string {
    const item = items?.[0];
    return item?.content_images_preview[0] ?? item?.content_images[0] ?? '';
  }
}
