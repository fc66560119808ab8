/*
 * Asks the API, one order type code at a time, whether the flow is supported, and keeps a flag per
 * code. A fetch goes through the base class, and its answer reaches the state by the setter. The
 * map by code and the signal for the profile are both computed from that state, so they follow
 * each answer. Flags start as false, so a code not yet asked for looks like an unsupported one.
 */
import { DestroyRef, Injectable, computed, inject } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { CacheKey } from '../../core/codes/cache-key';
import { flag, record } from '../../core/api/read';
import { ApiSignalStateBase } from '../../core/screen-state/api-signal-state.base';

interface FlexiblePaymentFlowState {
  loading: boolean;
  isSupported10: boolean;
  isSupported20: boolean;
  isSupported30: boolean;
  isSupported40: boolean;
  isSupported50: boolean;
}

const readSupport = record({ result: flag });

/** For which order types every order has to carry a saved card, whatever it is paid with. */
@Injectable({ providedIn: 'root' })
export class FlexiblePaymentFlowStateService extends ApiSignalStateBase<FlexiblePaymentFlowState> {
  /**
   * A code other than these five has no entry, so looking it up gives undefined.
   */
  readonly $flexiblePaymentFlowByOrderTypeCodes = computed((): Readonly<Record<number, boolean>> => {
    const { isSupported10, isSupported20, isSupported30, isSupported40, isSupported50 } = this.$state();
    return { 10: isSupported10, 20: isSupported20, 30: isSupported30, 40: isSupported40, 50: isSupported50 };
  });
  readonly $isSupportedOnProfile = computed(() =>
    Object.values(this.$flexiblePaymentFlowByOrderTypeCodes()).some(Boolean),
  );
  private readonly apiService = inject(ApiService);

  constructor() {
    super({
      loading: false,
      isSupported10: false,
      isSupported20: false,
      isSupported30: false,
      isSupported40: false,
      isSupported50: false,
    });
  }

  fetchFlexiblePaymentFlowSupported({
    orderTypeCode,
    destroyRef,
  }: {
    orderTypeCode: number;
    destroyRef: DestroyRef;
  }): Promise<void> {
    // The code is part of the cache id, which keeps the answer for 10 apart from that for 20.
    return this.runObservable({
      source$: async () =>
        readSupport(await this.apiService.flexiblePaymentFlowSupported({ order_type: orderTypeCode })),
      next: (answer) => this.setIsSupportedByOrderTypeCode(orderTypeCode, answer),
      destroyRef,
      cacheId: `${CacheKey.FLEXIBLE_PAYMENT_FLOW_BY_ORDER_TYPE_CODES}-${orderTypeCode}`,
    });
  }

  setIsSupportedByOrderTypeCode(orderTypeCode: number, { result }: { result: boolean }): void {
    // The cast checks nothing at run time, the test below does: 20 gives isSupported20, which is
    // set, while 60 gives isSupported60, which is not in the state and is ignored.
    const key = `isSupported${orderTypeCode}` as Exclude<keyof FlexiblePaymentFlowState, 'loading'>;
    if (key in this.$state()) this.updateState(key, result);
  }
}
