import { Injectable, inject, signal } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { AuthService } from '../../core/auth/auth.service';
import { AlertService, type ErrorRecord } from '../../core/overlay/alert.service';
import { StorageService } from '../../core/storage/storage.service';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { authRestrictionKey } from '../../login/auth-restriction';
import { TelegramMiniAppService } from '../../login/telegram/telegram-mini-app.service';
import { ChooseAddressService } from '../../order-options/choose-address/choose-address.service';
import { RegisteredDeskLogoutService } from '../../order-options/table/registered-desk-logout.service';
import { TablePopoverService } from '../../order-options/table/table-popover.service';
import { CartStore } from '../../state/cart-store/cart-store';
import { MainMenuService } from '../../state/menus/main-menu.service';
import { OrderParamsUserInfoStateService } from '../../state/order-params-user-info/order-params-user-info-state.service';
import { OrderSalePointStateService } from '../../state/order-sale-point/order-sale-point-state.service';
import { OrderStateService } from '../../state/order/order-state.service';
import { ShopCartStateService } from '../../state/shop-cart/shop-cart-state.service';

/** The ways out: for today, or for good. Both end in a new start of the app for a guest. */
@Injectable({ providedIn: 'root' })
export class AccountService {
  private readonly alerts = inject(AlertService);
  private readonly api = inject(ApiService);
  private readonly auth = inject(AuthService);
  private readonly cartStore = inject(CartStore);
  private readonly chooseAddress = inject(ChooseAddressService);
  private readonly customer = inject(OrderParamsUserInfoStateService);
  private readonly mainMenu = inject(MainMenuService);
  private readonly order = inject(OrderStateService);
  private readonly salePoint = inject(OrderSalePointStateService);
  private readonly shopCart = inject(ShopCartStateService);
  private readonly registeredDesk = inject(RegisteredDeskLogoutService);
  private readonly storage = inject(StorageService);
  private readonly tablePopover = inject(TablePopoverService);
  private readonly telegram = inject(TelegramMiniAppService);
  private readonly texts = inject(VariablesStateService);

  /** From the customer's last word on until the app starts anew. */
  readonly $isLeaving = signal(false);
  private isAsking = false;

  exitFromApp(): Promise<void> {
    return this.leave({
      question: {
        header: this.texts.getVariable('profile.confirmation.exit.header'),
        message: this.texts.getVariable('profile.confirmation.exit.message'),
      },
      request: () => this.api.logout(),
    });
  }

  async removeAccount(): Promise<void> {
    const text = (name: string) => this.texts.getVariable(`profile.confirmation.delete.${name}`);
    await this.leave({
      question: {
        header: text('header'),
        message: text('message'),
        noText: text('rejectText'),
        yesText: text('confirmText'),
      },
      request: () => this.api.clearClientBuyer(),
    });
  }

  private async leave({
    question,
    request,
  }: {
    question: Parameters<AlertService['confirm']>[0];
    request: () => Promise<unknown>;
  }): Promise<void> {
    if (this.isAsking || this.$isLeaving()) return;
    this.isAsking = true;
    const isSure = (await this.isAllowedToLeave()) && (await this.alerts.confirm(question));
    this.isAsking = false;
    if (!isSure) return;
    this.$isLeaving.set(true);
    try {
      // First of all: were it refused after the phone is cleared, the customer would have lost his cart for nothing.
      await request();
      await this.forgetCustomer();
    } catch (failure) {
      // Only the answer may have got lost. When the backend knows the customer no more, this starts the app anew.
      await this.api.buyerInfo(true).catch(() => undefined);
      this.$isLeaving.set(false);
      await this.alerts.error(failure as ErrorRecord);
    }
  }

  /** Nobody else could pay for what was ordered at the table. */
  private async isAllowedToLeave(): Promise<boolean> {
    const { deskNumber, orderId } = this.order.getOrderState();
    if (!deskNumber || !orderId) return true;
    await this.tablePopover.show('exitImpossible');
    return false;
  }

  private async forgetCustomer(): Promise<void> {
    this.registeredDesk.forgetTable();
    this.salePoint.setDeliveryAddressId(null);
    this.salePoint.setDeliverySalePointId(null);
    this.chooseAddress.setStoragePoint('lastSalePoints', null);
    this.customer.setPhone('');
    const { cityId } = this.salePoint;
    const isMiniApp = this.telegram.isMiniApp;
    // The backend has to know, too, before the app asks it at its new start.
    await Promise.allSettled([
      // Else the next login would go on with the phone that this customer wanted to add.
      this.storage.remove(authRestrictionKey),
      this.shopCart.clear(false),
      this.cartStore.clearCityId(),
    ]);
    await this.auth.logoutWithReload();
    // Without an answer the new start asks for them itself.
    await this.mainMenu.callApiMainMenu(cityId, true).catch((error: unknown) => console.warn(error));
    if (isMiniApp) this.telegram.close();
  }
}
