import { Injectable } from '@angular/core';
import type { ProductFields } from '../../core/api/records/product';
import type { OrderType } from '../../core/codes/order-type';
import { ReadyServiceBase } from '../../core/start/ready-service.base';

/** The part of a catalogue row that tells where the product is sold. */
export interface OrderedProduct {
  product: Pick<ProductFields, 'allowed_physical_sale_points'>;
}

export interface OrderParams {
  physical_sale_point_id?: string | null;
  order_time?: string | null;
}

export type NewOrderAnswer = 'new' | 'continue' | '';

/** Makes an order possible before anything goes into the cart: login, order type, address, brand. */
@Injectable({ providedIn: 'root' })
export class OrderService extends ReadyServiceBase {
  protected readonly serviceName = 'OrderService';

  constructor() {
    super([]);
  }

  init(): void {}

  async prepareCartData(_row: OrderedProduct, _isZoneChecked = true): Promise<void> {}

  async prepareCart(): Promise<boolean> {
    return true;
  }

  async login(): Promise<boolean> {
    return true;
  }

  async setupOrderType(_isForceModal = false): Promise<boolean> {
    return true;
  }

  async setupAddress(): Promise<void> {}

  async changeDeliveryAddress(): Promise<void> {}

  async changeOrderSalePoint(): Promise<void> {}

  async checkIfAddressExistOnDelivery(_row: OrderedProduct): Promise<void> {}

  async alertInTakeAway(_row: OrderedProduct): Promise<void> {}

  isExcludedInDelivery(_row: OrderedProduct): boolean {
    return false;
  }

  isExcludedInTakeAway(_row: OrderedProduct): boolean {
    return false;
  }

  isInvalidOrderParams(): boolean {
    return true;
  }

  hasTakeAwayType(): boolean {
    return false;
  }

  setTakeAwayType(): void {}

  getOrderParams(_isForRequest = true): OrderParams {
    return {};
  }

  getProdctShowCaseId(): string | null {
    return null;
  }

  async autoSetBrand(): Promise<void> {}

  async setBrandIdByShowCaseId(_showCaseId: string): Promise<void> {}

  getBrandIdByShowCaseId(): string | null {
    return null;
  }

  async suggestNewOrder(): Promise<NewOrderAnswer> {
    return '';
  }

  checkEmptyCart(): boolean {
    return true;
  }

  isCartEmpty(): boolean {
    return true;
  }

  isDelivery(_orderType?: OrderType | null): boolean {
    return false;
  }

  isOrderSalePoint(): boolean {
    return false;
  }

  isYaDeliveryEnabled(): boolean {
    return false;
  }
}
