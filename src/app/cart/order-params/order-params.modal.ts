import { Component, DestroyRef, OnInit, computed, inject, input } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import type { DeliveryAddress, SalePoint } from '../../core/api/records/sale-point';
import type { OrderType } from '../../core/codes/order-type';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { ChooseAddressService } from '../../order-options/choose-address/choose-address.service';
import { DeliveryAddressService } from '../../order-options/choose-address/delivery-address.service';
import { CartStore } from '../../state/cart-store/cart-store';
import { DeliveryAddressStateService } from '../../state/delivery-address/delivery-address-state.service';
import { OrderDateTimeStateService } from '../../state/order-date-time/order-date-time-state.service';
import { OrderSalePointStateService } from '../../state/order-sale-point/order-sale-point-state.service';
import { OrderTypeStateService } from '../../state/order-type/order-type-state.service';
import { ServerStateService } from '../../state/server-state/server-state.service';
import { ShopCartStateService } from '../../state/shop-cart/shop-cart-state.service';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';

/** How the customer gets the order, and where. Each tap counts at once. */
@Component({
  selector: 'order-params-modal',
  imports: [SheetComponent, VarTextPipe],
  providers: [DeliveryAddressStateService],
  templateUrl: './order-params.modal.html',
})
export class OrderParamsModal implements OnInit {
  /** Only what no order can do without; so far there is nothing else. */
  readonly isSmall = input(false);
  readonly orderType = input<OrderType | null>(null);

  private readonly addresses = inject(DeliveryAddressStateService);
  private readonly cart = inject(CartStore);
  private readonly chooseAddress = inject(ChooseAddressService);
  private readonly dateTime = inject(OrderDateTimeStateService);
  private readonly deliveryAddress = inject(DeliveryAddressService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly orderTypeState = inject(OrderTypeStateService);
  private readonly salePoint = inject(OrderSalePointStateService);
  private readonly serverState = inject(ServerStateService);
  private readonly shopCart = inject(ShopCartStateService);
  private readonly shopSettings = inject(ShopSettingsStateService);

  protected readonly orderTypes = this.cart.correctOrderTypes;
  protected readonly $type = toSignal(this.orderTypeState.type$, { requireSync: true });
  private readonly $addressId = toSignal(this.salePoint.deliveryAddressId$, { requireSync: true });
  private readonly $salePoint = toSignal(this.salePoint.orderSalePoint$, { requireSync: true });

  protected readonly $places = computed(() =>
    this.$type()?.isDelivery
      ? this.addresses.$list().map((address) => ({
          id: address.id,
          name: this.deliveryAddress.prettyPrint(address),
          choose: () => this.chooseDelivery(address),
        }))
      : this.shopSettings.$settings().orderSalePoints.map((point) => ({
          id: point.id,
          name: point.name,
          choose: () => this.chooseSalePoint(point),
        })),
  );
  protected readonly $placeId = computed(() =>
    this.$type()?.isDelivery ? this.$addressId() : this.$salePoint()?.id,
  );

  ngOnInit(): void {
    // The customer has been told when it fails.
    this.addresses.fetchDeliveryAddresses(false, this.destroyRef).catch(() => undefined);
    const type = this.orderType() ?? this.orderTypeState.type ?? this.orderTypes.at(0);
    if (type) void this.changeOrderType(type);
  }

  protected async changeOrderType(type: OrderType): Promise<void> {
    this.cart.setOrderType(type);
    void this.serverState.set({ type: type.value });
    if (type.isDelivery) await this.chooseAddress.setDeliveryAddress();
    else await this.chooseAddress.setSalePoint();
    await this.cart.updateOrderTime();
  }

  protected onNextClick(sheet: SheetComponent): void {
    sheet.close(true);
    this.dateTime.changeOrderParamsEvent$.next();
    void this.shopCart.remoteCalcCart();
  }

  private async chooseDelivery(address: DeliveryAddress): Promise<void> {
    await this.chooseAddress.setDeliveryAddress(address);
    await this.cart.updateOrderTime();
  }

  private async chooseSalePoint(point: SalePoint): Promise<void> {
    await this.chooseAddress.setSalePoint(point);
    await this.cart.updateOrderTime();
  }
}
