import { Injectable, computed, inject } from '@angular/core';
import { SignalStateBase } from '../../core/screen-state/signal-state.base';
import { OrderStateService } from '../order/order-state.service';
import { BottomMenuRules } from './bottom-menu-rules';
import { MenuItem } from './menu-item';

interface NavigationState {
  /** Null until the first menus have come. */
  bottomMenuItems: MenuItem[] | null;
  leftMenuItems: MenuItem[];
}

/** The entries of the side and the bottom menu. */
@Injectable({ providedIn: 'root' })
export class NavigationStateService extends SignalStateBase<NavigationState> {
  private readonly orderStateService = inject(OrderStateService);

  readonly $leftMenuItems = this.getComputedProp('leftMenuItems');
  /** At a table, one entry calls the waiter. */
  readonly $bottomMenuItems = computed(() => {
    const isAtTable = this.orderStateService.getIsMobileOrderActive();
    const { replaced, by } = BottomMenuRules[isAtTable ? 'waiter' : 'profile'];
    const { bottomMenuItems } = this.$state();
    return (bottomMenuItems ?? []).map((item) => (item.action === replaced ? { ...item, ...by } : item));
  });
  /** Its room is kept free before the first menu has come: it would cover buttons that are in use by then. */
  readonly $showBottomMenu = computed(() => this.$state().bottomMenuItems?.length !== 0);

  constructor() {
    super({ bottomMenuItems: null, leftMenuItems: [] });
  }

  setLeftMenuItems(items: MenuItem[]): void {
    this.updateState('leftMenuItems', items);
  }

  setBottomMenuItems(items: MenuItem[]): void {
    this.updateState('bottomMenuItems', items);
  }
}
