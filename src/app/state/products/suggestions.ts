import { type ReadBy, record, text } from '../../core/api/read';
import type { ProductModel, ProductRow } from '../../core/api/records/product';
import { BlockActionCode } from '../../core/start/block-action-code';
import { readBlock } from '../main-page/main-page.records';

/** The products that a block suggests. Tills send them as such, or as slides; both know no more than a tile shows. */
export function readSuggestions(block: unknown): ProductRow[] {
  const { id: sliderId, cashbox_products = [], slider_content = [] } = readBlock(block);
  if (cashbox_products.length)
    return cashbox_products.map((product) => toRow({ ...product, recommend_slider_id: sliderId }));
  return slider_content.flatMap((slide) => {
    const { action_code = BlockActionCode.SHOP_PRODUCT, action_params: id, file, parent_slider_id } = slide;
    if (!id || action_code !== BlockActionCode.SHOP_PRODUCT) return [];
    return [toRow({ ...slide, id, images_url: [file], recommend_slider_id: parent_slider_id })];
  });
}

const toRow = ({ id, name = '', price, images_url, recommend_slider_id }: ProductModel): ProductRow => ({
  name,
  product: { id, name, price: price || undefined, images_url, recommend_slider_id },
});

const readRecommendations = record({
  title: text,
  products: (_, { block }) => readSuggestions(block),
});
/** What others take with a product. */
export type Recommendations = ReadBy<typeof readRecommendations>;

export const readRelatedProducts = record({ data: readRecommendations });
