import { Injectable } from '@angular/core';
import type { CartStore } from '../cart-store/cart-store';
import type { OrderService } from '../order/order.service';

/** For the client whose showcases decide the order type: prepares the order for the showcase opened next. */
@Injectable({ providedIn: 'root' })
export class DeliveryOverrideService {
  get isNeedOverride(): boolean {
    return false;
  }

  /** Resolves to true when the action may go on. */
  async findDeliveryType(
    _showCaseId: string,
    _actionCode: string,
    _currentTypeCode: number,
    _orderService: OrderService,
    _cartStore: CartStore,
  ): Promise<boolean> {
    return true;
  }

  async cartResetHandler(_orderService: OrderService, _cartStore: CartStore): Promise<boolean> {
    return true;
  }
}
