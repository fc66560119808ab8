import { CartParams, LocalCart } from '../../core/api/records/cart';
import { action, on, state } from '../../core/store/define-state';

export interface OrderCartStateRecord {
  /** Null until the cart kept on this device has been read. */
  cart: LocalCart | null;
  /** Ids of the promotional products in the cart. */
  promoPurchases: ReadonlySet<string>;
}

export const SetCart = action<{ cart: LocalCart | null }>('[OrderCart] Set Cart');
export const SetCartProducts = action<{ products: LocalCart['products'] }>('[OrderCart] Set Cart Products');
export const SetSumAndCount = action<{ sum: number; count: number }>('[OrderCart] Set Sum And Count');
export const SetParams = action<{ params: CartParams }>('[OrderCart] Set Params');
export const AddPromoPurchases = action<{ productId: string }>('[OrderCart] Add Promo Purchases');
export const DeletePromoPurchases = action<{ productId: string }>('[OrderCart] Delete Promo Purchases');
export const ClearPromoPurchases = action('[OrderCart] Clear Promo Purchases');

// Before the whole cart is set, only what was changed exists: readers treat the rest as empty.
const changeCart = (record: OrderCartStateRecord, changes: Partial<LocalCart>): OrderCartStateRecord => ({
  ...record,
  cart: { ...record.cart, ...changes } as LocalCart,
});

export const OrderCartState = state<OrderCartStateRecord>(
  'OrderCartState',
  { cart: null, promoPurchases: new Set() },
  [
    on(SetCart, (record, { cart }) => ({ ...record, cart })),
    on(SetCartProducts, (record, { products }) => changeCart(record, { products })),
    on(SetSumAndCount, (record, { sum, count }) => changeCart(record, { sum, count })),
    on(SetParams, (record, { params }) => changeCart(record, { params })),
    on(AddPromoPurchases, (record, { productId }) => ({
      ...record,
      promoPurchases: new Set([...record.promoPurchases, productId]),
    })),
    on(DeletePromoPurchases, (record, { productId }) => ({
      ...record,
      promoPurchases: new Set([...record.promoPurchases].filter((id) => id !== productId)),
    })),
    on(ClearPromoPurchases, (record) => ({ ...record, promoPurchases: new Set() })),
  ],
);
