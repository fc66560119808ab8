/*
 * Keeps the orders in progress in state shared by the whole app and refills it from the API on
 * request. An answer passes through its reader first and reaches the signal only if the customer
 * is still logged in by then. The service has no timer of its own: callers decide when to fetch,
 * and hand in the DestroyRef of whoever the request is made for.
 */
import { DestroyRef, Injectable, inject } from '@angular/core';
import { ApiService } from '../../../core/api/api.service';
import { AuthService } from '../../../core/auth/auth.service';
import { ApiSignalStateBase } from '../../../core/screen-state/api-signal-state.base';
import { type ActiveOrder, readActiveOrders } from './active-order';

interface ActiveOrdersState {
  loading: boolean;
  activeOrderList: ActiveOrder[];
}

/** The customer's orders in progress. They outlive the page that shows them. */
@Injectable({ providedIn: 'root' })
export class ActiveOrdersStateService extends ApiSignalStateBase<ActiveOrdersState> {
  readonly $activeOrderList = this.getComputedProp('activeOrderList');
  private readonly apiService = inject(ApiService);
  private readonly authService = inject(AuthService);

  constructor() {
    super({ loading: false, activeOrderList: [] });
  }

  fetchActiveOrderList(destroyRef: DestroyRef): Promise<void> {
    return this.runObservable({
      source$: async () => readActiveOrders(await this.apiService.shopActiveOrders()),
      next: ({ data }) => {
        // The customer may have logged out meanwhile.
        if (this.authService.isLogged) this.updateState('activeOrderList', data);
      },
      destroyRef,
      isForceCache: true,
    });
  }

  /**
   * Replaces the list with an empty one and leaves a running request alone; the login check in the
   * fetch deals with its answer.
   */
  forgetOrders(): void {
    this.updateState('activeOrderList', []);
  }
}
