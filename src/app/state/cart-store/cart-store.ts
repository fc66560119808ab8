import { Injectable, inject } from '@angular/core';
import type { CartParams } from '../../core/api/records/cart';
import { ClockService } from '../../core/clock/clock.service';
import type { OrderType } from '../../core/codes/order-type';
import { PaymentTypeCode } from '../../core/codes/payment';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { CartStateService } from '../cart/cart-state.service';
import { OrderCartStateService } from '../order-cart/order-cart-state.service';
import { OrderCommentStateService } from '../order-comment/order-comment-state.service';
import { OrderDateTimeStateService } from '../order-date-time/order-date-time-state.service';
import { OrderParamsUserInfoStateService } from '../order-params-user-info/order-params-user-info-state.service';
import { OrderSalePointStateService } from '../order-sale-point/order-sale-point-state.service';
import { CafeClock } from '../order-time/cafe-clock';
import type { OrderTimeResult, OrderTimeWish } from '../order-time/order-time-result';
import { OrderTimeService } from '../order-time/order-time.service';
import { OrderTypeStateService } from '../order-type/order-type-state.service';
import { OrderStateService } from '../order/order-state.service';
import type { ServerStateItems } from '../server-state/server-state-items';
import { ServerStateService } from '../server-state/server-state.service';
import { buildOrderTypes } from '../shop-settings/order-types';
import type { Brand, DeliveryPaymentGroup, ShopSettings } from '../shop-settings/shop-settings';
import { type OrderTimeTable, ShopSettingsStateService } from '../shop-settings/shop-settings-state.service';
import type { FullDeliveryTime } from '../working-hours/full-delivery-time';
import { ShopSettingsUtilsService } from '../working-hours/shop-settings-utils.service';
import { WEEKDAYS } from '../working-hours/weekday-codes';
import { YandexDeliveryService } from '../yandex-delivery/yandex-delivery.service';
import { type PaymentTypeNames, paymentTypesOfSalePoint, paymentTypesOfShop } from './payment-types';

const NO_CUTLERY = { spoon: 0, fork: 0, knife: 0, sticks: 0 };

/** The order's parameters seen as one whole, although they live in several states. */
@Injectable({ providedIn: 'root' })
export class CartStore {
  private readonly cartState = inject(CartStateService);
  private readonly clock = inject(ClockService);
  private readonly comment = inject(OrderCommentStateService);
  private readonly customer = inject(OrderParamsUserInfoStateService);
  private readonly dateTime = inject(OrderDateTimeStateService);
  private readonly hours = inject(ShopSettingsUtilsService);
  private readonly order = inject(OrderStateService);
  private readonly orderCart = inject(OrderCartStateService);
  private readonly orderTime = inject(OrderTimeService);
  private readonly orderType = inject(OrderTypeStateService);
  private readonly salePoint = inject(OrderSalePointStateService);
  private readonly serverState = inject(ServerStateService);
  private readonly shopSettings = inject(ShopSettingsStateService);
  private readonly texts = inject(VariablesStateService);
  private readonly yandexDelivery = inject(YandexDeliveryService);

  /** The order types offered now. Where sale points differ, one group that takes a type is enough. */
  get correctOrderTypes(): OrderType[] {
    if (!this.shop.isIndividualDeliveryPayment) return this.shopSettings.$orderTypes();
    const isTaken = (type: keyof DeliveryPaymentGroup) =>
      this.shop.deliveryPaymentGroups.some((group) => group[type]);
    return buildOrderTypes(
      {
        isInInstitutionEnabled: isTaken('in_institution'),
        isDeliveryEnabled: isTaken('delivery'),
        isTakeAwayEnabled: isTaken('takeaway'),
        isPreorderEnabled: isTaken('preorder'),
        isBookingEnabled: false,
      },
      this.order.getIsMobileOrderActive(),
      (key) => this.texts.getVariable(key),
    );
  }

  /** Names by payment type code, for the chosen order type. */
  get correctPaymentTypes(): PaymentTypeNames {
    return this.shop.isIndividualDeliveryPayment
      ? this.getTypesByIndividualDeliveryPayment()
      : this.getTypesByStandardDeliveryPayment();
  }

  get correctPaymentTypesCount(): number {
    return Object.keys(this.correctPaymentTypes).length;
  }

  getTypesByStandardDeliveryPayment(): PaymentTypeNames {
    const { type } = this.orderType;
    return type ? paymentTypesOfShop(this.shop, type) : {};
  }

  getTypesByIndividualDeliveryPayment(): PaymentTypeNames {
    const { type } = this.orderType;
    return type ? paymentTypesOfSalePoint(this.shop, type, this.addressPointId) : {};
  }

  get isCashPayment(): boolean {
    return this.cartState.paymentType === PaymentTypeCode.CASH;
  }

  get isCardPayment(): boolean {
    return this.cartState.paymentType === PaymentTypeCode.CARD_ONLINE;
  }

  isDeliveryActualSalePoint(salePointId: string): boolean {
    const { isIndividualDeliveryPayment, deliveryPaymentGroups } = this.shop;
    return (
      !isIndividualDeliveryPayment ||
      deliveryPaymentGroups.some(
        ({ delivery, sale_point_ids }) => delivery && sale_point_ids.includes(salePointId),
      )
    );
  }

  get isAddressEmpty(): boolean {
    const { type } = this.orderType;
    if (!type) return true;
    return (
      (type.isDelivery && !this.salePoint.deliveryAddressId) ||
      (type.needSalePoint && !this.salePoint.orderSalePoint?.id)
    );
  }

  /** The sale point that makes the order. */
  get addressPointId(): string | null {
    if (this.isAddressEmpty) return null;
    const { deliverySalePointId, orderSalePoint } = this.salePoint;
    return (this.orderType.isDelivery ? deliverySalePointId : orderSalePoint?.id) || null;
  }

  get isImportantParamsEmpty(): boolean {
    const isUnserved = this.orderType.isDelivery && !this.salePoint.isSalePointWork;
    const hasTime =
      this.dateTime.dateHasChanged || this.yandexDelivery.isYaDelivery() || this.orderType.isInInstitution;
    return this.isAddressEmpty || isUnserved || !hasTime;
  }

  /** A table has a menu of its own, whichever brand was chosen before. */
  get showCaseId(): string | null {
    const { cartBrandId } = this;
    const ofBrand = cartBrandId && this.shopSettings.getShowCaseIdByBrandId(cartBrandId);
    return this.order.getShowCaseId() || ofBrand || null;
  }

  /** Whose products are in the cart, also while the customer looks at the list of brands again. */
  get cartBrandId(): string | null {
    const filledFor = this.orderCart.count ? this.orderCart.cart?.params?.brandId : null;
    return this.salePoint.brandId ?? filledFor ?? null;
  }

  get brands(): Brand[] {
    return this.shopSettings.getBrandListByCity(this.salePoint.cityId);
  }

  get cityName(): string | null {
    return this.shop.cities.find(({ id }) => id === this.salePoint.cityId)?.name ?? null;
  }

  /** A cart in use keeps its brand, unless the caller insists on removing it. */
  setBrandId(brandId: string | null, isForced = false): Promise<unknown> {
    if (this.orderCart.sum && !brandId && !isForced) return Promise.resolve();
    this.salePoint.setBrandId(brandId);
    return this.serverState.set({ brand_id: brandId });
  }

  setCityId(cityId: string | null): Promise<unknown> {
    this.salePoint.setCityId(cityId);
    return this.serverState.set({ city_id: cityId });
  }

  setOrderType(orderType: OrderType): void {
    this.orderType.setType(orderType);
    if (orderType.isOrderInShop) this.dateTime.forgetOrderDateTime();
  }

  setAcquiringCardId(cardId: string | null): void {
    this.cartState.setAcquiringCardId(cardId);
    this.cartState.setAcquiringCardChanged(true);
  }

  changeBindValueForNewCard(): void {
    this.cartState.setNewCardPaymentIsBind(!this.cartState.newCardPayment.isBind);
  }

  setActiveValueForNewCard(isActive: boolean): void {
    this.cartState.setNewCardPaymentIsActive(isActive);
  }

  getOrderTime(): OrderTimeTable {
    if (this.orderType.isDelivery) return this.getDeliveryOrderTime();
    if (this.orderType.isInInstitution) return this.getDefaultOrderTime();
    return this.salePoint.orderSalePoint?.order_time ?? null;
  }

  /** An outside courier comes whenever the shop delivers, whichever sale point is near. */
  getDeliveryOrderTime(): OrderTimeTable {
    return this.isServedBySalePoint ? this.dateTime.deliverySalePointOrderTime : this.getDefaultOrderTime();
  }

  getDefaultOrderTime(): FullDeliveryTime {
    const window = {
      delivery_time_from: this.shop.deliveryTimeFrom,
      delivery_time_till: this.shop.deliveryTimeTill,
    };
    return Object.fromEntries(WEEKDAYS.map((day) => [day, window]));
  }

  setFullDeliveryTime(): void {
    const isShopWide = this.orderType.isDelivery ? !this.isServedBySalePoint : this.orderType.isInInstitution;
    this.shopSettings.setFullDeliveryTime({
      orderTime: this.getOrderTime(),
      dayCodes: WEEKDAYS,
      noPreparing: isShopWide,
    });
  }

  async updateOrderTime(): Promise<void> {
    // An address may have changed who delivers, and with that the hours.
    this.setFullDeliveryTime();
    // Only then is the chosen time read: the customer may pick another one while the intervals load.
    await this.orderTime.loadRemoteIntervals();
    this.settleOrderTime(this.dateTime);
  }

  /** Takes the time that the customer wants, or the one that the shop can accept in its place. */
  settleOrderTime(wish: OrderTimeWish): void {
    this.dateTime.setOrderDateTime(this.findOrderTime(wish));
  }

  /** The clock of the place that makes the order. Its times are told by it, wherever the customer is. */
  get cafeClock(): CafeClock {
    return new CafeClock(this.clock.now(), this.timezoneOffset);
  }

  get cartParams(): CartParams {
    return {
      orderType: this.orderType.type,
      orderSalePoint: this.salePoint.orderSalePoint,
      deliveryAddressId: this.salePoint.deliveryAddressId,
      deliverySalePointId: this.salePoint.deliverySalePointId,
      deliverySalePointOrderTime: this.dateTime.deliverySalePointOrderTime,
      name: this.customer.getName(),
      surname: this.customer.getSurname(),
      middleName: this.customer.getMiddleName(),
      phone: this.customer.getPhone(),
      comment: this.comment.comment,
      requiredComment: this.comment.requiredComment,
      changeFrom: this.cartState.changeFrom,
      writeOffBonus: this.cartState.writeOffBonus,
      promocode: this.cartState.promocode,
      persons: this.customer.getPersons(),
      cutlery: this.customer.getCutlery(),
      paymentType: this.cartState.paymentType,
      acquiringCardId: this.cartState.acquiringCardId,
      brandId: this.cartBrandId,
      cityId: this.salePoint.cityId,
    };
  }

  /**
   * Brings back what only this device knows of an earlier run's order. At once: later it would replace what the
   * customer has written by then, or come back with an order that he has given up.
   */
  loadCustomerParams(stored: CartParams | null | undefined): void {
    if (!stored) return;
    // An earlier version of the app may have stored less.
    const params = { ...this.cartParams, ...stored };
    this.customer.setName(params.name);
    this.customer.setSurname(params.surname);
    this.customer.setMiddleName(params.middleName);
    this.customer.setPhone(params.phone);
    this.comment.setComment(params.comment);
    this.comment.setRequiredComment(params.requiredComment);
    this.cartState.setChangeFrom(params.changeFrom);
    this.cartState.setWriteOffBonus(params.writeOffBonus);
    this.cartState.setPromocode(params.promocode);
    this.customer.setPersons(params.persons);
    this.customer.setCutlery(params.cutlery ?? NO_CUTLERY);
    this.cartState.setPaymentType(params.paymentType);
    this.cartState.setAcquiringCardId(params.acquiringCardId);
  }

  /** Brings back how and where an earlier run's order goes, from the backend's copy. */
  loadCartParams(
    stored: CartParams | null | undefined,
    serverState: ServerStateItems | null | undefined,
  ): void {
    if (!stored || !serverState) return;
    this.dateTime.restoreOrderDateTime(serverState);
    this.setOrderSalePoint(serverState);
    // Who delivers to an address, and when, is asked anew with it where each has its own sale point.
    if (!this.isServedBySalePoint) this.restoreDeliveryAddress(stored, serverState);
    void this.setBrandId(serverState.brand_id ?? null);
    this.salePoint.setCityId(serverState.city_id ?? null);
    this.restoreOrderType(stored, serverState);
  }

  /** Whether an earlier run's order will come back, as far as this device knows before the backend has answered. */
  mayRestoreOrder({ orderType, deliveryAddressId, orderSalePoint }: Partial<CartParams> = {}): boolean {
    const type = this.correctOrderTypes.find(({ code }) => code === orderType?.code);
    if (type?.isDelivery) return !!deliveryAddressId && !this.isServedBySalePoint;
    return !!type && (!type.needSalePoint || !!orderSalePoint?.id);
  }

  setOrderSalePoint({ takeaway_physical_sale_point_id: salePointId }: ServerStateItems): void {
    const salePoint = this.shop.orderSalePoints.find(({ id }) => id === salePointId);
    this.salePoint.setOrderSalePoint(salePoint ? this.hours.getWorkingTime([salePoint])[0] : null);
  }

  /** Starts a new order. Payment type, customer and city are the same next time. */
  clear(isKeepParams = false): Promise<unknown> {
    if (!isKeepParams) {
      this.orderType.clearType();
      this.salePoint.clearState();
      this.dateTime.setDeliverySalePointOrderTime(null);
      void this.serverState.set({ address_id: null, type: null, takeaway_physical_sale_point_id: null });
    }
    void this.setBrandId(null, true);
    this.dateTime.clearState();
    if (this.shopSettings.$hasDeliveryTime()) this.startOrderTimeUpdate();
    if (!this.cartState.newCardPayment.isBind) this.changeBindValueForNewCard();
    this.customer.setPersons(1);
    this.cartState.setChangeFrom(0);
    this.cartState.setWriteOffBonus(0);
    this.cartState.setAcquiringCardId(null);
    // The next order begins with the last card again.
    this.cartState.setAcquiringCardChanged(false);
    this.cartState.setPromocode('');
    if (this.customer.getCutlery()) this.customer.setCutlery(NO_CUTLERY);
    this.comment.reset();
    this.cartState.setCalcedCart({});
    this.dateTime.clearIntervalPeriod();
    this.orderCart.setCart({ count: 0, sum: 0, products: {} });
    return this.serverState.set({ brand_id: null, is_nearest_delivery_time: true });
  }

  private get shop(): ShopSettings {
    return this.shopSettings.$settings();
  }

  private findOrderTime({
    date,
    time,
    isNearestTime,
    intervalPeriod,
  }: OrderTimeWish): OrderTimeResult | null {
    // The kitchen begins at once. Any other time would bring the guests another hour's menu.
    if (this.orderType.isInInstitution) return null;
    return this.orderTime.updateOrderTime({
      date,
      time,
      isDelivery: this.orderType.isDelivery,
      isNearestTime,
      intervalPeriod,
      timezoneOffset: this.timezoneOffset,
      // What an earlier address was told about its sale point says nothing about a courier's time.
      nearestDeliveryTime: this.isServedBySalePoint ? this.dateTime.nearestDeliveryTime : null,
    });
  }

  private get timezoneOffset(): number | null {
    if (this.orderType.isDelivery) return this.isServedBySalePoint ? this.dateTime.timezoneOffset : null;
    return this.orderType.isInInstitution ? null : (this.salePoint.orderSalePoint?.timezone_offset ?? null);
  }

  private get isServedBySalePoint(): boolean {
    return this.shop.isSalepointAutodetecting && !this.yandexDelivery.$isYaDeliveryEnabled();
  }

  private restoreDeliveryAddress(
    stored: CartParams,
    { address_id: addressId = null }: ServerStateItems,
  ): void {
    this.salePoint.setDeliveryAddressId(addressId);
    // What this device remembers of an address says nothing about another one.
    if (!addressId || addressId !== stored.deliveryAddressId) return;
    this.salePoint.setDeliverySalePointId(stored.deliverySalePointId);
    this.dateTime.setDeliverySalePointOrderTime(stored.deliverySalePointOrderTime);
  }

  /** Saves the question how the order is to be made when both copies agree on it. */
  private restoreOrderType({ orderType: saved }: CartParams, { type }: ServerStateItems): void {
    const orderType =
      this.orderType.type ??
      this.correctOrderTypes.find(({ code, value }) => code === saved?.code && value === type);
    if (!orderType || (orderType.isDelivery && this.isServedBySalePoint)) return;
    this.setOrderType(orderType);
    this.startOrderTimeUpdate();
  }

  private startOrderTimeUpdate(): void {
    this.updateOrderTime().catch((error) => console.warn('[CartStore] No order time', error));
  }
}
