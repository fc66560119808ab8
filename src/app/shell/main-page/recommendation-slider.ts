/*
 * Builds a new slider block from a given one and a list of products, leaving both as they were.
 * Two slides and three products make five slides, the products last.
 */
import type { CashboxProduct, MainPageBlock, MainPageSlide } from '../../state/main-page/main-page.records';

const side = 200;

/** The block's own slides, followed by one for each product that the till suggests. */
export function recommendationSlider(block: MainPageBlock, products: CashboxProduct[]): MainPageBlock {
  const suggested = products.map((product): MainPageSlide => ({
    file: product.images_url?.[0] ?? '',
    name: product.name,
    action_params: product.id,
    action_code: 'shop_product',
    price: product.price,
    image_height: side,
    image_width: side,
    parent_slider_id: block.id,
    showcase_id: product.product_showcase_id,
    element_code: product.element_code,
  }));
  // Only the options and slides are taken over from the block; its other fields, such as its
  // title, are not.
  return {
    type: 'slider',
    slider_options: block.slider_options,
    image_param: { width: side, height: side },
    title: 'Добавьте к заказу',
    is_from_main_recommendation: true,
    slider_content: [...(block.slider_content ?? []), ...suggested],
  };
}
