/*
 * Checks, through the service, the two rules of the cart state that go beyond storing a value: the
 * sticky choice flag and the merged card flags.
 */
import { TestBed } from '@angular/core/testing';
import { CartStateService } from './cart-state.service';

describe('CartStateService', () => {
  let cartStateService: CartStateService;
  // TestBed is reset between tests, so each one starts from the initial state.
  beforeEach(() => (cartStateService = TestBed.inject(CartStateService)));

  it('remembers that the customer chose the payment type when the app sets another one', () => {
    cartStateService.setPaymentType('100', false);
    expect(cartStateService.paymentTypeChanged).toBe(false);
    cartStateService.setPaymentType('200', true);
    // Without the flag the type changes back to 100, but the earlier true stays.
    cartStateService.setPaymentType('100');
    expect([cartStateService.paymentType, cartStateService.paymentTypeChanged]).toEqual(['100', true]);
  });

  it('keeps saving a new card apart from paying with it', () => {
    cartStateService.setNewCardPaymentIsActive(true);
    expect(cartStateService.newCardPayment).toEqual({ isActive: true, isBind: true });
    cartStateService.setNewCardPaymentIsBind(false);
    expect(cartStateService.newCardPayment).toEqual({ isActive: true, isBind: false });
  });
});
