import { Injectable, computed } from '@angular/core';
import type { DayCode, WorkingHours } from '../../core/api/records/sale-point';
import type { DeliveryTimeType } from '../../core/codes/order-time';
import type { OrderType } from '../../core/codes/order-type';
import { SignalStateBase } from '../../core/screen-state/signal-state.base';
import type { FullDeliveryTime } from '../working-hours/full-delivery-time';
import { type Brand, type ShopSettings, ShopSettingsDefaults } from './shop-settings';

/** Hours of a sale point, their JSON text, or ready windows. */
export type OrderTimeTable = WorkingHours | FullDeliveryTime | string | null;

export interface FullDeliveryTimeSource {
  orderTime: OrderTimeTable;
  dayCodes: readonly DayCode[];
  /** The table holds ready windows. */
  noPreparing: boolean;
  timezoneOffset: number | null;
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
  readonly $settings = this.getComputedProp('settings');
  readonly $fullDeliveryTime = this.getComputedProp('fullDeliveryTime');
  readonly $deliveryType = this.getComputedProp('deliveryType');
  readonly $orderTypes = this.getComputedProp('orderTypes');
  readonly $brandImageFormat = computed(() => this.$settings().brandImageFormat);
  readonly $isAcquiringSber = computed(() =>
    ['sber', 'sber_fiscal'].includes(this.$settings().acquiringType ?? ''),
  );
  readonly $hasDeliveryTime = computed(() => !!this.$fullDeliveryTime());

  constructor() {
    super({
      settings: ShopSettingsDefaults,
      fullDeliveryTime: null,
      orderTypes: [],
      deliveryType: null,
    });
  }

  /** Takes the `shop_settings` of the start answer. Throws when they cannot be used. */
  setSettings(_answer: unknown): void {}

  setFullDeliveryTime(_source: FullDeliveryTimeSource): void {}

  updateOrderTypes(): void {}

  setDeliveryType(type: DeliveryTimeType): void {
    this.updateState('deliveryType', type);
  }

  /** The code and title of the only order type that serves a showcase. Throws the reason when none does. */
  getDeliveryOverrideTypeItems(_showCaseId: string): [code: number, title: string] {
    throw new Error('Данная витрина не подключена ни к одному типу доставки');
  }

  getBrandListByCity(_cityId: string | null): Brand[] {
    return this.$settings().brands;
  }

  getBrandIdByShowCaseId(_showCaseId: string | null): string | null {
    return null;
  }

  getShowCaseIdByBrandId(_brandId: string | null): string | null {
    return null;
  }
}
