import { Injectable } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { CartLine, LocalCart } from '../../core/api/records/cart';
import { ProductType } from '../../core/codes/app-codes';
import { stateFacade } from '../../core/store/state-facade';
import { OrderCartState, SetCart, SetParams } from './order-cart.state';

// One and the same empty table, so that listeners are not called for nothing.
const NO_PRODUCTS: LocalCart['products'] = {};

/** The cart on this device. */
@Injectable({ providedIn: 'root' })
export class OrderCartStateService extends stateFacade(OrderCartState, 'cart') {
  readonly products$ = this.stream(({ cart }) => cart?.products ?? NO_PRODUCTS);
  /** The one table that tiles and lists read their counts from. A change leaves all other lines as they are. */
  readonly $products = toSignal(this.products$, { requireSync: true });

  readonly setCart = this.setter(SetCart, 'cart');
  readonly setParams = this.setter(SetParams, 'params');

  /** A copy that may be changed: it holds only data, so dates are texts and an order type has no flags. */
  get uniqCart(): LocalCart | null {
    return JSON.parse(JSON.stringify(this.cart)) as LocalCart | null;
  }

  get sum(): number {
    return this.cart?.sum || 0;
  }

  get count(): number {
    return this.cart?.count || 0;
  }

  get products(): LocalCart['products'] {
    return this.cart?.products ?? NO_PRODUCTS;
  }

  /** A service is charged once, however often it was added. */
  get services(): CartLine[] {
    return Object.values(this.products)
      .filter(({ product }) => product.type === ProductType.SERVICE)
      .map((line) => ({ ...line, sum: line.product.price ?? 0 }));
  }
}
