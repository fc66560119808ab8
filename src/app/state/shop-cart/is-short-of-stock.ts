import type { CartLine } from '../../core/api/records/cart';

/** There are some left, only not as many: a smaller order would do. What was taken off the menu has to go. */
export function isShortOfStock({ product }: Pick<CartLine, 'product'>): boolean {
  const isWithdrawn = product.error_message?.toLowerCase().includes('недоступен для заказа');
  return !isWithdrawn && Number(product.stock_count ?? 0) > 0;
}
