/*
 * Checks that payment types are kept apart by order type and that a later choice replaces the
 * earlier one.
 */
import { TestBed } from '@angular/core/testing';
import { OrderType, OrderTypeCode } from '../../core/codes/order-type';
import { OrderParamsPaymentsStateService } from './order-params-payments-state.service';

it('remembers the last payment type of each order type', () => {
  const orderParamsPaymentsStateService = TestBed.inject(OrderParamsPaymentsStateService);
  orderParamsPaymentsStateService.setNewPaymentType(new OrderType(OrderTypeCode.DELIVERY), '100');
  orderParamsPaymentsStateService.setNewPaymentType(new OrderType(OrderTypeCode.TAKE_AWAY), '200');
  // The second choice for delivery: '300' has to take the place of '100' and leave take-away
  // alone.
  orderParamsPaymentsStateService.setNewPaymentType(new OrderType(OrderTypeCode.DELIVERY), '300');

  expect(orderParamsPaymentsStateService.getLastUsedPaymentType(OrderTypeCode.DELIVERY)).toBe('300');
  expect(orderParamsPaymentsStateService.getLastUsedPaymentType(OrderTypeCode.TAKE_AWAY)).toBe('200');
  // Nothing was chosen for this order type, and below no type is given; both give null.
  expect(orderParamsPaymentsStateService.getLastUsedPaymentType(OrderTypeCode.PREORDER)).toBeNull();
  expect(orderParamsPaymentsStateService.getLastUsedPaymentType(undefined)).toBeNull();
});
