/*
 * Drives the real ShopCartStateService, and the cart, order and settings states around it, against
 * a backend that answers only when a test tells it to. Each call of the API is put into requests,
 * where the test finds its body and decides when and how it ends. That makes it possible to change
 * the cart, log out or ask again while a price is on its way. Results are read from
 * CartStateService (loading, calcedCart) and from the counts in OrderCartStateService.
 */
import { TestBed } from '@angular/core/testing';
import { ApiService } from '../../core/api/api.service';
import type { CalcCartItem, CalcCartRequest, CalcCartResponse } from '../../core/api/records/cart';
import { AuthService } from '../../core/auth/auth.service';
import { ProductType } from '../../core/codes/app-codes';
import { MetricaService } from '../../core/metrica/metrica.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { CartStore } from '../cart-store/cart-store';
import { CartStateService } from '../cart/cart-state.service';
import { OrderCartStateService } from '../order-cart/order-cart-state.service';
import { OrderDateTimeStateService } from '../order-date-time/order-date-time-state.service';
import { OrderService } from '../order/order.service';
import { ServerStateService } from '../server-state/server-state.service';
import { ShopSettingsStateService } from '../shop-settings/shop-settings-state.service';
import { ShopCartStateService } from './shop-cart-state.service';

const tea = { id: 'tea', name: 'Чай', price: 100 };
const soup = { id: 'soup', name: 'Суп', price: 300 };

/**
 * One call that the service has made. Both ways to end it return a promise to wait for, so that
 * the service has dealt with the outcome before the test looks.
 */
interface Request {
  body: CalcCartRequest;
  answer: (answer: CalcCartResponse) => Promise<void>;
  fail: () => Promise<void>;
}

describe('ShopCartStateService', () => {
  let shopCartStateService: ShopCartStateService;
  let cartStateService: CartStateService;
  const requests: Request[] = [];
  const auth = { isLogged: true };
  const alert = vi.fn<(header: string, message: string) => Promise<boolean>>();
  // The service waits for settled before it asks for a price; a test can hold that back or let it
  // fail.
  const serverState = { settled: vi.fn(), set: vi.fn(async () => ({})), ensure: vi.fn() };
  // A timer fires only after the promise callbacks already waiting have run, so one turn lets a
  // chain of awaits go on until it needs something from outside.
  const turn = () => new Promise((resolve) => setTimeout(resolve));
  const ask = (body: CalcCartRequest) =>
    new Promise((resolve, reject) => {
      // Nothing is answered here: the promise stays open until the test calls answer or fail.
      requests.push({
        body,
        answer: (answer) => (resolve(answer), turn() as Promise<void>),
        // eslint-disable-next-line @typescript-eslint/prefer-promise-reject-errors -- as the backend's refusals come
        fail: () => (reject({ success: false }), turn() as Promise<void>),
      });
    });
  const counts = () =>
    Object.fromEntries(
      Object.entries(TestBed.inject(OrderCartStateService).products).map(([key, { count }]) => [key, count]),
    );
  const priced = (product: object, count: number, more = {}) =>
    ({ product, count, active: true, ...more }) as CalcCartItem;

  beforeEach(() => {
    // Runs the callback at once, so that no test has to wait for a frame.
    vi.stubGlobal('requestAnimationFrame', (draw: () => void) => draw());
    requests.length = 0;
    // The providers hand out this very object, and two tests log the customer out by changing it.
    auth.isLogged = true;
    // By default a message counts as read immediately; otherwise a price that changes the cart
    // would stay in loading.
    alert.mockReset().mockResolvedValue(true);
    serverState.settled.mockReset().mockResolvedValue(undefined);
    TestBed.configureTestingModule({
      providers: [
        { provide: AlertService, useValue: { alert } },
        { provide: ApiService, useValue: { shopCalcCart: ask, shopOrderConfirmation: ask } },
        { provide: AuthService, useValue: auth },
        { provide: MetricaService, useValue: { addCartItem: vi.fn(), removeCartItem: vi.fn() } },
        { provide: NavigationService, useValue: {} },
        { provide: ServerStateService, useValue: serverState },
      ],
    });
    shopCartStateService = TestBed.inject(ShopCartStateService);
    cartStateService = TestBed.inject(CartStateService);
  });

  afterEach(() => vi.unstubAllGlobals());

  // Starts a calculation without waiting for its end, which would never come before the answer,
  // and returns the newest request. Where the service has sent nothing, that is an older one or
  // undefined.
  const price = async (isCartView = false, onPriced?: () => void) => {
    void shopCartStateService.remoteCalcCart(isCartView, onPriced);
    await turn();
    return requests[requests.length - 1];
  };

  it('takes over the answer to the last request only, also for those who asked before', async () => {
    const onEntry = vi.fn();
    shopCartStateService.handleAddItem({ product: tea });
    const first = await price(true, onEntry);
    shopCartStateService.handleAddItem({ product: tea });
    const second = await price(true);

    await first.answer({ paymentAmount: 100, items: [priced(tea, 1)] });
    // The first answer is out of date, since a second tea was added and priced after it. It
    // changes nothing, and loading goes on for the second one.
    expect([cartStateService.loading, cartStateService.calcedCart, counts()]).toEqual([true, {}, { tea: 2 }]);
    expect(onEntry).not.toHaveBeenCalled();
    await second.answer({ paymentAmount: 190, items: [priced(tea, 2, { amount: 190 })] });
    expect([cartStateService.loading, cartStateService.calcedCart.paymentAmount, counts()]).toEqual([
      false,
      190,
      { tea: 2 },
    ]);
    // The callback came with the first call, the second had none. It is kept until a price is
    // taken over, and then called once.
    expect(onEntry).toHaveBeenCalledTimes(1);
  });

  it('sends one request for taps that come faster than the network takes the order', async () => {
    let settle!: () => void;
    // Keeps the order's settings on their way until settle is called, so the three taps all fall
    // into that wait.
    serverState.settled.mockReturnValue(new Promise<void>((resolve) => (settle = resolve)));
    for (let tap = 0; tap < 3; tap++) {
      shopCartStateService.handleAddItem({ product: tea });
      void shopCartStateService.remoteCalcCart();
    }
    settle();
    await turn();
    // The items are read after the wait: a single request with all 3 pieces, not three with 1, 2
    // and 3.
    expect(requests.map(({ body }) => body.items)).toMatchObject([[{ id: 'tea', count: 3 }]]);
  });

  it('never undoes what was changed while a price was on its way', async () => {
    shopCartStateService.handleAddItem({ product: tea });
    const request = await price();
    shopCartStateService.handleAddItem({ product: soup });
    await request.answer({ paymentAmount: 100, items: [priced(tea, 1)] });
    // The answer knows only the tea. Taking it over would throw out the soup that was added after
    // the request.
    expect(counts()).toEqual({ tea: 1, soup: 1 });
    await turn();
    // Nobody in this test has asked again: the second request is the service's own, and its price
    // is the one that counts.
    await requests[1].answer({ paymentAmount: 400, items: [priced(tea, 1), priced(soup, 1)] });
    expect([cartStateService.calcedCart.paymentAmount, cartStateService.loading]).toEqual([400, false]);
  });

  it('says that an order is refused where the backend gives no reason', async () => {
    const refuse = async (more: CalcCartResponse, item = {}) => {
      shopCartStateService.handleAddItem({ product: tea });
      await (await price()).answer({ paymentAmount: 100, items: [priced(tea, 1, item)], ...more });
      return cartStateService.calcedCart.errorMessages;
    };
    // The fallback text appears only where nothing else explains the refusal. An order that is
    // allowed, a message from the backend or a dish marked as inactive each do without it.
    expect(await refuse({})).toEqual([expect.stringContaining('не принимают')]);
    expect(await refuse({ canOrder: true })).toEqual([]);
    expect(await refuse({ errorMessages: ['Кухня закрыта'] })).toEqual(['Кухня закрыта']);
    expect(await refuse({}, { active: false })).toEqual([]);
  });

  it('keeps the lines when no price can be had, and says that there is none', async () => {
    vi.spyOn(console, 'error').mockReturnValue();
    const onEntry = vi.fn();
    shopCartStateService.handleAddItem({ product: tea });
    // An old price must not outlive the failure, or the customer would see 999 for a cart that has
    // no price.
    cartStateService.setCalcedCart({ paymentAmount: 999 });
    await (await price(true, onEntry)).fail();
    expect([cartStateService.loading, cartStateService.calcedCart, counts()]).toEqual([
      false,
      {},
      { tea: 1 },
    ]);

    // Where an outside courier may come, this refusal counts as an answer.
    const refusal = { success: false, error_description: 'По вашему адресу доставка не осуществляется' };
    // This refusal resolves instead of rejecting, so it has to be recognised by its content: the
    // description becomes an error message, and the lines stay although no items came.
    await (await price()).answer(refusal as CalcCartResponse);
    const errorMessages = [refusal.error_description];
    expect([cartStateService.loading, cartStateService.calcedCart, counts()]).toEqual([
      false,
      { errorMessages },
      { tea: 1 },
    ]);
    // A price needs both the amount and the items. With either one missing, the answer is treated
    // like none, and the cart keeps its tea.
    for (const half of [{ paymentAmount: 100 }, { items: [priced(tea, 1)], canOrder: true }]) {
      await (await price()).answer(half);
      expect([cartStateService.loading, cartStateService.calcedCart, counts()]).toEqual([
        false,
        {},
        { tea: 1 },
      ]);
    }

    // The backend still holds another address.
    serverState.settled.mockRejectedValueOnce({ error_description: 'Адрес не найден' });
    await price();
    // Four requests are one failure, one refusal and two halves. When settled rejects, no fifth is
    // sent, because the price would be for the wrong address; loading must end all the same.
    expect([requests.length, cartStateService.loading]).toEqual([4, false]);

    expect(onEntry).not.toHaveBeenCalled();
    await (await price(true, onEntry)).answer({ paymentAmount: 100, items: [priced(tea, 1)] });
    // The failed call had been given the same callback, but its turn is over: the total after this
    // success is one.
    expect(onEntry).toHaveBeenCalledTimes(1);
  });

  it('asks for no price for guests', async () => {
    auth.isLogged = false;
    // Calling the callback would fail the test, as guests get no price to wait for.
    await price(true, () => expect.unreachable());
    expect([requests.length, cartStateService.loading]).toEqual([0, false]);
  });

  it('leaves the cart alone when its price comes after the logout', async () => {
    shopCartStateService.handleAddItem({ product: tea });
    const request = await price();
    // The session ends between request and answer. The soup in that answer must not replace the
    // tea, but loading still has to stop.
    auth.isLogged = false;
    await request.answer({ items: [priced(soup, 1)] });
    expect([cartStateService.loading, counts()]).toEqual([false, { tea: 1 }]);
  });

  it('lists what cannot be ordered until it is out of the cart, and has the catalogue loaded anew once', async () => {
    const { $occasion } = TestBed.inject(OrderService);
    // The value is kept to compare it by identity later: a new one is the sign that the catalogue
    // has to be loaded anew.
    const menu = $occasion();
    const delivery = { id: 'd', name: 'Доставка', type: ProductType.SERVICE };
    const items = [
      priced(tea, 1),
      priced(soup, 2, { active: false, stock_count: 1 }),
      priced(delivery, 1, { active: false }),
    ];
    [tea, soup].forEach((product) => shopCartStateService.handleAddItem({ product }));
    await (await price()).answer({ paymentAmount: 100, items });
    // The count of 2 is the backend's, although one soup was added. The delivery is inactive too,
    // but it is a service and not listed.
    expect(shopCartStateService.$inactiveProducts()).toMatchObject([
      { count: 2, product: { id: 'soup', stock_count: '1' } },
    ]);
    const newMenu = $occasion();
    expect(newMenu).not.toBe(menu);
    // It stays, although the next price says the same again.
    await (await price()).answer({ paymentAmount: 100, items });
    // The soup was already known to be inactive, so it gives no reason for another loading.
    // Without this, each price could start the next one's reload.
    expect($occasion()).toBe(newMenu);
    shopCartStateService.remove({ product: soup, count: 2 });
    expect(shopCartStateService.$inactiveProducts()).toEqual([]);
  });

  it('keeps nothing of an order whose last dish is gone, neither its day nor a delivery of nothing', async () => {
    const orderDateTimeStateService = TestBed.inject(OrderDateTimeStateService);
    // A service such as this goes along with dishes, and must not stay in the cart on its own.
    const bag = { id: 'bag', price: 150, type: ProductType.SERVICE };
    const wishes = () => [
      orderDateTimeStateService.pickedTime,
      orderDateTimeStateService.intervalPeriod,
      cartStateService.promocode,
      counts(),
    ];
    const saturday = { moment: Date.now(), intervalId: 7 };
    const order = () => {
      orderDateTimeStateService.setPickedTime(saturday);
      orderDateTimeStateService.setIntervalPeriod({ id: 7 });
      cartStateService.setPromocode('ЧАЙ');
      [tea, bag].forEach((product) => shopCartStateService.add({ product }));
    };
    order();
    expect(wishes()).toEqual([saturday, { id: 7 }, 'ЧАЙ', { tea: 1, bag: 1 }]);
    shopCartStateService.remove({ product: tea });
    // Removing the tea takes the bag with it, and clears the picked time, the interval and the
    // promo code. A next order would otherwise start with the wishes of this one.
    expect(wishes()).toEqual([null, {}, '', {}]);
    // Also where it has left the menu.
    order();
    await (await price()).answer({ paymentAmount: 0, items: [] });
    expect(wishes()).toEqual([null, {}, '', {}]);
  });

  it('tells what a price has taken from the customer or replaced, and waits until he has read it', async () => {
    // Each modifier's name is its id, so the message can be checked against the ids used here.
    const modifiers = (...ids: string[]) => ({
      single: [],
      groups: [{ id: 'milk', name: 'Молоко', modifiers: ids.map((id) => ({ id, name: id })) }],
    });
    const latte = { id: 'latte', name: 'Латте', price: 290, modifiers: modifiers('Обычное', 'Овсяное') };
    const oat = { groups: { milk: { Овсяное: 1 } } };
    [soup, tea, tea, { ...latte, id: 'raf', name: 'Раф' }].forEach((product) =>
      shopCartStateService.add({ product }),
    );
    shopCartStateService.add({ product: latte, modifiers: oat });
    // The same latte after its oat milk has left the menu; the backend now reports the ordinary
    // one.
    const cow = { ...latte, modifiers: modifiers('Обычное') };
    const told = { modifiers_info: { groups: { Обычное: 1 } } };
    let hasRead!: (value: boolean) => void;
    alert.mockReturnValue(new Promise<boolean>((resolve) => (hasRead = resolve)));
    await (
      await price()
    ).answer({
      paymentAmount: 580,
      items: [tea, cow, { ...cow, id: 'raf' }].map((one) => priced({ ...one, ...told }, 1)),
    });
    // One message for all three changes: the soup is missing, the tea went from 2 to 1, and the
    // latte has another milk. The raf lost the same option, but nobody had chosen it there, so it
    // isn't mentioned.
    expect(alert.mock.calls).toEqual([
      ['Корзина изменилась', 'Больше нет в меню: Суп. Чай: 1 вместо 2. Латте: «Обычное» вместо «Овсяное».'],
    ]);
    // The price has arrived, yet loading lasts until the message is closed, so that nobody goes on
    // with a cart he hasn't seen.
    expect(cartStateService.loading).toBe(true);
    hasRead(true);
    await turn();
    expect(cartStateService.loading).toBe(false);
  });

  it('tells the backend how and when the customer wants to order', async () => {
    const shopSettingsStateService = TestBed.inject(ShopSettingsStateService);
    const answer = { payment_types: {}, interval_settings: { interval_days: {} } };
    const orderDateTimeStateService = TestBed.inject(OrderDateTimeStateService);
    shopSettingsStateService.setSettings({
      ...answer,
      delivery_type: 'time',
      allow_change_write_off_bonus_amount: true,
    });
    orderDateTimeStateService.setDate(new Date(2024, 2, 7, 9, 5));
    orderDateTimeStateService.setDateHasChanged(true);
    cartStateService.setPromocode('TEA');
    shopCartStateService.add({ product: tea });
    const { body } = await price();
    // Months count from 0 in a Date, so 2 is March and is sent as 3. Only the minutes are padded:
    // 9:05, not 09:05.
    expect(body).toMatchObject({ writeOffType: 'fix', promocodeText: 'TEA', order_time: '2024-3-7 9:05' });
    // The moment in UTC, without milliseconds and without the Z. It is worked out from the same
    // local date, so the test holds in any time zone.
    expect(body.delivery_date).toBe(new Date(2024, 2, 7, 9, 5).toISOString().replace('.000Z', ''));

    shopSettingsStateService.setSettings({
      ...answer,
      delivery_type: 'interval',
      hide_mobile_app_delivery_time: true,
    });
    // The picked date is still set. With these settings it is nevertheless sent as null, and
    // order_time is left out of the body entirely.
    expect((await price()).body).toMatchObject({ writeOffType: 'max', delivery_date: null });
    expect(requests[1].body).not.toHaveProperty('order_time');
  });

  it('has the cart priced by its own menu, whatever was looked at meanwhile', async () => {
    TestBed.inject(ShopSettingsStateService).setSettings({
      payment_types: {},
      interval_settings: { interval_days: {} },
      showcases: [{ id: 'rolls-menu', client_organization_brand_id: 'rolls' }],
    });
    void TestBed.inject(CartStore).setBrandId('rolls');
    shopCartStateService.add({ product: tea });
    await price();
    // The brand of the cart leads to its showcase in the settings, rolls to rolls-menu, and the
    // backend is put on that one before it reckons.
    expect(serverState.ensure).toHaveBeenCalledWith({ showcase_id: 'rolls-menu' });
  });
});
