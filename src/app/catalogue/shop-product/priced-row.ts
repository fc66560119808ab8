import type { ProductModel, ProductRow } from '../../core/api/records/product';
import { getDefaultChild } from '../../state/products/product-rules';

/** Of a product with sizes, the one that is offered first. */
export function findShown(product: ProductModel): ProductModel {
  return getDefaultChild(product.children ?? []) ?? product;
}

/** With another price for what the tile shows; the row itself where it says the same. */
export function withPrice(row: ProductRow, price: number | undefined): ProductRow {
  const { product } = row;
  const shown = findShown(product);
  if (price === undefined || price === shown.price) return row;
  const priced = { ...shown, price };
  const children = product.children?.map((size) => (size === shown ? priced : size));
  return { ...row, product: shown === product ? priced : { ...product, children } };
}
