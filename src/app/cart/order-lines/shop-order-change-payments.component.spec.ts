/*
 * Enters several values into the change field and checks both the text left in it and the sum kept
 * in the cart state.
 */
import { inputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ApiService } from '../../core/api/api.service';
import { CartStateService } from '../../state/cart/cart-state.service';
import { ServerStateService } from '../../state/server-state/server-state.service';
import { ShopOrderChangePaymentsComponent } from './shop-order-change-payments.component';

it('takes only a sum to give change from, however it is entered', async () => {
  TestBed.configureTestingModule({
    providers: [
      { provide: ApiService, useValue: {} },
      { provide: ServerStateService, useValue: {} },
    ],
  });
  // The list is a required input, and without showChange the template has no field to find.
  const line = TestBed.createComponent(ShopOrderChangePaymentsComponent, {
    bindings: [inputBinding('acquiringList', () => []), inputBinding('showChange', () => true)],
  });
  await line.whenStable();
  const field = (line.nativeElement as HTMLElement).querySelector('input')!;
  const cartStateService = TestBed.inject(CartStateService);
  // Each row holds what is entered, what the field then shows and the sum stored. From -1e3 the
  // digits 13 remain, fifteen digits are cut to ten, and an empty field gives null rather than 0.
  for (const [entered, shown, sum] of [
    ['5 000 ₽', '5000', 5000],
    ['-1e3', '13', 13],
    ['123456789012345', '1234567890', 1_234_567_890],
    ['', '', null],
  ]) {
    // Setting the value from code fires no event, so the input event has to be sent by hand.
    field.value = String(entered);
    field.dispatchEvent(new Event('input'));
    await line.whenStable();
    expect([field.value, cartStateService.changeFrom]).toEqual([shown, sum]);
  }
});
