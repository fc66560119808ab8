import { BlockHistoryVariant } from '../history-display';

const NARROW = 359;
const GAP = 10;

/** How many pictures fit beside each other, with room for the number of those that don't. */
export function getAmountHistoryProductCard(screenWidth: number, variant: BlockHistoryVariant): number {
  const step = (screenWidth <= NARROW ? 30 : 40) + GAP;
  const margin = variant === BlockHistoryVariant.PAGE ? 80 : 90;
  return Math.round((screenWidth - margin - step) / step);
}

export function getAmountInvisibleProducts(products: number, shown: number): string {
  const hidden = products - shown;
  if (hidden <= 0) return '';
  return hidden > 99 ? '99 + ' : `+ ${hidden}`;
}
