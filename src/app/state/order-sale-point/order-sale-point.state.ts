/*
 * Holds the sale point of the order, the delivery address with the sale point that serves it, and
 * the brand and city. The fields are independent: no handler adjusts one when another changes, so
 * a caller that sets a new address must also see to its sale point. The two clearing actions carry
 * no data and each empty a single field.
 */
import { SalePoint } from '../../core/api/records/sale-point';
import { action, on, state } from '../../core/store/define-state';

export interface OrderSalePointStateRecord {
  /** Where the order is picked up or eaten. */
  orderSalePoint: SalePoint | null;
  brandId: string | null;
  cityId: string | null;
  /**
   * Null once cleared. Clearing it leaves deliverySalePointId as it is, which is why the service's
   * clearState resets both.
   */
  deliveryAddressId: string | null;
  /** Serves the delivery address. */
  deliverySalePointId: string | null;
  /**
   * Not derived from orderSalePoint: it stays as last set when the sale point is replaced or
   * cleared.
   */
  isSalePointWork: boolean;
}

export const ClearSalePoint = action('[OrderSalePoint] Clear OrderSalePoint');
export const ClearDeliveryAddressId = action('[OrderSalePoint] Clear DeliveryAddressId');
export const SetOrderSalePoint = action<{ orderSalePoint: SalePoint | null }>(
  '[OrderSalePoint] Set OrderSalePoint',
);
/**
 * Changing the brand leaves the city and the chosen sale point in place.
 */
export const SetBrandId = action<{ brandId: string | null }>('[OrderSalePoint] Set BrandId');
export const SetCityId = action<{ cityId: string | null }>('[OrderSalePoint] Set CityId');
export const SetDeliveryAddressId = action<{ deliveryAddressId: string | null }>(
  '[OrderSalePoint] Set DeliveryAddressId',
);
export const SetDeliverySalePointId = action<{ deliverySalePointId: string | null }>(
  '[OrderSalePoint] Set DeliverySalePointId',
);
export const SetIsSalePointWork = action<{ isSalePointWork: boolean }>(
  '[OrderSalePoint] Set IsSalePointWork',
);

/**
 * isSalePointWork starts as true, so a sale point counts as working until SetIsSalePointWork says
 * otherwise.
 */
export const OrderSalePointState = state<OrderSalePointStateRecord>(
  'OrderSalePointState',
  {
    orderSalePoint: null,
    brandId: null,
    cityId: null,
    deliveryAddressId: '',
    deliverySalePointId: '',
    isSalePointWork: true,
  },
  [
    on(ClearSalePoint, (record) => ({ ...record, orderSalePoint: null })),
    on(ClearDeliveryAddressId, (record) => ({ ...record, deliveryAddressId: null })),
    on(SetOrderSalePoint, (record, { orderSalePoint }) => ({ ...record, orderSalePoint })),
    on(SetBrandId, (record, { brandId }) => ({ ...record, brandId })),
    on(SetCityId, (record, { cityId }) => ({ ...record, cityId })),
    on(SetDeliveryAddressId, (record, { deliveryAddressId }) => ({ ...record, deliveryAddressId })),
    on(SetDeliverySalePointId, (record, { deliverySalePointId }) => ({
      ...record,
      deliverySalePointId,
    })),
    on(SetIsSalePointWork, (record, { isSalePointWork }) => ({ ...record, isSalePointWork })),
  ],
);
