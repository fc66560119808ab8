/*
 * Checks how the cart survives a restart, a broken copy on the device, and the start of a new
 * order. A map plays the device's storage and lives longer than the services, which are built anew
 * by each start. The cart store and the server state are stubs; the order's cart is the real
 * service, through which the tests fill and read the cart.
 */
import { TestBed } from '@angular/core/testing';
import { MetricaService } from '../core/metrica/metrica.service';
import { SettingsService } from '../core/storage/settings.service';
import { CartStore } from '../state/cart-store/cart-store';
import { OrderCartStateService } from '../state/order-cart/order-cart-state.service';
import { ServerStateService } from '../state/server-state/server-state.service';
import { ShopCartStateService } from './shop-cart-state.service';

describe('ShopCartStateService', () => {
  const device = new Map<string, unknown>();
  const cartStore = { cartParams: { comment: 'без лука' }, loadCartParams: vi.fn(), clear: vi.fn() };
  const serverState = { get: vi.fn(async () => ({ city_id: '1' })) };

  /** The app as it starts with what the run before left on the device. */
  function start(): ShopCartStateService {
    // Drops the services of the run before, so a second start in one test knows the cart only from
    // the device.
    TestBed.resetTestingModule();
    TestBed.configureTestingModule({
      providers: [
        { provide: CartStore, useValue: cartStore },
        { provide: MetricaService, useValue: { removeCartItem: vi.fn() } },
        { provide: ServerStateService, useValue: serverState },
        {
          provide: SettingsService,
          useValue: {
            get: (key: string) => device.get(key),
            set: async (key: string, value: unknown) => void device.set(key, value),
          },
        },
      ],
    });
    return TestBed.inject(ShopCartStateService);
  }

  beforeEach(() => {
    device.clear();
    // Forgets the recorded calls but not what the stubs answer, so the server state still gives
    // its city.
    vi.clearAllMocks();
  });

  it('brings cart and order parameters back after a restart', async () => {
    const latte = { product: { id: 'latte' }, features: {}, count: 2, sum: 500 };
    const first = start();
    await first.loadCart();
    TestBed.inject(OrderCartStateService).setCart({ count: 2, sum: 500, products: { latte } });
    // Also copies the store's cartParams into the saved cart, which is where the comment expected
    // below comes from.
    first.saveCart();

    const second = start();
    await second.loadCart();
    expect(TestBed.inject(OrderCartStateService)).toMatchObject({ sum: 500, products: { latte } });
    expect(cartStore.loadCartParams).toHaveBeenLastCalledWith({ comment: 'без лука' }, { city_id: '1' });
  });

  // The first two and the last can't be parsed, while null and the array can but are no cart. All
  // five are read as nothing stored.
  it.each([undefined, '', 'null', '[1]', '{"products'])('starts with an empty cart on %j', async (stored) => {
    device.set('cart', stored);
    await start().loadCart();
    expect(TestBed.inject(OrderCartStateService).cart).toEqual({ count: 0, sum: 0, products: {} });
    // The store is cleared only for a stored object without products, and none of these is one.
    expect(cartStore.clear).not.toHaveBeenCalled();
  });

  it('keeps what is added while the backend still takes over the new order', async () => {
    const tea = { product: { id: 'tea' }, features: {}, count: 1, sum: 100 };
    const service = start();
    service.init();
    // Settles on a later timer turn, so the tea is added while the clearing is still under way.
    cartStore.clear.mockReturnValueOnce(new Promise((resolve) => setTimeout(resolve)));
    // Not awaited here: the products must be gone by the time this call returns its promise. If
    // they went after the backend's answer, the tea would go with them.
    const cleared = service.clear();
    TestBed.inject(OrderCartStateService).setCart({ count: 1, sum: 100, products: { tea } });
    await cleared;
    expect(TestBed.inject(OrderCartStateService).products).toEqual({ tea });
  });

  // The second way never calls the service, so the write to the device has to come from what init
  // subscribed to.
  it.each([
    ['here', (service: ShopCartStateService) => service.clear()],
    ['in the store', () => TestBed.inject(OrderCartStateService).setCart({ count: 0, sum: 0, products: {} })],
  ])('forgets a cart that is emptied %s on the device too', async (_, empty) => {
    // Starts with a count of 1, so that emptying is a real change to 0.
    device.set('cart', '{"count":1,"sum":9,"products":{"a":{"product":{"id":"a"},"count":1,"sum":9}}}');
    const service = start();
    service.init();
    await empty(service);
    expect(JSON.parse(device.get('cart') as string)).toMatchObject({ count: 0, products: {} });
  });
});
