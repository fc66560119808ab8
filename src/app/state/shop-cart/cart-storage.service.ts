import { Injectable, inject, signal } from '@angular/core';
import { skip } from 'rxjs';
import type { LocalCart } from '../../core/api/records/cart';
import { OrderType } from '../../core/codes/order-type';
import { StartProgressService } from '../../core/start/start-progress.service';
import { SettingsService } from '../../core/storage/settings.service';
import { CartStore } from '../cart-store/cart-store';
import { DeliveryOverrideFlagService } from '../delivery-override/delivery-override-flag.service';
import { OrderCartStateService } from '../order-cart/order-cart-state.service';
import { ServerStateService } from '../server-state/server-state.service';
import { ShopSettingsStateService } from '../shop-settings/shop-settings-state.service';
import { YandexDeliveryService } from '../yandex-delivery/yandex-delivery.service';
import { CartReportService } from './cart-report.service';

const storageKey = 'cart';

/** Keeps the copy of the cart that outlives the app, whoever changes the cart. */
@Injectable({ providedIn: 'root' })
export class CartStorageService {
  private readonly cartReport = inject(CartReportService);
  private readonly cartStore = inject(CartStore);
  private readonly deliveryOverride = inject(DeliveryOverrideFlagService);
  private readonly orderCart = inject(OrderCartStateService);
  private readonly progress = inject(StartProgressService);
  private readonly serverState = inject(ServerStateService);
  private readonly settings = inject(SettingsService);
  private readonly shopSettings = inject(ShopSettingsStateService);
  private readonly yandexDelivery = inject(YandexDeliveryService);
  /** An order of the run before is about to show: pages keep its place free. */
  readonly $isOrderExpected = signal(false);
  private isSaving = false;
  private areParamsRestored = false;

  /** The products are there when this returns; the order's parameters follow with the backend's copy. */
  init(): void {
    this.loadCart()
      .catch((error: unknown) => console.error('[CartStorageService]', error))
      .finally(() => {
        this.$isOrderExpected.set(false);
        this.progress.orderRestored.reach();
      });
    this.orderCart.products$.pipe(skip(1)).subscribe(() => void this.saveSoon());
  }

  /** Once for all that one tap changes, and without delay: the app may be killed any moment. */
  private async saveSoon(): Promise<void> {
    if (this.isSaving) return;
    this.isSaving = true;
    await Promise.resolve();
    this.isSaving = false;
    const params = this.cartStore.cartParams;
    // Without the backend's copy they are empty; that is no reason to forget those of the run before.
    if (this.areParamsRestored || params.orderType) this.orderCart.setParams(params);
    const { cart } = this.orderCart;
    if (!cart) return;
    // The settings report a failing write themselves.
    void this.settings.set(storageKey, JSON.stringify(cart));
    this.cartReport.update(cart);
  }

  private async loadCart(): Promise<void> {
    const stored = readCart(this.settings.get(storageKey));
    if (this.orderCart.cart) return;
    const cart = stored?.products ? (stored as LocalCart) : { count: 0, sum: 0, products: {} };
    this.orderCart.setCart(cart);
    this.cartReport.update(cart);
    this.cartStore.loadCustomerParams(stored?.params);

    // An outside courier goes to any address, so nobody has to be asked anew who serves this one.
    this.yandexDelivery.setIsYandexDeliveryEnable(this.cartStore.showCaseId);
    this.$isOrderExpected.set(this.cartStore.mayRestoreOrder(stored?.params));
    const serverState = await this.serverState.get();
    if (this.deliveryOverride.isNeedOverride && serverState.showcase_id) {
      const [code, title] = this.shopSettings.getDeliveryOverrideTypeItems(serverState.showcase_id);
      this.cartStore.setOrderType(new OrderType(code, title));
    }
    this.cartStore.loadCartParams(stored?.params, serverState);
    this.areParamsRestored = true;
    if (stored && !stored.products) void this.cartStore.clear();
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
