interface OperationTraits {
  /**
   * Running it twice does it twice (a second order, payment, bonus or message) or tells the
   * customer of a failure that was none. It is sent again only when the backend has surely not
   * taken it.
   */
  readonly once?: true;
  /**
   * Whoever sends it finds out by himself whether the backend has taken it. Nothing is sent again before.
   */
  readonly verified?: true;
  /** Seconds without any sign of the answer, after which it counts as lost, where the usual ones don't fit. */
  readonly patience?: number;
  /** Its answer belongs to one customer and must not outlast his login on the device. */
  readonly personal?: true;
  /** The app asks by itself, again and again or beside what the customer does: he isn't told that it takes long. */
  readonly inBackground?: true;
}

const traits = {
  // Another code does no harm, and neither does a second login: nobody may be left outside by a proxy that is down.
  'send-phone-confirmation-code': { patience: 30 },
  'send-login-confirmation-code': { patience: 30 },
  'get-login-settings': {},
  registration: { once: true },
  login: { patience: 30 },
  'buyer-add-phone': { once: true, verified: true },
  'buyer-info': { personal: true },
  'buyer-update': { once: true, verified: true },
  'clear-client-buyer': { once: true },
  'send-feedback-to-store': { inBackground: true },
  'sale-point-list': {},
  'self-sale-point-list': {},
  'product-list-no-auth-hierarchical': {},
  'get-brand-rating-list': { personal: true },
  'send-brand-rating-with-image': { once: true, verified: true },
  // Photos take their time on a weak line, and the browser doesn't tell how far they are.
  'upload-image': { once: true, patience: 120 },
  'sale-point-info': {},
  'max-bonus-for-present': {},
  'present-bonus': { once: true, verified: true },
  'referral-info': { personal: true },
  'referral-code-invite': { personal: true },
  'sign-up': { once: true },
  'shop-place-order': { once: true, verified: true },
  'shop-edit-order': { once: true },
  'shop-calc-cart': {},
  'shop-order-confirmation': {},
  'copy-order': {},
  'order-list': {},
  'recipes-list': {},
  'purchase-list': {},
  'purchase-info': {},
  'push-notification-list': {},
  'iiko-city-list': {},
  'iiko-street-list': {},
  'add-push-device': { inBackground: true },
  'push-notifications-read': { inBackground: true },
  'unread-messages': { inBackground: true },
  // The customer stands at a till, and others wait behind him.
  'order-code-generate': { personal: true, patience: 8 },
  'acquiring-client-buyer-card-list': { personal: true, patience: 8 },
  'acquiring-card-registration-url': { once: true },
  'acquiring-card-delete': { once: true },
  'get-nearest-sale-point': {},
  'shop-shipping-address-list': {},
  'shop-shipping-address-delete': { once: true },
  'shop-shipping-address-add': { once: true, verified: true },
  'activate-promocode': { once: true },
  'auth-tg-mini-app': { patience: 30 },
  'app-start': {},
  'main-menu': { personal: true, patience: 8 },
  'main-page': { personal: true },
  'status-data': { personal: true },
  'social-earn-bonus-list': { personal: true },
  'social-earn-bonus-item': { personal: true },
  // The code from the social network works once.
  'social-vkontakte-get-token': { once: true },
  'social-vkontakte-post': { once: true },
  'social-vkontakte-group-join': { once: true },
  'social-odnoklassniki-post': { once: true },
  'social-odnoklassniki-group-join': { once: true },
  'social-facebook-post-approve': { once: true },
  'social-facebook-group-join-approve': { once: true },
  'content-category': {},
  'content-item': {},
  'mobile-trigger': { once: true },
  'shop-root-category-list-page': {},
  'shop-product-list-page': {},
  'shop-product-search-list-page': {},
  logout: {},
  'social-list': {},
  'cross-url': {},
  'related-products-recommendation': { inBackground: true },
  'gift-list': {},
  'transaction-package-list': {},
  'delivery-intervals': {},
  'register-table': { once: true },
  'close-table': { once: true },
  'get-table-status': { inBackground: true },
  'get-order': {},
  'call-waiter': { once: true },
  'acquiring-payment-status': { patience: 10, inBackground: true },
  'check-payment-status': { inBackground: true },
  'city-list': {},
  'vk-id-state': {},
  'auth-social': { once: true },
  'shop-active-orders': { patience: 10, inBackground: true },
  'rec-sys-recommendations': { inBackground: true },
  'sale-point-order-time': {},
  'flexible-payment-flow-supported': {},
  'set-state': { inBackground: true },
  // The start waits for it, and the device knows the last order, too.
  'get-state': { patience: 8, inBackground: true },
} as const satisfies Record<string, OperationTraits>;

/** Everything the backend can be asked for, by the name that ends the request's address. */
export type Operation = keyof typeof traits;

export const OPERATIONS: Readonly<Record<Operation, OperationTraits>> = traits;

/** Seconds without any sign of the answer, after which whoever waits for it is told that none came. */
export function patienceFor(operation: Operation): number {
  const { patience, once } = OPERATIONS[operation];
  // What was only asked is soon asked again. A tap that may have done its work deserves a longer wait.
  return patience ?? (once ? 30 : 20);
}
