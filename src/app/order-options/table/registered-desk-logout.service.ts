import { Injectable, inject } from '@angular/core';
import { type Subscription, filter, interval, mergeMap } from 'rxjs';
import { ApiService } from '../../core/api/api.service';
import { AuthService } from '../../core/auth/auth.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { PopoverControllerService } from '../../core/overlay/popover-controller.service';
import { CartStateService } from '../../state/cart/cart-state.service';
import { MainPageUpdateStateService } from '../../state/main-page/main-page-update-state.service';
import { OrderSalePointStateService } from '../../state/order-sale-point/order-sale-point-state.service';
import { OrderTypeStateService } from '../../state/order-type/order-type-state.service';
import { OrderStateService } from '../../state/order/order-state.service';
import { ServerStateService } from '../../state/server-state/server-state.service';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';

const POLL_MS = 7000;

/** Leads the guest home once the staff has closed his table. */
@Injectable({ providedIn: 'root' })
export class RegisteredDeskLogoutService {
  private readonly api = inject(ApiService);
  private readonly cart = inject(CartStateService);
  private readonly mainPageUpdate = inject(MainPageUpdateStateService);
  private readonly navigation = inject(NavigationService);
  private readonly order = inject(OrderStateService);
  private readonly orderType = inject(OrderTypeStateService);
  private readonly popovers = inject(PopoverControllerService);
  private readonly salePoint = inject(OrderSalePointStateService);
  private readonly serverState = inject(ServerStateService);
  private readonly shopSettings = inject(ShopSettingsStateService);
  private watch?: Subscription;

  constructor() {
    const auth = inject(AuthService);
    // However it came about: the next customer must not order on this one's bill.
    auth.loginChanged$.pipe(filter(() => !auth.isLogged)).subscribe(() => {
      this.stopWatchAndUnsubscribe();
      this.order.clearRegisteredDesk();
    });
  }

  startWatching(): void {
    this.watch ??= interval(POLL_MS)
      .pipe(
        // A network that fails for a moment closes no table.
        mergeMap(() => this.isTableOpen().catch(() => true)),
        // Who orders and pays is not sent away, even if the staff has closed his table: first he sees how that ends.
        filter((isOpen) => !isOpen && !this.cart.loadingOrder),
      )
      .subscribe(() => void this.leadHome());
  }

  stopWatchAndUnsubscribe(): void {
    this.watch?.unsubscribe();
    this.watch = undefined;
  }

  /** Whether the table is still this guest's, with what he has ordered there. Rejects when nobody can say. */
  async isTableOpen(): Promise<boolean> {
    const orderId = this.order.getOrderId();
    const { found, open } = await this.api.statusDesk(orderId ? { order_id: orderId } : undefined);
    // A further order may have taken its place meanwhile.
    return (found && open) || orderId !== this.order.getOrderId();
  }

  /** From now on the customer orders as he does anywhere else, and says anew where his cart shall go. */
  forgetTable(): void {
    const hasOrdered = !!this.order.getOrderId();
    this.stopWatchAndUnsubscribe();
    this.order.clearRegisteredDesk();
    this.shopSettings.updateOrderTypes();
    // His bill is paid: the order is no longer under way, and has brought him bonuses.
    if (hasOrdered) this.mainPageUpdate.balanceMayHaveChanged$.next();
    if (!this.orderType.type?.isOrderInShop) return;
    this.orderType.clearType();
    this.salePoint.clearOrderSalePoint();
    void this.serverState.set({ type: null, takeaway_physical_sale_point_id: null });
  }

  async leadHome(): Promise<void> {
    this.forgetTable();
    // The bill, a dish of the table or a question about its order may lie over the page.
    await this.popovers.closePopover();
    await this.navigation.closeModal('isActionAndCloseModals');
    await this.navigation.main();
  }
}
