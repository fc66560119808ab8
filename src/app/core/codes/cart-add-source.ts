/** Where the customer was when he put a product into the cart. */
export const CartAddSource = {
  MAIN_DEFAULT: 1,
  MAIN_AI: 2,
  CATALOGUE_DEFAULT: 3,
  CATALOGUE_AI: 4,
  PRODUCT_MODAL_AI: 5,
  CART_RECOMMENDATION_DEFAULT: 6,
  CART_RECOMMENDATION_AI: 7,
  PROMOCODE: 8,
  REPEAT_HISTORY: 9,
} as const;
export type CartAddSource = (typeof CartAddSource)[keyof typeof CartAddSource];
