import type { CashboxProduct, MainPageSlide } from '../../../state/main-page/main-page.records';

/** The till's suggestions in a priced cart: products with all that a tile shows, or slides with an id and a picture. */
export function tillSlides(block: Record<string, unknown>): MainPageSlide[] {
  const {
    id,
    cashbox_products: products,
    slider_content: slides,
  } = block as {
    id?: string;
    cashbox_products?: CashboxProduct[];
    slider_content?: MainPageSlide[];
  };
  if (!products?.length) return slides ?? [];
  return products.map((product) => ({
    file: product.images_url?.[0] ?? '',
    name: product.name,
    price: product.price,
    action_params: product.id,
    parent_slider_id: id,
  }));
}
