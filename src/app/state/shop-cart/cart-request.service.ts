/*
 * Builds the payload with which the backend prices the cart, read afresh from the state services
 * at each call. CartPricingService asks for it only after ServerStateService has settled, and
 * sends it at once. Products, promo code, bonus and time come from their own services, and what
 * OrderService returns is laid over them. Asking for the date can also set off working out an
 * order time, so building a payload isn't free of effects.
 */
import { Injectable, inject } from '@angular/core';
import type { CalcCartRequest } from '../../core/api/records/cart';
import { CartStore } from '../cart-store/cart-store';
import { CartStateService } from '../cart/cart-state.service';
import { DeliveryOverrideFlagService } from '../delivery-override/delivery-override-flag.service';
import { OrderCartStateService } from '../order-cart/order-cart-state.service';
import { OrderDateTimeStateService } from '../order-date-time/order-date-time-state.service';
import { OrderService } from '../order/order.service';
import { ShopSettingsStateService } from '../shop-settings/shop-settings-state.service';
import { cartViewRequestItems, spawnRequestItems } from './request-items';

/** Puts into words for the backend what is ordered, and when. */
@Injectable({ providedIn: 'root' })
export class CartRequestService {
  private readonly cartStateService = inject(CartStateService);
  private readonly cartStore = inject(CartStore);
  private readonly orderDateTimeStateService = inject(OrderDateTimeStateService);
  private readonly deliveryOverrideFlagService = inject(DeliveryOverrideFlagService);
  private readonly orderService = inject(OrderService);
  private readonly orderCartStateService = inject(OrderCartStateService);
  private readonly shopSettingsStateService = inject(ShopSettingsStateService);

  /**
   * The order parameters are spread last, so a key that they share with the literal wins: the two
   * nulls at the top stand only where getOrderParams brings nothing under those names.
   */
  getRecalcPayload(isCartView: boolean): CalcCartRequest {
    const { promocode, writeOffBonus } = this.cartStateService;
    return {
      delivery_type: null,
      delivery_address_id: null,
      items: (isCartView ? cartViewRequestItems : spawnRequestItems)(
        this.orderCartStateService.products,
        promocode,
      ),
      writeOffType: this.getWriteOffType(),
      writeOffBonus,
      promocodeText: promocode,
      delivery_date: this.getDeliveryDate(),
      is_nearest_delivery_time: this.orderDateTimeStateService.isNearestTime,
      brand_id: this.cartStore.cartBrandId,
      ...this.orderService.getOrderParams(false),
    };
  }

  getWriteOffType(): 'fix' | 'max' {
    return this.shopSettingsStateService.$settings().allowChangeWriteOffBonusAmount ? 'fix' : 'max';
  }

  /** The moment in UTC, whole with its milliseconds and zone or cut after the seconds; or the day alone. */
  getDeliveryDate(isFull = false, date = this.orderDateTimeStateService.date): string | null {
    // Comes before the date check: with the time hidden, even a date passed in gives null, and no
    // order time is worked out.
    if (this.shopSettingsStateService.$settings().hideMobileAppDeliveryTime) return null;
    if (!date) {
      // Worked out for the next request: this one doesn't wait, as the intervals may have to come from the backend.
      this.cartStore.updateOrderTime().catch((error) => console.warn('[CartRequestService] No time', error));
      return null;
    }
    // Goes before isFull, which has no effect here: ten characters are all that is sent.
    if (this.deliveryOverrideFlagService.isNeedOverride)
      return this.cartStore.cafeClock.write(date).slice(0, 10);
    // The short form turns a time of 09:30:00.000Z into 09:30:00. It is still UTC, though the text
    // no longer says so. An invalid date makes toISOString throw.
    return isFull ? date.toISOString() : date.toISOString().slice(0, 19);
  }
}
