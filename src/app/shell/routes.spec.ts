/*
 * Compares the paths of all routes with the names known to the analytics. A page counts as named
 * when its path starts with one of them.
 */
import { MetricsEventKey } from '../core/metrica/metrics-events';
import { AppRoutes } from './routes';

/** They are reported by what happens there, or not at all. */
const withoutName = [
  'content/show/:id',
  'sale_point/show/:id/:mode',
  'shop/product-list/:categoryId',
  'shop/cart',
  'shop/order',
  'social/earn_bonus_item/:type/:id',
  'redirect_update_page',
  'set_country_page',
];

it('leaves no page out of the analytics by oversight: a new one gets its name in metrics-events.ts', () => {
  const names = Object.values(MetricsEventKey);
  // Redirects show no page, so they need no name.
  const unknown = AppRoutes.filter(({ redirectTo }) => redirectTo === undefined)
    .map(({ path = '' }) => path)
    .filter((path) => !names.some((name) => `/${path}`.startsWith(name)));
  // Equality works both ways: a listed path that has since got a name, or is gone, fails as well.
  expect(unknown.sort()).toEqual(withoutName.sort());
});
