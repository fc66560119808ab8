/*
 * Runs CartStorageService with real cart state services against a Map that plays the device's
 * storage and a stubbed ServerStateService. Each call of start builds a new injector while the Map
 * stays, so a second call within a test is the app's next launch and finds only what was written
 * to the Map. Tests put a saved cart into the Map, decide when and how the backend answers, and
 * then look at the state services or at what has been stored. Saving and reporting happen on their
 * own after a change, which is why the tests let a microtask pass or poll with waitFor before they
 * look.
 */
import { TestBed } from '@angular/core/testing';
import { ApiService } from '../../core/api/api.service';
import type { LocalCart } from '../../core/api/records/cart';
import { AuthService } from '../../core/auth/auth.service';
import { OrderType } from '../../core/codes/order-type';
import type { MarketingCart } from '../../core/marketing/marketing-events.records';
import { MarketingEventsService } from '../../core/marketing/marketing-events.service';
import { SettingsService } from '../../core/storage/settings.service';
import { CartStore } from '../cart-store/cart-store';
import { CartStateService } from '../cart/cart-state.service';
import { OrderCartStateService } from '../order-cart/order-cart-state.service';
import { OrderSalePointStateService } from '../order-sale-point/order-sale-point-state.service';
import { OrderCommentStateService } from '../order-comment/order-comment-state.service';
import { ServerStateService } from '../server-state/server-state.service';
import { CartStorageService } from './cart-storage.service';
import { addToCart } from './change-cart';

describe('CartStorageService', () => {
  // Lives outside the injector, so it outlasts resetTestingModule and carries the cart from one
  // start to the next within a test.
  const device = new Map<string, unknown>();
  const serverState = { get: vi.fn(), set: vi.fn() };
  const salePointOrderTime = vi.fn();
  const tea = { id: 'tea', price: 100 };

  /** The app as it starts with what the run before left on the device. */
  async function start(): Promise<OrderCartStateService> {
    // Without the reset a second start would throw, as TestBed can't be configured again once
    // something has been injected, and the services would keep their state in memory.
    TestBed.resetTestingModule();
    TestBed.configureTestingModule({
      providers: [
        { provide: ApiService, useValue: { salePointOrderTime } },
        { provide: AuthService, useValue: { isLogged: true } },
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
    // Not awaited, so that a test can act while the backend's answer is still pending.
    void TestBed.inject(CartStorageService).init();
    await Promise.resolve();
    return TestBed.inject(OrderCartStateService);
  }

  // Needs a cart that start has already set up. Each call adds one tea for 100.
  const add = (cart: OrderCartStateService) => cart.setCart(addToCart(cart.cart!, { product: tea }));
  // Throws while nothing has been stored. Inside waitFor that only means another try.
  const stored = () => JSON.parse(device.get('cart') as string) as LocalCart;

  beforeEach(() => {
    device.clear();
    // Puts the prompt, empty answer back after tests that leave the stub rejecting or pending.
    serverState.get.mockResolvedValue({});
  });

  it('brings the cart back as the customer left it, with its order parameters', async () => {
    const cart = await start();
    TestBed.inject(OrderCommentStateService).setComment('без лука');
    add(cart);
    add(cart);
    // Gives the save its turn before the next start throws the services away.
    await Promise.resolve();

    // Two teas at 100 each make the count 2 and the sum 200. The new injector knows neither, so
    // both come from the device.
    const { products, count, sum } = await start();
    expect(products['tea']).toMatchObject({ count: 2, product: tea });
    expect([count, sum]).toEqual([2, 200]);
    expect(TestBed.inject(OrderCommentStateService).comment).toBe('без лука');
  });

  it('goes on with a cart that an earlier version has left', async () => {
    const oat = { id: 'oat', name: 'Овсяное', price: '60' };
    // In the saved product the modifier groups are an array and the oat's price is text, while the
    // choice made from them is keyed by group id.
    const latte = { id: 'latte', price: 340, modifiers: { groups: [{ id: 'milk', modifiers: { oat } }] } };
    const feature = { feature_id: '', is_default: true, price_diff: '0' };
    const line = { product: latte, features: { '': { feature, count: 1 } }, count: 1, sum: 400 };
    const modifiers = { groups: { milk: { oat: 1 } } };
    device.set('cart', JSON.stringify({ products: { latte: { ...line, modifiers } }, count: 1, sum: 400 }));
    const cart = await start();
    const { product } = cart.products['latte'];
    // One latte costs 340 + 60 = 400, so two make 800: the second has the oat milk too, and its
    // price is added as a number.
    expect(addToCart(cart.cart!, { product })).toMatchObject({ count: 2, sum: 800 });
  });

  it('saves without being told, whoever changes the cart or what is said of it', async () => {
    add(await start());
    await vi.waitFor(() => expect(stored().count).toBe(1));
    TestBed.inject(OrderCommentStateService).setComment('Аллергия на орехи!');
    TestBed.inject(CartStateService).setPaymentType('100');
    const params = { comment: 'Аллергия на орехи!', paymentType: '100' };
    await vi.waitFor(() => expect(stored().params).toMatchObject(params));
    await TestBed.inject(CartStore).clear();
    await vi.waitFor(() => expect(stored().products).toEqual({}));
  });

  it('tells marketing of the cart at the start and after each change, but not when a price leaves it as it was', async () => {
    const told: unknown[] = [];
    // Set on the prototype before start, since the first report is expected from the start itself.
    vi.spyOn(MarketingEventsService.prototype, 'getEvents').mockReturnValue({
      cartState: ({ sum, discount }: MarketingCart) => told.push([sum, discount]),
    } as never);
    const cart = await start();
    add(cart);
    // Lets the report of the added tea go out before the loop changes anything else.
    await Promise.resolve();
    for (const discountQuorvane of [0, 20]) {
      // The clone is a new object with the same content, as after an answer from the backend. With
      // discount 0 the report equals [100, 0] and isn't repeated; with 20 it differs and is sent.
      cart.setCart(structuredClone(cart.cart!));
      TestBed.inject(CartStateService).setCalcedCart({ discountQuorvane });
      await Promise.resolve();
    }
    expect(told).toEqual([
      [0, 0],
      [100, 0],
      [100, 20],
    ]);
  });

  // The samples include text that isn't valid JSON, since it breaks off midway, and text that
  // parses well but holds no cart, such as null or an array.
  it.each([undefined, '', 'null', '[1]', '{"products'])('starts with an empty cart on %j', async (text) => {
    device.set('cart', text);
    expect((await start()).cart).toMatchObject({ count: 0, sum: 0, products: {} });
  });

  it('keeps the order parameters of the run before when the backend does not answer', async () => {
    vi.spyOn(console, 'error').mockReturnValue();
    device.set('cart', JSON.stringify({ count: 0, sum: 0, products: {}, params: { comment: 'без лука' } }));
    serverState.get.mockRejectedValue({ error_description: 'Нет связи' });
    // Adding a tea makes the cart be saved again, so the check shows that the failed request
    // hasn't wiped the comment from the stored parameters either.
    add(await start());
    await Promise.resolve();
    expect(stored()).toMatchObject({ count: 1, params: { comment: 'без лука' } });
  });

  it('does not give a new order what the one before had when the backend answers late', async () => {
    const params = { comment: 'без лука', promocode: 'ЛЕТО', writeOffBonus: 50, name: 'Анна' };
    device.set('cart', JSON.stringify({ count: 0, sum: 0, products: {}, params }));
    // The executor of a promise runs at once, so the resolver is assigned before start, and the
    // test chooses the moment of the answer.
    let answer!: (state: object) => void;
    serverState.get.mockReturnValue(new Promise((resolve) => (answer = resolve)));
    await start();
    const cartStore = TestBed.inject(CartStore);
    await cartStore.clear();
    answer({ city_id: '1' });
    // The city comes only with the answer, so once it is there the late answer has been taken in,
    // and the old comment, code and bonus would show if they came back. The name belongs to the
    // customer, not to the order, and stays.
    await vi.waitFor(() => expect(cartStore.cartParams.cityId).toBe('1'));
    expect(cartStore.cartParams).toMatchObject({
      comment: '',
      promocode: '',
      writeOffBonus: 0,
      name: 'Анна',
    });
  });

  // Both rows save the same café. It is a place for a take-away but none for a delivery, so only
  // the first order is expected back.
  it.each([
    [OrderType.TYPE_TAKE_AWAY, { orderSalePoint: { id: 'cafe' } }, true],
    [OrderType.TYPE_DELIVERY, { orderSalePoint: { id: 'cafe' } }, false],
  ])('keeps a place for an order that will come back: type %s at %o', async (code, place, isExpected) => {
    device.set('cart', JSON.stringify({ products: {}, params: { orderType: { code }, ...place } }));
    let answer!: (state: object) => void;
    serverState.get.mockReturnValue(new Promise((resolve) => (answer = resolve)));
    const offered = [OrderType.TYPE_TAKE_AWAY, OrderType.TYPE_DELIVERY].map((type) => new OrderType(type));
    vi.spyOn(CartStore.prototype, 'correctOrderTypes', 'get').mockReturnValue(offered);
    await start();
    const cartStorageService = TestBed.inject(CartStorageService);
    expect(cartStorageService.$isOrderExpected()).toBe(isExpected);
    answer({});
    // Once the backend has answered, nothing is awaited any more, whichever the type.
    await vi.waitFor(() => expect(cartStorageService.$isOrderExpected()).toBe(false));
  });

  it('asks the café chosen in the run before for its hours of today', async () => {
    const closing = (hour: string) => ({ in_work: { fri: 1 }, time_end_hours: { fri: hour } });
    // The device says that the café closes at 21 on Friday, the backend says 13. Only the fresh
    // hour may remain, and it is read into a list.
    const orderSalePoint = { id: 'cafe', name: 'Кафе', order_time: closing('21') };
    const orderType = new OrderType(OrderType.TYPE_TAKE_AWAY);
    vi.spyOn(CartStore.prototype, 'correctOrderTypes', 'get').mockReturnValue([orderType]);
    const params = { orderSalePoint, orderType: { code: orderType.code } };
    device.set('cart', JSON.stringify({ products: {}, params }));
    const type = orderType.value;
    // The backend names the same type and café as the device.
    serverState.get.mockResolvedValue({ type, takeaway_physical_sale_point_id: 'cafe' });
    salePointOrderTime.mockResolvedValue({ order_time: closing('13') });
    await start();
    const orderSalePointStateService = TestBed.inject(OrderSalePointStateService);
    await vi.waitFor(() =>
      expect(orderSalePointStateService.orderSalePoint?.order_time?.time_end_hours).toEqual({ fri: ['13'] }),
    );
  });

  it('leaves alone what the customer has changed before the backend answers', async () => {
    device.set(
      'cart',
      JSON.stringify({ count: 0, sum: 0, products: {}, params: { comment: 'без лука', persons: 3 } }),
    );
    let answer!: (state: object) => void;
    serverState.get.mockReturnValue(new Promise((resolve) => (answer = resolve)));
    const cart = await start();
    add(cart);
    TestBed.inject(OrderCommentStateService).setComment('с луком');
    answer({});
    // The customer hasn't touched the number of persons, so the saved 3 holds, while his own
    // comment and the added tea outlive the answer.
    await vi.waitFor(() => expect(TestBed.inject(CartStore).cartParams.persons).toBe(3));
    expect(TestBed.inject(OrderCommentStateService).comment).toBe('с луком');
    expect(cart.count).toBe(1);
  });
});
