/*
 * Checks the cart button's running number, its reckoning with the backend's price, and its way to
 * the cart. Cart states are real, while the services around them are stubs; fake timers move the
 * number tick by tick. Each test fills the cart, lets the component's effects run, and reads the
 * price off the button.
 */
import { TestBed } from '@angular/core/testing';
import { ApiService } from '../../core/api/api.service';
import { AuthService } from '../../core/auth/auth.service';
import { ProductType } from '../../core/codes/app-codes';
import { NavigationService } from '../../core/navigation/navigation.service';
import { MobileOrderService } from '../../order-options/table/mobile-order.service';
import { CartStore } from '../../state/cart-store/cart-store';
import { CartStateService } from '../../state/cart/cart-state.service';
import { OrderCartStateService } from '../../state/order-cart/order-cart-state.service';
import { OrderService } from '../../state/order/order.service';
import { ShopCartButtonComponent } from './shop-cart-button.component';

describe('ShopCartButtonComponent', () => {
  const shopCart = vi.fn();
  // One object for all the tests, and resetting the mocks doesn't touch it: a test that changes it
  // has to leave the address known for the next.
  const cartStore = { isAddressEmpty: false };
  const setupAddress = vi.fn();

  beforeEach(() => {
    vi.resetAllMocks();
    vi.useFakeTimers();
    TestBed.configureTestingModule({
      providers: [
        { provide: ApiService, useValue: {} },
        { provide: AuthService, useValue: {} },
        { provide: CartStore, useValue: cartStore },
        { provide: NavigationService, useValue: { shopCart } },
        { provide: MobileOrderService, useValue: { isAllowToPay: async () => true } },
        { provide: OrderService, useValue: { setupOrderType: vi.fn(), setupAddress } },
      ],
    });
  });
  afterEach(() => vi.useRealTimers());

  function show() {
    const fixture = TestBed.createComponent(ShopCartButtonComponent);
    fixture.detectChanges();
    const button = () => (fixture.nativeElement as HTMLElement).querySelector('button');
    // Change detection runs the effect that starts the number, so it has to come before the timers
    // are moved. The price's spaces are dropped; without a button the result is undefined.
    const read = () => {
      fixture.detectChanges();
      return button()?.querySelector('b')?.textContent.replace(/\s/g, '');
    };
    const after = (ms: number) => {
      vi.advanceTimersByTime(ms);
      return read();
    };
    return { button, read, after };
  }
  const fill = (sum: number) =>
    TestBed.inject(OrderCartStateService).setCart({ sum, count: sum ? 1 : 0, products: {} });

  // The class on the body makes the component believe that its page is hidden, so the sum is set
  // at once and no timer is moved here.
  it('does not run on a page that the customer comes back to', () => {
    const { read } = show();
    document.body.classList.add('ion-page-invisible');
    fill(350);
    read();
    document.body.classList.remove('ion-page-invisible');
    expect(read()).toBe('350₽');
  });

  it('runs to what the cart costs now, and is gone with the cart', () => {
    const { button, read, after } = show();
    expect(button()).toBeNull();
    fill(350);
    read();
    // From 0 to 350 in ten steps of 35: two ticks give 35 and 70, the other eight reach 350.
    expect([after(100), after(100), after(800)]).toEqual(['35₽', '70₽', '350₽']);
    fill(350.4);
    // A difference of 0.4 is less than 1, so the number jumps without a tick.
    expect(read()).toBe('350,4₽');
    fill(0);
    read();
    // The button stays while the number runs down, and goes only when it reaches 0.
    after(1000);
    expect(button()).toBeNull();
  });

  it('answers a tap on plus at once, and never counts the delivery as food', () => {
    const service = { id: 'delivery', type: ProductType.SERVICE, price: 150 };
    const products = { delivery: { product: service, features: {}, count: 1, sum: 150 } };
    const orderCartStateService = TestBed.inject(OrderCartStateService);
    const cartStateService = TestBed.inject(CartStateService);
    // The cart is filled before the component is created, so the number starts at the sum instead
    // of running there.
    orderCartStateService.setCart({ sum: 500, count: 2, products });
    const { read, after } = show();
    // No price from the backend yet: 500 less the service of 150.
    expect(read()).toBe('350₽');
    // With a present in it.
    cartStateService.setCalcedCart({ purchaseAmount: 300 });
    read();
    // The backend's 300 against 500 here makes a difference of -200.
    expect(after(1000)).toBe('300₽');
    cartStateService.setLoading(true);
    orderCartStateService.setCart({ sum: 850, count: 3, products });
    read();
    // While the new price is on its way the -200 still holds: 850 - 200 = 650.
    expect(after(1000)).toBe('650₽');
    cartStateService.setLoading(false);
    cartStateService.setCalcedCart({ purchaseAmount: 0, paymentAmount: 640 });
    read();
    // A `purchaseAmount` of 0 gives way to `paymentAmount`. The way from 650 takes ten steps of 1,
    // just the 1000 ms.
    expect(after(1000)).toBe('640₽');
  });

  it('opens the cart only when it is known where the order goes', async () => {
    fill(350);
    const { button } = show();
    cartStore.isAddressEmpty = true;
    button()!.click();
    // The address was asked for, but the stub leaves it empty, so the tap ends there.
    await vi.waitFor(() => expect(setupAddress).toHaveBeenCalled());
    expect(shopCart).not.toHaveBeenCalled();
    // Now asking fills the address, and the same tap goes on to the cart.
    setupAddress.mockImplementation(() => (cartStore.isAddressEmpty = false));
    button()!.click();
    await vi.waitFor(() => expect(shopCart).toHaveBeenCalledTimes(1));
  });
});
