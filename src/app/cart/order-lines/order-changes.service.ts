import { DestroyRef, Injectable, inject, signal } from '@angular/core';
import { RecalcCartLocation } from '../../core/codes/app-codes';
import type { OrderType } from '../../core/codes/order-type';
import { ChooseAddressService } from '../../order-options/choose-address/choose-address.service';
import { LastChoice } from '../../core/async/last-choice';
import { CartStore } from '../../state/cart-store/cart-store';
import { OrderTypeStateService } from '../../state/order-type/order-type-state.service';
import { ServerStateService } from '../../state/server-state/server-state.service';
import { ShopCartStateService } from '../../state/shop-cart/shop-cart-state.service';
import { FlexiblePaymentFlowStateService } from '../flexible-payment-flow/flexible-payment-flow-state.service';
import { OrderParamsAndPageService } from './order-params-and-page.service';

/**
 * What the customer changes about his order on one screen, with all that follows from it. The last tap wins. The
 * screen provides it, so that its lines and its own button know of the same changes.
 */
@Injectable()
export class OrderChangesService {
  private readonly cartStore = inject(CartStore);
  private readonly chooseAddressService = inject(ChooseAddressService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly orderParamsAndPageService = inject(OrderParamsAndPageService);
  private readonly orderTypeStateService = inject(OrderTypeStateService);
  private readonly flexiblePaymentFlowStateService = inject(FlexiblePaymentFlowStateService);
  private readonly serverStateService = inject(ServerStateService);
  private readonly shopCartStateService = inject(ShopCartStateService);

  /** Something that was tapped does not count yet. */
  readonly $isChanging = signal(false);
  private readonly lastChange = new LastChoice();

  /** Resolves once everything that was tapped counts. */
  async settled(): Promise<void> {
    await this.lastChange.latest;
  }

  /** The type counts at once. Its place is the one where such orders went the last time. */
  changeOrderType(type: OrderType, location: RecalcCartLocation = RecalcCartLocation.DEFAULT): Promise<void> {
    const isNew = type.code !== this.orderTypeStateService.type?.code;
    if (isNew) {
      this.orderParamsAndPageService.clearComments(type.code);
      void this.serverStateService.set({ type: type.value });
    }
    this.cartStore.setOrderType(type);
    return this.change(async (isOvertaken) => {
      if (!isNew && !this.cartStore.isAddressEmpty) return this.cartStore.updateOrderTime();
      await (type.isDelivery
        ? this.chooseAddressService.setDeliveryAddress()
        : this.chooseAddressService.setSalePoint());
      if (isOvertaken()) return;
      this.orderParamsAndPageService.autoSetPaymentType();
      await this.followPlace(location);
    });
  }

  /** To be called when the customer may have chosen another place. */
  changePlace(location: RecalcCartLocation): Promise<void> {
    return this.change(async () => {
      // The list may have been closed while the app still asks about the place that was tapped there.
      await this.chooseAddressService.settled();
      await this.followPlace(location);
    });
  }

  private async followPlace(location: RecalcCartLocation): Promise<void> {
    // The main page asks for all order types, but a reloaded page hasn't passed it.
    this.askForPaymentFlow();
    await this.cartStore.updateOrderTime();
    // The price can depend on the time.
    void this.shopCartStateService.recalcCartByLocation(location);
  }

  private async change(apply: (isOvertaken: () => boolean) => Promise<void>): Promise<void> {
    const change = this.lastChange.make(async (isOvertaken) => {
      // The line that was tapped shows the failure, and can be tapped again.
      await apply(isOvertaken).catch((error) => console.error('[OrderChanges]', error));
      return true;
    });
    this.$isChanging.set(true);
    await change;
    if (this.lastChange.latest === change) this.$isChanging.set(false);
  }

  /** Failures aren't shown: the payment asks again. */
  private askForPaymentFlow(): void {
    const { type } = this.orderTypeStateService;
    if (!type) return;
    this.flexiblePaymentFlowStateService
      .fetchFlexiblePaymentFlowSupported({ orderTypeCode: type.code, destroyRef: this.destroyRef })
      .catch((error) => console.warn('[OrderChanges] Payment flow unknown', error));
  }
}
