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
  /** Seconds after which an answer counts as lost. Whoever waits for it can do something better then. */
  readonly patience?: number;
  /** Its answer belongs to one customer and must not outlast his login on the device. */
  readonly personal?: true;
  /**
   * The app asks by itself, again and again or ahead of time. A customer who is reading or showing his till
   * code hears nothing of it when that fails or takes long. Or the screen that asks tells of a failure itself and
   * offers another try, where the offline page would take away what the customer has typed or was reading.
   */
  readonly background?: true;
}

const traits = {
  'send-phone-confirmation-code': { once: true, background: true, patience: 30 },
  'send-login-confirmation-code': { once: true, background: true },
  'get-login-settings': { background: true },
  registration: { once: true, background: true },
  login: { once: true, background: true },
  'buyer-add-phone': { once: true, background: true, patience: 30 },
  'buyer-info': { personal: true, background: true, patience: 30 },
  'buyer-update': { once: true, background: true, patience: 30 },
  'clear-client-buyer': { once: true, background: true, patience: 30 },
  'send-feedback-to-store': {},
  'sale-point-list': {},
  'self-sale-point-list': {},
  'product-list-no-auth-hierarchical': { background: true },
  'get-brand-rating-list': { personal: true },
  // A failure leaves the customer in the form: on the offline page his words and photos would be gone.
  'send-brand-rating-with-image': { once: true, background: true },
  'upload-image': { once: true, background: true },
  'sale-point-info': {},
  'max-bonus-for-present': {},
  // Whoever hears nothing of his bonuses is told so where he stands, with what he has typed, not on the offline page.
  'present-bonus': { once: true, background: true, patience: 30 },
  'referral-info': { personal: true },
  'referral-code-invite': { personal: true },
  'sign-up': { once: true, background: true },
  // The kitchen's own system may take its time with an order. What has become of it is told in words of its own.
  'shop-place-order': { once: true, verified: true, background: true, patience: 30 },
  'shop-edit-order': { once: true, background: true },
  // Cart and checkout say themselves that there is no price, and try again.
  'shop-calc-cart': { background: true },
  'shop-order-confirmation': { background: true },
  // The history tells by itself what has failed, and tries again.
  'copy-order': { background: true },
  'order-list': { background: true },
  'recipes-list': {},
  'purchase-list': { background: true },
  'purchase-info': { background: true, patience: 20 },
  'push-notification-list': {},
  'iiko-city-list': { background: true },
  'iiko-street-list': { background: true },
  'add-push-device': { background: true },
  'push-notifications-read': { background: true },
  'unread-messages': { background: true },
  'order-code-generate': { personal: true },
  'acquiring-client-buyer-card-list': { personal: true, background: true, patience: 30 },
  'acquiring-card-registration-url': { once: true, background: true, patience: 30 },
  'acquiring-card-delete': { once: true, background: true, patience: 30 },
  'get-nearest-sale-point': {},
  'shop-shipping-address-list': { background: true, patience: 30 },
  'shop-shipping-address-delete': { once: true, background: true, patience: 30 },
  'shop-shipping-address-add': { once: true, background: true, patience: 30 },
  'activate-promocode': { once: true, background: true },
  'auth-tg-mini-app': { once: true },
  'app-start': {},
  'main-menu': { personal: true, background: true },
  'main-page': { personal: true },
  'status-data': { personal: true, background: true },
  'social-earn-bonus-list': { personal: true },
  'social-earn-bonus-item': { personal: true },
  // The code from the social network works once.
  'social-vkontakte-get-token': { once: true },
  'social-vkontakte-post': { once: true, background: true },
  'social-vkontakte-group-join': { once: true, background: true },
  'social-odnoklassniki-post': { once: true, background: true },
  'social-odnoklassniki-group-join': { once: true, background: true },
  'social-facebook-post-approve': { once: true, background: true },
  'social-facebook-group-join-approve': { once: true, background: true },
  'content-category': {},
  'content-item': {},
  'mobile-trigger': { once: true, background: true },
  'shop-root-category-list-page': {},
  'shop-product-list-page': {},
  'shop-product-search-list-page': {},
  logout: { background: true, patience: 30 },
  'social-list': {},
  'cross-url': {},
  'related-products-recommendation': { background: true },
  'gift-list': { background: true, patience: 30 },
  'transaction-package-list': { background: true, patience: 30 },
  'delivery-intervals': {},
  'register-table': { once: true },
  'close-table': { once: true },
  'get-table-status': { background: true },
  'get-order': {},
  'call-waiter': { once: true },
  'acquiring-payment-status': { background: true, patience: 10 },
  'check-payment-status': { background: true },
  'city-list': { background: true },
  'vk-id-state': { background: true },
  'auth-social': { once: true, background: true },
  'shop-active-orders': { background: true, patience: 10 },
  'rec-sys-recommendations': { background: true },
  'sale-point-order-time': {},
  'flexible-payment-flow-supported': { background: true },
  'set-state': { background: true },
  'get-state': { background: true },
} as const satisfies Record<string, OperationTraits>;

/** Everything the backend can be asked for, by the name that ends the request's address. */
export type Operation = keyof typeof traits;

export const OPERATIONS: Readonly<Record<Operation, OperationTraits>> = traits;
