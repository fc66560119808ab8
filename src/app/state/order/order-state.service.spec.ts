/*
 * Loads a stored table into the store through LoadState, as after a restart, and follows it
 * through OrderStateService until clearRegisteredDesk.
 */
import { TestBed } from '@angular/core/testing';
import { Store } from '../../core/store/store';
import { OrderStateService } from './order-state.service';
import { LoadState } from './order.state';

it('brings a registered table back after a restart, and forgets it when it is closed', () => {
  const orderStateService = TestBed.inject(OrderStateService);
  expect(orderStateService.getIsMobileOrderActive()).toBe(false);

  const physicalSalePoint = { id: 'p1', name: 'Кафе' };
  const stored = { deskNumber: '7', orderId: 'o1', isAddOrderAllow: true, physicalSalePoint };
  TestBed.inject(Store).dispatch(LoadState({ state: stored }));
  expect(orderStateService.getIsMobileOrderActive()).toBe(true);
  expect(orderStateService.getPhysicalSalePoint()).toBe(physicalSalePoint);

  orderStateService.clearRegisteredDesk();
  // The stored record had no deskTitle, deskQrUrl or showCaseId; after closing they are empty
  // strings, and only isAddOrderAllow is still true.
  expect(orderStateService.getOrderState()).toEqual({
    deskNumber: '',
    deskTitle: '',
    deskQrUrl: '',
    orderId: '',
    isAddOrderAllow: true,
    physicalSalePoint: null,
    showCaseId: '',
  });
});
