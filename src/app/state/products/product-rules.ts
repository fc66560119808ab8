import type { ProductModel, ProductRow, ProductSize } from '../../core/api/records/product';
import { roundToHundredths } from '../library/round';
import { getDefaultFeature } from './default-feature';

type Weighed = Pick<ProductModel, 'price_factor' | 'price_unit' | 'quantity_min'>;

/** Whether anybody can have it today. */
export function isAvailable({ product }: Pick<ProductRow, 'product'>): boolean {
  return product.available_today !== false;
}

/** A product that says nothing of it can be ordered. */
export function isActive({ product }: Pick<ProductRow, 'product'>): boolean {
  return product.is_active === undefined || !!product.is_active;
}

/** Whatever the reason: it is on the menu, but nobody can have it now. */
export function isSoldOut(row: Pick<ProductRow, 'product'>): boolean {
  return !isActive(row) || !isAvailable(row) || !hasStockCount(row.product);
}

/** Whether the product's card has a button to order it. Unlike for tiles, `is_active` has to be set for that. */
export function isOffered(product: ProductModel): boolean {
  return !!product.is_active && !isSoldOut({ product });
}

/** Whether its count stands for a weight. */
export function isProductUnit(product: Weighed): boolean {
  const { price_factor = 0, price_unit, quantity_min = 0 } = product;
  return price_factor > 0 && quantity_min > 0 && !!price_unit;
}

/** Whether the customer is told its count as a weight. */
export function isCountedByWeight(product: ProductModel): boolean {
  return (
    isProductUnit(product) || !!(product.count_items_weight && product.price_factor && product.price_unit)
  );
}

/** By how much one tap changes the count. */
export function stepOf({ quantity_increment: step = 0 }: Pick<ProductModel, 'quantity_increment'>): number {
  return step > 0 ? step : 1;
}

/** The size in which a product shows and is offered first. */
export function getDefaultChild(sizes: readonly ProductSize[]): ProductSize | undefined {
  return sizes.find(({ is_default }) => is_default) ?? findMinPricedChild(sizes);
}

/** Of a product with sizes, the one that is offered first. */
export function findShown(product: ProductModel): ProductModel {
  return getDefaultChild(product.children ?? []) ?? product;
}

export function findMinPricedChild(sizes: readonly ProductSize[]): ProductSize | undefined {
  return sizes.reduce<ProductSize | undefined>(
    (cheapest, size) => (cheapest && (cheapest.price ?? 0) <= (size.price ?? 0) ? cheapest : size),
    undefined,
  );
}

/** Of the variant that a tap on plus adds. With the flag, a weighed product's smallest quantity is priced. */
export function getPriceUnit(product: ProductModel, isForMinimum = false): number {
  const { quantity_min = 1 } = product;
  const price = (product.price ?? 0) + getDefaultFeature(product).price_diff;
  return isForMinimum && isProductUnit(product) ? roundToHundredths(price * quantity_min) : price;
}

/** No limit where the backend names none; a text "0" means that nothing is left. */
export function getStockLimit({ stock_count }: Pick<ProductModel, 'stock_count'>): number {
  return stock_count ? Number(stock_count) : Infinity;
}

export function hasStockCount(product: Pick<ProductModel, 'stock_count'>): boolean {
  return getStockLimit(product) > 0;
}
