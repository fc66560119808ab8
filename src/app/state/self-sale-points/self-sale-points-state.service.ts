/*
 * Fetches the places where an order can be picked up and keeps those that serve the chosen order
 * type, with their working time. City and brand are read from other state services at the moment
 * of the call and go into both the request and the cache id. The answer is cached before it is
 * filtered, so one answer serves different order types. `$list` takes in a changed order type or
 * settings at the next fetch, not by itself.
 */
import { DestroyRef, Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { SalePoint, readSalePoints } from '../../core/api/records/sale-point';
import { CacheKey } from '../../core/codes/cache-key';
import { ApiSignalStateBase } from '../../core/screen-state/api-signal-state.base';
import { CartStateService } from '../cart/cart-state.service';
import { OrderSalePointStateService } from '../order-sale-point/order-sale-point-state.service';
import { OrderTypeStateService } from '../order-type/order-type-state.service';
import { ShopSettingsStateService } from '../shop-settings/shop-settings-state.service';
import { ShopSettingsUtilsService } from '../working-hours/shop-settings-utils.service';

interface SelfSalePointsState {
  loading: boolean;
  isErrorResponse: boolean;
  list: SalePoint[];
}

/** Where the customer can pick the order up. The sheet that lists the places provides its own. */
@Injectable()
export class SelfSalePointsStateService extends ApiSignalStateBase<SelfSalePointsState> {
  private readonly apiService = inject(ApiService);
  private readonly cartStateService = inject(CartStateService);
  private readonly orderSalePointStateService = inject(OrderSalePointStateService);
  private readonly orderTypeStateService = inject(OrderTypeStateService);
  private readonly shopSettingsStateService = inject(ShopSettingsStateService);
  private readonly shopSettingsUtilsService = inject(ShopSettingsUtilsService);

  readonly $loading = this.getComputedProp('loading');
  readonly $isErrorResponse = this.getComputedProp('isErrorResponse');
  readonly $list = this.getComputedProp('list');

  constructor() {
    super({ loading: false, isErrorResponse: false, list: [] });
  }

  /** `force` passes by the answers kept on the device, not by those of the last minutes in memory. */
  fetchSelfSalePoints(force: boolean, destroyRef: DestroyRef): Promise<void> {
    const { cityId } = this.orderSalePointStateService;
    const brandId = this.brandId;
    // An empty city or brand adds no field at all, so without both the body is `{}`.
    const body = { ...(cityId && { city_id: cityId }), ...(brandId && { brand_id: brandId }) };

    // The cache id must name everything in `body`, or one city would get the places of another.
    // City 2 with brand b1 ends in `-2-b1`; without either it ends in `-no-brand`. `force` stays
    // out of it.
    return this.loadContent({
      source$: async () => readSalePoints(await this.apiService.selfSalePointList(body, force)),
      next: (points) => this.handleSuccessFetchSelfSalePoints(points),
      destroyRef,
      cacheId: [CacheKey.SELF_SALE_POINTS, ...(cityId ? [cityId] : []), brandId ?? 'no-brand'].join('-'),
    });
  }

  /**
   * The brand of the sale point state goes first; the showcase that a button opened is asked only
   * where that is empty. Empty values of any kind end as null.
   */
  private get brandId(): string | null {
    const { showCaseIdFromBtn } = this.cartStateService;
    return (
      this.orderSalePointStateService.brandId ||
      (showCaseIdFromBtn && this.shopSettingsStateService.getBrandIdByShowCaseId(showCaseIdFromBtn)) ||
      null
    );
  }

  private handleSuccessFetchSelfSalePoints(points: readonly SalePoint[]): void {
    const serving = points.filter(({ id }) => this.servesOrderType(id));
    this.updateState('list', this.shopSettingsUtilsService.getWorkingTime(serving));
  }

  /**
   * The order type's value is also the name of a group's flag, such as `takeaway`. One matching
   * group is enough. Without individual delivery payment or a chosen type each place passes; with
   * both, and no group that fits, none does.
   */
  private servesOrderType(salePointId: string): boolean {
    const { isIndividualDeliveryPayment, deliveryPaymentGroups } = this.shopSettingsStateService.$settings();
    const orderType = this.orderTypeStateService.type?.value;
    return (
      !isIndividualDeliveryPayment ||
      !orderType ||
      deliveryPaymentGroups.some((group) => group[orderType] && group.sale_point_ids.includes(salePointId))
    );
  }
}
