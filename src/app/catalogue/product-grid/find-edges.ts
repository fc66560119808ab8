import type { ProductModel, ProductRow } from '../../core/api/records/product';
import { numberText } from '../../core/texts/numbers';
import { toPlainText } from '../../core/texts/plain-text.pipe';
import { findShown } from '../../state/products/product-rules';
import { countLines } from './count-lines';

/** Lines of a name that a tile shows; the rest is cut. */
const MOST_LINES = 4;

/** What is written small above a price. It needs room only where the price has none for the plus beside it. */
function countNotes(product: ProductModel): number {
  const { price, old_price, price_unit } = findShown(product);
  const isPlusBelow = !!price_unit || numberText(price).length > '1 290'.length;
  return isPlusBelow ? [price_unit, old_price].filter(Boolean).length : 0;
}

/** Of a list as wide as it is, in its size of text. */
export interface Measures {
  columns: number;
  /** Of a name. */
  width: number;
  /** Of a tile without one. */
  height: number;
  lineHeight: number;
  leastLines: number;
  widthOf: (sign: string) => number;
}

export const isSame = (a: Measures | null, b: Measures | null) =>
  !!a && !!b && Object.entries(a).every(([name, value]) => value === b[name as keyof Measures]);

/** Where each line of tiles begins, and where the last one ends, without drawing a single one. */
export function findEdges(rows: readonly ProductRow[], measures: Measures): number[] {
  const { columns, width, height, lineHeight, leastLines, widthOf } = measures;
  const lines = rows.map(
    ({ name, product }) =>
      Math.min(countLines(toPlainText(name), width, widthOf), MOST_LINES) + countNotes(product),
  );
  const edges = [0];
  for (let i = 0; i < lines.length; i += columns) {
    const most = Math.max(...lines.slice(i, i + columns), leastLines);
    edges.push(edges.at(-1)! + height + most * lineHeight);
  }
  return edges;
}
