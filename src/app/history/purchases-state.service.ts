import { DestroyRef, Injectable, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { firstValueFrom, from } from 'rxjs';
import { ApiService } from '../core/api/api.service';
import { AuthService } from '../core/auth/auth.service';
import { CacheKey } from '../core/codes/cache-key';
import { ApiSignalStateBase } from '../core/screen-state/api-signal-state.base';
import { CustomerMemoryService } from '../state/customer-memory/customer-memory.service';
import { MainPageUpdateStateService } from '../state/main-page/main-page-update-state.service';
import { HistoryDisplayType } from './history-display';
import { fromOrder, fromPurchase, isUnderWay } from './history-entry';
import {
  type HistoryList,
  type HistoryPage,
  emptyHistory,
  extendHistory,
  renewHistory,
} from './history-list';
import { readOrderList, readPurchaseList } from './history-records';
import { RepeatOrderService, readCopiedOrder } from './repeat-order.service';

interface PurchasesState {
  orderList: HistoryList;
  purchaseList: HistoryList;
  /** Nothing until it is known which list has something. Then only the customer changes it. */
  displayType: HistoryDisplayType | null;
  repeatedOrderId: string | null;
}

type ListKey = 'orderList' | 'purchaseList';

const cacheIds = {
  orderList: CacheKey.ORDER_LIST_HISTORY,
  purchaseList: CacheKey.PURCHASE_LIST_HISTORY,
};

const isFull = ({ list, limit }: { list: unknown[]; limit?: number }) => !!limit && list.length >= limit;

/** The purchase history of one screen, which provides it: what it loads ends with that screen. */
@Injectable()
export class PurchasesStateService extends ApiSignalStateBase<PurchasesState> {
  readonly $orderList = this.getComputedProp('orderList');
  readonly $purchaseList = this.getComputedProp('purchaseList');
  readonly $displayType = this.getComputedProp('displayType');
  readonly $repeatedOrderId = this.getComputedProp('repeatedOrderId');

  private readonly apiService = inject(ApiService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly repeatOrderService = inject(RepeatOrderService);

  constructor() {
    super({
      orderList: emptyHistory,
      purchaseList: emptyHistory,
      displayType: null,
      repeatedOrderId: null,
    });
    inject(CustomerMemoryService);
    inject(MainPageUpdateStateService)
      .balanceMayHaveChanged$.pipe(takeUntilDestroyed())
      .subscribe(() => this.$displayType() && void this.fetchHistory());
    inject(AuthService)
      .loginChanged$.pipe(takeUntilDestroyed())
      .subscribe(() => this.$state.set(this.state));
  }

  /** Never fails: each list tells by itself whether it did. */
  async fetchHistory(isForced = false): Promise<void> {
    const orders = this.fetchList('orderList', isForced);
    const purchases = this.fetchList('purchaseList', isForced);
    await orders;
    // Shows the orders if there are any. Chosen once: the list must not change under the finger.
    if (!this.$displayType()) {
      const hasOrders = this.$orderList().entries.length > 0;
      this.changeDisplayType(hasOrders ? HistoryDisplayType.MOBILE : HistoryDisplayType.ALL);
    }
    await purchases;
  }

  moreOrders(): Promise<void> {
    return this.fetchMore('orderList');
  }

  morePurchases(): Promise<void> {
    return this.fetchMore('purchaseList');
  }

  changeDisplayType(displayType: HistoryDisplayType): void {
    this.updateState('displayType', displayType);
  }

  /** Fills the cart with an old order and opens it, unless the customer has gone elsewhere meanwhile. */
  async copyOrder(orderId: string): Promise<void> {
    // A tap on another order replaces this one: an answer that doesn't come must not block the page.
    if (this.$repeatedOrderId() === orderId) return;
    this.updateState('repeatedOrderId', orderId);
    const isWanted = () => this.$repeatedOrderId() === orderId;
    try {
      const copy$ = from(this.apiService.copyOrder({ order_id: orderId }));
      const answer = await firstValueFrom(this.addDelay(copy$, this.delayTimeState));
      if (isWanted()) await this.repeatOrderService.fillCart(readCopiedOrder(answer));
    } catch (failure) {
      if (isWanted()) void this.showError(failure);
    }
    if (isWanted()) this.forgetRepeating();
  }

  forgetRepeating(): void {
    this.updateState('repeatedOrderId', null);
  }

  private async fetchList(key: ListKey, isForced: boolean): Promise<void> {
    if (!this.cacheStateService.checkCache(isForced, cacheIds[key])) {
      await this.renew(key, isForced);
      return;
    }
    const list = this.cacheStateService.getCache(cacheIds[key]) as HistoryPage;
    this.updateState(key, { ...emptyHistory, ...list });
    if (list.entries.some(isUnderWay)) void this.renew(key);
  }

  private async renew(key: ListKey, isForced = false): Promise<void> {
    this.updateState(key, { ...this.getProp(key), isLoading: true });
    try {
      await this.load(key, {}, (page) => renewHistory(this.getProp(key), page));
    } catch (failure) {
      const list = this.getProp(key);
      this.updateState(key, { ...list, isLoading: false, hasFailed: true });
      // An empty list shows the failure itself. A filled one stays, so the customer is told by an alert.
      const isShown = (key === 'orderList') === (this.$displayType() === HistoryDisplayType.MOBILE);
      if (isForced && isShown && list.entries.length) void this.showError(failure);
    }
  }

  private async fetchMore(key: ListKey): Promise<void> {
    const { entries, isLoadingMore } = this.getProp(key);
    if (isLoadingMore) return;
    const setLoadingMore = (isLoading: boolean) =>
      this.updateState(key, { ...this.getProp(key), isLoadingMore: isLoading });
    setLoadingMore(true);
    try {
      await this.load(key, { offset: entries.length }, (page) => {
        const list = this.getProp(key);
        // A reload may have shortened the list meanwhile: this page would then leave a gap.
        return list.entries.length < entries.length ? list : extendHistory(list, page);
      });
    } catch (failure) {
      // Told only if the customer still waits for it: a reload takes its place.
      if (this.getProp(key).isLoadingMore) void this.showError(failure);
    }
    setLoadingMore(false);
  }

  private load(
    key: ListKey,
    request: { offset?: number },
    add: (page: HistoryPage) => HistoryList,
  ): Promise<void> {
    return this.runObservable<HistoryPage>({
      source$: () => this.request(key, request),
      next: (page) => {
        const list = add(page);
        this.updateState(key, list);
        // With all its pages, so that coming back shows as much as before.
        this.cacheStateService.setCache({
          cacheId: cacheIds[key],
          response: { entries: list.entries, hasMore: list.hasMore } satisfies HistoryPage,
          timeCacheSeconds: this.timeCacheSeconds,
        });
      },
      destroyRef: this.destroyRef,
      timeCacheSeconds: 0,
      isShowLoading: false,
    });
  }

  private async request(key: ListKey, body: { offset?: number }): Promise<HistoryPage> {
    if (key === 'orderList') {
      const orders = readOrderList(await this.apiService.orderList(body));
      return { entries: orders.list.map(fromOrder), hasMore: isFull(orders) };
    }
    const purchases = readPurchaseList(await this.apiService.purchaseList(body));
    return { entries: purchases.list.map(fromPurchase), hasMore: isFull(purchases) };
  }
}
