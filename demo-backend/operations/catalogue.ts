import { type Operations, Refusal } from '../operation.ts';
import { catalogueOf } from './occasion.ts';

export const catalogueOperations = {
  'shop-root-category-list-page': (call) => ({ category_list: catalogueOf(call).categories() }),

  'shop-product-list-page': (call) => {
    const page = catalogueOf(call).page(call.body.text('category_id'));
    if (!page) throw new Refusal('Такого раздела в меню больше нет');
    return page;
  },

  'shop-product-search-list-page': (call) => catalogueOf(call).search(call.body.text('product_name')),

  /** Holds nothing but categories: the app takes each member of the answer for one. */
  'product-list-no-auth-hierarchical': (call) => catalogueOf(call).everything(),
} satisfies Operations;
