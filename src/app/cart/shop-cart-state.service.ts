import { Injectable, inject } from '@angular/core';
import { filter, skip } from 'rxjs';
import type { LocalCart } from '../core/api/records/cart';
import { OrderType } from '../core/codes/order-type';
import { MetricaService } from '../core/metrica/metrica.service';
import { SettingsService } from '../core/storage/settings.service';
import { CartStore } from '../state/cart-store/cart-store';
import { DeliveryOverrideFlagService } from '../state/delivery-override/delivery-override-flag.service';
import { OrderCartStateService } from '../state/order-cart/order-cart-state.service';
import { ServerStateService } from '../state/server-state/server-state.service';
import { ShopSettingsStateService } from '../state/shop-settings/shop-settings-state.service';

const storageKey = 'cart';

/** Owns the cart: what changes it, and the copy that outlives the app. */
@Injectable({ providedIn: 'root' })
export class ShopCartStateService {
  private readonly cartStore = inject(CartStore);
  private readonly deliveryOverride = inject(DeliveryOverrideFlagService);
  private readonly metrica = inject(MetricaService);
  private readonly orderCart = inject(OrderCartStateService);
  private readonly serverState = inject(ServerStateService);
  private readonly settings = inject(SettingsService);
  private readonly shopSettings = inject(ShopSettingsStateService);

  /** The products are there when this returns; the order's parameters follow with the backend's copy. */
  init(): void {
    this.loadCart().catch((error: unknown) => console.error('[ShopCartStateService]', error));
    // A new order begins in many places, also without a connection; the old one must not be back after a restart.
    this.orderCart.count$
      .pipe(
        skip(1),
        filter((count) => !count),
      )
      .subscribe(() => this.saveCart());
  }

  getCart(): LocalCart | null {
    return this.orderCart.uniqCart;
  }

  saveCart(): void {
    this.orderCart.setParams(this.cartStore.cartParams);
    // The settings report a failing write themselves.
    void this.settings.set(storageKey, JSON.stringify(this.getCart()));
  }

  async loadCart(): Promise<void> {
    const stored = readCart(this.settings.get(storageKey));
    if (this.orderCart.cart) return;
    const cart = stored?.products ? (stored as LocalCart) : { count: 0, sum: 0, products: {} };
    this.orderCart.setCart(cart);

    const serverState = await this.serverState.get();
    if (this.deliveryOverride.isNeedOverride && serverState.showcase_id) {
      const [code, title] = this.shopSettings.getDeliveryOverrideTypeItems(serverState.showcase_id);
      this.cartStore.setOrderType(new OrderType(code, title));
    }
    this.cartStore.loadCartParams(cart.params, serverState);
    if (stored && !stored.products) void this.clear(false);
  }

  /** Starts a new order. Where the customer only changes his mind about the food, the rest may stay. */
  async clear(keepOrderParams = false): Promise<void> {
    // The store empties itself with it, but analytics hears of every product that goes.
    const { products } = this.orderCart;
    const written = this.cartStore.clear(keepOrderParams);
    // Not after the backend's answer: by then the customer may have begun to fill the new cart.
    this.clearProducts(products);
    await written;
  }

  clearProducts(products = this.orderCart.products): void {
    for (const { product } of Object.values(products)) {
      void this.metrica.removeCartItem(product.id, product.name ?? '');
    }
    this.orderCart.setCart({ count: 0, sum: 0, products: {}, params: this.orderCart.cart?.params });
    this.saveCart();
  }
}

function readCart(text: unknown): Partial<LocalCart> | null {
  try {
    const cart: unknown = JSON.parse(String(text));
    return cart && typeof cart === 'object' && !Array.isArray(cart) ? cart : null;
  } catch {
    return null;
  }
}
