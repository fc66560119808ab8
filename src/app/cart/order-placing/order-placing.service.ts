import { Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService, type ErrorRecord } from '../../core/overlay/alert.service';
import { CartStateService } from '../../state/cart/cart-state.service';
import { OrderParamsUserInfoStateService } from '../../state/order-params-user-info/order-params-user-info-state.service';
import { OrderTypeStateService } from '../../state/order-type/order-type-state.service';
import { ServerStateService } from '../../state/server-state/server-state.service';
import { ShopCartStateService } from '../../state/shop-cart/shop-cart-state.service';
import { OrderRequestService } from './order-request.service';
import type { PlaceOrderResponse } from './place-order';

/** Brings the cart to the kitchen. */
@Injectable({ providedIn: 'root' })
export class OrderPlacingService {
  private readonly alerts = inject(AlertService);
  private readonly api = inject(ApiService);
  private readonly cart = inject(CartStateService);
  private readonly customer = inject(OrderParamsUserInfoStateService);
  private readonly navigation = inject(NavigationService);
  private readonly orderType = inject(OrderTypeStateService);
  private readonly request = inject(OrderRequestService);
  private readonly serverState = inject(ServerStateService);
  private readonly shopCart = inject(ShopCartStateService);

  /** Whether everything is known by which the café can call the customer. */
  isValidCustomerInfo(): boolean {
    return this.customer.checkValidFullName() && this.customer.checkValidPhone();
  }

  getIsAllowBindCard(): boolean {
    return this.request.getIsAllowBindCard();
  }

  /**
   * Resolves once the customer has seen the result, or the reason why there is none; `loadingOrder` of
   * `CartStateService` is on until then. True when the café has the order.
   */
  async placeOrder(keepOrderParams: boolean): Promise<boolean> {
    this.cart.setLoadingOrder(true);
    try {
      await this.serverState.settled();
      const { type: orderType } = this.orderType;
      const result = await this.api.shopPlaceOrder<PlaceOrderResponse>(this.request.build(null));
      await this.shopCart.clear(keepOrderParams);
      await this.navigation.openShopOrderResultModal({ orderType, result });
      return true;
    } catch (error) {
      await this.alerts.error(error as ErrorRecord);
      return false;
    } finally {
      this.cart.setLoadingOrder(false);
    }
  }
}
