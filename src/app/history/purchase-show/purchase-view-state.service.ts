/*
 * Loads one purchase with its order and holds both as signals for the sheet. The request runs
 * through the base class under a cache id that contains the purchase id, so purchases don't share
 * an answer. A kept answer is shown first, and if its order is still under way a second, forced
 * run replaces it.
 */
import { DestroyRef, Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { CacheKey } from '../../core/codes/cache-key';
import { ApiSignalStateBase, type RequestRun } from '../../core/screen-state/api-signal-state.base';
import { CustomerMemoryService } from '../../state/customer-memory/customer-memory.service';
import { isUnderWay } from '../history-entry';
import { type PurchaseDetail, type PurchaseOrderDetail, readPurchaseInfo } from './purchase-info';

interface PurchaseViewState {
  loading: boolean;
  purchase: PurchaseDetail | null;
  order: PurchaseOrderDetail | null;
}

/** One purchase, for the sheet that shows it. */
@Injectable()
export class PurchaseViewStateService extends ApiSignalStateBase<PurchaseViewState> {
  readonly $purchase = this.getComputedProp('purchase');
  readonly $order = this.getComputedProp('order');
  private readonly apiService = inject(ApiService);

  constructor() {
    super({ loading: false, purchase: null, order: null });
    // The result isn't stored: injecting it is enough to have the service created.
    inject(CustomerMemoryService);
  }

  async fetchPurchase(purchaseId: string, destroyRef: DestroyRef): Promise<void> {
    const cacheId = `${CacheKey.PURCHASE_VIEW}-${purchaseId}`;
    // Asked before the first run, since that run may itself put an answer in the cache.
    const isHeld = this.cacheStateService.checkCache(false, cacheId);
    const run: RequestRun<ReturnType<typeof readPurchaseInfo>, PurchaseViewState> = {
      source$: async () => readPurchaseInfo(await this.apiService.purchaseInfo({ purchase_id: purchaseId })),
      // An answer without an order sets null, so no earlier order stays beside the new purchase.
      next: ({ purchase, order = null }) => {
        this.updateState('order', order);
        this.updateState('purchase', purchase);
      },
      destroyRef,
      cacheId,
    };
    // A failure here goes on to the caller, which closes the sheet.
    await this.runObservable(run);
    const internalStatus = this.$order()?.internal_status;
    if (!isHeld || !isUnderWay({ internalStatus, isInWork: false })) return;
    // The kept answer shows an order under way, so its present status is loaded. Without an answer the old one stays.
    await this.runObservable({ ...run, isForceCache: true }).catch(() => undefined);
  }
}
