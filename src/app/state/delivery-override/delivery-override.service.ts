import { Injectable, inject } from '@angular/core';
import { AuthService } from '../../core/auth/auth.service';
import { OrderType } from '../../core/codes/order-type';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import type { CartStore } from '../cart-store/cart-store';
import { CartStateService } from '../cart/cart-state.service';
import { ShopSettingsStateService } from '../shop-settings/shop-settings-state.service';
import { isCatalogueAction } from './catalogue-actions';
import { DeliveryOverrideFlagService } from './delivery-override-flag.service';

/** What this service asks of the order service, which needs it in its turn. */
interface CurrentOrder {
  isCartEmpty(): boolean;
  setBrandIdByShowCaseId(showCaseId: string): void;
}

/**
 * For the client whose showcases decide the order type: prepares the order for the showcase that is opened
 * next. Its callers hand over the order service and the cart store.
 */
@Injectable({ providedIn: 'root' })
export class DeliveryOverrideService {
  private readonly alertService = inject(AlertService);
  private readonly authService = inject(AuthService);
  private readonly cartStateService = inject(CartStateService);
  private readonly deliveryOverrideFlagService = inject(DeliveryOverrideFlagService);
  private readonly navigationService = inject(NavigationService);
  private readonly shopSettingsStateService = inject(ShopSettingsStateService);
  private readonly variablesStateService = inject(VariablesStateService);

  get isNeedOverride(): boolean {
    return this.deliveryOverrideFlagService.isNeedOverride;
  }

  /** Resolves to true when the action may open the showcase. */
  async findDeliveryType(
    showCaseId: string,
    actionCode: string,
    currentTypeCode: number,
    orderService: CurrentOrder,
    cartStore: CartStore,
  ): Promise<boolean> {
    const isOpenAlready = showCaseId === this.cartStateService.showCaseIdFromBtn;
    if (!this.isNeedOverride || !isCatalogueAction(actionCode) || isOpenAlready) return true;
    if (!(await this.authService.suggestLoginIfUnlogged())) return false;

    const deliveryType = this.shopSettingsStateService.$deliveryType();
    const orderType = await this.getOrderType(showCaseId);
    if (!orderType) return false;
    if (orderType.code !== currentTypeCode) {
      // Until the customer agrees, the order that he has stays as it is, with its brand and its times.
      if (!(await this.cartResetHandler(orderService, cartStore))) {
        this.shopSettingsStateService.setDeliveryType(deliveryType);
        return false;
      }
      this.cartStateService.setShowCaseIdFromBtn(showCaseId);
      orderService.setBrandIdByShowCaseId(showCaseId);
    }
    return this.openOrderParams(orderType);
  }

  /** For a showcase that wasn't opened by its banner. Resolves to true once the customer has said where to. */
  async askForOrder(showCaseId: string): Promise<boolean> {
    const orderType = await this.getOrderType(showCaseId);
    return !!orderType && this.openOrderParams(orderType);
  }

  /** Resolves to true when the cart is empty, or when the customer agreed to empty it. */
  async cartResetHandler(orderService: CurrentOrder, cartStore: CartStore): Promise<boolean> {
    if (orderService.isCartEmpty()) return true;
    const answer = await this.alertService.askUser({
      header: this.variablesStateService.getVariable('order.deliveryOverride.cartResetWarning.header'),
      buttons: [
        {
          text: this.variablesStateService.getVariable('order.deliveryOverride.cartResetWarning.acceptLabel'),
          handlerValue: 'new',
        },
        {
          text: this.variablesStateService.getVariable('order.deliveryOverride.cartResetWarning.rejectLabel'),
          handlerValue: 'cancel',
          role: 'cancel',
        },
      ],
    });
    if (answer !== 'new') return false;
    void cartStore.clear();
    return true;
  }

  /** Only the sheet's own button answers true; one that is open already answers an empty record. */
  private async openOrderParams(orderType: OrderType): Promise<boolean> {
    return (await this.navigationService.openOrderParamsModal({ isSmall: true, orderType })) === true;
  }

  private async getOrderType(showCaseId: string): Promise<OrderType | null> {
    try {
      return new OrderType(...this.shopSettingsStateService.getDeliveryOverrideTypeItems(showCaseId));
    } catch (refusal) {
      await this.alertService.alert(
        this.variablesStateService.getVariable('global.errorLabel'),
        (refusal as Error).message,
      );
      return null;
    }
  }
}
