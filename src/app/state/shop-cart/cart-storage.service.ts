import { Injectable, Injector, inject, signal } from '@angular/core';
import { distinctUntilChanged, filter, map, merge, skip } from 'rxjs';
import { type LocalCart, readStoredLines } from '../../core/api/records/cart';
import { AuthService } from '../../core/auth/auth.service';
import { OrderType } from '../../core/codes/order-type';
import { untilDone } from '../../core/api/until-done';
import { SettingsService } from '../../core/storage/settings.service';
import type { StateDefinition } from '../../core/store/define-state';
import { Store } from '../../core/store/store';
import { CartStore } from '../cart-store/cart-store';
import { CartState } from '../cart/cart.state';
import { DeliveryOverrideFlagService } from '../delivery-override/delivery-override-flag.service';
import { OrderCartStateService } from '../order-cart/order-cart-state.service';
import { OrderCommentState } from '../order-comment/order-comment.state';
import { OrderDateTimeState } from '../order-date-time/order-date-time.state';
import { OrderParamsUserInfoState } from '../order-params-user-info/order-params-user-info.state';
import { OrderSalePointState } from '../order-sale-point/order-sale-point.state';
import { OrderSalePointStateService } from '../order-sale-point/order-sale-point-state.service';
import { OrderTypeState } from '../order-type/order-type.state';
import { ServerStateService } from '../server-state/server-state.service';
import { ShopSettingsStateService } from '../shop-settings/shop-settings-state.service';
import { YandexDeliveryService } from '../yandex-delivery/yandex-delivery.service';
import { CartReportService } from './cart-report.service';

const storageKey = 'cart';
/** How and where the order goes, how it is paid, and what else its customer has said of it. */
const statesOfParams = [
  CartState,
  OrderCommentState,
  OrderDateTimeState,
  OrderParamsUserInfoState,
  OrderSalePointState,
  OrderTypeState,
] as readonly StateDefinition<object>[];

/** Keeps the copy of the cart that outlives the app, whoever changes the cart. */
@Injectable({ providedIn: 'root' })
export class CartStorageService {
  private readonly authService = inject(AuthService);
  private readonly cartReportService = inject(CartReportService);
  private readonly cartStore = inject(CartStore);
  private readonly deliveryOverrideFlagService = inject(DeliveryOverrideFlagService);
  private readonly injector = inject(Injector);
  private readonly orderCartStateService = inject(OrderCartStateService);
  private readonly orderSalePointStateService = inject(OrderSalePointStateService);
  private readonly serverStateService = inject(ServerStateService);
  private readonly settingsService = inject(SettingsService);
  private readonly shopSettingsStateService = inject(ShopSettingsStateService);
  private readonly store = inject(Store);
  private readonly yandexDeliveryService = inject(YandexDeliveryService);
  /** The last run's order is about to show: pages keep room for it. */
  readonly $isOrderExpected = signal(false);
  private isSaving = false;
  private areParamsRestored = false;

  /** The products are there when this returns; the order's parameters are when it resolves, with the backend's copy. */
  init(): Promise<void> {
    const restored = this.loadCart()
      .catch((error: unknown) => console.error('[CartStorageService]', error))
      .finally(() => this.$isOrderExpected.set(false));
    const params$ = merge(
      ...statesOfParams.map((state) => this.store.select(state, (record) => record)),
    ).pipe(
      map(() => JSON.stringify(this.cartStore.cartParams)),
      distinctUntilChanged(),
      // A logout clears the parameters: that must not be stored as a new cart.
      filter(() => this.authService.isLogged),
    );
    merge(this.orderCartStateService.products$.pipe(skip(1)), params$).subscribe(() => void this.saveSoon());
    return restored;
  }

  /** Once for all that one tap changes, and without delay: the app may be killed any moment. */
  private async saveSoon(): Promise<void> {
    if (this.isSaving) return;
    this.isSaving = true;
    await Promise.resolve();
    this.isSaving = false;
    const params = this.cartStore.cartParams;
    // Until the backend's copy has come they are empty, and must not replace those of the last run.
    if (this.areParamsRestored || params.orderType) this.orderCartStateService.setParams(params);
    const { cart } = this.orderCartStateService;
    if (!cart) return;
    // The settings report a failing write themselves.
    void this.settingsService.set(storageKey, JSON.stringify(cart));
    this.cartReportService.update(cart);
  }

  private async loadCart(): Promise<void> {
    const stored = readCart(this.settingsService.get(storageKey));
    if (this.orderCartStateService.cart) return;
    const cart = {
      count: 0,
      sum: 0,
      ...stored,
      products: readStoredLines(stored?.products),
    };
    this.orderCartStateService.setCart(cart);
    this.cartReportService.update(cart);
    this.cartStore.loadCustomerParams(stored?.params);

    // Settled first: an outside courier needs no sale point that serves the address.
    this.yandexDeliveryService.setIsYandexDeliveryEnable(this.cartStore.showCaseId);
    this.$isOrderExpected.set(this.cartStore.mayRestoreOrder(stored?.params));
    const serverState = await this.serverStateService.get();
    if (this.deliveryOverrideFlagService.isNeedOverride && serverState.showcase_id) {
      const [code, title] = this.shopSettingsStateService.getDeliveryOverrideTypeItems(
        serverState.showcase_id,
      );
      this.cartStore.setOrderType(new OrderType(code, title));
    }
    this.cartStore.loadCartParams(stored?.params, serverState);
    this.areParamsRestored = true;
    this.renewOrderTime().catch((error: unknown) =>
      console.warn('[CartStorageService] No order time', error),
    );
    if (stored && !stored.products) void this.cartStore.clear();
  }

  /** Its code is fetched only now, since the first screen doesn't need it, and only for an order with a place. */
  private async renewOrderTime(): Promise<void> {
    const { orderSalePoint } = this.orderSalePointStateService;
    if (!orderSalePoint) return;
    const { SalePointHoursService } = await untilDone(() => import('../cart-store/sale-point-hours.service'));
    await this.injector.get(SalePointHoursService).renewOrderTime(orderSalePoint);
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
