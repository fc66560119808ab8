import { Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { OrderType } from '../../core/codes/order-type';
import { AlertService } from '../../core/overlay/alert.service';
import { quantityText } from '../../core/texts/numbers';
import { RegisteredDeskLogoutService } from '../../order-options/table/registered-desk-logout.service';
import { TablePopoverService } from '../../order-options/table/table-popover.service';
import { OrderStateService } from '../../state/order/order-state.service';
import { ServerStateService } from '../../state/server-state/server-state.service';
import type { PlaceOrderRequest } from './place-order';
import type { DishCounts } from './table-dishes';

const CLOSED =
  'Ваш столик уже закрыли, и на кухню ничего не ушло. Чтобы заказать, отсканируйте код на столе ещё раз.';

/** Orders of a registered table: one stays open until the guests leave, and takes in what they want besides. */
@Injectable({ providedIn: 'root' })
export class TableOrderService {
  private readonly alertService = inject(AlertService);
  private readonly apiService = inject(ApiService);
  private readonly orderStateService = inject(OrderStateService);
  private readonly tablePopoverService = inject(TablePopoverService);
  private readonly serverStateService = inject(ServerStateService);
  private readonly registeredDeskLogoutService = inject(RegisteredDeskLogoutService);

  get deskNumber(): string {
    return this.orderStateService.getOrderState().deskNumber;
  }

  get orderId(): string {
    return this.orderStateService.getOrderId();
  }

  get isAddingAllowed(): boolean {
    return this.orderStateService.isAddingAllowed;
  }

  get isOpen(): boolean {
    return this.isAddingAllowed && !!this.orderId;
  }

  confirm(): Promise<boolean> {
    return this.tablePopoverService.show('submitCart');
  }

  /**
   * Asked before each order, since the regular check rests while somebody orders or the phone sleeps. Without an answer
   * the order is sent, and its own answer tells.
   */
  async isServed(): Promise<boolean> {
    return !this.deskNumber || this.registeredDeskLogoutService.isTableOpen().catch(() => true);
  }

  /** Leads away from a closed table. The dishes stay in the cart. */
  async leaveClosed(): Promise<void> {
    await this.tablePopoverService.show('unavailableDesk', CLOSED);
    await this.registeredDeskLogoutService.leadHome();
  }

  async announce(): Promise<void> {
    await this.tablePopoverService.show('acceptedOrder');
  }

  /** All guests of a table share a bill, which doesn't say who has ordered what. */
  askWhoseDishes(added: DishCounts): Promise<boolean | undefined> {
    const dishes = Object.entries(added).map(([name, count]) => `${name} x ${quantityText(count)}`);
    return this.alertService.confirm({
      header: 'Ваши блюда уже в счёте?',
      message: `Кафе не ответило, но с тех пор за столиком заказали: ${dishes.join(', ')}. Если ваших блюд здесь нет, они останутся в корзине.`,
    });
  }

  /** Ignores a late answer for a table that the guest has left. */
  open(orderId: string, deskNumber: string): void {
    if (deskNumber && deskNumber === this.deskNumber) this.orderStateService.setOrderId(orderId);
  }

  async add(request: PlaceOrderRequest): Promise<void> {
    const { type } = await this.serverStateService.get();
    await this.apiService.shopEditOrder({
      ...request,
      order_id: this.orderId,
      order_type: OrderType.getCodeByValue(type ?? ''),
    });
  }
}
