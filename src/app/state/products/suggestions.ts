import { type ReadBy, record, text } from '../../core/api/read';
import type { ProductRow } from '../../core/api/records/product';
import { BlockActionCode } from '../../core/start/block-action-code';
import { readBlock } from '../main-page/main-page.records';

/** The products that a block suggests. Tills send them as such, or as slides; both know no more than a tile shows. */
export function readSuggestions(block: unknown): ProductRow[] {
  const { id, cashbox_products = [], slider_content = [] } = readBlock(block);
  if (cashbox_products.length)
    return cashbox_products.map(({ id: productId, name, price, images_url }) => ({
      name,
      product: { id: productId, name, price: price || undefined, images_url, recommend_slider_id: id },
    }));
  return slider_content.flatMap((slide) => {
    const { action_code = BlockActionCode.SHOP_PRODUCT, action_params, name, price, file } = slide;
    if (!action_params || action_code !== BlockActionCode.SHOP_PRODUCT) return [];
    const recommend_slider_id = slide.parent_slider_id;
    return [
      {
        name,
        product: {
          id: action_params,
          name,
          price: price || undefined,
          images_url: [file],
          recommend_slider_id,
        },
      },
    ];
  });
}

const readRecommendations = record({
  title: text,
  products: (_, { block }) => readSuggestions(block),
});
/** What others take with a product. */
export type Recommendations = ReadBy<typeof readRecommendations>;

export const readRelatedProducts = record({ data: readRecommendations });
