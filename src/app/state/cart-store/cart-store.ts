import { Injectable } from '@angular/core';
import type { CartParams } from '../../core/api/records/cart';
import type { OrderType } from '../../core/codes/order-type';
import type { ServerStateItems } from '../server-state/server-state-items';
import type { Brand } from '../shop-settings/shop-settings';
import type { OrderTimeTable } from '../shop-settings/shop-settings-state.service';

/** The order's parameters seen as one whole, although they live in several states. */
@Injectable({ providedIn: 'root' })
export class CartStore {
  get correctOrderTypes(): OrderType[] {
    return [];
  }

  /** Names by payment type code. */
  get correctPaymentTypes(): Record<string, string> {
    return {};
  }

  get correctPaymentTypesCount(): number {
    return Object.keys(this.correctPaymentTypes).length;
  }

  getTypesByStandardDeliveryPayment(): Record<string, string> {
    return {};
  }

  getTypesByIndividualDeliveryPayment(): Record<string, string> {
    return {};
  }

  get isCashPayment(): boolean {
    return false;
  }

  get isCardPayment(): boolean {
    return false;
  }

  get isCourierCardPayment(): boolean {
    return false;
  }

  isDeliveryActualSalePoint(_salePointId: string): boolean {
    return true;
  }

  get isAddressEmpty(): boolean {
    return true;
  }

  get addressPointId(): string | null {
    return null;
  }

  get isImportantParamsEmpty(): boolean {
    return true;
  }

  get showCaseId(): string | null {
    return null;
  }

  get brands(): Brand[] {
    return [];
  }

  get cityName(): string | null {
    return null;
  }

  async setBrandId(_brandId: string | null, _isForce = false): Promise<void> {}

  async setCityId(_cityId: string | null): Promise<void> {}

  async clearCityId(): Promise<void> {}

  setOrderType(_orderType: OrderType): void {}

  setAcquiringCardId(_cardId: string | null): void {}

  getIsNewCardInfo(): { isActive: boolean; isBind: boolean } {
    return { isActive: false, isBind: true };
  }

  changeBindValueForNewCard(): void {}

  setActiveValueForNewCard(_isActive: boolean): void {}

  getOrderTime(): OrderTimeTable {
    return null;
  }

  getDeliveryOrderTime(): OrderTimeTable {
    return null;
  }

  getDefaultOrderTime(): OrderTimeTable {
    return null;
  }

  setFullDeliveryTime(): void {}

  async updateOrderTime(): Promise<void> {}

  get cartParams(): CartParams | null {
    return null;
  }

  loadCartParams(_params: CartParams | null | undefined, _serverState: ServerStateItems | null): void {}

  setOrderSalePoint(_serverState: ServerStateItems): void {}

  async clear(_isKeepParams = false): Promise<void> {}
}
