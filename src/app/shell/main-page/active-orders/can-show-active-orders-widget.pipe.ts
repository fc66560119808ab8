import { Pipe, PipeTransform, inject } from '@angular/core';
import { MenuController } from '@ionic/angular/menu-controller';
import { ShopSettingsStateService } from '../../../state/shop-settings/shop-settings-state.service';
import type { ActiveOrder } from './active-order';

/** Whether there are orders to follow. Their cards are swiped sideways, so the side menu leaves that to them. */
@Pipe({ name: 'canShowActiveOrdersWidget' })
export class CanShowActiveOrdersWidgetPipe implements PipeTransform {
  private readonly menu = inject(MenuController);
  private readonly shopSettingsStateService = inject(ShopSettingsStateService);

  transform(orders: readonly ActiveOrder[]): boolean {
    const canShow = orders.length > 0 && this.shopSettingsStateService.$settings().isActiveOrderEnabled;
    void this.menu.swipeGesture(!canShow, 'left');
    return canShow;
  }
}
