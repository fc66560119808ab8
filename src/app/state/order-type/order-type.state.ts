/*
 * Keeps the chosen order type in one store record, null until SetType fills it; ClearType puts
 * null back and leaves other fields alone.
 */
import { OrderType } from '../../core/codes/order-type';
import { action, on, state } from '../../core/store/define-state';

export const SetType = action<{ orderType: OrderType }>('[OrderType] Set Type');
export const ClearType = action('[OrderType] Clear Type');

export const OrderTypeState = state('OrderTypeState', { orderType: null as OrderType | null }, [
  on(SetType, (record, { orderType }) => ({ ...record, orderType })),
  on(ClearType, (record) => ({ ...record, orderType: null })),
]);
