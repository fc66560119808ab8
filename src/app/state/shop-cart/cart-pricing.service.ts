import { Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { isRefusal } from '../../core/api/records/api-response-envelope';
import {
  type CalcCartItem,
  type CalcCartResponse,
  type CartLine,
  type LocalCart,
  readCalcCart,
} from '../../core/api/records/cart';
import { AuthService } from '../../core/auth/auth.service';
import { CacheKey } from '../../core/codes/cache-key';
import { CacheStateService } from '../../core/screen-state/cache-state.service';
import { CartStateService } from '../cart/cart-state.service';
import { OrderCartStateService } from '../order-cart/order-cart-state.service';
import { OrderParamsUserInfoStateService } from '../order-params-user-info/order-params-user-info-state.service';
import { OrderService } from '../order/order.service';
import { ServerStateService } from '../server-state/server-state.service';
import { YandexDeliveryService } from '../yandex-delivery/yandex-delivery.service';
import { CartRequestService } from './cart-request.service';
import { isService } from './change-cart';
import { LostDishesService } from './lost-dishes.service';
import { rebuildCart } from './rebuild-cart';

const REFUSED = 'Такой заказ сейчас не принимают. Попробуйте изменить его, время или место.';

/** Has the backend price the cart, and takes its answer over unless the customer has gone on meanwhile. */
@Injectable({ providedIn: 'root' })
export class CartPricingService {
  private readonly apiService = inject(ApiService);
  private readonly authService = inject(AuthService);
  private readonly cacheStateService = inject(CacheStateService);
  private readonly cartStateService = inject(CartStateService);
  private readonly orderParamsUserInfoStateService = inject(OrderParamsUserInfoStateService);
  private readonly orderService = inject(OrderService);
  private readonly orderCartStateService = inject(OrderCartStateService);
  private readonly cartRequestService = inject(CartRequestService);
  private readonly lostDishesService = inject(LostDishesService);
  private readonly serverStateService = inject(ServerStateService);
  private readonly yandexDeliveryService = inject(YandexDeliveryService);

  private latestRequest = 0;
  private readonly waiting = new Set<() => void>();

  /**
   * Only the answer to the latest request counts, and it serves all who have asked before: `onPriced` runs with
   * the first one that counts. The same function given again still runs once.
   */
  async price(
    operation: 'shopCalcCart' | 'shopOrderConfirmation',
    isCartView: boolean,
    onPriced?: (() => void) | null,
  ): Promise<void> {
    if (!this.authService.isLogged) return;
    if (onPriced) this.waiting.add(onPriced);
    const number = ++this.latestRequest;
    const isOutdated = () => number !== this.latestRequest;
    this.cartStateService.setLoading(true);
    // The backend may have another one in mind, of a dish that the customer has only looked at.
    this.orderService.getProdctShowCaseId();
    try {
      // Prices depend on the address and the sale point, which the backend must know first.
      await Promise.all([this.serverStateService.settled(), nextPaint()]);
      if (isOutdated()) return;
      const body = this.cartRequestService.getRecalcPayload(isCartView);
      const { products } = this.orderCartStateService;
      const answer = await this.apiService[operation](body);
      if (isOutdated()) return;
      // The cart is being forgotten, and would come back for whoever logs in next.
      if (!this.authService.isLogged) return this.cartStateService.setLoading(false);
      // The customer has changed the cart since, and the answer would undo that.
      if (products !== this.orderCartStateService.products) return await this.price(operation, isCartView);
      // Half an answer, or a refusal, which comes as an answer where an outside courier may come: it would empty the cart.
      const priced = readCalcCart(answer);
      const hasSumOrReason = priced.paymentAmount !== undefined || priced.errorMessages.length;
      if (!priced.items || !hasSumOrReason) return this.forgetPrice(answer);
      this.apply(this.withReason(priced, priced.items), priced.items);
    } catch (error) {
      console.error(`[${operation}] Error:`, error);
      if (!isOutdated()) this.forgetPrice(error);
      return;
    }
    const waiting = [...this.waiting];
    this.waiting.clear();
    waiting.forEach((run) => run());
  }

  /** The pages say by themselves that there is no price. Why, only the backend knows. */
  private forgetPrice(failure: unknown): void {
    const reason = isRefusal(failure) && failure.error_description;
    this.cartStateService.setCalcedCart(reason ? { errorMessages: [reason] } : {});
    this.cartStateService.setLoading(false);
  }

  /** Without one the order's button would be off, and nobody knew why. */
  private withReason(answer: CalcCartResponse, items: readonly CalcCartItem[]): CalcCartResponse {
    const { canOrder, errorMessages = [], warningMessages = [] } = answer;
    const isSaid =
      errorMessages.length || warningMessages.length || !items.length || items.some(({ active }) => !active);
    // Whether an outside courier comes is settled when he is called.
    if (canOrder || isSaid || this.yandexDeliveryService.$isYaDeliveryEnabled()) return answer;
    return { ...answer, errorMessages: [REFUSED] };
  }

  private apply(answer: CalcCartResponse, items: readonly CalcCartItem[]): void {
    if (!this.orderParamsUserInfoStateService.getName())
      this.orderParamsUserInfoStateService.setName(answer.buyer_name ?? '');
    if (!this.orderParamsUserInfoStateService.getPhone())
      this.orderParamsUserInfoStateService.setPhone(answer.buyer_phone ?? '');
    const { cart, products: before } = this.orderCartStateService;
    const priced = cart && rebuildCart(cart, items);
    if (priced) {
      this.forgetOldCatalogue(before, priced.products);
      this.lostDishesService.compare(before, priced.products, !!answer.errorMessages?.length);
    }
    // The price comes last: who follows it finds everything else in place.
    this.cartStateService.setLoading(false);
    if (priced) this.orderCartStateService.setCart(priced);
    this.cartStateService.setCalcedCart(answer);
  }

  /** The one on this device still offers what turned out to be gone, or to cost another price. */
  private forgetOldCatalogue(before: LocalCart['products'], after: LocalCart['products']): void {
    const isOutdated = ([key, { product }]: [string, CartLine]) => {
      const priced = after[key]?.product;
      // Once is enough: a refused dish may stay in the cart while the customer goes on through the menu.
      const isRefused = priced?.active === false && before[key]?.product.active !== false;
      return !isService(product) && (!priced || isRefused || priced.price !== product.price);
    };
    if (!Object.entries({ ...after, ...before }).some(isOutdated)) return;
    [CacheKey.CATEGORY_LIST, CacheKey.PRODUCT_LIST, CacheKey.PRODUCT_RECOMMENDATION].forEach((prefix) =>
      this.cacheStateService.clearCacheByCacheId(prefix),
    );
  }
}

/** Putting a request together takes cheap phones a while: the customer sees his tap work before that. */
function nextPaint(): Promise<void> {
  return new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));
}
