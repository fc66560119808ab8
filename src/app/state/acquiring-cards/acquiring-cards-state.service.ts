import { DestroyRef, Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { ApiResponseEnvelope } from '../../core/api/records/api-response-envelope';
import { CacheKey } from '../../core/codes/cache-key';
import { ApiSignalStateBase } from '../../core/screen-state/api-signal-state.base';
import { ShopSettingsStateService } from '../shop-settings/shop-settings-state.service';
import { AcquiringCard, findLastUsedCard } from './acquiring-card';

interface AcquiringCardsState {
  loading: boolean;
  isErrorResponse: boolean;
  list: AcquiringCard[];
  lastUsedCard: AcquiringCard | null;
}

type CardListResponse = ApiResponseEnvelope & { data?: AcquiringCard[] | null };

/** The customer's saved bank cards. Screens that pay provide their own, the rest of the app shares one. */
@Injectable({ providedIn: 'root' })
export class AcquiringCardsStateService extends ApiSignalStateBase<AcquiringCardsState> {
  private readonly apiService = inject(ApiService);
  private readonly shopSettingsStateService = inject(ShopSettingsStateService);

  readonly $loading = this.getComputedProp('loading');
  readonly $isErrorResponse = this.getComputedProp('isErrorResponse');
  readonly $list = this.getComputedProp('list');
  readonly $lastUsedCard = this.getComputedProp('lastUsedCard');

  constructor() {
    super({ loading: false, isErrorResponse: false, list: [], lastUsedCard: null });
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
      source$: () =>
        this.apiService.loadAcquiringCard<CardListResponse>({
          acquiring_id: this.shopSettingsStateService.$settings().acquiringId || null,
        }),
      next: ({ data }) => {
        const list = data ?? [];
        this.updateState('list', list);
        this.updateState('lastUsedCard', findLastUsedCard(list));
      },
      destroyRef,
      cacheId: CacheKey.ACQUIRING_CARDS,
      isForceCache,
    });
  }
}
