import type { CartLine } from '../../core/api/records/cart';

/** Whether a smaller count could be ordered. A dish that was taken off the menu can't, whatever its stock. */
export function isShortOfStock({ product }: Pick<CartLine, 'product'>): boolean {
  const isWithdrawn = product.error_message?.toLowerCase().includes('недоступен для заказа');
  return !isWithdrawn && Number(product.stock_count ?? 0) > 0;
}
