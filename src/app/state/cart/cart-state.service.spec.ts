import { TestBed } from '@angular/core/testing';
import { CartStateService } from './cart-state.service';

describe('CartStateService', () => {
  let cart: CartStateService;
  beforeEach(() => (cart = TestBed.inject(CartStateService)));

  it('remembers that the customer chose the payment type when the app sets another one', () => {
    cart.setPaymentType('100', false);
    expect(cart.paymentTypeChanged).toBe(false);
    cart.setPaymentType('200', true);
    cart.setPaymentType('100');
    expect([cart.paymentType, cart.paymentTypeChanged]).toEqual(['100', true]);
  });

  it('keeps saving a new card apart from paying with it', () => {
    cart.setNewCardPaymentIsActive(true);
    expect(cart.newCardPayment).toEqual({ isActive: true, isBind: true });
    cart.setNewCardPaymentIsBind(false);
    expect(cart.newCardPayment).toEqual({ isActive: true, isBind: false });
  });
});
