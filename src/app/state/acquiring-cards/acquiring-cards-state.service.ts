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

  /** Loads them without an alert on failure: the caller tells of it, or does without the cards. */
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

  /** For the profile: includes cards that the shop's bank can't charge. */
  fetchAllCards(destroyRef: DestroyRef): Promise<void> {
    return this.runObservable({
      source$: async () => readCards(await this.apiService.loadAcquiringCard({})),
      next: ({ data }) => this.updateState('list', data),
      destroyRef,
    });
  }

  /** When the backend refuses, the list stays as it was. */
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
