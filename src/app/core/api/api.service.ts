/*
 * Turns each call of the app into an operation name and a request body, and passes both to
 * `ApiHelperService`. Control takes one of three ways there: `get`, `post`, or `postCached`, whose
 * options say how a stored answer may be used. The envelope comes back as the helper gives it;
 * nothing here reads it or catches a failure, so a rejected promise reaches the caller.
 * `productList` is the one method that waits for `ready()` itself, since its body needs the
 * platform's measurements.
 */
import { Injectable, inject } from '@angular/core';
import { PlatformService } from '../platform/platform.service';
import { ReadyServiceBase } from '../start/ready-service.base';
import { GlobalWindowToken } from '../start/tokens';
import { ApiHelperService, CachedRequest } from './api-helper.service';
import { ApiResponseEnvelope as Envelope } from './records/api-response-envelope';
import {
  AuthSocialRequest,
  BrandRatingRequest,
  PushDeviceRequest,
  RequestBody,
  SignUpRequest,
} from './records/request-records';

/** For requests ahead of time, where customers wait for others of the same kind. */
type Manner = Pick<CachedRequest, 'inBackground'>;

/**
 * Everything the app asks its backend, one method per operation. The records of the answers belong to the screens that
 * show them, which this service must not know: the caller reads the answer as soon as it comes, as in
 * `readOrderList(await apiService.orderList(body))`.
 *
 * With `force` a request always goes out while there is a connection; without it an answer that is
 * still fresh comes from the device.
 */
@Injectable({ providedIn: 'root' })
export class ApiService extends ReadyServiceBase {
  protected readonly serviceName = 'ApiService';

  private readonly apiHelperService = inject(ApiHelperService);
  private readonly globalWindow = inject(GlobalWindowToken);
  private readonly platformService = inject(PlatformService);

  constructor() {
    // The fields above are set only after `super` returns, so they can't be used here. Injecting
    // again gives the same instances that the fields get.
    super([inject(ApiHelperService), inject(PlatformService)]);
  }

  sendPhoneConfirmationCode(body: { phone: string; captchaToken: string }): Promise<Envelope> {
    return this.apiHelperService.post('send-phone-confirmation-code', body);
  }

  sendLoginConfirmationCode(body: {
    captchaToken: string;
    type: string | null;
    phone?: string;
    email?: string;
  }): Promise<Envelope> {
    return this.apiHelperService.post('send-login-confirmation-code', body);
  }

  getLoginSettings(): Promise<Envelope> {
    return this.apiHelperService.get('get-login-settings');
  }

  /**
   * A `RequestBody` is passed on untouched, here as in the other methods that take one, so the
   * caller must already use the backend's field names.
   */
  registration(body: RequestBody): Promise<Envelope> {
    return this.apiHelperService.post('registration', body);
  }

  login(body: RequestBody): Promise<Envelope> {
    return this.apiHelperService.post('login', body);
  }

  buyerAddPhone(body: { phone: string; codeId: string; code: string }): Promise<Envelope> {
    return this.apiHelperService.post('buyer-add-phone', body);
  }

  /** Whom the backend has behind this device. Nothing is kept: it needn't be who the app believes. */
  currentBuyer(): Promise<Envelope> {
    return this.apiHelperService.post('buyer-info', {});
  }

  /**
   * Asks the same operation as `currentBuyer`, but by the cached way, so without `force` the
   * answer may be an earlier one. Code that must know whom the backend sees at this moment needs
   * `currentBuyer`.
   */
  buyerInfo(force = false): Promise<Envelope> {
    return this.apiHelperService.postCached({
      url: 'buyer-info',
      requestData: {},
      force,
      setForOffline: true,
    });
  }

  buyerUpdate(body: RequestBody): Promise<Envelope> {
    return this.apiHelperService.post('buyer-update', body);
  }

  clearClientBuyer(): Promise<Envelope> {
    return this.apiHelperService.post('clear-client-buyer', {});
  }

  sendFeedbackToStore(): Promise<Envelope> {
    return this.apiHelperService.get('send-feedback-to-store');
  }

  salePointList(body: RequestBody, force = false, manner?: Manner): Promise<Envelope> {
    // Spreading an undefined `manner` adds nothing, so `inBackground` is then missing from the
    // request rather than false. The `Manner` type allows no other key, which keeps the spread
    // from replacing `url` or `force`.
    return this.apiHelperService.postCached({ url: 'sale-point-list', requestData: body, force, ...manner });
  }

  selfSalePointList(body: RequestBody = {}, force = false, manner?: Manner): Promise<Envelope> {
    return this.apiHelperService.postCached({
      url: 'self-sale-point-list',
      requestData: body,
      force,
      ...manner,
    });
  }

  /**
   * `force` is true unless the caller says otherwise, unlike in the sale point lists above. If
   * `ready()` rejects, nothing is sent and the caller gets that rejection.
   */
  async productList(body: RequestBody, force = true): Promise<Envelope> {
    // The screen's size is known only then.
    await this.ready();
    // The sizes are read after the wait and written after `...body`, so they win over fields of
    // the same name in it. On a screen of 390 by 844, `{ city_id: '1' }` goes out with
    // `device_screen_width: 390` and `device_screen_height: 844` added.
    return this.apiHelperService.postCached({
      url: 'product-list-no-auth-hierarchical',
      requestData: {
        ...body,
        device_screen_width: this.platformService.width,
        device_screen_height: this.platformService.height,
      },
      force,
    });
  }

  getBrandRatingList(force = false): Promise<Envelope> {
    return this.apiHelperService.postCached({
      url: 'get-brand-rating-list',
      requestData: {},
      force,
      // With `force` the screen shows an older answer already, so nobody has to be told that the new one is slow.
      inBackground: force,
    });
  }

  /**
   * The app's names become the backend's here: `orderId` goes out as `purchase_id`, and
   * `salePointId` as `sale_point_id`. The other fields use shorthand, so renaming one of those
   * variables would also rename the field that is sent.
   */
  sendBrandRating({
    salePointId,
    orderId,
    rating,
    message,
    type,
    images,
  }: BrandRatingRequest): Promise<Envelope> {
    return this.apiHelperService.post('send-brand-rating-with-image', {
      sale_point_id: salePointId,
      purchase_id: orderId,
      rating,
      message,
      type,
      images,
    });
  }

  /**
   * The form has to be handed over as the object it is. Spreading it into a plain object, as other
   * methods do with their bodies, would lose its entries.
   */
  uploadImage(form: FormData): Promise<Envelope> {
    return this.apiHelperService.post('upload-image', form);
  }

  salePointInfo(salePointId: string, force = false): Promise<Envelope> {
    return this.apiHelperService.postCached({
      url: 'sale-point-info',
      requestData: { sale_point_id: salePointId },
      force,
    });
  }

  maxBonusForPresent(phone: string): Promise<Envelope> {
    return this.apiHelperService.post('max-bonus-for-present', { phone });
  }

  /**
   * The receiver's number is called `awarded_phone` in this operation, but plain `phone` in
   * `max-bonus-for-present`.
   */
  presentBonus(phone: string, amount: number): Promise<Envelope> {
    return this.apiHelperService.post('present-bonus', { awarded_phone: phone, bonus_amount: amount });
  }

  /**
   * `force` is fixed at false, so a caller cannot insist on a new answer here.
   */
  referralInfo(phone: string): Promise<Envelope> {
    return this.apiHelperService.postCached({ url: 'referral-info', requestData: { phone }, force: false });
  }

  inviteReferralCode(force = false): Promise<Envelope> {
    // No `requestData` at all, where `buyerInfo` passes an empty object; the helper's request type
    // has to keep that field optional.
    return this.apiHelperService.postCached({ url: 'referral-code-invite', force });
  }

  /**
   * Only `datetime` is renamed, to `sign_up_at`. `salePointId` keeps its spelling in this
   * operation, so it must not be brought into line with the `sale_point_id` used elsewhere.
   */
  signUp({ datetime, comment, service, salePointId, person }: SignUpRequest): Promise<Envelope> {
    return this.apiHelperService.post('sign-up', {
      sign_up_at: datetime,
      comment,
      service,
      salePointId,
      person,
    });
  }

  shopPlaceOrder(body: RequestBody): Promise<Envelope> {
    return this.apiHelperService.post('shop-place-order', body);
  }

  shopEditOrder(body: RequestBody): Promise<Envelope> {
    return this.apiHelperService.post('shop-edit-order', body);
  }

  shopCalcCart(body: RequestBody): Promise<Envelope> {
    return this.apiHelperService.post('shop-calc-cart', body);
  }

  shopOrderConfirmation(body: RequestBody): Promise<Envelope> {
    return this.apiHelperService.post('shop-order-confirmation', body);
  }

  copyOrder(body: { order_id: string }): Promise<Envelope> {
    return this.apiHelperService.post('copy-order', body);
  }

  /**
   * The `{}` default lets the second argument be left out; `inBackground` is then undefined. The
   * `false` in the call just fills the helper's third parameter, so that `inBackground` lands in
   * the fourth.
   */
  orderList(body: { offset?: number; limit?: number }, { inBackground }: Manner = {}): Promise<Envelope> {
    return this.apiHelperService.post('order-list', body, false, inBackground);
  }

  recipesList(): Promise<Envelope> {
    return this.apiHelperService.post('recipes-list', {});
  }

  purchaseList(body: { offset?: number; limit?: number }): Promise<Envelope> {
    return this.apiHelperService.post('purchase-list', body);
  }

  purchaseInfo(body: { purchase_id: string }): Promise<Envelope> {
    return this.apiHelperService.post('purchase-info', body);
  }

  pushNotificationList(): Promise<Envelope> {
    return this.apiHelperService.post('push-notification-list', {});
  }

  iikoCityList(name: string): Promise<Envelope> {
    return this.apiHelperService.post('iiko-city-list', { name });
  }

  /**
   * `cityId` is sent as `city_id`, beside the `name` to look for.
   */
  iikoStreetList(cityId: string, name: string): Promise<Envelope> {
    return this.apiHelperService.post('iiko-street-list', { city_id: cityId, name });
  }

  addPushDevice({
    id,
    platform,
    version,
    browserName,
    browserVersion,
  }: PushDeviceRequest): Promise<Envelope> {
    // `browserName` and `browserVersion` change to underscored names, while `version` stays apart
    // from `browser_version`: they are two separate fields.
    return this.apiHelperService.post('add-push-device', {
      id,
      platform,
      version,
      browser_name: browserName,
      browser_version: browserVersion,
    });
  }

  /**
   * One request covers the whole list. An empty list is sent as well, so a caller who wants to
   * spare that request has to check beforehand.
   */
  pushNotificationsRead(ids: readonly string[]): Promise<Envelope> {
    return this.apiHelperService.post('push-notifications-read', { ids });
  }

  unreadMessages(): Promise<Envelope> {
    return this.apiHelperService.post('unread-messages');
  }

  /**
   * `card_payment` decides the way. When it is true, `force` and `manner` have no effect:
   * `generateCode({ card_payment: true }, false)` still goes through `post`.
   */
  generateCode(
    body: { card_payment: boolean; card_id?: string },
    force = true,
    manner?: Manner,
  ): Promise<Envelope> {
    // A code that charges a card must not lie around on the device.
    if (body.card_payment) return this.apiHelperService.post('order-code-generate', body);
    // Reached only by codes without a card payment. These may be kept with `setForOffline`, and
    // `force` is true by default, so a stored code is not the first choice.
    return this.apiHelperService.postCached({
      url: 'order-code-generate',
      requestData: body,
      force,
      setForOffline: true,
      ...manner,
    });
  }

  /**
   * Defaults to `force`, so a caller content with a stored card list must pass false.
   */
  loadAcquiringCard(body: RequestBody, force = true): Promise<Envelope> {
    return this.apiHelperService.postCached({
      url: 'acquiring-client-buyer-card-list',
      requestData: body,
      force,
    });
  }

  /**
   * `acquiring_id` may be null but not left out: the type makes the caller decide.
   */
  loadAcquiringCardRegistration(body: { acquiring_id: string | null }): Promise<Envelope> {
    return this.apiHelperService.post('acquiring-card-registration-url', body);
  }

  deleteAcquiringCard(body: { card_id: string }): Promise<Envelope> {
    return this.apiHelperService.post('acquiring-card-delete', body);
  }

  /**
   * Only `address_id` is required. `delivery_time` may be missing or null, and either is passed on
   * as it came.
   */
  getNearestSalePoint(body: {
    address_id: string;
    brand_id?: string;
    delivery_time?: string | null;
  }): Promise<Envelope> {
    return this.apiHelperService.post('get-nearest-sale-point', body);
  }

  shippingAddressList(): Promise<Envelope> {
    return this.apiHelperService.post('shop-shipping-address-list');
  }

  shippingAddressDelete(body: { id: string }): Promise<Envelope> {
    return this.apiHelperService.post('shop-shipping-address-delete', body);
  }

  shippingAddressAdd(body: RequestBody): Promise<Envelope> {
    return this.apiHelperService.post('shop-shipping-address-add', body);
  }

  activatePromocode(code: string): Promise<Envelope> {
    return this.apiHelperService.post('activate-promocode', { code });
  }

  appLoginMiniApp(body: { initData: string }): Promise<Envelope> {
    return this.apiHelperService.post('auth-tg-mini-app', body);
  }

  /**
   * The one request here that names an `essential` part, `shop_settings`; keep that name in step
   * with the field of the answer. `force` is true by default, whereas `mainMenu` and `mainPage`
   * start from false.
   */
  appStart(body: RequestBody, force = true): Promise<Envelope> {
    return this.apiHelperService.postCached({
      url: 'app-start',
      requestData: body,
      force,
      setForOffline: true,
      essential: 'shop_settings',
    });
  }

  mainMenu(body: RequestBody, force = false): Promise<Envelope> {
    return this.apiHelperService.postCached({
      url: 'main-menu',
      requestData: body,
      force,
      setForOffline: true,
    });
  }

  /**
   * Like `mainMenu`, but it can also be asked for ahead of time through `manner`.
   */
  mainPage(body: RequestBody, force = false, manner?: Manner): Promise<Envelope> {
    return this.apiHelperService.postCached({
      url: 'main-page',
      requestData: body,
      force,
      setForOffline: true,
      ...manner,
    });
  }

  /**
   * Cached without `setForOffline`, in contrast to the menu and the main page.
   */
  statusData(body: RequestBody, force = false): Promise<Envelope> {
    return this.apiHelperService.postCached({ url: 'status-data', requestData: body, force });
  }

  socialEarnBonusList(force = false): Promise<Envelope> {
    return this.apiHelperService.postCached({ url: 'social-earn-bonus-list', force });
  }

  /**
   * Both ids may be null, yet both must be given, and they go out unchanged.
   */
  socialEarnBonusItem(
    body: { social_id: string | null; post_id: string | null },
    force = false,
  ): Promise<Envelope> {
    return this.apiHelperService.postCached({ url: 'social-earn-bonus-item', requestData: body, force });
  }

  socialVkGetToken(body: { code: string }): Promise<Envelope> {
    return this.apiHelperService.post('social-vkontakte-get-token', body);
  }

  /**
   * The caller brings the `token` with each post and group join; this service keeps none between
   * calls.
   */
  socialVkPost(body: { post_id: string; token: string }): Promise<Envelope> {
    return this.apiHelperService.post('social-vkontakte-post', body);
  }

  socialVkGroupJoin(body: { social_id: string; token: string }): Promise<Envelope> {
    return this.apiHelperService.post('social-vkontakte-group-join', body);
  }

  socialOdPost(body: { post_id: string; token: string }): Promise<Envelope> {
    return this.apiHelperService.post('social-odnoklassniki-post', body);
  }

  socialOdGroupJoin(body: { social_id: string; token: string }): Promise<Envelope> {
    return this.apiHelperService.post('social-odnoklassniki-group-join', body);
  }

  /**
   * The two Facebook operations take just an id, without the `token` that the VK and Odnoklassniki
   * ones require.
   */
  socialFbPostApprove(body: { post_id: string }): Promise<Envelope> {
    return this.apiHelperService.post('social-facebook-post-approve', body);
  }

  socialFbGroupJoinApprove(body: { social_id: string }): Promise<Envelope> {
    return this.apiHelperService.post('social-facebook-group-join-approve', body);
  }

  /**
   * Cached, but forced by default. `contentItem` below goes through `post` instead and so has no
   * `force` to set.
   */
  contentCategory(body: { id: string; city_id: string | null }, force = true): Promise<Envelope> {
    return this.apiHelperService.postCached({ url: 'content-category', requestData: body, force });
  }

  /**
   * Uses the same positional call as `orderList`, with `false` only holding the third place.
   */
  contentItem(id: string, { inBackground }: Manner = {}): Promise<Envelope> {
    return this.apiHelperService.post('content-item', { id }, false, inBackground);
  }

  mobileTrigger(scriptId: string): Promise<Envelope> {
    // The shorthand makes `scriptId` the name of the sent field too, so a rename here would change
    // the request.
    return this.apiHelperService.post('mobile-trigger', { scriptId });
  }

  shopRootCategoryListPage(body: RequestBody, force = false): Promise<Envelope> {
    return this.apiHelperService.postCached({
      url: 'shop-root-category-list-page',
      requestData: body,
      force,
    });
  }

  /**
   * Of the three shop listing requests, this is the one that takes a `manner`, so pages can be
   * fetched in the background.
   */
  shopProductListPage(body: RequestBody, force = false, manner?: Manner): Promise<Envelope> {
    return this.apiHelperService.postCached({
      url: 'shop-product-list-page',
      requestData: body,
      force,
      ...manner,
    });
  }

  shopProductSearchListPage(body: RequestBody, force = false): Promise<Envelope> {
    return this.apiHelperService.postCached({
      url: 'shop-product-search-list-page',
      requestData: body,
      force,
    });
  }

  /**
   * Forced by default, unlike the other cached `social` requests in this class, which start from
   * false.
   */
  socialList(force = true): Promise<Envelope> {
    return this.apiHelperService.postCached({ url: 'social-list', force });
  }

  getCrossUrl(): Promise<Envelope> {
    return this.apiHelperService.post('cross-url', {});
  }

  relatedProductsRecommendation(body: { products_ids: readonly string[] }): Promise<Envelope> {
    return this.apiHelperService.post('related-products-recommendation', body);
  }

  giftList(body: { product_showcase_id?: string | null }): Promise<Envelope> {
    return this.apiHelperService.post('gift-list', body);
  }

  transactionsList(body: RequestBody): Promise<Envelope> {
    return this.apiHelperService.post('transaction-package-list', body);
  }

  deliveryInterval(body: RequestBody): Promise<Envelope> {
    return this.apiHelperService.post('delivery-intervals', body);
  }

  /**
   * What the app calls a desk is a table in the backend's operation names. Opening and closing
   * identify it by `code_qr`, while `statusDesk` takes an order, or nothing.
   */
  registerDesk(body: { code_qr: string }): Promise<Envelope> {
    return this.apiHelperService.post('register-table', body);
  }

  closeDesk(body: { code_qr: string }): Promise<Envelope> {
    return this.apiHelperService.post('close-table', body);
  }

  /**
   * Without an argument `undefined` is passed on, which is the same as calling `post` with the
   * operation alone.
   */
  statusDesk(body?: { order_id: string }): Promise<Envelope> {
    return this.apiHelperService.post('get-table-status', body);
  }

  /**
   * The operation is the general `get-order`; nothing in the request marks it as being for a bill.
   */
  prepaymentBill(body: { order_id: string }): Promise<Envelope> {
    return this.apiHelperService.post('get-order', body);
  }

  /**
   * The three values are checked by the compiler alone, so a number from outside has to be
   * narrowed before the call.
   */
  callWaiter(body: { type: 1 | 2 | 3 }): Promise<Envelope> {
    return this.apiHelperService.post('call-waiter', body);
  }

  /**
   * Takes the same body as `checkPaymentStatus`, but asks a different operation, so the two can't
   * be merged by their arguments.
   */
  acquiringStatus(body: { payment_id: string }): Promise<Envelope> {
    return this.apiHelperService.post('acquiring-payment-status', body);
  }

  checkPaymentStatus(body: { payment_id: string }): Promise<Envelope> {
    return this.apiHelperService.post('check-payment-status', body);
  }

  profileCityList(): Promise<Envelope> {
    return this.apiHelperService.get('city-list');
  }

  vkIdState(): Promise<Envelope> {
    return this.apiHelperService.post('vk-id-state', {});
  }

  /**
   * `device_id` goes out as `deviceId`, the reverse of the usual renaming here. Because of `||`,
   * an empty `redirectURI` is replaced as well as a missing one. The page's origin, which takes
   * its place, has neither path nor query.
   */
  authSocial({ code, type, state, device_id, redirectURI }: AuthSocialRequest): Promise<Envelope> {
    return this.apiHelperService.post('auth-social', {
      code,
      type,
      state,
      deviceId: device_id,
      redirectURI: redirectURI || this.globalWindow.location.origin,
    });
  }

  shopActiveOrders(): Promise<Envelope> {
    return this.apiHelperService.post('shop-active-orders', {});
  }

  /**
   * `max_count` is required, while the product may be missing or null.
   */
  recSysRecommendations(body: { product_showcase_id?: string | null; max_count: number }): Promise<Envelope> {
    return this.apiHelperService.post('rec-sys-recommendations', body);
  }

  salePointOrderTime(body: { physical_sale_point_id: string }): Promise<Envelope> {
    return this.apiHelperService.post('sale-point-order-time', body);
  }

  /**
   * `order_type` is any number to the compiler; its range is not checked before sending.
   */
  flexiblePaymentFlowSupported(body: { order_type: number }): Promise<Envelope> {
    return this.apiHelperService.post('flexible-payment-flow-supported', body);
  }
}
