/**
 * Gives the marketing events service two fixed vocabularies, order states and steps towards an
 * order. Each constant shares its name with a type derived from its values, so an added entry
 * widens the type by itself.
 */
export const MarketingOrderStatus = {
  IN_PROCESSING: 'IN_PROCESSING',
  COMPLETED: 'COMPLETED',
} as const;
export type MarketingOrderStatus = (typeof MarketingOrderStatus)[keyof typeof MarketingOrderStatus];

/** Steps on the way to an order that the marketing events service counts. */
export const MarketingGoal = {
  VisitMainPage: 'main',
  VisitCatalogPage: 'catalog',
  VisitProductPage: 'product',
  VisitCartPage: 'cart',
  VisitDeliveryPage: 'delivery',
  VisitPaymentPage: 'payment',
  AddProductToCart: 'add_to_cart',
  SelectPaymentMethod: 'select_payment_method',
  SelectDeliveryAddress: 'select_delivery_address',
  PlaceOrder: 'place_order',
  PayOrder: 'pay_order',
} as const;
export type MarketingGoal = (typeof MarketingGoal)[keyof typeof MarketingGoal];
