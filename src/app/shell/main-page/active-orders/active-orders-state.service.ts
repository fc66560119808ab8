import { Injectable } from '@angular/core';
import { ApiSignalStateBase } from '../../../core/screen-state/api-signal-state.base';
import type { ActiveOrder } from './active-order';

interface ActiveOrdersState {
  loading: boolean;
  activeOrderList: ActiveOrder[];
}

/** The customer's orders in progress. They outlive the page that shows them. */
@Injectable({ providedIn: 'root' })
export class ActiveOrdersStateService extends ApiSignalStateBase<ActiveOrdersState> {
  readonly $loading = this.getComputedProp('loading');
  readonly $activeOrderList = this.getComputedProp('activeOrderList');

  constructor() {
    super({ loading: false, activeOrderList: [] });
  }
}
