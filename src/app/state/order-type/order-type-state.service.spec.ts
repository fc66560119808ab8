import { TestBed } from '@angular/core/testing';
import { OrderType, OrderTypeCode } from '../../core/codes/order-type';
import { OrderTypeStateService } from './order-type-state.service';

it('names the chosen type for the tables that hold its texts', () => {
  const orderType = TestBed.inject(OrderTypeStateService);
  const nameOf = (code: OrderTypeCode) => {
    orderType.setType(new OrderType(code));
    return orderType.currentType;
  };
  expect(orderType.currentType).toBe('');
  expect([10, 20, 30, 40, 50].map((code) => nameOf(code as OrderTypeCode))).toEqual([
    'isDelivery',
    'isTakeAway',
    'isPreorder',
    '',
    'isOrderInShop',
  ]);
  orderType.clearType();
  expect([orderType.type, orderType.isAddressNeeded]).toEqual([null, false]);
});
