/*
 * Checks that a withdrawal message in any letter case outweighs stock, and that otherwise stock
 * above zero, even 1.5, is enough.
 */
import { isShortOfStock } from './is-short-of-stock';

it.each([
  [{ error_message: 'НЕДОСТУПЕН для заказа: съели', stock_count: '2' }, false],
  [{ error_message: 'Осталось 2', stock_count: '2' }, true],
  [{ stock_count: '1.5' }, true],
  [{ stock_count: '0' }, false],
  [{}, false],
])('with %j a smaller order would do: %s', (product, isShort) => {
  expect(isShortOfStock({ product: { id: 'soup', ...product } })).toBe(isShort);
});
