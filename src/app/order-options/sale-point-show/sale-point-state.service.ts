/*
 * Holds the loading flag, the error flag and the last answer for one sale point, and exposes each
 * as a signal. fetchSalePoint leaves the course of a load to loadContent of the base class, giving
 * it the request, a cache id made from the sale point's id, and a handler that puts the answer
 * into data.
 */
import { DestroyRef, Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { type SalePoint, readSalePoint } from '../../core/api/records/sale-point';
import { CacheKey } from '../../core/codes/cache-key';
import { ApiSignalStateBase } from '../../core/screen-state/api-signal-state.base';

interface SalePointState {
  loading: boolean;
  isErrorResponse: boolean;
  data: SalePoint | null;
}

interface SalePointRequest {
  salePointId: string;
  isForceCache: boolean;
  destroyRef: DestroyRef;
}

/** One sale point, found by its id. */
@Injectable()
export class SalePointStateService extends ApiSignalStateBase<SalePointState> {
  private readonly apiService = inject(ApiService);

  readonly $loading = this.getComputedProp('loading');
  readonly $isErrorResponse = this.getComputedProp('isErrorResponse');
  readonly $data = this.getComputedProp('data');

  constructor() {
    super({ loading: false, isErrorResponse: false, data: null });
  }

  async fetchSalePoint({ salePointId, isForceCache, destroyRef }: SalePointRequest): Promise<void> {
    return this.loadContent({
      // Parsed within the source, so next gets a SalePoint and not the raw answer, and an error
      // thrown by the parsing rejects like a failed request.
      source$: async () => readSalePoint(await this.apiService.salePointInfo(salePointId, true)),
      next: (answer) => this.handleSuccessFetchSalePoint(answer),
      isShown: () => !!this.$data(),
      destroyRef,
      isForceCache,
      cacheId: `${CacheKey.SALE_POINT}-${salePointId}`,
    });
  }

  handleSuccessFetchSalePoint(answer: SalePoint): void {
    this.updateState('data', answer);
  }
}
