/*
 * Holds the shop's settings as signal state, together with what is derived from them for the
 * current order: the order types offered, the way of choosing a time and the delivery windows.
 * setSettings has to come first, since the defaults stand until then and the lookups by showcase,
 * brand and city read the stored settings. The order types are a stored result, not a computed
 * one, so they must be rebuilt when the customer's table changes. A showcase lookup can also
 * replace the delivery type.
 */
import { Injectable, computed, inject } from '@angular/core';
import { type DayCode, type WorkingHours, readHours } from '../../core/api/records/sale-point';
import type { DeliveryTimeType } from '../../core/codes/order-time';
import { OrderType } from '../../core/codes/order-type';
import { SignalStateBase } from '../../core/screen-state/signal-state.base';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { OrderStateService } from '../order/order-state.service';
import type { FullDeliveryTime } from '../working-hours/full-delivery-time';
import { ShopSettingsUtilsService } from '../working-hours/shop-settings-utils.service';
import { buildOrderTypes } from './order-types';
import { type ShopSettingsAnswer, readShopSettings, readDeliveryType } from './read-shop-settings';
import {
  type Brand,
  type DeliveryOverrideEntry,
  type ShopSettings,
  ShopSettingsDefaults,
} from './shop-settings';

/** Hours of a sale point, their JSON text, or ready windows. */
export type OrderTimeTable = WorkingHours | FullDeliveryTime | string | null;

/**
 * noPreparing decides how orderTime is understood: ready windows are stored unchanged, and
 * anything else is read as working hours for the given dayCodes.
 */
export interface FullDeliveryTimeSource {
  orderTime: OrderTimeTable;
  dayCodes: readonly DayCode[];
  /** The table holds ready windows. */
  noPreparing: boolean;
}

interface ShopSettingsState {
  settings: ShopSettings;
  fullDeliveryTime: FullDeliveryTime | null;
  orderTypes: OrderType[];
  deliveryType: DeliveryTimeType | null;
}

/** What the organisation sells, how, and in which hours the current order can be made. */
@Injectable({ providedIn: 'root' })
export class ShopSettingsStateService extends SignalStateBase<ShopSettingsState> {
  /**
   * Field initialisers run after super() returns, so the initial state exists by the time these
   * signals are created.
   */
  readonly $settings = this.getComputedProp('settings');
  readonly $fullDeliveryTime = this.getComputedProp('fullDeliveryTime');
  readonly $deliveryType = this.getComputedProp('deliveryType');
  readonly $orderTypes = this.getComputedProp('orderTypes');
  readonly $brandImageFormat = computed(() => this.$settings().brandImageFormat);
  readonly $isAcquiringSber = computed(() =>
    ['sber', 'sber_fiscal'].includes(this.$settings().acquiringType ?? ''),
  );
  readonly $hasDeliveryTime = computed(() => !!this.$fullDeliveryTime());

  private readonly shopSettingsUtilsService = inject(ShopSettingsUtilsService);
  private readonly orderStateService = inject(OrderStateService);
  private readonly variablesStateService = inject(VariablesStateService);

  constructor() {
    super({
      settings: ShopSettingsDefaults,
      fullDeliveryTime: null,
      orderTypes: [],
      deliveryType: null,
    });
  }

  /** Takes over the settings of the start answer. Throws when no order could be made with them. */
  setSettings(received: unknown): void {
    // A missing answer becomes an empty object, so it fails with the reader's own message and not
    // with a property access on undefined.
    const answer = (received ?? {}) as ShopSettingsAnswer;
    // The answer is read completely before anything is stored. If reading throws, the previous
    // settings, delivery type and order types all remain.
    this.updateState('settings', readShopSettings(answer));
    this.updateState('deliveryType', readDeliveryType(answer.delivery_type));
    // Must follow the settings update, because the list is built from the stored settings. The
    // table is left out of account here; updateOrderTypes brings it in.
    this.buildOrderTypes(false);
    // An answer without this field leaves the earlier permission as it was, which a conversion to
    // boolean would turn into false.
    if (typeof answer.is_add_order_allow === 'boolean') {
      this.orderStateService.setIsAddOrderAllow(answer.is_add_order_allow);
    }
  }

  setFullDeliveryTime({ orderTime, dayCodes, noPreparing }: FullDeliveryTimeSource): void {
    // With noPreparing the table is cast, not checked, so the caller must then pass windows or
    // null. In the other case unreadable hours end as null, and $hasDeliveryTime turns false.
    this.updateState(
      'fullDeliveryTime',
      noPreparing ? (orderTime as FullDeliveryTime | null) : this.getDeliveryTime(orderTime, dayCodes),
    );
  }

  updateOrderTypes(): void {
    this.buildOrderTypes(this.orderStateService.getIsMobileOrderActive());
  }

  setDeliveryType(type: DeliveryTimeType | null): void {
    this.updateState('deliveryType', type);
  }

  /**
   * The code and title of the only order type that serves a showcase; its way of choosing a time becomes
   * the shop's. Throws the reason, written for the customer, when there is none.
   */
  getDeliveryOverrideTypeItems(showCaseId: string): [code: number, title: string] {
    // The first group that names the showcase decides, and within a group delivery comes before
    // takeaway and takeaway before preorder. A match under delivery ends the search with an error,
    // even if a later group offers takeaway.
    for (const { delivery_override } of this.getProp('settings').deliveryPaymentGroups) {
      const serves = (entry?: DeliveryOverrideEntry) => entry?.showcases.includes(showCaseId);
      if (serves(delivery_override?.delivery)) throw new Error('Данный вид доставки недоступен');
      if (serves(delivery_override?.takeaway)) {
        // The assertions hold because serves is true only for an entry that exists. The type is
        // stored before returning, so $deliveryType already fits the returned code.
        this.updateState('deliveryType', delivery_override!.takeaway!.type);
        return [OrderType.TYPE_TAKE_AWAY, 'Заказ в кафе'];
      }
      if (serves(delivery_override?.preorder)) {
        this.updateState('deliveryType', delivery_override!.preorder!.type);
        return [OrderType.TYPE_PREORDER, 'Предзаказ'];
      }
    }
    throw new Error('Данная витрина не подключена ни к одному типу доставки');
  }

  getBrandListByCity(cityId: string | null): Brand[] {
    const { brands, showCases } = this.$settings();
    if (!cityId) return brands;
    // Brands have no cities of their own; the link runs through the showcases. A brand may appear
    // here several times, but filtering the brand list below returns it once and in that list's
    // order.
    const soldInCity = showCases
      .filter(({ city_ids }) => city_ids.includes(cityId))
      .map(({ client_organization_brand_id }) => client_organization_brand_id);
    return brands.filter(({ id }) => soldInCity.includes(id));
  }

  getBrandIdByShowCaseId(showCaseId: string | null): string | null {
    // If several showcases match, the last one counts; an unknown id gives null. The search by
    // brand below follows the same rule.
    const showCase = this.getProp('settings').showCases.findLast(({ id }) => id === showCaseId);
    return showCase?.client_organization_brand_id ?? null;
  }

  getShowCaseIdByBrandId(brandId: string | null): string | null {
    const showCase = this.getProp('settings').showCases.findLast(
      ({ client_organization_brand_id }) => client_organization_brand_id === brandId,
    );
    return showCase?.id ?? null;
  }

  private buildOrderTypes(isAtTable: boolean): void {
    // The arrow function keeps `this`; a bare reference to getVariable would lose its service when
    // buildOrderTypes calls it.
    const getText = (key: string) => this.variablesStateService.getVariable(key);
    this.updateState('orderTypes', buildOrderTypes(this.getProp('settings'), isAtTable, getText));
  }

  private getDeliveryTime(
    hours: WorkingHours | string | null,
    dayCodes: readonly DayCode[],
  ): FullDeliveryTime | null {
    const orderTime = readHours(hours);
    // Hours that read as null are returned as they are, so the window calculation runs only with
    // real hours.
    return orderTime && this.shopSettingsUtilsService.getDeliveryTime(orderTime, dayCodes);
  }
}
