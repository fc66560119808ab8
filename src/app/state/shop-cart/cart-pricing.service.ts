import { Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { isRefusal } from '../../core/api/records/api-response-envelope';
import {
  type CalcCartItem,
  type CalcCartResponse,
  type CartLine,
  readCalcCart,
} from '../../core/api/records/cart';
import { LastChoice } from '../../core/async/last-choice';
import { AuthService } from '../../core/auth/auth.service';
import { AlertService } from '../../core/overlay/alert.service';
import { CartStateService } from '../cart/cart-state.service';
import { OrderCartStateService } from '../order-cart/order-cart-state.service';
import { OrderParamsUserInfoStateService } from '../order-params-user-info/order-params-user-info-state.service';
import { OrderService } from '../order/order.service';
import { ServerStateService } from '../server-state/server-state.service';
import { YandexDeliveryService } from '../yandex-delivery/yandex-delivery.service';
import { CartLinesService } from './cart-lines.service';
import { describeLosses } from './cart-losses';
import { CartRequestService } from './cart-request.service';
import { rebuildCart } from './rebuild-cart';

const REFUSED = 'Такой заказ сейчас не принимают. Попробуйте изменить его, время или место.';

/** Has the backend price the cart, and takes its answer over unless the customer has gone on meanwhile. */
@Injectable({ providedIn: 'root' })
export class CartPricingService {
  private readonly alertService = inject(AlertService);
  private readonly apiService = inject(ApiService);
  private readonly authService = inject(AuthService);
  private readonly cartLinesService = inject(CartLinesService);
  private readonly cartStateService = inject(CartStateService);
  private readonly orderParamsUserInfoStateService = inject(OrderParamsUserInfoStateService);
  private readonly orderService = inject(OrderService);
  private readonly orderCartStateService = inject(OrderCartStateService);
  private readonly cartRequestService = inject(CartRequestService);
  private readonly serverStateService = inject(ServerStateService);
  private readonly yandexDeliveryService = inject(YandexDeliveryService);
  private readonly lastPrice = new LastChoice();

  /**
   * Only the answer to the latest request counts: earlier calls wait for it, too. Resolves once the customer has read
   * which dishes the answer has removed or replaced.
   */
  async price(
    operation: 'shopCalcCart' | 'shopOrderConfirmation',
    isCartView: boolean,
    onPriced?: (() => void) | null,
  ): Promise<void> {
    if (!this.authService.isLogged) return;
    this.cartStateService.setLoading(true);
    // The backend prices by the menu that was looked at last, which may be another one than the cart's.
    this.orderService.getProdctShowCaseId();
    await this.lastPrice.make(async (isOvertaken) => {
      try {
        // Prices depend on the address and the sale point, which the backend must know first.
        await Promise.all([this.serverStateService.settled(), nextPaint()]);
        if (isOvertaken()) return false;
        const { products } = this.orderCartStateService;
        const answer = await this.apiService[operation](this.cartRequestService.getRecalcPayload(isCartView));
        if (isOvertaken()) return false;
        // The customer has changed the cart since, and the answer would undo that.
        if (products !== this.orderCartStateService.products) await this.price(operation, isCartView);
        // With the logout the cart is forgotten, and would come back for whoever logs in next.
        else if (this.authService.isLogged) await this.take(answer);
      } catch (error) {
        console.error(`[${operation}] Error:`, error);
        if (!isOvertaken()) this.forgetPrice(error);
      }
      if (!isOvertaken()) this.cartStateService.setLoading(false);
      return true;
    });
    if (this.cartStateService.calcedCart.items) onPriced?.();
  }

  /** Half an answer, or a refusal, which comes as an answer where an outside courier may come, would empty the cart. */
  private async take(answer: unknown): Promise<void> {
    const priced = readCalcCart(answer);
    const hasSumOrReason = priced.paymentAmount !== undefined || priced.errorMessages.length;
    if (!priced.items || !hasSumOrReason) return this.forgetPrice(answer);
    const losses = this.apply(this.withReason(priced, priced.items), priced.items);
    // At the checkout nobody sees his dishes, and milk costs the same whichever it is.
    if (losses.length) await this.alertService.alert('Корзина изменилась', losses.join(' '));
  }

  /** Removes the price, and keeps the reason if the backend has given one. The pages show that there is no price. */
  private forgetPrice(failure: unknown): void {
    const reason = isRefusal(failure) && failure.error_description;
    this.cartStateService.setCalcedCart(reason ? { errorMessages: [reason] } : {});
  }

  /** Adds a reason where the backend takes no order and gives none: the order's button would be off without a word. */
  private withReason(answer: CalcCartResponse, items: readonly CalcCartItem[]): CalcCartResponse {
    const { canOrder, errorMessages = [], warningMessages = [] } = answer;
    const isSaid =
      errorMessages.length || warningMessages.length || !items.length || items.some(({ active }) => !active);
    // With an outside courier, the backend decides only when the order is placed.
    if (canOrder || isSaid || this.yandexDeliveryService.$isYaDeliveryEnabled()) return answer;
    return { ...answer, errorMessages: [REFUSED] };
  }

  private apply(answer: CalcCartResponse, items: readonly CalcCartItem[]): string[] {
    if (!this.orderParamsUserInfoStateService.getName())
      this.orderParamsUserInfoStateService.setName(answer.buyer_name ?? '');
    if (!this.orderParamsUserInfoStateService.getPhone())
      this.orderParamsUserInfoStateService.setPhone(answer.buyer_phone ?? '');
    const { cart, products: before } = this.orderCartStateService;
    const priced = cart && rebuildCart(cart, items);
    // The price comes last: who follows it finds everything else in place.
    if (priced) this.cartLinesService.setCart(priced);
    this.cartStateService.setCalcedCart(answer);
    const after = priced?.products ?? before;
    const losses = describeLosses(before, after);
    const isRefused = ([key, { product }]: [string, CartLine]) =>
      product.active !== false && after[key]?.product.active === false;
    // The menu on the screen still offers what has just been refused.
    if (losses.length || Object.entries(before).some(isRefused)) this.orderService.renewMenu();
    return losses;
  }
}

/** Lets the tap show its effect first: putting the request together takes cheap phones a while. */
function nextPaint(): Promise<void> {
  return new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));
}
