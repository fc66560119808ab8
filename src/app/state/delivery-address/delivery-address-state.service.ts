/*
 * Loads and deletes the customer's addresses and keeps the list in signals for one screen. Loading
 * and deleting go through the base class under one cache key, so a new instance can be filled from
 * an answer that an earlier one fetched.
 */
import { DestroyRef, Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { type DeliveryAddress, readAddressList } from '../../core/api/records/sale-point';
import { CacheKey } from '../../core/codes/cache-key';
import { ApiSignalStateBase } from '../../core/screen-state/api-signal-state.base';
import { CustomerMemoryService } from '../customer-memory/customer-memory.service';

interface DeliveryAddressState {
  loading: boolean;
  isErrorResponse: boolean;
  list: DeliveryAddress[];
}

/** The customer's saved addresses. Each screen that lists them provides its own. */
@Injectable()
export class DeliveryAddressStateService extends ApiSignalStateBase<DeliveryAddressState> {
  private readonly apiService = inject(ApiService);

  readonly $loading = this.getComputedProp('loading');
  readonly $isErrorResponse = this.getComputedProp('isErrorResponse');
  readonly $list = this.getComputedProp('list');

  constructor() {
    super({ loading: false, isErrorResponse: false, list: [] });
    // Injected only to exist: its constructor subscribes to login changes and then clears the held
    // address list. A purchase leaves that list alone.
    inject(CustomerMemoryService);
  }

  get list(): DeliveryAddress[] {
    return this.getProp('list');
  }

  fetchDeliveryAddresses(isForceCache: boolean, destroyRef: DestroyRef): Promise<void> {
    return this.loadContent({
      ...this.getRun(isForceCache, destroyRef),
      // Tells the base class whether there are addresses on the screen already; an empty list
      // counts as nothing shown.
      isShown: () => this.list.length > 0,
    });
  }

  /** For who can do without the list, or tells of a failure himself. */
  prefetchDeliveryAddresses(destroyRef: DestroyRef, isForceCache = false): Promise<void> {
    return this.runObservable(this.getRun(isForceCache, destroyRef));
  }

  /** Refused, it leaves the list as it was. */
  deleteAddress(id: string, destroyRef: DestroyRef): Promise<void> {
    // The answer to the deletion brings the remaining list, so no second request follows. It runs
    // under the list's cache key and is forced, since a held answer must not stand in for the
    // deletion.
    return this.runObservable({
      source$: async () => readAddressList(await this.apiService.shippingAddressDelete({ id })),
      next: ({ list }) => this.updateState('list', list),
      destroyRef,
      cacheId: CacheKey.DELIVERY_ADDRESS,
      isForceCache: true,
      isShowLoading: false,
    });
  }

  /**
   * Shared by both ways of loading, so they use the same request and key. The source is a
   * function, so nothing is sent until the base class calls it.
   */
  private getRun(isForceCache: boolean, destroyRef: DestroyRef) {
    return {
      source$: async () => readAddressList(await this.apiService.shippingAddressList()),
      next: ({ list }: ReturnType<typeof readAddressList>) => this.updateState('list', list),
      destroyRef,
      cacheId: CacheKey.DELIVERY_ADDRESS,
      isForceCache,
    };
  }
}
