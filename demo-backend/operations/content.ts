import { type Operations, Refusal, customer } from '../operation.ts';
import { categoryTitles, contentItem } from '../organizations/articles.ts';
import { salePoint } from '../organizations/sale-point.ts';

export const contentOperations: Operations = {
  'content-item': ({ body, organization, world }) => {
    const id = body.text('id');
    const venue = organization.venues.find((entry) => id === `place-${entry.id}`);
    if (venue) {
      const point = salePoint(venue, organization.brand, world.now());
      return { item: { ...point.mobile_app_content_items?.[0], physical_sale_point: point } };
    }
    const article = organization.articles.find((entry) => entry.id === id);
    if (!article) throw new Refusal('Эта страница больше не опубликована');
    return { item: contentItem(article, organization.brand) };
  },

  'content-category': ({ body, organization }) => {
    const id = body.text('id');
    const list = organization.articles.filter(({ category }) => category === id);
    if (list.length === 0) throw new Refusal('Такого раздела нет');
    return {
      category: { id, title: categoryTitles[id] ?? organization.brand.name },
      list: list.map((article) => contentItem(article, organization.brand)),
    };
  },

  'recipes-list': (call) => {
    customer(call);
    return { list: call.organization.recipes.map((picture) => ({ card_image: picture })) };
  },

  'mobile-trigger': ({ body }) => {
    body.text('scriptId');
    return {};
  },
};
