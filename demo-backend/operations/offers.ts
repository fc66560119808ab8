/*
 * Offers dishes beyond those the customer chose: general recommendations, a slider of dishes that
 * go with the given products, and the customer's presents. All three look products up in the
 * catalogue built for this very call, so the showcase, café and hour decide what is found. The
 * first two share one list of hits, and presents come from the customer's own record.
 */
import type { ProductData } from '../menu/product-data.ts';
import { hits } from '../menu/menus.ts';
import { type Call, type Operations, customer } from '../operation.ts';
import { slider } from '../organizations/blocks.ts';
import { momentText } from '../texts.ts';
import { catalogueOf } from './occasion.ts';

/**
 * A present lives for thirty days: 30 × 24 × 3,600,000 = 2,592,000,000 ms, added to the moment it
 * was given.
 */
const PRESENT_LIFE_MS = 30 * 24 * 3_600_000;

/** What goes well with anything: the hits of the menu that can be ordered now. */
function recommended(call: Call): ProductData[] {
  // Built once here, outside the loop, since it works out the café and the hour anew each time.
  const catalogue = catalogueOf(call);
  // Hits come from the organization's main menu, but each is looked up again in the call's
  // catalogue. One that is missing there or inactive yields an empty array and so drops out.
  return hits(call.organization.menu).flatMap(({ id }) => {
    const product = catalogue.find(id);
    return product?.active ? [product] : [];
  });
}

export const offerOperations = {
  'rec-sys-recommendations': (call) => ({
    data: recommended(call).slice(0, call.body.optionalNumber('max_count') ?? 10),
  }),

  'related-products-recommendation': (call) => {
    const ids = call.body.list('products_ids');
    // A dish also counts as asked for when one of its sizes is in the list, so a pizza taken in
    // one size isn't offered beside itself.
    const isAskedFor = ({ id, children }: ProductData) =>
      [id, ...Object.values(children ?? {}).map((size) => size.id)].some((one) => ids.includes(one));
    const slides = recommended(call)
      .filter((product) => !isAskedFor(product))
      .map(({ id, name = '', price, image_url }) => ({
        file: String(image_url),
        name,
        price: Number(price),
        tap: { action: 'shop_product', param: id },
      }));
    const options = { autoplay: false, loop: false, pager: false, slides_per_view: '2', space_between: '12' };
    return {
      data: { title: 'С этим берут', block: slider('related', slides, { image: [400, 400], options }) },
    };
  },

  /** Sent in the mixed forms of a real till: pictures as a list or its text, cafés as a text in braces. */
  'gift-list': (call) => {
    const catalogue = catalogueOf(call);
    const venueIds = call.organization.venues.map(({ id }) => id);
    // The index counts presents before any are dropped: the second one gets its pictures as JSON
    // text even if the first had no product.
    return {
      list: customer(call).presents.flatMap(({ productId, channel, givenAt }, i) => {
        // Only a present whose product can't be found is left out; unlike recommendations, an
        // inactive product stays.
        const product = catalogue.find(productId);
        if (!product) return [];
        const { id, external_id, name, price, short_description, description, images_url = [] } = product;
        return {
          id,
          external_id,
          name,
          price,
          short_description,
          description,
          images_url: i === 1 ? JSON.stringify(images_url) : images_url,
          realization_channel: channel,
          physical_sale_point_ids: channel === 1 ? '{}' : `{${venueIds.slice(0, 2).join()}}`,
          gift_creation_date: momentText(givenAt),
          gift_creation_physical_sale_point_id: venueIds[0],
          expire_at: momentText(givenAt + PRESENT_LIFE_MS),
        };
      }),
    };
  },
} satisfies Operations;
