import { Injectable, computed, inject } from '@angular/core';
import type { ProductFields } from '../../core/api/records/product';
import { AuthService } from '../../core/auth/auth.service';
import { DeliveryTimeType } from '../../core/codes/order-time';
import type { OrderType } from '../../core/codes/order-type';
import { NavigationService } from '../../core/navigation/navigation.service';
import { OrgService } from '../../core/org/org.service';
import { AlertService } from '../../core/overlay/alert.service';
import { ReadyServiceBase } from '../../core/start/ready-service.base';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { CartStore } from '../cart-store/cart-store';
import { CartStateService } from '../cart/cart-state.service';
import { isCatalogueAction } from '../delivery-override/catalogue-actions';
import { DeliveryOverrideFlagService } from '../delivery-override/delivery-override-flag.service';
import { OrderCartStateService } from '../order-cart/order-cart-state.service';
import { OrderDateTimeStateService } from '../order-date-time/order-date-time-state.service';
import { OrderSalePointStateService } from '../order-sale-point/order-sale-point-state.service';
import type { CafeTime } from '../order-time/cafe-clock';
import { OrderTypeStateService } from '../order-type/order-type-state.service';
import { ServerStateService } from '../server-state/server-state.service';
import { ShopSettingsStateService } from '../shop-settings/shop-settings-state.service';
import { YandexDeliveryService } from '../yandex-delivery/yandex-delivery.service';
import { type Occasion, isSameOccasion } from './occasion';
import { OrderStateService } from './order-state.service';

/** The part of a catalogue row or a cart line that tells where the product is sold. */
export interface OrderedProduct {
  product: Pick<ProductFields, 'allowed_physical_sale_points'>;
}

export interface OrderParams {
  physical_sale_point_id?: string | null;
  order_time?: string | null;
}

export type NewOrderAnswer = 'new' | 'continue' | '';

/**
 * Makes an order possible before anything goes into the cart: login, order type, address, brand. It never
 * waits for the backend's copy, which only has to be complete when the order is priced.
 */
@Injectable({ providedIn: 'root' })
export class OrderService extends ReadyServiceBase {
  protected readonly serviceName = 'OrderService';

  private readonly alert = inject(AlertService);
  private readonly auth = inject(AuthService);
  private readonly cart = inject(CartStore);
  private readonly cartState = inject(CartStateService);
  private readonly dateTime = inject(OrderDateTimeStateService);
  private readonly deliveryOverride = inject(DeliveryOverrideFlagService);
  private readonly navigation = inject(NavigationService);
  private readonly order = inject(OrderStateService);
  private readonly orderCart = inject(OrderCartStateService);
  private readonly orderType = inject(OrderTypeStateService);
  private readonly org = inject(OrgService);
  private readonly salePoint = inject(OrderSalePointStateService);
  private readonly serverState = inject(ServerStateService);
  private readonly shopSettings = inject(ShopSettingsStateService);
  private readonly texts = inject(VariablesStateService);
  private readonly yandexDelivery = inject(YandexDeliveryService);

  /** Whoever shows dishes follows it: the order can be changed in many places. */
  readonly $occasion = computed<Occasion>(
    () => {
      const place = this.findPlace();
      return { showCaseId: this.findShowCaseId(), place, time: place && this.findMealTime() };
    },
    { equal: isSameOccasion },
  );

  constructor() {
    super([]);
  }

  /** From now on the hours in which the order can be made follow its type and its sale point. */
  init(): void {
    if (this.shopSettings.$hasDeliveryTime()) {
      this.cart.updateOrderTime().catch((error) => console.error('[OrderService] No order time', error));
    }
    const setHours = () => this.cart.setFullDeliveryTime();
    this.salePoint.orderSalePoint$.subscribe(setHours);
    this.orderType.type$.subscribe(setHours);
    this.dateTime.deliverySalePointOrderTime$.subscribe(setHours);
  }

  /** Asks for everything that is missing. Callers test afterwards whether the customer gave it. */
  async prepareCartData(row: OrderedProduct, isZoneChecked = true): Promise<void> {
    if (!(await this.login())) return;
    const isAnswered = await this.setupOrderType();
    // Whoever closes the sheet that asks for both must not meet it again at once.
    if (!isAnswered && this.isInvalidOrderParams()) return;
    await this.setupAddress();
    if (isZoneChecked) await this.checkIfAddressExistOnDelivery(row);
  }

  /** Whether the catalogue may open. */
  async prepareCart(): Promise<boolean> {
    if (!(await this.login())) return false;
    const { isBrandsEnabled, isAddressOnFirstStep } = this.shopSettings.$settings();
    if (this.order.getShowCaseId()) {
      this.takeBrandOfTable();
    } else if (!(await this.autoSetBrand())) {
      return false;
    } else if (!this.salePoint.brandId && isBrandsEnabled) {
      void this.navigation.brandsList();
      return false;
    }
    if (!isAddressOnFirstStep) return true;
    if (!(await this.setupOrderType())) return false;
    await this.setupAddress();
    // Where showcases decide, the type comes with the one that the customer opens.
    return this.orderType.type ? !this.isInvalidOrderParams() : this.deliveryOverride.isNeedOverride;
  }

  async login(): Promise<boolean> {
    if (!this.auth.isLogged) await this.navigation.openLoginModal();
    return this.auth.isLogged;
  }

  async setupOrderType(isModalForced = false): Promise<boolean> {
    const types = this.cart.correctOrderTypes;
    const { type: chosen } = this.orderType;
    if (chosen) {
      if (types.some(({ code }) => code === chosen.code)) return true;
      this.orderType.clearType();
      void this.serverState.set({ type: null });
    }
    if (types.length === 1 && !isModalForced) {
      this.cart.setOrderType(types[0]);
      void this.serverState.set({ type: types[0].value });
      return true;
    }
    // There the showcase decides.
    if (this.deliveryOverride.isNeedOverride) return true;
    const answer = await this.openSmallOrderParams();
    return !!answer && !!this.orderType.type;
  }

  async setupAddress(): Promise<void> {
    if (!this.orderType.isAddressNeeded) return;
    if (this.orderType.isDelivery) await this.changeDeliveryAddress();
    else await this.changeOrderSalePoint();
  }

  async changeDeliveryAddress(): Promise<void> {
    if (!this.auth.isLogged) await this.navigation.openLoginModal();
    if (!this.salePoint.deliveryAddressId) await this.askOrderParamsAnew();
  }

  async changeOrderSalePoint(): Promise<void> {
    if (this.isOrderSalePoint() && this.salePoint.orderSalePoint?.id) return;
    if (this.org.isRibellon) await this.navigation.openOrderSalePointListModal();
    else await this.askOrderParamsAnew();
  }

  /** Without a question, a product that the sale point doesn't have could not be added, and nobody would know why. */
  async checkIfAddressExistOnDelivery(row: OrderedProduct): Promise<void> {
    if (this.isExcludedInDelivery(row)) {
      if (this.hasTakeAwayType() && (await this.askYesNo('shop.order.addressIsNotInDeliveryZoneAlert'))) {
        this.setTakeAwayType();
        await this.navigation.openOrderSalePointListModal();
        if (this.isExcludedInTakeAway(row)) await this.alertInTakeAway(row);
      } else {
        await this.alertInTakeAway(row);
      }
    }
    if (this.isExcludedInTakeAway(row)) await this.alertInTakeAway(row);
  }

  async alertInTakeAway(row: OrderedProduct): Promise<void> {
    if (!(await this.askYesNo('shop.order.onlyInTakeAwayAlert'))) return;
    this.orderType.clearType();
    this.salePoint.clearState();
    void this.serverState.set({ address_id: null, type: null, takeaway_physical_sale_point_id: null });
    await this.prepareCartData(row);
  }

  isExcludedInDelivery(row: OrderedProduct): boolean {
    if (!this.shopSettings.$settings().isSalepointAutodetecting || !this.orderType.isDelivery) return false;
    const { deliverySalePointId } = this.salePoint;
    // An outside courier needs no sale point that serves the address, but one that has the product.
    const canCome = !!deliverySalePointId || this.isYaDeliveryEnabled();
    return !canCome || !isSoldAt(deliverySalePointId, row);
  }

  isExcludedInTakeAway(row: OrderedProduct): boolean {
    const { type } = this.orderType;
    const salePointId = this.salePoint.orderSalePoint?.id;
    if (!this.shopSettings.$settings().isSalepointAutodetecting || !type || type.isDelivery) return false;
    return !!salePointId && !isSoldAt(salePointId, row);
  }

  isInvalidOrderParams(): boolean {
    return this.cart.isAddressEmpty;
  }

  hasTakeAwayType(): boolean {
    return this.cart.correctOrderTypes.some(({ isDelivery }) => !isDelivery);
  }

  /** The last offered type stays: each one that can be collected is chosen in turn. */
  setTakeAwayType(): void {
    for (const type of this.cart.correctOrderTypes) {
      if (type.isDelivery) continue;
      this.cart.setOrderType(type);
      void this.serverState.set({ type: type.value });
    }
  }

  /** What catalogue requests carry: the sale point, or the order's time on the device's clock. */
  getOrderParams(isForRequest = true): OrderParams {
    if (this.shopSettings.$deliveryType() === DeliveryTimeType.INTERVAL) return {};
    if (isForRequest) {
      const { deliverySalePointId, orderSalePoint } = this.salePoint;
      const salePointId = this.isDelivery()
        ? deliverySalePointId
        : this.isOrderSalePoint() && orderSalePoint?.id;
      return { physical_sale_point_id: salePointId || null };
    }
    return { order_time: this.findTime() };
  }

  /** The showcase whose products are sold now. The backend is told, since it prices the cart by it. */
  getProdctShowCaseId(): string | null {
    const showCaseId = this.findShowCaseId();
    if (showCaseId) this.serverState.ensure({ showcase_id: showCaseId });
    return showCaseId;
  }

  /**
   * Takes the only brand of the city, or that of the banner which the customer has tapped. Resolves to false when
   * he would rather leave the cart as it is.
   */
  async autoSetBrand(): Promise<boolean> {
    const { brandId } = this.salePoint;
    const { brands } = this.cart;
    if (!brandId && brands.length === 1) {
      void this.cart.setBrandId(brands[0].id);
      return true;
    }
    const tappedBrandId = this.getBrandIdByShowCaseId();
    const isCatalogueTapped = isCatalogueAction(this.cartState.actionFromBtn);
    if (!isCatalogueTapped || !tappedBrandId || tappedBrandId === brandId) return true;
    this.cartState.setShowCaseIdFromBtn('');
    return this.chooseBrand(tappedBrandId);
  }

  /** One order has one brand: a filled cart is given up for another one only when the customer says so. */
  async chooseBrand(brandId: string): Promise<boolean> {
    const { cartBrandId } = this.cart;
    let chosen = brandId;
    if (cartBrandId && cartBrandId !== brandId) {
      const answer = this.checkEmptyCart() ? 'new' : await this.suggestNewOrder();
      if (!answer) return false;
      if (answer === 'new') void this.cart.clear();
      else chosen = cartBrandId;
    }
    void this.cart.setBrandId(chosen);
    return true;
  }

  setBrandIdByShowCaseId(showCaseId: string): void {
    void this.cart.setBrandId(this.shopSettings.getBrandIdByShowCaseId(showCaseId));
  }

  /** The brand of the banner or button that the customer tapped last. */
  getBrandIdByShowCaseId(): string | null {
    const { showCaseIdFromBtn } = this.cartState;
    return showCaseIdFromBtn ? this.shopSettings.getBrandIdByShowCaseId(showCaseIdFromBtn) : null;
  }

  async suggestNewOrder(): Promise<NewOrderAnswer> {
    const answer = await this.alert.askUser<NewOrderAnswer>({
      header: this.texts.getVariable('shop.cart.newOrderAlert.header'),
      buttons: [
        { text: this.texts.getVariable('shop.cart.newOrderAlert.newOrder'), handlerValue: 'new' },
        { text: this.texts.getVariable('shop.cart.newOrderAlert.continueOrder'), handlerValue: 'continue' },
        { text: this.texts.getVariable('global.cancelLabelVar1'), handlerValue: '', role: 'cancel' },
      ],
    });
    return answer ?? '';
  }

  checkEmptyCart(): boolean {
    return !this.orderCart.count;
  }

  isCartEmpty(): boolean {
    return !Object.keys(this.orderCart.products).length;
  }

  isDelivery(orderType?: OrderType | null): boolean {
    return !!(orderType ?? this.orderType.type)?.isDelivery;
  }

  isOrderSalePoint(): boolean {
    return !!this.orderType.type?.needSalePoint;
  }

  isYaDeliveryEnabled(): boolean {
    return this.yandexDelivery.$isYaDeliveryEnabled();
  }

  private findShowCaseId(): string | null {
    const isWithoutBrands = this.org.isTiberlo && !this.shopSettings.$settings().isBrandsEnabled;
    return this.cart.showCaseId || (isWithoutBrands && this.cartState.showCaseIdFromBtn) || null;
  }

  private findPlace(): string | null {
    if (this.isInvalidOrderParams()) return null;
    const venueId = this.order.getPhysicalSalePoint()?.id ?? this.cart.addressPointId;
    return `${this.orderType.type?.code} ${venueId ?? this.salePoint.deliveryAddressId}`;
  }

  private findTime(): string | null {
    const { date, dateHasChanged } = this.dateTime;
    return dateHasChanged && date ? formatOrderTime(this.cart.cafeClock.read(date)) : null;
  }

  /** The nearest time moves on by itself. Only with the hour the kitchen may cook something else. */
  private findMealTime(): string | null {
    const time = this.findTime();
    return (this.dateTime.isNearestTime ? time?.replace(/:\d+$/, '') : time) ?? null;
  }

  /** Nobody chooses a brand at a table: it comes with the menu. */
  private takeBrandOfTable(): void {
    const brandId = this.shopSettings.getBrandIdByShowCaseId(this.order.getShowCaseId());
    if (brandId && brandId !== this.salePoint.brandId) void this.cart.setBrandId(brandId);
  }

  private async askOrderParamsAnew(): Promise<void> {
    this.orderType.clearType();
    await this.openSmallOrderParams();
  }

  private openSmallOrderParams(): Promise<unknown> {
    return this.navigation.openOrderParamsModal({ isSmall: true });
  }

  private askYesNo(textKey: string): Promise<boolean | undefined> {
    return this.alert.confirm({
      message: this.texts.getVariable(textKey),
      noText: this.texts.getVariable('global.cancelLabel'),
      yesText: this.texts.getVariable('global.yesLabel'),
    });
  }
}

/**
 * A product without a list of sale points is sold everywhere; one that ran out somewhere is not sold there.
 * Without an id any sale point will do.
 */
function isSoldAt(salePointId: string | null, { product }: OrderedProduct): boolean {
  const allowed = product.allowed_physical_sale_points ?? [];
  return (
    !allowed.length ||
    allowed.some(
      ({ id, amount }) =>
        (!salePointId || id === salePointId) && (amount === undefined || parseInt(String(amount), 10) > 0),
    )
  );
}

/** Only the minutes have two digits. */
function formatOrderTime(time: CafeTime): string {
  const day = [time.getUTCFullYear(), time.getUTCMonth() + 1, time.getUTCDate()].join('-');
  return `${day} ${time.getUTCHours()}:${String(time.getUTCMinutes()).padStart(2, '0')}`;
}
