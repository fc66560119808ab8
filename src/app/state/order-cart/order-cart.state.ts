import { CartParams, LocalCart } from '../../core/api/records/cart';
import { action, on, state } from '../../core/store/define-state';

export interface OrderCartStateRecord {
  /** Null until the cart kept on this device has been read. */
  cart: LocalCart | null;
}

export const SetCart = action<{ cart: LocalCart | null }>('[OrderCart] Set Cart');
export const SetParams = action<{ params: CartParams }>('[OrderCart] Set Params');

export const OrderCartState = state<OrderCartStateRecord>('OrderCartState', { cart: null }, [
  on(SetCart, (_, { cart }) => ({ cart })),
  // Before the whole cart is set, only what was changed exists: readers treat the rest as empty.
  on(SetParams, ({ cart }, { params }) => ({ cart: { ...cart, params } as LocalCart })),
]);
