/*
 * Drives CartStore through whole order scenarios on the real state services, with only the backend
 * copy, the API and the clock replaced. A test sets state through the store or an injected
 * service, then reads the store's getters, the states behind them, or `written`, where the
 * replaced backend gathers what was sent. The states are shared by all steps of a test, so later
 * steps build on earlier ones and can't be reordered freely. Several tests first plant a value
 * that must disappear, so that a default can't pass for a result.
 */
import { TestBed } from '@angular/core/testing';
import { ApiService } from '../../core/api/api.service';
import type { CartParams } from '../../core/api/records/cart';
import { ClockService } from '../../core/clock/clock.service';
import { OrderType } from '../../core/codes/order-type';
import { CartStateService } from '../cart/cart-state.service';
import { OrderCartStateService } from '../order-cart/order-cart-state.service';
import { OrderDateTimeStateService } from '../order-date-time/order-date-time-state.service';
import { OrderParamsUserInfoStateService } from '../order-params-user-info/order-params-user-info-state.service';
import { OrderSalePointStateService } from '../order-sale-point/order-sale-point-state.service';
import { OrderTypeStateService } from '../order-type/order-type-state.service';
import { OrderStateService } from '../order/order-state.service';
import type { ServerStateItems } from '../server-state/server-state-items';
import { ServerStateService } from '../server-state/server-state.service';
import { ShopSettingsStateService } from '../shop-settings/shop-settings-state.service';
import { CartStore } from './cart-store';

/**
 * Code 300 has an entry without a name and 200 has no entry at all, although the settings below
 * switch it on. The first test needs both gaps: 300 must get the app's own name, and 200 must stay
 * out.
 */
const names = { payment_types_data: { 100: { name: 'Наличными' }, 300: {} } };
/**
 * The tree's keys are order type codes: 10 is delivery, 20 is take-away. Neither individual
 * payment groups nor sale point autodetecting is set here, so tests that need them spread this
 * object and add the flag.
 */
const settings = {
  payment_types: { 300: true, 200: true, 100: true },
  order_and_payment_types_tree: { 10: names, 20: names },
  interval_settings: { interval_days: {} },
  is_delivery_enabled: true,
  is_take_away_enabled: true,
  delivery_time_from: '10:00:00',
  delivery_time_till: '22:00:00',
  sale_points: [{ id: 'p1', name: 'Кафе на Тверской', order_time: { in_work: {} } }],
};

describe('CartStore', () => {
  let cartStore: CartStore;
  /** The backend's copy, as the writes leave it. */
  let written: ServerStateItems;

  beforeEach(() => {
    written = {};
    // Merges like a partial update: keys that a call doesn't name keep their value. It looks up
    // `written` at the time of the call, so a test may assign a new object to it. The merge is
    // done before the promise is returned, so even writes that the store doesn't await are visible
    // at once.
    const set = vi.fn(async (items: ServerStateItems) => Object.assign(written, items));
    TestBed.configureTestingModule({
      providers: [
        { provide: ServerStateService, useValue: { set } },
        { provide: ApiService, useValue: {} },
        { provide: ClockService, useValue: { now: () => new Date('2024-05-06T12:00:00').getTime() } },
      ],
    });
    // The store reads the settings anew on each access, so a test can call setSettings again later
    // and the same store follows.
    TestBed.inject(ShopSettingsStateService).setSettings(settings);
    cartStore = TestBed.inject(CartStore);
  });

  // A function, because each test has its own injector and none is configured yet while the
  // describe block is being read.
  const salePoint = () => TestBed.inject(OrderSalePointStateService);

  it('tells what an order still lacks', () => {
    const missing = () => [
      cartStore.isAddressEmpty,
      cartStore.addressPointId,
      cartStore.isImportantParamsEmpty,
    ];
    // Without an order type isAddressEmpty is true at once, and the other two answers follow from
    // it.
    expect(missing()).toEqual([true, null, true]);
    expect(cartStore.correctPaymentTypes).toEqual({});

    cartStore.setOrderType(new OrderType(OrderType.TYPE_DELIVERY));
    expect(missing()).toEqual([true, null, true]);
    salePoint().setDeliveryAddressId('a1');
    salePoint().setDeliverySalePointId('p1');
    // The address is complete, but the time isn't settled: delivery needs one, and dateHasChanged
    // is still false. That alone keeps the last value true until the next step.
    expect(missing()).toEqual([false, 'p1', true]);
    TestBed.inject(OrderDateTimeStateService).setDateHasChanged(true);
    expect(missing()).toEqual([false, 'p1', false]);
    // Counts for delivery only, which is why the order in the institution below is complete
    // although this stays false.
    salePoint().setIsSalePointWork(false);
    expect(missing()).toEqual([false, 'p1', true]);

    cartStore.setOrderType(new OrderType(OrderType.TYPE_TAKE_AWAY));
    // The delivery address set above doesn't help: take-away looks for an order sale point, and
    // there is none.
    expect(missing()).toEqual([true, null, true]);
    cartStore.setOrderType(new OrderType(OrderType.TYPE_IN_INSTITUTION));
    // At a table neither an address nor a time is needed. The point is null because no sale point
    // was chosen, not because something is lacking.
    expect(missing()).toEqual([false, null, false]);
    // Cash first, nothing that the shop doesn't list, and our own name where it gives none.
    cartStore.setOrderType(new OrderType(OrderType.TYPE_DELIVERY));
    // Compared as entries because equality of plain objects ignores order. Integer-like keys are
    // walked in ascending order, so 100 comes before 300 however the settings list them.
    expect(Object.entries(cartStore.correctPaymentTypes)).toEqual([
      ['100', 'Наличными'],
      ['300', 'Картой курьеру'],
    ]);
  });

  it('offers the order types that some group of sale points takes, and only one at a table', () => {
    // With individual payment on, the types come from the flags of these groups instead of the
    // shop-wide switches, which stay enabled in the spread settings.
    const offer = (groups: object[]) => {
      TestBed.inject(ShopSettingsStateService).setSettings({
        ...settings,
        is_individual_delivery_payment: true,
        delivery_payment_groups: groups,
      });
      return cartStore.correctOrderTypes.map(({ code, name }) => [code, name]);
    };
    // A group that takes nothing still leaves one entry, so the list isn't empty.
    expect(offer([{}])).toEqual([[10, 'Меню']]);
    const groups = [{ preorder: true }, { takeaway: true, in_institution: true }];
    // The flags of both groups are united: preorder comes from the first, take-away from the
    // second. The second also takes orders in the institution, but that isn't offered before a
    // desk number is known.
    expect(offer(groups)).toEqual([
      [20, 'Самовывоз'],
      [30, 'Предзаказ'],
    ]);
    TestBed.inject(OrderStateService).setDeskNumber('7');
    expect(offer(groups)).toEqual([[50, 'В заведении']]);
  });

  it('offers the ways to pay of the sale point’s group that takes such orders', () => {
    // Gives both order types the same ways to pay, so the right answer depends on picking the
    // group by its type flag. Both groups below name p1, and a search by sale point alone would
    // find the cash group for delivery too.
    const group = (types: object, sale_point_ids: string[], ways: object) => ({
      ...types,
      sale_point_ids,
      condition: { delivery: ways, takeaway: ways },
    });
    TestBed.inject(ShopSettingsStateService).setSettings({
      ...settings,
      // Without the shop's names the app's own serve.
      order_and_payment_types_tree: undefined,
      is_individual_delivery_payment: true,
      delivery_payment_groups: [
        group({ takeaway: true }, ['p1'], { cash: true }),
        group({ delivery: true }, ['p1'], { card_online: true }),
      ],
    });
    const offered = (type: number) => {
      cartStore.setOrderType(new OrderType(type));
      return cartStore.correctPaymentTypes;
    };
    salePoint().setOrderSalePoint({ id: 'p1', name: '' });
    expect(offered(OrderType.TYPE_TAKE_AWAY)).toEqual({ 100: 'Наличными' });
    // The order sale point is still set, but delivery counts as without address until it has a
    // delivery address, and then nothing is offered.
    expect(offered(OrderType.TYPE_DELIVERY)).toEqual({});
    salePoint().setDeliveryAddressId('home');
    // Who delivers may be unknown while the address is already there. The delivery group must be
    // found with null as well, and the order sale point p1 isn't used in its place.
    for (const known of [null, 'p1']) {
      salePoint().setDeliverySalePointId(known);
      expect(offered(OrderType.TYPE_DELIVERY)).toEqual({ 200: 'Картой онлайн' });
    }
  });

  it('lets nobody at a table wait for the hour of an earlier order, or for the next one of the shop', async () => {
    const orderDateTimeStateService = TestBed.inject(OrderDateTimeStateService);
    const picked = { is_nearest_delivery_time: false, delivery_date: '2024-05-08T15:00:00' };
    // The backend still holds the earlier order's hour. As writes only merge, the store has to
    // send an explicit null to be rid of it.
    written = { ...picked };
    orderDateTimeStateService.setIsNearestTime(false);
    orderDateTimeStateService.setDate(new Date(`${picked.delivery_date}Z`));
    cartStore.setOrderType(new OrderType(OrderType.TYPE_IN_INSTITUTION));
    // For a table findOrderTime returns null before the time service is asked, so the update must
    // not bring back a time that setOrderType has just dropped.
    await cartStore.updateOrderTime();
    expect(orderDateTimeStateService).toMatchObject({
      date: null,
      dateHasChanged: false,
      isNearestTime: true,
    });
    expect(written).toMatchObject({ delivery_date: null, is_nearest_delivery_time: true });
  });

  it('orders for now where nobody has told the hours, whenever the café before would have opened', async () => {
    const orderDateTimeStateService = TestBed.inject(OrderDateTimeStateService);
    cartStore.setOrderType(new OrderType(OrderType.TYPE_TAKE_AWAY));
    salePoint().setOrderSalePoint({
      id: 'p1',
      name: 'Закрыто до среды',
      order_time: { in_work: { wed: 1 } },
    });
    await cartStore.updateOrderTime();
    // Now is Monday 6 May and the café opens on Wednesdays only, so a date is found. It has to
    // exist first, or the null expected below would prove nothing.
    expect(written.delivery_date).toContain('2024-05-0');
    salePoint().setOrderSalePoint({ id: 'p2', name: 'Кафе без часов', order_time: null });
    await cartStore.updateOrderTime();
    // Without hours and with the nearest time wanted, settleOrderTime forgets the date found for
    // p1.
    expect(orderDateTimeStateService).toMatchObject({ date: null, isNearestTime: true });
    expect(written.delivery_date).toBeNull();
    // No date is set, yet the order is complete, since a chosen place without hours counts as
    // settled.
    expect(cartStore.isImportantParamsEmpty).toBe(false);
  });

  it('wants the picked time as long as the customer has agreed to no other, and tells when it is not to be had', async () => {
    const orderDateTimeStateService = TestBed.inject(OrderDateTimeStateService);
    // Moves the order to a café that works on Mondays from 10 until the given hour, then settles
    // the time again.
    const open = (id: string, hour: string) => {
      const hours = { in_work: { mon: 1 }, time_start_hours: { mon: '10' }, time_end_hours: { mon: hour } };
      salePoint().setOrderSalePoint({ id, name: '', order_time: hours });
      return cartStore.updateOrderTime();
    };
    const evening = new Date('2024-05-06T20:00:00');
    cartStore.setOrderType(new OrderType(OrderType.TYPE_TAKE_AWAY));
    await open('p1', '22');
    cartStore.settleOrderTime({ date: evening, time: evening, isNearestTime: false, intervalPeriod: null });
    orderDateTimeStateService.agreeToTime();
    expect([orderDateTimeStateService.date, cartStore.isTimeReplaced]).toEqual([evening, false]);

    await open('p2', '18');
    // 20:00 lies after the closing hour of 18, so an earlier time is taken while the picked one is
    // remembered. The two differ by the minute, which makes isTimeReplaced true.
    expect([orderDateTimeStateService.date! < evening, cartStore.isTimeReplaced]).toEqual([true, true]);
    // Back where 20:00 is possible, the wish returns by itself. It would be lost if the
    // replacement had overwritten it.
    await open('p1', '22');
    expect([orderDateTimeStateService.date, cartStore.isTimeReplaced]).toEqual([evening, false]);

    // Kept with the cart, it is wanted in the next run as well.
    await open('p2', '18');
    const kept = JSON.parse(JSON.stringify(cartStore.cartParams)) as CartParams;
    orderDateTimeStateService.clearState();
    // The cart must be set before the parameters are loaded, because its count decides whether the
    // picked time is taken over. The count of 0 comes second to show that loading also removes a
    // picked time that is already there.
    for (const count of [1, 0]) {
      TestBed.inject(OrderCartStateService).setCart({ count, sum: 0, products: {} });
      cartStore.loadCustomerParams(kept);
      await cartStore.updateOrderTime();
      expect(cartStore.isTimeReplaced).toBe(count > 0);
    }
  });

  it('keeps the brand of a cart in use unless it is removed by force', async () => {
    await cartStore.setBrandId('b1');
    TestBed.inject(OrderCartStateService).setCart({ count: 1, sum: 300, products: {} });
    // The sum of 300 makes this call end early, without touching the state or the backend. Forced,
    // the same call goes through.
    await cartStore.setBrandId(null);
    expect([salePoint().brandId, written.brand_id]).toEqual(['b1', 'b1']);
    await cartStore.setBrandId(null, true);
    expect([salePoint().brandId, written.brand_id]).toEqual([null, null]);
  });

  describe('after a restart', () => {
    // Plays a restart: the device remembers a take-away order by Анна, while the given server
    // state may say otherwise. The round trip through JSON leaves plain data, as storage would.
    // Type and name are cleared before loading, since a type still chosen would win over the
    // stored one.
    const restore = (serverState: ServerStateItems) => {
      cartStore.setOrderType(new OrderType(OrderType.TYPE_TAKE_AWAY, 'Самовывоз'));
      TestBed.inject(OrderParamsUserInfoStateService).setName('Анна');
      const params = JSON.parse(JSON.stringify(cartStore.cartParams)) as typeof cartStore.cartParams;
      TestBed.inject(OrderTypeStateService).clearType();
      TestBed.inject(OrderParamsUserInfoStateService).setName('');
      cartStore.loadCustomerParams(params);
      cartStore.loadCartParams(params, serverState);
    };

    it('brings back an order with its type, place and customer', () => {
      // The snapshot holds no sale point, so p1 is found by its id among the shop's own.
      restore({
        type: 'takeaway',
        takeaway_physical_sale_point_id: 'p1',
        address_id: 'a1',
        city_id: '1',
      });
      expect(TestBed.inject(OrderTypeStateService).type?.needSalePoint).toBe(true);
      expect(cartStore.cartParams).toMatchObject({
        orderSalePoint: { id: 'p1' },
        deliveryAddressId: 'a1',
        cityId: '1',
        name: 'Анна',
      });
    });

    // Null is a choice too. The cart needs a dish, because cartParams reports the card as changed
    // only with a count above 0; otherwise 'last' could replace the choice.
    it.each(['card', null])('pays with the card that was chosen, also with another one: %s', (cardId) => {
      TestBed.inject(OrderCartStateService).setCart({ count: 1, sum: 300, products: {} });
      cartStore.setAcquiringCardId(cardId);
      const params = { ...cartStore.cartParams };
      const cartStateService = TestBed.inject(CartStateService);
      cartStateService.setAcquiringCardId('last');
      cartStateService.setAcquiringCardChanged(false);
      cartStore.loadCustomerParams(params);
      expect(cartStateService).toMatchObject({ acquiringCardId: cardId, acquiringCardChanged: true });
    });

    it('leaves out what the backend does not know or knows otherwise', () => {
      // The device says take-away and the backend delivery, so no type matches both. No sale point
      // has the id 'closed', so the place becomes null.
      restore({ type: 'delivery', takeaway_physical_sale_point_id: 'closed' });
      expect(TestBed.inject(OrderTypeStateService).type).toBeNull();
      expect(salePoint().orderSalePoint).toBeNull();
      expect(TestBed.inject(OrderDateTimeStateService).isNearestTime).toBe(true);
    });

    it('asks for the address again where each has its own sale point', () => {
      // With autodetecting, loadCartParams skips the stored address altogether, even though the
      // backend names one.
      TestBed.inject(ShopSettingsStateService).setSettings({ ...settings, is_salepoint_autodetecting: true });
      restore({ type: 'delivery', address_id: 'a2' });
      expect(salePoint().deliveryAddressId).toBeFalsy();
    });

    it('fills in what an earlier version did not store', () => {
      // Missing fields are taken from the current cartParams, which lie beneath the stored ones.
      cartStore.loadCustomerParams({ name: 'Анна' } as CartParams);
      expect(cartStore.cartParams).toMatchObject({ name: 'Анна', phone: '', persons: 1, writeOffBonus: 0 });
    });

    // The interval is stored with the id '2' as text but found as the number 2, so ids have to be
    // compared as strings.
    it.each<[string, object, object]>([
      ['time', {}, {}],
      ['interval', { intervalId: '2' }, { intervalPeriod: { id: 2 } }],
    ])('keeps the %s that the customer picked', async (delivery_type, picked, expected) => {
      const date = new Date('2024-05-08T18:00:00');
      const period = { start_period: '2024-01-01T12:00', end_period: '2024-01-01T14:00', is_active: true };
      const later = { ...period, start_period: '2024-01-01T18:00', end_period: '2024-01-01T20:00' };
      TestBed.inject(ShopSettingsStateService).setSettings({
        ...settings,
        delivery_type,
        interval_periods: JSON.stringify([
          { ...period, id: 1 },
          { ...later, id: 2 },
        ]),
      });
      cartStore.setOrderType(new OrderType(OrderType.TYPE_DELIVERY));
      // Without a dish loadCustomerParams would drop the picked time, and the update would look
      // for the nearest one.
      TestBed.inject(OrderCartStateService).setCart({ count: 1, sum: 300, products: {} });
      cartStore.loadCustomerParams({
        ...cartStore.cartParams,
        pickedTime: { moment: date.getTime(), ...picked },
      });
      await cartStore.updateOrderTime();
      expect(TestBed.inject(OrderDateTimeStateService)).toMatchObject({ date, ...expected });
    });

    it('leaves an order type alone that is chosen already', () => {
      const inCafe = new OrderType(OrderType.TYPE_TAKE_AWAY, 'Заказ в кафе');
      cartStore.setOrderType(inCafe);
      cartStore.loadCartParams(cartStore.cartParams, { type: 'takeaway' });
      // Checks for the same object: a type of the same code from the shop's list would not do.
      expect(cartStore.cartParams.orderType).toBe(inCafe);
    });
  });

  it('starts a new order with the customer, his city and his way to pay', async () => {
    const orderParamsUserInfoStateService = TestBed.inject(OrderParamsUserInfoStateService);
    const cartStateService = TestBed.inject(CartStateService);
    const fill = async () => {
      cartStore.setOrderType(new OrderType(OrderType.TYPE_DELIVERY));
      salePoint().setDeliveryAddressId('a1');
      await cartStore.setCityId('1');
      await cartStore.setBrandId('b1');
      orderParamsUserInfoStateService.setName('Анна');
      orderParamsUserInfoStateService.setPersons(3);
      cartStateService.setPaymentType('200');
      cartStore.setAcquiringCardId('c1');
      cartStateService.setPromocode('ЛЕТО');
      cartStateService.setNewCardPaymentIsBind(false);
      TestBed.inject(OrderCartStateService).setCart({ count: 1, sum: 300, products: {} });
    };

    await fill();
    // The brand goes although the cart still has a sum at that moment, because clear forces it.
    // Persons fall from 3 to 1, while type and address stay.
    await cartStore.clear(true);
    expect(cartStore.cartParams).toMatchObject({
      orderType: { code: 10 },
      deliveryAddressId: 'a1',
      brandId: null,
      cityId: '1',
      name: 'Анна',
      persons: 1,
      paymentType: '200',
      promocode: '',
    });
    expect(cartStateService.newCardPayment.isBind).toBe(true);
    // Else the second order would charge the first one's card, which nobody has chosen for it.
    expect([cartStateService.acquiringCardId, cartStateService.acquiringCardChanged]).toEqual([null, true]);
    expect(TestBed.inject(OrderCartStateService).cart).toEqual({ count: 0, sum: 0, products: {} });

    // Filled again, since the first clear has already emptied the cart and removed the brand.
    await fill();
    await cartStore.clear();
    expect(cartStore.cartParams).toMatchObject({ orderType: null, deliveryAddressId: null, cityId: '1' });
    // The city survives in the backend's copy because clear never names it in its writes.
    expect(written).toMatchObject({ type: null, address_id: null, brand_id: null, city_id: '1' });
  });
});
