import { TestBed } from '@angular/core/testing';
import { OrderType, OrderTypeCode } from '../../core/codes/order-type';
import { OrderParamsPaymentsStateService } from './order-params-payments-state.service';

it('remembers the last payment type of each order type', () => {
  const payments = TestBed.inject(OrderParamsPaymentsStateService);
  payments.setNewPaymentType(new OrderType(OrderTypeCode.DELIVERY), '100');
  payments.setNewPaymentType(new OrderType(OrderTypeCode.TAKE_AWAY), '200');
  payments.setNewPaymentType(new OrderType(OrderTypeCode.DELIVERY), '300');

  expect(payments.getLastUsedPaymentType(OrderTypeCode.DELIVERY)).toBe('300');
  expect(payments.getLastUsedPaymentType(OrderTypeCode.TAKE_AWAY)).toBe('200');
  expect(payments.getLastUsedPaymentType(OrderTypeCode.PREORDER)).toBeNull();
  expect(payments.getLastUsedPaymentType(undefined)).toBeNull();
});
