import { TestBed } from '@angular/core/testing';
import { AuthService } from '../../core/auth/auth.service';
import { MetricaService } from '../../core/metrica/metrica.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { MobileOrderService } from '../../order-options/table/mobile-order.service';
import { CartStateService } from '../../state/cart/cart-state.service';
import { OrderCartStateService } from '../../state/order-cart/order-cart-state.service';
import { ShopCartOrderButtonComponent } from './shop-cart-order-button.component';

describe('ShopCartOrderButtonComponent', () => {
  const shopOrder = vi.fn(async () => undefined);
  const openLoginModal = vi.fn<() => Promise<boolean | undefined>>();
  const error = vi.fn();

  async function press({ isLogged = true, sum = 100 } = {}) {
    // Clears the recorded calls but keeps the implementations, so an answer given to
    // openLoginModal before the press survives.
    vi.clearAllMocks();
    TestBed.configureTestingModule({
      providers: [
        { provide: AlertService, useValue: { error } },
        { provide: AuthService, useValue: { isLogged } },
        { provide: MetricaService, useValue: { trackOpenCheckout: vi.fn() } },
        { provide: NavigationService, useValue: { shopOrder, openLoginModal } },
        { provide: MobileOrderService, useValue: { isAllowToPay: async () => true } },
      ],
    });
    TestBed.inject(OrderCartStateService).setCart({ count: 1, sum, products: {} });
    const cartStateService = TestBed.inject(CartStateService);
    cartStateService.setCalcedCart({ canOrder: true });
    cartStateService.setLoading(true);
    const block = TestBed.createComponent(ShopCartOrderButtonComponent);
    await block.whenStable();
    const button = (block.nativeElement as HTMLElement).querySelector('button')!;
    button.click();
    // The second click falls into the wait of the first and must not lead to a second order.
    button.click();
    await block.whenStable();
    expect(shopOrder).not.toHaveBeenCalled();
    // Handing back a function splits the test in two: all up to here happens before the price, and
    // the caller says what the price brings.
    return async (canOrder: boolean) => {
      // Both setters run without a pause between them, so the component, which goes on only after
      // its await, reads the new canOrder.
      cartStateService.setLoading(false);
      cartStateService.setCalcedCart({ canOrder });
      // A timer runs after the pending promise steps, so the component has finished by the time of
      // the checks.
      await new Promise((resolve) => setTimeout(resolve));
    };
  }

  it('goes on once the price of the last tap is there, and only once', async () => {
    await (
      await press()
    )(true);
    expect(shopOrder).toHaveBeenCalledTimes(1);
  });

  it('stays when that price has ended the order, or there is nothing to pay for', async () => {
    await (
      await press()
    )(false);
    expect(error).not.toHaveBeenCalled();
    // A test module that has been used cannot be configured again, and the next press does just
    // that.
    TestBed.resetTestingModule();
    await (
      await press({ sum: 0 })
    )(true);
    expect(error).toHaveBeenCalledWith('Сумма заказа равна нулю');
    expect(shopOrder).not.toHaveBeenCalled();
  });

  it.each([
    [true, 1],
    [undefined, 0],
  ])('lets a guest on who logs in: %s', async (answer, times) => {
    openLoginModal.mockResolvedValue(answer);
    await (
      await press({ isLogged: false })
    )(true);
    expect(openLoginModal).toHaveBeenCalledTimes(1);
    expect(shopOrder).toHaveBeenCalledTimes(times);
  });
});
