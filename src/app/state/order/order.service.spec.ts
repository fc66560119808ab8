/*
 * Runs OrderService against the real state services, while login, the backend's copy, the clock,
 * navigation and alerts are replaced. A test queues what the customer does in `customer`, calls
 * the service, then compares `opened`, the windows in the order they appeared, and `written`, the
 * values meant for the backend. Shop settings are put in through `offer`, since they decide which
 * questions the service has to ask. Both logs start empty before each test.
 */
import { TestBed } from '@angular/core/testing';
import { ApiService } from '../../core/api/api.service';
import { YandexDeliveryFlagService } from '../../core/api/yandex-delivery-flag.service';
import { AuthService } from '../../core/auth/auth.service';
import { ClockService } from '../../core/clock/clock.service';
import { OrderType } from '../../core/codes/order-type';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { CartStore } from '../cart-store/cart-store';
import { CartStateService } from '../cart/cart-state.service';
import { DeliveryOverrideFlagService } from '../delivery-override/delivery-override-flag.service';
import { OrderCartStateService } from '../order-cart/order-cart-state.service';
import { OrderDateTimeStateService } from '../order-date-time/order-date-time-state.service';
import { OrderSalePointStateService } from '../order-sale-point/order-sale-point-state.service';
import { OrderTypeStateService } from '../order-type/order-type-state.service';
import type { ServerStateItems } from '../server-state/server-state-items';
import { ServerStateService } from '../server-state/server-state.service';
import { ShopSettingsStateService } from '../shop-settings/shop-settings-state.service';
import { OrderService, type OrderedProduct } from './order.service';

/**
 * Three order types and two brands are offered, so neither can be taken without asking. Each brand
 * has one showcase, which lets a showcase id lead back to its brand: 's2' to 'b2'.
 */
const settings = {
  payment_types: {},
  interval_settings: { interval_days: {} },
  is_delivery_enabled: true,
  is_take_away_enabled: true,
  is_preorder_enabled: true,
  delivery_time_from: '10:00:00',
  delivery_time_till: '22:00:00',
  brands: [{ id: 'b1' }, { id: 'b2' }],
  showcases: [
    { id: 's1', client_organization_brand_id: 'b1' },
    { id: 's2', client_organization_brand_id: 'b2' },
  ],
  sale_points: [{ id: 'p1', name: 'Кафе на Тверской' }],
};

const soldEverywhere: OrderedProduct = { product: {} };
/**
 * Without an amount the key is left out altogether, which isSoldAt reads as a product that isn't
 * counted and therefore in stock.
 */
const soldAt = (id: string, amount?: number): OrderedProduct => ({
  product: { allowed_physical_sale_points: [{ id, ...(amount !== undefined && { amount }) }] },
});

describe('OrderService', () => {
  let orderService: OrderService;
  let written: ServerStateItems;
  const auth = { isLogged: true };
  /** What the customer does in the sheets and dialogs that open, one after another. */
  let customer: (() => unknown)[];
  let opened: string[];
  let isAskingAlready: boolean;

  // Each window takes the next queued step and resolves to what that step returns. With the queue
  // empty it resolves to undefined, the same as a customer who closes the window without an
  // answer.
  const open = (name: string) => () => {
    opened.push(name);
    return Promise.resolve(customer.shift()?.());
  };

  beforeEach(() => {
    written = {};
    customer = [];
    opened = [];
    isAskingAlready = false;
    auth.isLogged = true;
    TestBed.configureTestingModule({
      providers: [
        { provide: AuthService, useValue: auth },
        { provide: ApiService, useValue: {} },
        { provide: ClockService, useValue: { now: () => new Date('2024-05-06T12:00:00').getTime() } },
        {
          provide: ServerStateService,
          useValue: {
            ensure: (items: ServerStateItems) => Object.assign(written, items),
            set: (items: ServerStateItems) => {
              // The value is noted before the promise that never settles. Should the service ever
              // await this call, the test would hang until its time limit.
              Object.assign(written, items);
              // With a bad connection the answer may never come, and the customer goes on all the same.
              return new Promise(() => undefined);
            },
          },
        },
        {
          provide: NavigationService,
          useValue: {
            openLoginModal: open('login'),
            openOrderParamsModal: open('order parameters'),
            // Answers the same for whatever window is asked about; askOrderParamsAnew uses it to
            // find out whether the parameter sheet is already open.
            isOnTop: () => isAskingAlready,
            openOrderSalePointListModal: open('sale points'),
            brandsList: open('brands'),
          },
        },
        { provide: AlertService, useValue: { confirm: open('question'), askUser: open('new order?') } },
      ],
    });
    orderService = TestBed.inject(OrderService);
    offer({});
  });

  // Starts from the base settings on every call, so changes of an earlier call are lost unless
  // they are repeated.
  const offer = (changes: object) =>
    TestBed.inject(ShopSettingsStateService).setSettings({ ...settings, ...changes });
  const orderType = () => TestBed.inject(OrderTypeStateService);
  const salePoint = () => TestBed.inject(OrderSalePointStateService);
  // Returns the step to be queued, not its effect, hence the extra call where a test needs the
  // type at once. The step ends with true because setupOrderType wants both a truthy answer and a
  // type.
  const choose = (code: number) => () => {
    orderType().setType(new OrderType(code));
    return true;
  };

  it('leaves the sheet that another dish has just opened its order type', async () => {
    choose(OrderType.TYPE_DELIVERY)();
    isAskingAlready = true;
    // The address is missing, so the service gets as far as askOrderParamsAnew, which has to stop
    // before clearType.
    await orderService.prepareCartData(soldEverywhere);
    expect(orderType().type?.code).toBe(OrderType.TYPE_DELIVERY);
    expect(orderService.isInvalidOrderParams()).toBe(true);
  });

  it('asks for login, order type and address before the first product', async () => {
    auth.isLogged = false;
    await orderService.prepareCartData(soldEverywhere);
    expect(opened).toEqual(['login']);
    expect(orderService.isInvalidOrderParams()).toBe(true);

    opened = [];
    customer = [
      () => (auth.isLogged = true),
      () => {
        // The address has to be given along with the type; with the type alone setupAddress would
        // open the sheet again.
        salePoint().setDeliveryAddressId('a1');
        return choose(OrderType.TYPE_DELIVERY)();
      },
    ];
    await orderService.prepareCartData(soldEverywhere);
    expect(opened).toEqual(['login', 'order parameters']);
    expect(orderService.isInvalidOrderParams()).toBe(false);

    opened = [];
    // Nothing is missing any more, so a second product must go through without a window.
    await orderService.prepareCartData(soldEverywhere);
    expect(opened).toEqual([]);
  });

  it('asks once, also when the customer closes the sheet that has proposed an order type', async () => {
    // This step sets a type but gives no truthy answer. As the address is missing too,
    // prepareCartData ends there instead of going on to setupAddress, which would open the sheet a
    // second time.
    customer = [() => orderType().setType(new OrderType(OrderType.TYPE_DELIVERY))];
    await orderService.prepareCartData(soldEverywhere);
    expect(opened).toEqual(['order parameters']);
  });

  it('takes the only order type without a question, in place of one that is offered no more', async () => {
    orderType().setType(new OrderType(OrderType.TYPE_PREORDER));
    // Only take away is left. The stored preorder type is cleared first, then the single type,
    // code 20, is set and written as 'takeaway'.
    offer({ is_delivery_enabled: false, is_preorder_enabled: false });
    expect(await orderService.setupOrderType()).toBe(true);
    expect([opened, orderType().type?.code, written.type]).toEqual([[], 20, 'takeaway']);

    orderType().clearType();
    // A forced sheet skips the shortcut for a single type. Nobody answers it here, so the result
    // is false.
    expect(await orderService.setupOrderType(true)).toBe(false);
    expect(opened).toEqual(['order parameters']);
  });

  it('asks where to order from a showcase that decides how, whichever way has led there', async () => {
    vi.spyOn(TestBed.inject(DeliveryOverrideFlagService), 'isNeedOverride', 'get').mockReturnValue(true);
    offer({
      delivery_payment_groups: [{ delivery_override: { preorder: { showcases: ['s2'], type: 'time' } } }],
    });
    // No showcase is known yet, so there is nothing to ask and the answer is true even without a
    // type.
    expect([await orderService.setupOrderType(), opened]).toEqual([true, []]);
    orderService.setBrandIdByShowCaseId('s2');
    customer = [choose(OrderType.TYPE_PREORDER)];
    expect([await orderService.setupOrderType(), opened]).toEqual([true, ['order parameters']]);
  });

  it('keeps the hours of the order in step with its type and place', async () => {
    const shopSettingsStateService = TestBed.inject(ShopSettingsStateService);
    // init subscribes to type and sale point; from here on, setting either one is enough to bring
    // the hours up to date.
    orderService.init();
    expect(shopSettingsStateService.$hasDeliveryTime()).toBe(false);
    orderType().setType(new OrderType(OrderType.TYPE_DELIVERY));
    // Delivery takes the shop's own hours, which hold on Sunday as well.
    expect(shopSettingsStateService.$fullDeliveryTime()?.sun?.delivery_time_from).toBe('10:00:00');
    orderType().setType(new OrderType(OrderType.TYPE_TAKE_AWAY));
    expect(shopSettingsStateService.$hasDeliveryTime()).toBe(false);
    // Collecting goes by the sale point's days: Monday is in in_work and gets hours, Sunday isn't
    // and becomes null.
    salePoint().setOrderSalePoint({ id: 'p1', name: '', order_time: { in_work: { mon: 1 } } });
    expect(shopSettingsStateService.$fullDeliveryTime()).toMatchObject({ mon: {}, sun: null });
  });

  describe('where the address decides which sale point delivers', () => {
    // Autodetecting and the delivery type are both preconditions: without either,
    // isExcludedInDelivery answers false for any product.
    beforeEach(() => {
      offer({ is_salepoint_autodetecting: true });
      orderType().setType(new OrderType(OrderType.TYPE_DELIVERY));
      salePoint().setDeliveryAddressId('a1');
    });

    // The columns are the product, the sale point that serves the address, whether the courier is
    // on, and whether the product is excluded. An amount of 0.5 counts as sold out because
    // parseInt makes it 0. With the courier and no sale point id, one place with stock is enough:
    // 'p2' without an amount passes, 'p2' with 0 doesn't.
    it.each<[string, OrderedProduct, string | null, boolean, boolean]>([
      ['is sold everywhere', soldEverywhere, 'p1', false, false],
      ['is sold there', soldAt('p1', 3), 'p1', false, false],
      ['is not counted there', soldAt('p1'), 'p1', false, false],
      ['has run out there', soldAt('p1', 0.5), 'p1', false, true],
      ['is sold elsewhere', soldAt('p2'), 'p1', false, true],
      ['has no sale point to come from', soldEverywhere, null, false, true],
      ['comes by courier', soldAt('p2'), null, true, false],
      ['no sale point has left for the courier', soldAt('p2', 0), null, true, true],
    ])('a product that %s', (_, row, deliverySalePointId, isCourier, isExcluded) => {
      salePoint().setDeliverySalePointId(deliverySalePointId);
      TestBed.inject(YandexDeliveryFlagService).$isYaDeliveryEnabled.set(isCourier);
      expect(orderService.isExcludedInDelivery(row)).toBe(isExcluded);
    });

    it('lets the customer collect what is not delivered to him', async () => {
      offer({ is_salepoint_autodetecting: true, is_booking_enabled: true });
      salePoint().setDeliverySalePointId('p1');
      // The first step agrees to collect, the second picks 'p2', where the product is sold, so no
      // further question follows.
      customer = [() => true, () => salePoint().setOrderSalePoint({ id: 'p2', name: 'Кафе на Покровке' })];
      await orderService.prepareCartData(soldAt('p2'));
      expect(opened).toEqual(['question', 'sale points']);
      // setTakeAwayType goes through take away and then preorder, and the last one stays: 30.
      // Booking is switched on as well but isn't among the types it goes through.
      expect([orderType().type?.code, written.type]).toEqual([30, 'preorder']);
      expect(orderService.isExcludedInTakeAway(soldAt('p2'))).toBe(false);
    });

    it.each([
      ['collects', OrderType.TYPE_TAKE_AWAY, 'p1'],
      ['has an outside courier bring', OrderType.TYPE_DELIVERY, null],
    ])('leaves nobody without a word who %s what is not there', async (_, code, deliverySalePointId) => {
      TestBed.inject(YandexDeliveryFlagService).$isYaDeliveryEnabled.set(true);
      salePoint().setDeliverySalePointId(deliverySalePointId);
      salePoint().setOrderSalePoint({ id: 'p1', name: '' });
      choose(code)();
      await orderService.prepareCartData(soldAt('p2', 0));
      // Only the first window is compared, since the number differs: a refused delivery question
      // is followed by a second one, while collecting leads to one.
      expect(opened[0]).toBe('question');
    });

    it('asks for another address when the customer wants one', async () => {
      // With nothing to collect, the service goes straight to the question about another way.
      // After a yes it clears type and place and starts over: delivery, the only type, is taken
      // silently, and the missing address opens the sheet.
      offer({ is_salepoint_autodetecting: true, is_take_away_enabled: false, is_preorder_enabled: false });
      salePoint().setDeliverySalePointId('p1');
      customer = [() => true];
      await orderService.prepareCartData(soldAt('p2'));
      expect(opened).toEqual(['question', 'order parameters']);
      expect(written).toMatchObject({ address_id: null });
      expect(orderService.isInvalidOrderParams()).toBe(true);
    });
  });

  it('names the sale point or the time that catalogue requests need', () => {
    const orderDateTimeStateService = TestBed.inject(OrderDateTimeStateService);
    orderType().setType(new OrderType(OrderType.TYPE_TAKE_AWAY));
    salePoint().setOrderSalePoint({ id: 'p1', name: '' });
    expect(orderService.getOrderParams()).toEqual({ physical_sale_point_id: 'p1' });
    orderType().setType(new OrderType(OrderType.TYPE_DELIVERY));
    // 'p1' is still stored as the place to collect from, but delivery looks only at
    // deliverySalePointId, which is empty here.
    expect(orderService.getOrderParams()).toEqual({ physical_sale_point_id: null });

    orderDateTimeStateService.setDate(new Date(2024, 2, 5, 9, 7));
    // A date that isn't marked as changed counts as no wish, so null is sent.
    expect(orderService.getOrderParams(false)).toEqual({ order_time: null });
    orderDateTimeStateService.setDateHasChanged(true);
    // Month index 2 becomes 3 and only the minutes are padded: 9:07, not 09:07.
    expect(orderService.getOrderParams(false)).toEqual({ order_time: '2024-3-5 9:07' });
    offer({ delivery_type: 'interval' });
    expect(orderService.getOrderParams(false)).toEqual({});
  });

  it('tells menus where and when the order is for, and nothing when only time passes', () => {
    const orderDateTimeStateService = TestBed.inject(OrderDateTimeStateService);
    // A Set tells objects apart by identity. $occasion hands out its previous object while
    // isSameOccasion holds, so the size grows only when the occasion has really changed.
    const occasions = new Set([orderService.$occasion()]);
    const note = (count: number) => expect(occasions.add(orderService.$occasion()).size).toBe(count);
    // Without a place the time stays null, so neither this nor the type alone makes a new
    // occasion.
    orderDateTimeStateService.setDateHasChanged(true);
    orderType().setType(new OrderType(OrderType.TYPE_TAKE_AWAY));
    note(1);
    salePoint().setOrderSalePoint({ id: 'p1', name: '' });
    note(2);
    orderDateTimeStateService.setDate(new Date(2024, 2, 5, 9, 10));
    note(3);
    // While the nearest time is meant, the minutes are cut off: 9:10 and 9:40 both become
    // '2024-3-5 9'.
    orderDateTimeStateService.setDate(new Date(2024, 2, 5, 9, 40));
    TestBed.inject(OrderCartStateService).setCart({ count: 1, sum: 100, products: {} });
    note(3);
    // For a time the customer picked, the minutes count, so '2024-3-5 9:40' is a new occasion.
    orderDateTimeStateService.setIsNearestTime(false);
    note(4);
    void TestBed.inject(CartStore).setBrandId('b1');
    note(5);
  });

  it('starts a new order for the brand of a tapped banner', async () => {
    const cartStateService = TestBed.inject(CartStateService);
    void TestBed.inject(CartStore).setBrandId('b1');
    salePoint().setDeliveryAddressId('a1');
    cartStateService.setShowCaseIdFromBtn('s2');
    cartStateService.setActionFromBtn('shop');

    expect(await orderService.prepareCart()).toBe(true);
    expect([salePoint().brandId, salePoint().deliveryAddressId]).toEqual(['b2', null]);
    // Elements are evaluated from left to right: getProdctShowCaseId tells the backend's copy the
    // showcase, so written has to be read after it.
    expect([
      cartStateService.showCaseIdFromBtn,
      orderService.getProdctShowCaseId(),
      written.showcase_id,
    ]).toEqual(['', 's2', 's2']);
  });

  it.each([
    ['', false, 1, null],
    ['continue', true, 1, 'b1'],
    ['new', true, 0, 'b2'],
  ])(
    'asks before a filled cart makes way for another brand: "%s"',
    async (answer, goesOn, count, brandId) => {
      const orderCartStateService = TestBed.inject(OrderCartStateService);
      const cartStore = TestBed.inject(CartStore);
      void cartStore.setBrandId('b1');
      orderCartStateService.setCart({ count: 1, sum: 100, products: {} });
      // Has to run while 'b1' is still the brand: these params let the service know whose cart it
      // is after the brand has been reset.
      orderCartStateService.setParams(cartStore.cartParams);
      // The list of brands has been opened again.
      void cartStore.setBrandId(null, true);
      customer = [() => answer];
      // Cancelling leaves everything as it was, 'continue' goes back to the cart's own 'b1'
      // although 'b2' was tapped, and 'new' empties the cart and takes 'b2'.
      expect([
        await orderService.chooseBrand('b2'),
        orderCartStateService.count,
        salePoint().brandId,
      ]).toEqual([goesOn, count, brandId]);

      opened = [];
      void cartStore.setBrandId(null, true);
      // After 'new' no filled cart is left. In the other cases choosing the cart's own brand must
      // pass without a question.
      if (!count) return;
      expect([
        await orderService.chooseBrand('b1'),
        orderCartStateService.count,
        salePoint().brandId,
      ]).toEqual([true, 1, 'b1']);
      expect(opened).toEqual([]);
    },
  );

  it('sends the customer to the brands first where he has to choose one', async () => {
    offer({ is_brands_enabled: true });
    // No brand is chosen and no banner tapped, so the list opens and the catalogue stays shut; a
    // single brand is taken without the list.
    expect(await orderService.prepareCart()).toBe(false);
    expect(opened).toEqual(['brands']);
    offer({ is_brands_enabled: true, brands: [{ id: 'b1' }] });
    expect(await orderService.prepareCart()).toBe(true);
    expect(salePoint().brandId).toBe('b1');
  });
});
