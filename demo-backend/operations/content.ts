/*
 * Serves the editorial side of the app: single pages, lists of a category, recipe pictures, gifts
 * started by a script and the partner link. Pages are built anew for each request from the
 * organization's data and the world's clock. Only the gift changes anything, namely the buyer's
 * used scripts and balance.
 */
import { addBonus } from '../customers/buyer.ts';
import { type Operations, Refusal, customer } from '../operation.ts';
import { categoryTitles, contentItem, gifts } from '../organizations/articles.ts';
import { salePoint } from '../organizations/sale-point.ts';
import { paths } from '../paths.ts';

export const contentOperations = {
  'content-item': ({ body, organization, world }) => {
    const id = body.text('id');
    // Venues share the id space of articles under a prefix: the venue with id 7 is asked for as
    // "place-7". They are tried first, so an article with such an id would be hidden.
    const venue = organization.venues.find((entry) => id === `place-${entry.id}`);
    if (venue) {
      const point = salePoint(venue, organization.brand, world.now());
      return { item: { ...point.mobile_app_content_items?.[0], physical_sale_point: point } };
    }
    const article = organization.articles.find((entry) => entry.id === id);
    if (!article) throw new Refusal('Эта страница больше не опубликована');
    return { item: contentItem(article, organization, world.now()) };
  },

  'content-category': ({ body, organization, world }) => {
    const id = body.text('id');
    // An own-property check, because a plain lookup would also find inherited names such as
    // "toString".
    if (!Object.hasOwn(categoryTitles, id)) throw new Refusal('Такого раздела нет');
    return {
      category: { id, title: categoryTitles[id] },
      list: organization.articles
        .filter(({ category }) => category === id)
        .map((article) => contentItem(article, organization, world.now())),
    };
  },

  'recipes-list': (call) => {
    customer(call);
    return { list: call.organization.recipes.map((picture) => ({ card_image: picture })) };
  },

  'mobile-trigger': (call) => {
    const buyer = customer(call);
    const script = call.body.text('scriptId');
    if (!Object.hasOwn(gifts, script)) throw new Refusal('Такого подарка нет');
    if (buyer.usedScripts.includes(script)) throw new Refusal('Подарок уже у вас');
    // The script is noted before the bonus is added, and the check above reads that list, so each
    // gift is given to a buyer once.
    buyer.usedScripts.push(script);
    addBonus(buyer, gifts[script], call.world.now(), 'present');
    return {};
  },

  'cross-url': (call) => {
    customer(call);
    return { url: paths.partner };
  },
} satisfies Operations;
