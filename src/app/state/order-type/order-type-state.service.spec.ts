/*
 * Checks that currentType follows the type set last, starts as '' and that clearType leaves null
 * behind, with isAddressNeeded false.
 */
import { TestBed } from '@angular/core/testing';
import { OrderType, OrderTypeCode } from '../../core/codes/order-type';
import { OrderTypeStateService } from './order-type-state.service';

it('names the chosen type for the tables that hold its texts', () => {
  const orderTypeStateService = TestBed.inject(OrderTypeStateService);
  const nameOf = (code: OrderTypeCode) => {
    orderTypeStateService.setType(new OrderType(code));
    return orderTypeStateService.currentType;
  };
  expect(orderTypeStateService.currentType).toBe('');
  // Code 40 gives the same '' as no type at all, so currentType alone can't tell the two apart.
  expect([10, 20, 30, 40, 50].map((code) => nameOf(code as OrderTypeCode))).toEqual([
    'isDelivery',
    'isTakeAway',
    'isPreorder',
    '',
    'isOrderInShop',
  ]);
  orderTypeStateService.clearType();
  expect([orderTypeStateService.type, orderTypeStateService.isAddressNeeded]).toEqual([null, false]);
});
