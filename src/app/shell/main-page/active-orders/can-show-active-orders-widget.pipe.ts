import { Pipe, PipeTransform, inject } from '@angular/core';
import { ShopSettingsStateService } from '../../../state/shop-settings/shop-settings-state.service';
import type { ActiveOrder } from './active-order';

@Pipe({ name: 'canShowActiveOrdersWidget' })
export class CanShowActiveOrdersWidgetPipe implements PipeTransform {
  private readonly shopSettings = inject(ShopSettingsStateService);

  transform(orders: readonly ActiveOrder[]): boolean {
    return orders.length > 0 && this.shopSettings.$settings().isActiveOrderEnabled;
  }
}
