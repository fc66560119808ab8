import { Injectable, inject } from '@angular/core';
import type { LocalCart } from '../../core/api/records/cart';
import type { ProductModel } from '../../core/api/records/product';
import { MarketingGoal } from '../../core/codes/marketing';
import { MarketingEventsService } from '../../core/marketing/marketing-events.service';
import { MetricaService } from '../../core/metrica/metrica.service';
import { CartStore } from '../cart-store/cart-store';
import { CartStateService } from '../cart/cart-state.service';
import { OrderCartStateService } from '../order-cart/order-cart-state.service';
import {
  type CartAddition,
  type CartRemoval,
  type LineChoice,
  addToCart,
  changeChoice,
  isService,
  lineKey,
  removeFromCart,
} from './change-cart';

/** What customers do to the cart. Each change is in the store when the call returns. */
@Injectable({ providedIn: 'root' })
export class CartLinesService {
  private readonly cartStateService = inject(CartStateService);
  private readonly cartStore = inject(CartStore);
  private readonly marketingEventsService = inject(MarketingEventsService);
  private readonly metricaService = inject(MetricaService);
  private readonly orderCartStateService = inject(OrderCartStateService);

  add(addition: CartAddition): void {
    const { product } = addition;
    const isNew = product.is_promotional || !(lineKey(product) in this.orderCartStateService.products);
    // A copy, since the sheet goes on changing its own record.
    this.change((cart) => addToCart(cart, structuredClone(addition)));
    if (isNew) this.reportNewLine(product);
  }

  remove(removal: CartRemoval): void {
    this.reportRemoval(removal.product);
    this.change((cart) => removeFromCart(cart, removal));
  }

  changeChoice(product: ProductModel, choice: LineChoice): void {
    this.change((cart) => changeChoice(cart, product, structuredClone(choice)));
  }

  /** Starts a new order. Where the customer only changes his mind about the food, the rest may stay. */
  async clear(keepOrderParams: boolean): Promise<void> {
    // Read before the cart is emptied: analytics is told of each product.
    const { products } = this.orderCartStateService;
    const written = this.cartStore.clear(keepOrderParams);
    Object.values(products).forEach(({ product }) => this.reportRemoval(product));
    await written;
  }

  clearProducts(): void {
    const lines = Object.values(this.orderCartStateService.products);
    // The answer for an empty cart has recommendations, which stay.
    if (!lines.length) return;
    lines.forEach(({ product }) => this.reportRemoval(product));
    this.change((cart) => ({ ...cart, products: {} }));
    // Otherwise the next product would show the price of all that has just been removed.
    this.cartStateService.setCalcedCart({});
  }

  /** Nobody orders a delivery of nothing, and nothing of an order outlives its last dish. */
  setCart(cart: LocalCart): void {
    const hadDishes = hasDishes(this.orderCartStateService);
    const isEmpty = !hasDishes(cart);
    this.orderCartStateService.setCart(isEmpty ? { ...cart, count: 0, sum: 0, products: {} } : cart);
    if (hadDishes && isEmpty) this.cartStore.forgetWishes();
  }

  private change(change: (cart: LocalCart) => LocalCart): void {
    this.setCart(change(this.orderCartStateService.cart ?? { count: 0, sum: 0, products: {} }));
  }

  private reportNewLine({ id, name, price_unit, price, type }: ProductModel): void {
    this.marketingEventsService.getEvents().goal(MarketingGoal.AddProductToCart, {
      item_id: id,
      item_name: name,
      item_price_unit: price_unit,
      item_price: price,
      item_type: type,
    });
  }

  private reportRemoval({ id, name = '' }: ProductModel): void {
    void this.metricaService.removeCartItem(id, name);
  }
}

function hasDishes({ products }: Pick<LocalCart, 'products'>): boolean {
  return Object.values(products).some(({ product }) => !isService(product));
}
