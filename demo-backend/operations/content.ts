import { type Operations, Refusal, customer } from '../operation.ts';
import { categoryTitles, contentItem } from '../organizations/articles.ts';

export const contentOperations: Operations = {
  'content-item': ({ body, organization }) => {
    const id = body.text('id');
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
