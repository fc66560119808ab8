import { Injectable, inject } from '@angular/core';
import { type Subscription, filter, interval, mergeMap } from 'rxjs';
import { ApiService } from '../../core/api/api.service';
import { flag, record } from '../../core/api/read';
import { AuthService } from '../../core/auth/auth.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { PopoverControllerService } from '../../core/overlay/popover-controller.service';
import { ACTION_STARTED } from '../../page/navigation-action/action-started';
import { CartStateService } from '../../state/cart/cart-state.service';
import { MainPageUpdateStateService } from '../../state/main-page/main-page-update-state.service';
import { OrderSalePointStateService } from '../../state/order-sale-point/order-sale-point-state.service';
import { OrderTypeStateService } from '../../state/order-type/order-type-state.service';
import { OrderStateService } from '../../state/order/order-state.service';
import { ServerStateService } from '../../state/server-state/server-state.service';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';

const readTableStatus = record({ found: flag, open: flag });

const POLL_MS = 7000;

/** Leads the guest home once the staff has closed his table. */
@Injectable({ providedIn: 'root' })
export class RegisteredDeskLogoutService {
  private readonly apiService = inject(ApiService);
  private readonly cartStateService = inject(CartStateService);
  private readonly mainPageUpdateStateService = inject(MainPageUpdateStateService);
  private readonly navigationService = inject(NavigationService);
  private readonly orderStateService = inject(OrderStateService);
  private readonly orderTypeStateService = inject(OrderTypeStateService);
  private readonly popoverControllerService = inject(PopoverControllerService);
  private readonly orderSalePointStateService = inject(OrderSalePointStateService);
  private readonly serverStateService = inject(ServerStateService);
  private readonly shopSettingsStateService = inject(ShopSettingsStateService);
  private watch?: Subscription;

  constructor() {
    const authService = inject(AuthService);
    // After any logout, so that the next customer doesn't order on this one's bill.
    authService.loginChanged$.pipe(filter(() => !authService.isLogged)).subscribe(() => {
      this.stopWatchAndUnsubscribe();
      this.orderStateService.clearRegisteredDesk();
    });
  }

  startWatching(): void {
    this.watch ??= interval(POLL_MS)
      .pipe(
        // Without an answer, the table counts as open.
        mergeMap(() => this.isTableOpen().catch(() => true)),
        // Not while the guest orders or pays: first he has to see how that ends.
        filter((isOpen) => !isOpen && !this.cartStateService.loadingOrder),
      )
      .subscribe(() => void this.leadHome());
  }

  stopWatchAndUnsubscribe(): void {
    this.watch?.unsubscribe();
    this.watch = undefined;
  }

  /** Whether the table is still this guest's, with what he has ordered there. Rejects when nobody can say. */
  async isTableOpen(): Promise<boolean> {
    const orderId = this.orderStateService.getOrderId();
    const { found, open } = readTableStatus(
      await this.apiService.statusDesk(orderId ? { order_id: orderId } : undefined),
    );
    // Also open if another order has replaced the one that was asked about.
    return (found && open) || orderId !== this.orderStateService.getOrderId();
  }

  /** Removes the table. For the next order, the customer chooses its type and place again. */
  forgetTable(): void {
    const hasOrdered = !!this.orderStateService.getOrderId();
    this.stopWatchAndUnsubscribe();
    this.orderStateService.clearRegisteredDesk();
    this.shopSettingsStateService.updateOrderTypes();
    // The bill is paid: the main page has new bonuses to show, and no order under way.
    if (hasOrdered) this.mainPageUpdateStateService.balanceMayHaveChanged$.next();
    if (!this.orderTypeStateService.type?.isOrderInShop) return;
    this.orderTypeStateService.clearType();
    this.orderSalePointStateService.clearOrderSalePoint();
    void this.serverStateService.set({ type: null, takeaway_physical_sale_point_id: null });
  }

  async leadHome(): Promise<void> {
    this.forgetTable();
    // The table's bill, a dish or a question may lie over the page.
    await this.popoverControllerService.closePopover();
    await this.navigationService.closeModal(ACTION_STARTED);
    await this.navigationService.main();
  }
}
