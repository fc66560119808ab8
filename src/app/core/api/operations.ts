import { CacheKey } from '../codes/cache-key';

interface ReadTraits {
  /** Its answer belongs to one customer and must not outlast his login on the device. */
  readonly personal?: true;
  /** The app asks by itself, again and again or beside what the customer does: he isn't told that it takes long. */
  readonly inBackground?: true;
}

interface WriteTraits extends Pick<ReadTraits, 'inBackground'> {
  /**
   * Running it twice does it twice (a second order, payment, bonus or message) or tells the
   * customer of a failure that was none. It is sent again only when the backend has surely not
   * taken it.
   */
  readonly once?: true;
  /** Whoever sends it finds out by himself whether the backend has taken it. Nothing is sent again before. */
  readonly verified?: true;
  /** The answers that no longer hold after it: those that screens keep, and those on the device. */
  readonly outdates?: readonly (CacheKey | keyof typeof reads)[];
}

const reads = {
  'get-login-settings': {},
  'buyer-info': { personal: true },
  'sale-point-list': {},
  'self-sale-point-list': {},
  'product-list-no-auth-hierarchical': {},
  'get-brand-rating-list': { personal: true },
  'sale-point-info': {},
  'max-bonus-for-present': {},
  'referral-info': { personal: true },
  'referral-code-invite': { personal: true },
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
  'unread-messages': { inBackground: true },
  'order-code-generate': { personal: true },
  'acquiring-client-buyer-card-list': { personal: true },
  'get-nearest-sale-point': {},
  'shop-shipping-address-list': {},
  'app-start': {},
  'main-menu': { personal: true },
  'main-page': { personal: true },
  'status-data': { personal: true },
  'social-earn-bonus-list': { personal: true },
  'social-earn-bonus-item': { personal: true },
  'content-category': {},
  'content-item': {},
  'shop-root-category-list-page': {},
  'shop-product-list-page': {},
  'shop-product-search-list-page': {},
  'social-list': {},
  'cross-url': {},
  'related-products-recommendation': { inBackground: true },
  'gift-list': {},
  'transaction-package-list': {},
  'delivery-intervals': {},
  'get-table-status': { inBackground: true },
  'get-order': {},
  'acquiring-payment-status': { inBackground: true },
  'check-payment-status': { inBackground: true },
  'city-list': {},
  'vk-id-state': {},
  'shop-active-orders': { inBackground: true },
  'rec-sys-recommendations': { inBackground: true },
  'sale-point-order-time': {},
  'flexible-payment-flow-supported': {},
  'get-state': { inBackground: true },
} as const satisfies Record<string, ReadTraits>;

const socialTasks = ['social-earn-bonus-list', 'social-earn-bonus-item'] as const;

const writes = {
  // Another code does no harm, and neither does a second login: nobody may be left outside by a proxy that is down.
  'send-phone-confirmation-code': {},
  'send-login-confirmation-code': {},
  registration: { once: true },
  login: {},
  'buyer-add-phone': { once: true },
  'buyer-update': {},
  'clear-client-buyer': { once: true },
  'send-feedback-to-store': { inBackground: true },
  'send-brand-rating-with-image': { once: true, outdates: ['get-brand-rating-list'] },
  'upload-image': { once: true },
  'present-bonus': { once: true, verified: true },
  'sign-up': { once: true },
  // A new card may be saved while it pays.
  'shop-place-order': {
    once: true,
    verified: true,
    outdates: [CacheKey.ACQUIRING_CARDS, 'acquiring-client-buyer-card-list'],
  },
  'shop-edit-order': { once: true },
  'add-push-device': { inBackground: true },
  'push-notifications-read': { inBackground: true },
  'acquiring-card-registration-url': { once: true },
  'acquiring-card-delete': {
    once: true,
    outdates: [CacheKey.ACQUIRING_CARDS, 'acquiring-client-buyer-card-list'],
  },
  'shop-shipping-address-delete': { once: true, outdates: [CacheKey.DELIVERY_ADDRESS] },
  'shop-shipping-address-add': { once: true, outdates: [CacheKey.DELIVERY_ADDRESS] },
  'activate-promocode': { once: true },
  'auth-tg-mini-app': {},
  // The code from the social network works once.
  'social-vkontakte-get-token': { once: true },
  'social-vkontakte-post': { once: true, outdates: socialTasks },
  'social-vkontakte-group-join': { once: true, outdates: socialTasks },
  'social-odnoklassniki-post': { once: true, outdates: socialTasks },
  'social-odnoklassniki-group-join': { once: true, outdates: socialTasks },
  'social-facebook-post-approve': { once: true, outdates: socialTasks },
  'social-facebook-group-join-approve': { once: true, outdates: socialTasks },
  'mobile-trigger': { once: true },
  logout: {},
  'register-table': { once: true },
  'close-table': { once: true },
  'call-waiter': { once: true },
  'auth-social': { once: true },
  'set-state': { inBackground: true },
} as const satisfies Record<string, WriteTraits>;

/** Everything the backend can be asked for, by the name that ends the request's address. */
export type Operation = keyof typeof reads | keyof typeof writes;

export const OPERATIONS: Readonly<Record<Operation, ReadTraits & WriteTraits>> = { ...reads, ...writes };
