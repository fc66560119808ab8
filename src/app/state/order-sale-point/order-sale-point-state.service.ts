/*
 * Stores the places tied to an order, and can clear those of a single order while keeping what the
 * catalogue needs.
 */
import { Injectable } from '@angular/core';
import { stateFacade } from '../../core/store/state-facade';
import {
  ClearDeliveryAddressId,
  ClearSalePoint,
  OrderSalePointState,
  SetBrandId,
  SetCityId,
  SetDeliveryAddressId,
  SetDeliverySalePointId,
  SetIsSalePointWork,
  SetOrderSalePoint,
} from './order-sale-point.state';

/** Where the order is made and where it goes. */
@Injectable({ providedIn: 'root' })
export class OrderSalePointStateService extends stateFacade(
  OrderSalePointState,
  'orderSalePoint',
  'brandId',
  'cityId',
  'deliveryAddressId',
  'deliverySalePointId',
  'isSalePointWork',
) {
  readonly setOrderSalePoint = this.setter(SetOrderSalePoint, 'orderSalePoint');
  readonly setBrandId = this.setter(SetBrandId, 'brandId');
  readonly setCityId = this.setter(SetCityId, 'cityId');
  readonly setDeliveryAddressId = this.setter(SetDeliveryAddressId, 'deliveryAddressId');
  readonly setDeliverySalePointId = this.setter(SetDeliverySalePointId, 'deliverySalePointId');
  readonly setIsSalePointWork = this.setter(SetIsSalePointWork, 'isSalePointWork');

  /**
   * Leaves the same state as setOrderSalePoint(null), but under an action of its own.
   */
  clearOrderSalePoint(): void {
    this.store.dispatch(ClearSalePoint());
  }

  clearDeliveryAddressId(): void {
    this.store.dispatch(ClearDeliveryAddressId());
  }

  /** Brand and city stay: they decide what the catalogue shows. */
  clearState(): void {
    // These are separate dispatches, so a reader in between can find the sale point gone and the
    // delivery address still set. isSalePointWork isn't touched and keeps its last value.
    this.clearOrderSalePoint();
    this.setDeliverySalePointId(null);
    this.clearDeliveryAddressId();
  }
}
