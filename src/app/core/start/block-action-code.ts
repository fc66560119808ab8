/** Actions that only the main page's blocks, slides and buttons carry, beside those of the menus. */
export const BlockActionCode = {
  SHOP: 'shop',
  SHOP_PRODUCT: 'shop_product',
  SHOP_GROUP: 'shop_group',
  CONTENT_ITEM: 'content_item',
  CONTENT_CATEGORY: 'content_category',
  TAVIK_WIDGET: 'tavik_widget',
} as const;
export type BlockActionCode = (typeof BlockActionCode)[keyof typeof BlockActionCode];
