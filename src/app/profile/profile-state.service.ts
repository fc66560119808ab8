import { DestroyRef, Injectable, inject } from '@angular/core';
import { ApiService } from '../core/api/api.service';
import type { ApiResponseEnvelope } from '../core/api/records/api-response-envelope';
import type { BuyerInfo } from '../core/api/records/buyer-info';
import { CacheKey } from '../core/codes/cache-key';
import { ApiSignalStateBase } from '../core/screen-state/api-signal-state.base';

interface ProfileState {
  data: BuyerInfo | undefined;
  isErrorResponse: boolean;
}

type BuyerResponse = ApiResponseEnvelope & BuyerInfo;

/** The customer's own data. Each screen that needs them provides its own; the answers serve all. */
@Injectable()
export class ProfileStateService extends ApiSignalStateBase<ProfileState> {
  private readonly api = inject(ApiService);

  readonly $data = this.getComputedProp('data');
  readonly $isErrorResponse = this.getComputedProp('isErrorResponse');

  constructor() {
    super({ data: undefined, isErrorResponse: false });
  }

  async fetchProfile(isForceCache: boolean, destroyRef: DestroyRef): Promise<void> {
    try {
      await this.prefetchProfile(isForceCache, destroyRef);
    } catch (failure) {
      void this.showError(failure);
      throw failure;
    }
  }

  /** The same without a dialog, for who can do without the profile. */
  async prefetchProfile(isForceCache: boolean, destroyRef: DestroyRef): Promise<void> {
    this.updateState('isErrorResponse', false);
    await this.runObservable({
      source$: () => this.api.buyerInfo<BuyerResponse>(true),
      next: (answer) => this.updateState('data', answer),
      error: () => this.updateState('isErrorResponse', true),
      destroyRef,
      cacheId: CacheKey.BUYER_INFO,
      isForceCache,
      isShowLoading: false,
    });
  }

  buyerUpdate({ payload, destroyRef }: { payload: BuyerInfo; destroyRef: DestroyRef }): Promise<void> {
    return this.runObservable({
      source$: () => this.api.buyerUpdate<BuyerResponse>(payload),
      next: (answer) => this.setUpdateProfileSuccess(answer),
      destroyRef,
      isShowLoading: false,
    });
  }

  private setUpdateProfileSuccess(answer: BuyerResponse): void {
    // Else the next screen would show the customer as he was before.
    this.cacheStateService.setCache({
      cacheId: CacheKey.BUYER_INFO,
      response: answer,
      timeCacheSeconds: this.timeCacheSeconds,
    });
    this.updateState('data', answer);
  }
}
