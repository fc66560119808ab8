import { Injectable, computed, inject, signal } from '@angular/core';
import type { ProductModel } from '../../core/api/records/product';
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
import { DeliveryOverrideService } from '../delivery-override/delivery-override.service';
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
  product: Pick<ProductModel, 'allowed_physical_sale_points'>;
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

  private readonly alertService = inject(AlertService);
  private readonly authService = inject(AuthService);
  private readonly cartStore = inject(CartStore);
  private readonly cartStateService = inject(CartStateService);
  private readonly orderDateTimeStateService = inject(OrderDateTimeStateService);
  private readonly deliveryOverrideService = inject(DeliveryOverrideService);
  private readonly navigationService = inject(NavigationService);
  private readonly orderStateService = inject(OrderStateService);
  private readonly orderCartStateService = inject(OrderCartStateService);
  private readonly orderTypeStateService = inject(OrderTypeStateService);
  private readonly orgService = inject(OrgService);
  private readonly orderSalePointStateService = inject(OrderSalePointStateService);
  private readonly serverStateService = inject(ServerStateService);
  private readonly shopSettingsStateService = inject(ShopSettingsStateService);
  private readonly variablesStateService = inject(VariablesStateService);
  private readonly yandexDeliveryService = inject(YandexDeliveryService);

  private readonly $edition = signal(0);
  /** Whoever shows dishes follows it: the order can be changed in many places. */
  readonly $occasion = computed<Occasion>(
    () => {
      const place = this.findPlace();
      return {
        showCaseId: this.findShowCaseId(),
        place,
        time: place && this.findMealTime(),
        edition: this.$edition(),
      };
    },
    { equal: isSameOccasion },
  );

  constructor() {
    super([]);
  }

  /** From now on the hours in which the order can be made follow its type and its sale point. */
  init(): void {
    if (this.shopSettingsStateService.$hasDeliveryTime()) {
      this.cartStore.updateOrderTime().catch((error) => console.error('[OrderService] No order time', error));
    }
    const setHours = () => this.cartStore.setFullDeliveryTime();
    this.orderSalePointStateService.orderSalePoint$.subscribe(setHours);
    this.orderTypeStateService.type$.subscribe(setHours);
    this.orderDateTimeStateService.deliverySalePointOrderTime$.subscribe(setHours);
  }

  /** To be called when a dish on the menu turns out to be gone: all screens with dishes load them again. */
  renewMenu(): void {
    this.$edition.update((edition) => edition + 1);
  }

  /** Asks for everything that is missing. Callers test afterwards whether the customer gave it. */
  async prepareCartData(row: OrderedProduct, isZoneChecked = true): Promise<void> {
    if (!(await this.login())) return;
    const isAnswered = await this.setupOrderType();
    // The sheet has asked for type and address. When the customer closes it, it must not open again at once.
    if (!isAnswered && this.isInvalidOrderParams()) return;
    await this.setupAddress();
    if (isZoneChecked) await this.checkIfAddressExistOnDelivery(row);
  }

  /** Whether the catalogue may open. */
  async prepareCart(): Promise<boolean> {
    if (!(await this.login())) return false;
    const { isBrandsEnabled, isAddressOnFirstStep } = this.shopSettingsStateService.$settings();
    if (this.orderStateService.getShowCaseId()) {
      this.takeBrandOfTable();
    } else if (!(await this.autoSetBrand())) {
      return false;
    } else if (!this.orderSalePointStateService.brandId && isBrandsEnabled) {
      void this.navigationService.brandsList();
      return false;
    }
    if (!isAddressOnFirstStep) return true;
    if (!(await this.setupOrderType())) return false;
    await this.setupAddress();
    // Where showcases decide, the type comes with the one that the customer opens.
    return this.orderTypeStateService.type
      ? !this.isInvalidOrderParams()
      : this.deliveryOverrideService.isNeedOverride;
  }

  async login(): Promise<boolean> {
    if (!this.authService.isLogged) await this.navigationService.openLoginModal();
    return this.authService.isLogged;
  }

  async setupOrderType(isModalForced = false): Promise<boolean> {
    const types = this.cartStore.correctOrderTypes;
    const { type: chosen } = this.orderTypeStateService;
    if (chosen) {
      if (types.some(({ code }) => code === chosen.code)) return true;
      this.orderTypeStateService.clearType();
      void this.serverStateService.set({ type: null });
    }
    if (types.length === 1 && !isModalForced) {
      this.cartStore.setOrderType(types[0]);
      void this.serverStateService.set({ type: types[0].value });
      return true;
    }
    if (this.deliveryOverrideService.isNeedOverride) {
      // The showcase decides the order type. As long as none is known, there is nothing to ask.
      const showCaseId = this.findShowCaseId();
      return !showCaseId || this.deliveryOverrideService.askForOrder(showCaseId);
    }
    const answer = await this.openSmallOrderParams();
    return !!answer && !!this.orderTypeStateService.type;
  }

  async setupAddress(): Promise<void> {
    if (!this.orderTypeStateService.isAddressNeeded) return;
    if (this.orderTypeStateService.isDelivery) await this.changeDeliveryAddress();
    else await this.changeOrderSalePoint();
  }

  async changeDeliveryAddress(): Promise<void> {
    if (!this.authService.isLogged) await this.navigationService.openLoginModal();
    if (!this.orderSalePointStateService.deliveryAddressId) await this.askOrderParamsAnew();
  }

  async changeOrderSalePoint(): Promise<void> {
    if (this.isOrderSalePoint() && this.orderSalePointStateService.orderSalePoint?.id) return;
    if (this.orgService.isRibellon) await this.navigationService.openOrderSalePointListModal();
    else await this.askOrderParamsAnew();
  }

  /** Asks for another way or place where the chosen sale point doesn't have the product. */
  async checkIfAddressExistOnDelivery(row: OrderedProduct): Promise<void> {
    if (this.isExcludedInDelivery(row)) {
      if (this.hasTakeAwayType() && (await this.askYesNo('shop.order.addressIsNotInDeliveryZoneAlert'))) {
        this.setTakeAwayType();
        await this.navigationService.openOrderSalePointListModal();
        if (this.isExcludedInTakeAway(row)) await this.alertInTakeAway(row);
      } else {
        await this.alertInTakeAway(row);
      }
    }
    if (this.isExcludedInTakeAway(row)) await this.alertInTakeAway(row);
  }

  async alertInTakeAway(row: OrderedProduct): Promise<void> {
    if (!(await this.askYesNo('shop.order.onlyInTakeAwayAlert'))) return;
    this.orderTypeStateService.clearType();
    this.orderSalePointStateService.clearState();
    void this.serverStateService.set({ address_id: null, type: null, takeaway_physical_sale_point_id: null });
    await this.prepareCartData(row);
  }

  isExcludedInDelivery(row: OrderedProduct): boolean {
    if (
      !this.shopSettingsStateService.$settings().isSalepointAutodetecting ||
      !this.orderTypeStateService.isDelivery
    )
      return false;
    const { deliverySalePointId } = this.orderSalePointStateService;
    // An outside courier needs no sale point that serves the address, but one that has the product.
    const canCome = !!deliverySalePointId || this.isYaDeliveryEnabled();
    return !canCome || !isSoldAt(deliverySalePointId, row);
  }

  isExcludedInTakeAway(row: OrderedProduct): boolean {
    const { type } = this.orderTypeStateService;
    const salePointId = this.orderSalePointStateService.orderSalePoint?.id;
    if (!this.shopSettingsStateService.$settings().isSalepointAutodetecting || !type || type.isDelivery)
      return false;
    return !!salePointId && !isSoldAt(salePointId, row);
  }

  isInvalidOrderParams(): boolean {
    return this.cartStore.isAddressEmpty;
  }

  hasTakeAwayType(): boolean {
    return this.collectedTypes.length > 0;
  }

  /** The last offered type stays: each one that can be collected is chosen in turn. */
  setTakeAwayType(): void {
    for (const type of this.collectedTypes) {
      this.cartStore.setOrderType(type);
      void this.serverStateService.set({ type: type.value });
    }
  }

  /** What catalogue requests carry: the sale point, or the order's time on the device's clock. */
  getOrderParams(isForRequest = true, date?: Date): OrderParams {
    if (this.shopSettingsStateService.$deliveryType() === DeliveryTimeType.INTERVAL) return {};
    if (isForRequest) {
      const { deliverySalePointId, orderSalePoint } = this.orderSalePointStateService;
      const salePointId = this.isDelivery()
        ? deliverySalePointId
        : this.isOrderSalePoint() && orderSalePoint?.id;
      return { physical_sale_point_id: salePointId || null };
    }
    return { order_time: this.findTime(date) };
  }

  /** The showcase whose products are sold now. The backend is told, since it prices the cart by it. */
  getProdctShowCaseId(): string | null {
    const showCaseId = this.findShowCaseId();
    if (showCaseId) this.serverStateService.ensure({ showcase_id: showCaseId });
    return showCaseId;
  }

  /**
   * Takes the only brand of the city, or that of the banner which the customer has tapped. Resolves to false when
   * he would rather leave the cart as it is.
   */
  async autoSetBrand(): Promise<boolean> {
    const { brandId } = this.orderSalePointStateService;
    const { brands } = this.cartStore;
    if (!brandId && brands.length === 1) {
      void this.cartStore.setBrandId(brands[0].id);
      return true;
    }
    const tappedBrandId = this.getBrandIdByShowCaseId();
    const isCatalogueTapped = isCatalogueAction(this.cartStateService.actionFromBtn);
    if (!isCatalogueTapped || !tappedBrandId || tappedBrandId === brandId) return true;
    this.cartStateService.setShowCaseIdFromBtn('');
    return this.chooseBrand(tappedBrandId);
  }

  /** One order has one brand: a filled cart is given up for another one only when the customer says so. */
  async chooseBrand(brandId: string): Promise<boolean> {
    const { cartBrandId } = this.cartStore;
    let chosen = brandId;
    if (cartBrandId && cartBrandId !== brandId) {
      const answer = this.checkEmptyCart() ? 'new' : await this.suggestNewOrder();
      if (!answer) return false;
      if (answer === 'new') void this.cartStore.clear();
      else chosen = cartBrandId;
    }
    void this.cartStore.setBrandId(chosen);
    return true;
  }

  setBrandIdByShowCaseId(showCaseId: string): void {
    void this.cartStore.setBrandId(this.shopSettingsStateService.getBrandIdByShowCaseId(showCaseId));
  }

  /** The brand of the banner or button that the customer tapped last. */
  getBrandIdByShowCaseId(): string | null {
    const { showCaseIdFromBtn } = this.cartStateService;
    return showCaseIdFromBtn ? this.shopSettingsStateService.getBrandIdByShowCaseId(showCaseIdFromBtn) : null;
  }

  async suggestNewOrder(): Promise<NewOrderAnswer> {
    const answer = await this.alertService.askUser<NewOrderAnswer>({
      header: this.variablesStateService.getVariable('shop.cart.newOrderAlert.header'),
      buttons: [
        {
          text: this.variablesStateService.getVariable('shop.cart.newOrderAlert.newOrder'),
          handlerValue: 'new',
        },
        {
          text: this.variablesStateService.getVariable('shop.cart.newOrderAlert.continueOrder'),
          handlerValue: 'continue',
        },
        {
          text: this.variablesStateService.getVariable('global.cancelLabelVar1'),
          handlerValue: '',
          role: 'cancel',
        },
      ],
    });
    return answer ?? '';
  }

  checkEmptyCart(): boolean {
    return !this.orderCartStateService.count;
  }

  isCartEmpty(): boolean {
    return !Object.keys(this.orderCartStateService.products).length;
  }

  isDelivery(orderType?: OrderType | null): boolean {
    return !!(orderType ?? this.orderTypeStateService.type)?.isDelivery;
  }

  isOrderSalePoint(): boolean {
    return !!this.orderTypeStateService.type?.needSalePoint;
  }

  isYaDeliveryEnabled(): boolean {
    return this.yandexDeliveryService.$isYaDeliveryEnabled();
  }

  /** Whoever books a table gets no food to take home. */
  private get collectedTypes(): OrderType[] {
    return this.cartStore.correctOrderTypes.filter(({ isTakeAway, isPreorder }) => isTakeAway || isPreorder);
  }

  private findShowCaseId(): string | null {
    const isWithoutBrands =
      this.orgService.isTiberlo && !this.shopSettingsStateService.$settings().isBrandsEnabled;
    return this.cartStore.showCaseId || (isWithoutBrands && this.cartStateService.showCaseIdFromBtn) || null;
  }

  private findPlace(): string | null {
    if (this.isInvalidOrderParams()) return null;
    const venueId = this.orderStateService.getPhysicalSalePoint()?.id ?? this.cartStore.addressPointId;
    return `${this.orderTypeStateService.type?.code} ${venueId ?? this.orderSalePointStateService.deliveryAddressId}`;
  }

  private findTime(wanted?: Date): string | null {
    const { date, dateHasChanged } = this.orderDateTimeStateService;
    const time = wanted ?? (dateHasChanged && date);
    return time ? formatOrderTime(this.cartStore.cafeClock.read(time)) : null;
  }

  /** The nearest time moves on by itself. Only with the hour the kitchen may cook something else. */
  private findMealTime(): string | null {
    const time = this.findTime();
    return (this.orderDateTimeStateService.isNearestTime ? time?.replace(/:\d+$/, '') : time) ?? null;
  }

  /** Nobody chooses a brand at a table: it comes with the menu. */
  private takeBrandOfTable(): void {
    const brandId = this.shopSettingsStateService.getBrandIdByShowCaseId(
      this.orderStateService.getShowCaseId(),
    );
    if (brandId && brandId !== this.orderSalePointStateService.brandId)
      void this.cartStore.setBrandId(brandId);
  }

  private async askOrderParamsAnew(): Promise<void> {
    // After a second tap the sheet is open already: clearing the type now would take it away from that sheet.
    if (this.navigationService.isOnTop('OrderParamsModal')) return;
    this.orderTypeStateService.clearType();
    await this.openSmallOrderParams();
  }

  private openSmallOrderParams(): Promise<unknown> {
    return this.navigationService.openOrderParamsModal({ isSmall: true });
  }

  private askYesNo(textKey: string): Promise<boolean | undefined> {
    return this.alertService.confirm({
      message: this.variablesStateService.getVariable(textKey),
      noText: this.variablesStateService.getVariable('global.cancelLabel'),
      yesText: this.variablesStateService.getVariable('global.yesLabel'),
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
