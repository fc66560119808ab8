import { Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { OrderType } from '../../core/codes/order-type';
import { AlertService } from '../../core/overlay/alert.service';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { OrderStateService } from '../../state/order/order-state.service';
import { ServerStateService } from '../../state/server-state/server-state.service';
import type { PlaceOrderRequest } from './place-order';

/** Orders of a registered table: one stays open until the guests leave, and takes in what they want besides. */
@Injectable({ providedIn: 'root' })
export class TableOrderService {
  private readonly alerts = inject(AlertService);
  private readonly api = inject(ApiService);
  private readonly order = inject(OrderStateService);
  private readonly serverState = inject(ServerStateService);
  private readonly texts = inject(VariablesStateService);

  /** Guests order again and again, and go back to the menu in between. */
  get isAddingAllowed(): boolean {
    const { deskNumber, isAddOrderAllow } = this.order.getOrderState();
    return !!deskNumber && isAddOrderAllow;
  }

  get isOpen(): boolean {
    return this.isAddingAllowed && !!this.order.getOrderId();
  }

  async confirm(): Promise<boolean> {
    const message = this.texts.getVariable('waiter.modal.confirmOrder.text');
    return (await this.alerts.confirm({ message })) === true;
  }

  async announce(): Promise<void> {
    await this.alerts.alert('', this.texts.getVariable('waiter.modal.orderAccepted.header'));
  }

  open(orderId: string): void {
    if (this.order.getIsMobileOrderActive()) this.order.setOrderId(orderId);
  }

  async add(request: PlaceOrderRequest): Promise<void> {
    const { type } = await this.serverState.get();
    await this.api.shopEditOrder({
      ...request,
      order_id: this.order.getOrderId(),
      order_type: OrderType.getCodeByValue(type ?? ''),
    });
  }
}
