import { DestroyRef, Injectable, computed, inject } from '@angular/core';
import type { CartRow, LocalCart } from '../../core/api/records/cart';
import type { ProductModel, ProductRow } from '../../core/api/records/product';
import { RecalcCartLocation } from '../../core/codes/app-codes';
import { MetricaService } from '../../core/metrica/metrica.service';
import { CartStore } from '../cart-store/cart-store';
import { CartStateService } from '../cart/cart-state.service';
import { LibraryFunctionService } from '../library/library-function.service';
import { OrderCartStateService } from '../order-cart/order-cart-state.service';
import { OrderParamsUserInfoStateService } from '../order-params-user-info/order-params-user-info-state.service';
import { OrderService } from '../order/order.service';
import { PresentsStateService } from '../presents/presents-state.service';
import { CartLinesService } from './cart-lines.service';
import { CartPricingService } from './cart-pricing.service';
import { cartRows } from './cart-rows';
import { type CartAddition, type CartRemoval, type LineChoice, isService } from './change-cart';
import { type ExactAddition, stepsBetween, sumOfExactCount } from './exact-count';

/**
 * The cart as screens know it. What they read here follows the cart in templates and computed signals. A change
 * is there at once; what it costs is known after `remoteCalcCart`.
 */
@Injectable({ providedIn: 'root' })
export class ShopCartStateService {
  private readonly cartStateService = inject(CartStateService);
  private readonly cartStore = inject(CartStore);
  private readonly orderParamsUserInfoStateService = inject(OrderParamsUserInfoStateService);
  private readonly libraryFunctionService = inject(LibraryFunctionService);
  private readonly cartLinesService = inject(CartLinesService);
  private readonly metricaService = inject(MetricaService);
  private readonly orderService = inject(OrderService);
  private readonly orderCartStateService = inject(OrderCartStateService);
  private readonly presentsStateService = inject(PresentsStateService);
  private readonly cartPricingService = inject(CartPricingService);

  /** What the backend would not take an order for, as far as it is still in the cart. */
  readonly $inactiveProducts = computed(() => this.$rows().filter(isRefused));
  private readonly $rows = computed(() =>
    cartRows(
      this.orderCartStateService.products,
      this.cartStateService.promocode,
      this.presentsStateService.$presentsInCart(),
    ),
  );

  countProduct(productId: string): number {
    return this.orderCartStateService.$products()[productId]?.count ?? 0;
  }

  prepareItemsForCart(): CartRow[] {
    return this.$rows();
  }

  /** All that is sold now by category, for who knows only ids of products. */
  loadProducts(destroyRef: DestroyRef): Promise<readonly ProductRow[]> {
    const { showCaseId } = this.cartStore;
    return this.libraryFunctionService.getProductsForSliderNoAuth(
      { ...this.orderService.getOrderParams(), ...(showCaseId && { product_showcase_id: showCaseId }) },
      destroyRef,
    );
  }

  /** A copy for who wants to change it. */
  getCart(): LocalCart | null {
    return this.orderCartStateService.uniqCart;
  }

  /** Adds what the customer has tapped. */
  handleAddItem(addition: CartAddition): void {
    void this.metricaService.addCartItem(addition.product.id, addition.product.name ?? '');
    this.cartLinesService.add(addition);
  }

  add(addition: CartAddition): void {
    this.cartLinesService.add(addition);
  }

  remove(removal: CartRemoval): void {
    this.cartLinesService.remove(removal);
  }

  /** Brings a product to exactly this count, with what was chosen for it. */
  setExactCount({ count, ...addition }: ExactAddition): void {
    const { product } = addition;
    for (const step of stepsBetween(this.countProduct(product.id), count, product)) {
      if (step > 0) this.handleAddItem({ ...addition, count: step });
      else this.remove({ product, count: -step });
    }
    this.handleUpdateMetrics(addition);
  }

  /** What that will cost, for the button that does it. */
  sumOfExactCount(addition: ExactAddition): number {
    return sumOfExactCount(this.orderCartStateService.$products(), addition);
  }

  /** Writes down what was chosen in the product card. */
  handleUpdateMetrics({ product, ...choice }: LineChoice & { product: ProductModel }): void {
    this.cartLinesService.changeChoice(product, choice);
  }

  clear(keepOrderParams = false): Promise<void> {
    return this.cartLinesService.clear(keepOrderParams);
  }

  clearProducts(): void {
    this.cartLinesService.clearProducts();
  }

  remoteCalcCart(isCartView = false, onPriced?: (() => void) | null): Promise<void> {
    return this.cartPricingService.price('shopCalcCart', isCartView, onPriced);
  }

  shopOrderConfirmation(isCartView = false, onPriced?: (() => void) | null): Promise<void> {
    return this.cartPricingService.price('shopOrderConfirmation', isCartView, onPriced);
  }

  recalcCartByLocation(location: RecalcCartLocation): Promise<void> {
    return location === RecalcCartLocation.ORDER ? this.shopOrderConfirmation() : this.remoteCalcCart();
  }

  increasePersons(): void {
    this.orderParamsUserInfoStateService.setPersons(this.orderParamsUserInfoStateService.getPersons() + 1);
  }

  decreasePersons(): void {
    this.orderParamsUserInfoStateService.setPersons(
      Math.max(this.orderParamsUserInfoStateService.getPersons() - 1, 1),
    );
  }
}

const isRefused = ({ product }: CartRow) => product.active === false && !isService(product);
