/*
 * Holds no order type of its own: setType and clearType change the store record, and each getter
 * reads that record again. With no type chosen the flags are false, not undefined.
 */
import { Injectable } from '@angular/core';
import { OrderType, OrderTypeFlagName } from '../../core/codes/order-type';
import { stateFacade } from '../../core/store/state-facade';
import { ClearType, OrderTypeState, SetType } from './order-type.state';

@Injectable({ providedIn: 'root' })
export class OrderTypeStateService extends stateFacade(OrderTypeState) {
  readonly type$ = this.stream(({ orderType }) => orderType);

  readonly setType = this.setter(SetType, 'orderType');

  get type(): OrderType | null {
    return this.record.orderType;
  }

  get isDelivery(): boolean {
    return !!this.type?.isDelivery;
  }

  get isInInstitution(): boolean {
    return !!this.type?.isOrderInShop;
  }

  get isAddressNeeded(): boolean {
    return !!this.type?.needAddress;
  }

  /** The name under which tables hold what depends on the order type; booking has no entries there. */
  get currentType(): OrderTypeFlagName | '' {
    // Looks the name up by the type's value: 'takeaway', for example, gives 'isTakeAway'.
    const value = this.type?.value;
    return value && value !== 'booking' ? OrderTypeFlagName[value] : '';
  }

  clearType(): void {
    this.store.dispatch(ClearType());
  }
}
