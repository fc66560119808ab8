import { Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { OrderType } from '../../core/codes/order-type';
import { RegisteredDeskLogoutService } from '../../order-options/table/registered-desk-logout.service';
import { TablePopoverService } from '../../order-options/table/table-popover.service';
import { OrderStateService } from '../../state/order/order-state.service';
import { ServerStateService } from '../../state/server-state/server-state.service';
import type { PlaceOrderRequest } from './place-order';

const CLOSED =
  'Ваш столик уже закрыли, и на кухню ничего не ушло. Чтобы заказать, отсканируйте код на столе ещё раз.';

/** Orders of a registered table: one stays open until the guests leave, and takes in what they want besides. */
@Injectable({ providedIn: 'root' })
export class TableOrderService {
  private readonly api = inject(ApiService);
  private readonly order = inject(OrderStateService);
  private readonly popovers = inject(TablePopoverService);
  private readonly serverState = inject(ServerStateService);
  private readonly watch = inject(RegisteredDeskLogoutService);

  get deskNumber(): string {
    return this.order.getOrderState().deskNumber;
  }

  get orderId(): string {
    return this.order.getOrderId();
  }

  get isAddingAllowed(): boolean {
    return this.order.isAddingAllowed;
  }

  get isOpen(): boolean {
    return this.isAddingAllowed && !!this.orderId;
  }

  confirm(): Promise<boolean> {
    return this.popovers.show('submitCart');
  }

  /**
   * The watch keeps still while somebody orders, and before it in a phone that has slept. Where no answer comes, the
   * order will have one.
   */
  async isServed(): Promise<boolean> {
    return !this.deskNumber || this.watch.isTableOpen().catch(() => true);
  }

  /** His dishes stay in the cart. */
  async leaveClosed(): Promise<void> {
    await this.popovers.show('unavailableDesk', CLOSED);
    await this.watch.leadHome();
  }

  async announce(): Promise<void> {
    await this.popovers.show('acceptedOrder');
  }

  /** An answer may come late, when its guest already sits at another table. */
  open(orderId: string, deskNumber: string): void {
    if (deskNumber && deskNumber === this.deskNumber) this.order.setOrderId(orderId);
  }

  async add(request: PlaceOrderRequest): Promise<void> {
    const { type } = await this.serverState.get();
    await this.api.shopEditOrder({
      ...request,
      order_id: this.orderId,
      order_type: OrderType.getCodeByValue(type ?? ''),
    });
  }
}
