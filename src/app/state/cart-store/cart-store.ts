import { Injectable, inject } from '@angular/core';
import type { SalePoint } from '../../core/api/records/sale-point';
import type { CartParams } from '../../core/api/records/cart';
import { ClockService } from '../../core/clock/clock.service';
import { ChangeTimeMode } from '../../core/codes/order-time';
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
import { isSameDay, isSameMinute } from '../order-time/calendar';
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
  private readonly cartStateService = inject(CartStateService);
  private readonly clockService = inject(ClockService);
  private readonly orderCommentStateService = inject(OrderCommentStateService);
  private readonly orderParamsUserInfoStateService = inject(OrderParamsUserInfoStateService);
  private readonly orderDateTimeStateService = inject(OrderDateTimeStateService);
  private readonly shopSettingsUtilsService = inject(ShopSettingsUtilsService);
  private readonly orderStateService = inject(OrderStateService);
  private readonly orderCartStateService = inject(OrderCartStateService);
  private readonly orderTimeService = inject(OrderTimeService);
  private readonly orderTypeStateService = inject(OrderTypeStateService);
  private readonly orderSalePointStateService = inject(OrderSalePointStateService);
  private readonly serverStateService = inject(ServerStateService);
  private readonly shopSettingsStateService = inject(ShopSettingsStateService);
  private readonly variablesStateService = inject(VariablesStateService);
  private readonly yandexDeliveryService = inject(YandexDeliveryService);

  /** The order types offered now. Where sale points differ, one group that takes a type is enough. */
  get correctOrderTypes(): OrderType[] {
    if (!this.shop.isIndividualDeliveryPayment) return this.shopSettingsStateService.$orderTypes();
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
      this.orderStateService.getIsMobileOrderActive(),
      (key) => this.variablesStateService.getVariable(key),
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
    const { type } = this.orderTypeStateService;
    return type ? paymentTypesOfShop(this.shop, type) : {};
  }

  getTypesByIndividualDeliveryPayment(): PaymentTypeNames {
    const { type } = this.orderTypeStateService;
    return type && !this.isAddressEmpty ? paymentTypesOfSalePoint(this.shop, type, this.addressPointId) : {};
  }

  get isCashPayment(): boolean {
    return this.cartStateService.paymentType === PaymentTypeCode.CASH;
  }

  get isCardPayment(): boolean {
    return this.cartStateService.paymentType === PaymentTypeCode.CARD_ONLINE;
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
    const { type } = this.orderTypeStateService;
    if (!type) return true;
    return (
      (type.isDelivery && !this.orderSalePointStateService.deliveryAddressId) ||
      (type.needSalePoint && !this.orderSalePointStateService.orderSalePoint?.id)
    );
  }

  /** The sale point that makes the order. */
  get addressPointId(): string | null {
    if (this.isAddressEmpty) return null;
    const { deliverySalePointId, orderSalePoint } = this.orderSalePointStateService;
    return (this.orderTypeStateService.isDelivery ? deliverySalePointId : orderSalePoint?.id) || null;
  }

  get isImportantParamsEmpty(): boolean {
    const isUnserved =
      this.orderTypeStateService.isDelivery && !this.orderSalePointStateService.isSalePointWork;
    const isTimeSettled =
      this.orderDateTimeStateService.dateHasChanged || !this.isTimeNeeded || this.isPlaceWithoutHours;
    return this.isAddressEmpty || isUnserved || !isTimeSettled || this.isTimeMissing;
  }

  /** There is no time for which the shop takes this order, or none is known. */
  get isTimeMissing(): boolean {
    const { date, dateHasChanged } = this.orderDateTimeStateService;
    return (
      this.isTimeNeeded &&
      !this.shop.hideMobileAppDeliveryTime &&
      this.shopSettingsStateService.$hasDeliveryTime() &&
      (this.orderTimeService.$isTimeUnknown() || (dateHasChanged && !date))
    );
  }

  /** The shop can't have the time that the customer has picked, and nobody has told him yet. */
  get isTimeReplaced(): boolean {
    const { pickedTime, date, intervalPeriod } = this.orderDateTimeStateService;
    if (!pickedTime || !date || !this.isTimeNeeded) return false;
    const isDayEnough =
      pickedTime.intervalId !== undefined ||
      this.yandexDeliveryService.getChangeTimeModeByOrderType() === ChangeTimeMode.DATE_ONLY;
    const isSame = isDayEnough ? isSameDay : isSameMinute;
    const clock = this.cafeClock;
    return (
      String(pickedTime.intervalId) !== String(intervalPeriod.id) ||
      !isSame(clock.read(pickedTime.moment), clock.read(date))
    );
  }

  /** A table has a menu of its own, whichever brand was chosen before. */
  get showCaseId(): string | null {
    const { cartBrandId } = this;
    const ofBrand = cartBrandId && this.shopSettingsStateService.getShowCaseIdByBrandId(cartBrandId);
    return this.orderStateService.getShowCaseId() || ofBrand || null;
  }

  /** Whose products are in the cart, also while the customer looks at the list of brands again. */
  get cartBrandId(): string | null {
    const filledFor = this.orderCartStateService.count
      ? this.orderCartStateService.cart?.params?.brandId
      : null;
    return this.orderSalePointStateService.brandId ?? filledFor ?? null;
  }

  get brands(): Brand[] {
    return this.shopSettingsStateService.getBrandListByCity(this.orderSalePointStateService.cityId);
  }

  get cityName(): string | null {
    return this.shop.cities.find(({ id }) => id === this.orderSalePointStateService.cityId)?.name ?? null;
  }

  /** A cart in use keeps its brand, unless the caller insists on removing it. */
  setBrandId(brandId: string | null, isForced = false): Promise<unknown> {
    if (this.orderCartStateService.sum && !brandId && !isForced) return Promise.resolve();
    this.orderSalePointStateService.setBrandId(brandId);
    return this.serverStateService.set({ brand_id: brandId });
  }

  setCityId(cityId: string | null): Promise<unknown> {
    this.orderSalePointStateService.setCityId(cityId);
    return this.serverStateService.set({ city_id: cityId });
  }

  setOrderType(orderType: OrderType): void {
    this.orderTypeStateService.setType(orderType);
    if (orderType.isOrderInShop) this.orderDateTimeStateService.forgetOrderDateTime();
  }

  setAcquiringCardId(cardId: string | null): void {
    this.cartStateService.setAcquiringCardId(cardId);
    this.cartStateService.setAcquiringCardChanged(true);
  }

  changeBindValueForNewCard(): void {
    this.cartStateService.setNewCardPaymentIsBind(!this.cartStateService.newCardPayment.isBind);
  }

  setActiveValueForNewCard(isActive: boolean): void {
    this.cartStateService.setNewCardPaymentIsActive(isActive);
  }

  getOrderTime(): OrderTimeTable {
    if (this.orderTypeStateService.isDelivery) return this.getDeliveryOrderTime();
    if (this.orderTypeStateService.isInInstitution) return this.getDefaultOrderTime();
    return this.orderSalePointStateService.orderSalePoint?.order_time ?? null;
  }

  /** An outside courier comes whenever the shop delivers, whichever sale point is near. */
  getDeliveryOrderTime(): OrderTimeTable {
    return this.isServedBySalePoint
      ? this.orderDateTimeStateService.deliverySalePointOrderTime
      : this.getDefaultOrderTime();
  }

  getDefaultOrderTime(): FullDeliveryTime {
    const window = {
      delivery_time_from: this.shop.deliveryTimeFrom,
      delivery_time_till: this.shop.deliveryTimeTill,
    };
    return Object.fromEntries(WEEKDAYS.map((day) => [day, window]));
  }

  setFullDeliveryTime(): void {
    const isShopWide = this.orderTypeStateService.isDelivery
      ? !this.isServedBySalePoint
      : this.orderTypeStateService.isInInstitution;
    this.shopSettingsStateService.setFullDeliveryTime({
      orderTime: this.getOrderTime(),
      dayCodes: WEEKDAYS,
      noPreparing: isShopWide,
    });
  }

  async updateOrderTime(): Promise<void> {
    // An address may have changed who delivers, and with that the hours.
    this.setFullDeliveryTime();
    // Only then is the chosen time read: the customer may pick another one while the intervals load.
    await this.orderTimeService.loadRemoteIntervals();
    this.settleOrderTime(this.orderDateTimeStateService.wish);
  }

  /** Takes the time that the customer wants, or the one that the shop can accept in its place. */
  settleOrderTime(wish: OrderTimeWish): void {
    this.orderDateTimeStateService.setOrderDateTime(this.findOrderTime(wish));
    // Such a place shows no time on the screen, so the time of the place before must not be sent with the order.
    if (this.isPlaceWithoutHours && wish.isNearestTime) this.orderDateTimeStateService.forgetOrderDateTime();
  }

  /** The clock of the place that makes the order. Its times are told by it, wherever the customer is. */
  get cafeClock(): CafeClock {
    return new CafeClock(this.clockService.now(), this.timezoneOffset);
  }

  get cartParams(): CartParams {
    return {
      orderType: this.orderTypeStateService.type,
      orderSalePoint: this.orderSalePointStateService.orderSalePoint,
      deliveryAddressId: this.orderSalePointStateService.deliveryAddressId,
      deliverySalePointId: this.orderSalePointStateService.deliverySalePointId,
      deliverySalePointOrderTime: this.orderDateTimeStateService.deliverySalePointOrderTime,
      pickedTime: this.orderDateTimeStateService.pickedTime,
      name: this.orderParamsUserInfoStateService.getName(),
      surname: this.orderParamsUserInfoStateService.getSurname(),
      middleName: this.orderParamsUserInfoStateService.getMiddleName(),
      phone: this.orderParamsUserInfoStateService.getPhone(),
      comment: this.orderCommentStateService.comment,
      requiredComment: this.orderCommentStateService.requiredComment,
      changeFrom: this.cartStateService.changeFrom,
      writeOffBonus: this.cartStateService.writeOffBonus,
      promocode: this.cartStateService.promocode,
      persons: this.orderParamsUserInfoStateService.getPersons(),
      cutlery: this.orderParamsUserInfoStateService.getCutlery(),
      paymentType: this.cartStateService.paymentType,
      acquiringCardId: this.cartStateService.acquiringCardId,
      // Without dishes the choice isn't kept: the next order begins with the card that paid last.
      acquiringCardChanged: this.cartStateService.acquiringCardChanged && !!this.orderCartStateService.count,
      brandId: this.cartBrandId,
      cityId: this.orderSalePointStateService.cityId,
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
    // Without dishes, the picked time belongs to an order that is gone.
    this.orderDateTimeStateService.setPickedTime(this.orderCartStateService.count ? params.pickedTime : null);
    this.orderParamsUserInfoStateService.setName(params.name);
    this.orderParamsUserInfoStateService.setSurname(params.surname);
    this.orderParamsUserInfoStateService.setMiddleName(params.middleName);
    this.orderParamsUserInfoStateService.setPhone(params.phone);
    this.orderCommentStateService.setComment(params.comment);
    this.orderCommentStateService.setRequiredComment(params.requiredComment);
    this.cartStateService.setChangeFrom(params.changeFrom);
    this.cartStateService.setWriteOffBonus(params.writeOffBonus);
    this.cartStateService.setPromocode(params.promocode);
    this.orderParamsUserInfoStateService.setPersons(params.persons);
    this.orderParamsUserInfoStateService.setCutlery(params.cutlery ?? NO_CUTLERY);
    this.cartStateService.setPaymentType(params.paymentType);
    this.cartStateService.setAcquiringCardId(params.acquiringCardId);
    // Otherwise the card that paid last would replace the chosen one unasked.
    this.cartStateService.setAcquiringCardChanged(params.acquiringCardChanged);
  }

  /** Brings back how and where an earlier run's order goes, from the backend's copy. */
  loadCartParams(
    stored: CartParams | null | undefined,
    serverState: ServerStateItems | null | undefined,
  ): void {
    if (!stored || !serverState) return;
    this.setOrderSalePoint(serverState, stored.orderSalePoint);
    // Not where each address has its own sale point: who delivers, and when, is asked again with the address.
    if (!this.isServedBySalePoint) this.restoreDeliveryAddress(stored, serverState);
    void this.setBrandId(serverState.brand_id ?? null);
    this.orderSalePointStateService.setCityId(serverState.city_id ?? null);
    this.restoreOrderType(stored, serverState);
  }

  /** Whether an earlier run's order will come back, as far as this device knows before the backend has answered. */
  mayRestoreOrder({ orderType, deliveryAddressId, orderSalePoint }: Partial<CartParams> = {}): boolean {
    const type = this.correctOrderTypes.find(({ code }) => code === orderType?.code);
    if (type?.isDelivery) return !!deliveryAddressId && !this.isServedBySalePoint;
    return !!type && (!type.needSalePoint || !!orderSalePoint?.id);
  }

  /** Some starts name no places. Then the one that the device remembers is still the chosen one. */
  setOrderSalePoint(
    { takeaway_physical_sale_point_id: salePointId }: ServerStateItems,
    remembered?: SalePoint | null,
  ): void {
    const { orderSalePoints } = this.shop;
    const known = orderSalePoints.length || !remembered ? orderSalePoints : [remembered];
    const salePoint = known.find(({ id }) => id === salePointId);
    this.orderSalePointStateService.setOrderSalePoint(
      salePoint ? this.shopSettingsUtilsService.getWorkingTime([salePoint])[0] : null,
    );
  }

  /** Starts a new order. Payment type, customer and city stay. */
  clear(isKeepParams = false): Promise<unknown> {
    if (!isKeepParams) {
      this.orderTypeStateService.clearType();
      this.orderSalePointStateService.clearState();
      this.orderDateTimeStateService.setDeliverySalePointOrderTime(null);
      void this.serverStateService.set({
        address_id: null,
        type: null,
        takeaway_physical_sale_point_id: null,
      });
    }
    void this.setBrandId(null, true);
    this.forgetWishes();
    if (!this.cartStateService.newCardPayment.isBind) this.changeBindValueForNewCard();
    this.cartStateService.setChangeFrom(0);
    this.cartStateService.setAcquiringCardId(null);
    this.orderCommentStateService.reset();
    this.cartStateService.setCalcedCart({});
    this.orderCartStateService.setCart({ count: 0, sum: 0, products: {} });
    return this.serverStateService.set({ brand_id: null, is_nearest_delivery_time: true });
  }

  /** What the customer wanted for the dishes that are gone: by when, for how many, and at which discount. */
  forgetWishes(): void {
    this.orderDateTimeStateService.clearState();
    this.orderDateTimeStateService.clearIntervalPeriod();
    if (this.shopSettingsStateService.$hasDeliveryTime()) this.startOrderTimeUpdate();
    this.orderParamsUserInfoStateService.setPersons(1);
    this.orderParamsUserInfoStateService.setCutlery(NO_CUTLERY);
    this.cartStateService.setWriteOffBonus(0);
    this.cartStateService.setPromocode('');
  }

  private get shop(): ShopSettings {
    return this.shopSettingsStateService.$settings();
  }

  private findOrderTime({
    date,
    time,
    isNearestTime,
    intervalPeriod,
  }: OrderTimeWish): OrderTimeResult | null {
    // The kitchen begins at once. Any other time would bring the guests another hour's menu.
    if (this.orderTypeStateService.isInInstitution) return null;
    return this.orderTimeService.updateOrderTime({
      date,
      time,
      isDelivery: this.orderTypeStateService.isDelivery,
      // An outside courier comes as soon as he can, and the screen says so.
      isNearestTime: isNearestTime || this.yandexDeliveryService.isYaDelivery(),
      intervalPeriod,
      timezoneOffset: this.timezoneOffset,
      // What an earlier address was told about its sale point says nothing about a courier's time.
      nearestDeliveryTime: this.isServedBySalePoint
        ? this.orderDateTimeStateService.nearestDeliveryTime
        : null,
    });
  }

  private get timezoneOffset(): number | null {
    // Whoever fetches his order himself goes by the clock of his phone.
    return this.orderTypeStateService.isDelivery && this.isServedBySalePoint
      ? this.orderDateTimeStateService.timezoneOffset
      : null;
  }

  private get isTimeNeeded(): boolean {
    return !this.yandexDeliveryService.isYaDelivery() && !this.orderTypeStateService.isInInstitution;
  }

  /** The chosen place tells no hours, and so takes each order at once. */
  private get isPlaceWithoutHours(): boolean {
    const isChosen = !!this.orderTypeStateService.type?.needSalePoint && !this.isAddressEmpty;
    return isChosen && !this.shopSettingsStateService.$hasDeliveryTime();
  }

  private get isServedBySalePoint(): boolean {
    return this.shop.isSalepointAutodetecting && !this.yandexDeliveryService.$isYaDeliveryEnabled();
  }

  private restoreDeliveryAddress(
    stored: CartParams,
    { address_id: addressId = null }: ServerStateItems,
  ): void {
    this.orderSalePointStateService.setDeliveryAddressId(addressId);
    // The device remembers who delivers to the stored address, not to another one.
    if (!addressId || addressId !== stored.deliveryAddressId) return;
    this.orderSalePointStateService.setDeliverySalePointId(stored.deliverySalePointId);
    this.orderDateTimeStateService.setDeliverySalePointOrderTime(stored.deliverySalePointOrderTime);
  }

  /** Where device and backend remember the same type, nobody is asked for it again. */
  private restoreOrderType({ orderType: saved }: CartParams, { type }: ServerStateItems): void {
    const orderType =
      this.orderTypeStateService.type ??
      this.correctOrderTypes.find(({ code, value }) => code === saved?.code && value === type);
    if (!orderType || (orderType.isDelivery && this.isServedBySalePoint)) return;
    this.setOrderType(orderType);
    this.startOrderTimeUpdate();
  }

  private startOrderTimeUpdate(): void {
    this.updateOrderTime().catch((error) => console.warn('[CartStore] No order time', error));
  }
}
