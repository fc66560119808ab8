import type { MainPageBlock, MainPageSlide } from '../../../state/main-page/main-page.records';

/** The till's suggestions in a priced cart: products with all that a tile shows, or slides with an id and a picture. */
export function tillSlides({ id, cashbox_products, slider_content }: MainPageBlock): MainPageSlide[] {
  if (!cashbox_products?.length) return slider_content ?? [];
  return cashbox_products.map((product) => ({
    file: product.images_url[0] ?? '',
    name: product.name,
    price: product.price,
    action_params: product.id,
    parent_slider_id: id,
  }));
}
