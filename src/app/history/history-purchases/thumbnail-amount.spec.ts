/*
 * Checks how many product pictures fit into a row and how the remainder is written.
 */
import { getAmountHistoryProductCard, getAmountInvisibleProducts } from './thumbnail-amount';

// The step grows from 40 to 50 pixels between 359 and 360, so the wider screen holds fewer: 239 /
// 40 rounds to 6, but 230 / 50 to 5.
it.each([
  { width: 320, page: 5, profile: 5 },
  { width: 359, page: 6, profile: 6 },
  { width: 360, page: 5, profile: 4 },
  { width: 414, page: 6, profile: 5 },
  { width: 800, page: 13, profile: 13 },
])('fits the pictures into a screen of $width pixels', ({ width, page, profile }) => {
  expect(getAmountHistoryProductCard(width, 'page')).toBe(page);
  expect(getAmountHistoryProductCard(width, 'profile')).toBe(profile);
});

it('counts what does not fit', () => {
  const rest = [5, 7, 104, 105].map((products) => getAmountInvisibleProducts(products, 5));
  expect(rest).toEqual(['', '+ 2', '+ 99', '99 + ']);
});
