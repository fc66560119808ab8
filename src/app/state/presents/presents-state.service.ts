/*
 * Loads the customer's presents for the current showcase and derives from them what is in the cart
 * and what is free. A fetch reads and sorts the answer into `fullPresentList`; the computed
 * signals match that list with the cart's products, so a change of either shows up without further
 * calls.
 */
import { DestroyRef, Injectable, computed, inject } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { list, record } from '../../core/api/read';
import { CacheKey } from '../../core/codes/cache-key';
import { ApiSignalStateBase } from '../../core/screen-state/api-signal-state.base';
import { AppSettingsStateService } from '../app-settings/app-settings-state.service';
import { CartStore } from '../cart-store/cart-store';
import { OrderCartStateService } from '../order-cart/order-cart-state.service';
import { ShopSettingsStateService } from '../shop-settings/shop-settings-state.service';
import { type Present, matchPresents, readPresent } from './present';

const readPresents = record({ list: list(readPresent) });

interface PresentsState {
  loading: boolean;
  fullPresentList: readonly Present[];
  /**
   * Null until a page has been given a present.
   */
  physicalSalePointForPresent: Pick<Present, 'id' | 'external_id' | 'physical_sale_point_ids'> | null;
}

/** The customer's presents, parted at any time into those in the cart and those still to be had. */
@Injectable({ providedIn: 'root' })
export class PresentsStateService extends ApiSignalStateBase<PresentsState> {
  private readonly apiService = inject(ApiService);
  private readonly appSettingsStateService = inject(AppSettingsStateService);
  private readonly cartStore = inject(CartStore);
  private readonly orderCartStateService = inject(OrderCartStateService);
  private readonly shopSettingsStateService = inject(ShopSettingsStateService);

  readonly $fullPresentList = this.getComputedProp('fullPresentList');
  readonly $physicalSalePointForPresent = this.getComputedProp('physicalSalePointForPresent');
  readonly $presentsInCart = computed(() => this.$matched().inCart);
  readonly $localPresentList = computed(() => this.$matched().free);
  /**
   * One matching feeds both public signals, so a present cannot appear in both parts. They may be
   * declared above it because a computed runs at its first read, when all fields are set.
   */
  private readonly $matched = computed(() =>
    matchPresents(this.$fullPresentList(), this.orderCartStateService.$products()),
  );

  /**
   * The state must be passed to `super` first: the field initialisers that call `getComputedProp`
   * run right after it returns.
   */
  constructor() {
    super({ loading: false, fullPresentList: [], physicalSalePointForPresent: null });
  }

  fetchPresents(isForceCache: boolean, destroyRef: DestroyRef): Promise<void> {
    return this.runObservable({
      source$: async () =>
        readPresents(await this.apiService.giftList({ product_showcase_id: this.showCaseId })),
      // Matching takes the first fitting present, so this order uses up those valid everywhere (0)
      // before those for the app alone (1). `toSorted` is stable and keeps the server's order
      // within a channel.
      next: ({ list: presents }) =>
        this.updateState(
          'fullPresentList',
          presents.toSorted((first, second) => first.realization_channel - second.realization_channel),
        ),
      destroyRef,
      isForceCache,
      // Another brand has other presents.
      cacheId: `${CacheKey.GIFT_LIST}-${this.showCaseId}`,
    });
  }

  /** Remembers whose sale points the next page shows. */
  setSalePointsForPresent(present: PresentsState['physicalSalePointForPresent']): void {
    this.updateState('physicalSalePointForPresent', present);
  }

  /**
   * Used for both the request and the cache key, so the two must agree. Null when the shop has no
   * showcases or neither mode is on.
   */
  private get showCaseId(): string | null {
    const { isMonoShowCase, isMultiShowCase } = this.appSettingsStateService;
    if (isMonoShowCase) return this.shopSettingsStateService.$settings().showCases.at(0)?.id ?? null;
    return isMultiShowCase ? this.cartStore.showCaseId : null;
  }
}
