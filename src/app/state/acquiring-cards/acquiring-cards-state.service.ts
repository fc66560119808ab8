import { DestroyRef, Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { CacheKey } from '../../core/codes/cache-key';
import { ApiSignalStateBase } from '../../core/screen-state/api-signal-state.base';
import { CustomerMemoryService } from '../customer-memory/customer-memory.service';
import { ShopSettingsStateService } from '../shop-settings/shop-settings-state.service';
import { type AcquiringCard, findLastUsedCard, readCards } from './acquiring-card';

interface AcquiringCardsState {
  loading: boolean;
  isErrorResponse: boolean;
  list: AcquiringCard[];
  lastUsedCard: AcquiringCard | null;
}

/** The customer's saved bank cards. Screens that pay provide their own, the rest of the app shares one. */
@Injectable({ providedIn: 'root' })
export class AcquiringCardsStateService extends ApiSignalStateBase<AcquiringCardsState> {
  private readonly apiService = inject(ApiService);
  private readonly shopSettingsStateService = inject(ShopSettingsStateService);

  readonly $loading = this.getComputedProp('loading');
  readonly $list = this.getComputedProp('list');
  readonly $lastUsedCard = this.getComputedProp('lastUsedCard');

  constructor() {
    super({ loading: false, isErrorResponse: false, list: [], lastUsedCard: null });
    inject(CustomerMemoryService);
  }

  async fetchCards(isForceCache: boolean, destroyRef: DestroyRef): Promise<void> {
    try {
      await this.prefetchCards(isForceCache, destroyRef);
    } catch (failure) {
      void this.showError(failure);
      throw failure;
    }
  }

  /** The same without a dialog, for who tells of a failure himself, or not at all. */
  prefetchCards(isForceCache: boolean, destroyRef: DestroyRef): Promise<void> {
    return this.runObservable({
      source$: async () =>
        readCards(
          await this.apiService.loadAcquiringCard({
            acquiring_id: this.shopSettingsStateService.$settings().acquiringId || null,
          }),
        ),
      next: ({ data }) => {
        this.updateState('list', data);
        this.updateState('lastUsedCard', findLastUsedCard(data));
      },
      destroyRef,
      cacheId: CacheKey.ACQUIRING_CARDS,
      isForceCache,
    });
  }

  /** Also those that the shop's bank can't charge, for who looks after his cards. */
  fetchAllCards(destroyRef: DestroyRef): Promise<void> {
    return this.runObservable({
      source$: async () => readCards(await this.apiService.loadAcquiringCard({})),
      next: ({ data }) => this.updateState('list', data),
      destroyRef,
    });
  }

  /** Refused, it leaves the list as it was. */
  deleteCard(cardId: string, destroyRef: DestroyRef): Promise<void> {
    return this.runObservable({
      source$: () => this.apiService.deleteAcquiringCard({ card_id: cardId }),
      next: () =>
        this.updateState(
          'list',
          this.getProp('list').filter(({ id }) => id !== cardId),
        ),
      destroyRef,
      isShowLoading: false,
    });
  }
}
