/*
 * Records a payment type under the code of an order type and looks it up by that code.
 */
import { Injectable } from '@angular/core';
import { OrderType } from '../../core/codes/order-type';
import { stateFacade } from '../../core/store/state-facade';
import { OrderParamsPaymentsState, SetNewPaymentType } from './order-params-payments.state';

/** How the customer last paid, for each order type. */
@Injectable({ providedIn: 'root' })
export class OrderParamsPaymentsStateService extends stateFacade(OrderParamsPaymentsState) {
  setNewPaymentType(orderType: OrderType, paymentType: string): void {
    this.store.dispatch(SetNewPaymentType({ newPaymentType: { [orderType.code]: paymentType } }));
  }

  getLastUsedPaymentType(orderTypeCode: number | null | undefined): string | null {
    // A code of 0 counts as no order type, too.
    if (!orderTypeCode) return null;
    // Keys are text, but `in` and the index convert the number as well, so it matches.
    return this.record.paymentTypes.find((entry) => orderTypeCode in entry)?.[orderTypeCode] ?? null;
  }
}
