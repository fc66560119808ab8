/*
 * Tests how a chosen address or sale point reaches the order state, the server state and the
 * stored places. The backend, the alerts, the marketing events and the storage are mocked, while
 * the state services are taken as they are from TestBed. A test sets up the shop with offer(),
 * lets the backend answer through servedBy() or answers(), makes a choice and then compares the
 * states. Several tests hold answers back to check that the last choice wins.
 */
import { TestBed } from '@angular/core/testing';
import { ApiService } from '../../core/api/api.service';
import type { DeliveryAddress, SalePoint } from '../../core/api/records/sale-point';
import { AppStateService } from '../../core/app-state/app-state.service';
import { ClockService } from '../../core/clock/clock.service';
import { OrderType } from '../../core/codes/order-type';
import { AlertService } from '../../core/overlay/alert.service';
import { SettingsService } from '../../core/storage/settings.service';
import { MarketingEventsService } from '../../core/marketing/marketing-events.service';
import { OrderDateTimeStateService } from '../../state/order-date-time/order-date-time-state.service';
import { OrderSalePointStateService } from '../../state/order-sale-point/order-sale-point-state.service';
import { OrderTypeStateService } from '../../state/order-type/order-type-state.service';
import type { ServerStateItems } from '../../state/server-state/server-state-items';
import { ServerStateService } from '../../state/server-state/server-state.service';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';
import { ChooseAddressService } from './choose-address.service';
import { DeliveryAddressService } from './delivery-address.service';

/**
 * The spaces around the city are deliberate: the test of the one-line address expects them to be
 * gone.
 */
const home: DeliveryAddress = { id: 'home', city: ' Москва ', street: 'Арбат', house: '1' };
const work: DeliveryAddress = { ...home, id: 'work', bld: '2', str: '3', apartment: '4' };
/**
 * The hours are JSON text here, and the test of remembered places expects them as an object.
 */
const cafe: SalePoint = { id: 'cafe', name: 'Кафе', order_time: '{"in_work":{"mon":1}}' };
/**
 * Lists takeaway alone, so a preorder is refused where each place is paid in its own ways.
 */
const bar: SalePoint = { id: 'bar', name: 'Бар', order_types_payment: { takeaway: true } };
/**
 * Mixes a single text with a list of texts and has no minutes, which lets a later test check that
 * all of them end up in one shape.
 */
const hours = { in_work: { mon: 1 }, time_start_hours: { mon: '09' }, time_end_hours: { mon: ['12', '18'] } };
const noDelivery = 'Не удалось подтвердить доставку по этому адресу. Выберите другой или попробуйте позже';
const noAnswer = { url: '/get-nearest-sale-point', error_description: 'Проверьте связь' };

describe('ChooseAddressService', () => {
  let chooseAddressService: ChooseAddressService;
  let orderSalePointStateService: OrderSalePointStateService;
  let stored: Map<string, unknown>;
  let written: ServerStateItems[];
  const goal = vi.fn();
  // Stands for both kinds of message. For alert() the first argument is dropped and only the text
  // recorded. The answer true just closes the message, while 'repeat' asks for another try.
  const tell = vi.fn<(reason: unknown) => Promise<true | 'repeat'>>();
  const getNearestSalePoint = vi.fn<(body: { delivery_time?: string }) => Promise<unknown>>();
  const salePointOrderTime = vi.fn();

  beforeEach(() => {
    stored = new Map();
    written = [];
    tell.mockReset().mockResolvedValue(true);
    goal.mockReset();
    getNearestSalePoint.mockReset();
    salePointOrderTime.mockReset().mockResolvedValue({ success: true, order_time: hours });
    // The map keeps what the service writes, which is JSON text, but a test may also put plain
    // objects there, since the service reads both.
    const settings = { get: (name: string) => stored.get(name), set: stored.set.bind(stored) };
    TestBed.configureTestingModule({
      providers: [
        { provide: ApiService, useValue: { getNearestSalePoint, salePointOrderTime } },
        { provide: AlertService, useValue: { alert: (_: string, text: string) => tell(text), error: tell } },
        { provide: AppStateService, useValue: { getOrganizationId: () => 'org' } },
        { provide: MarketingEventsService, useValue: { getEvents: () => ({ goal }) } },
        { provide: ServerStateService, useValue: { set: async (items: object) => written.push(items) } },
        { provide: SettingsService, useValue: settings },
      ],
    });
    chooseAddressService = TestBed.inject(ChooseAddressService);
    orderSalePointStateService = TestBed.inject(OrderSalePointStateService);
    TestBed.inject(OrderTypeStateService).setType(new OrderType(OrderType.TYPE_DELIVERY));
    // The helper is a const declared further down. That works because this callback runs only
    // after the whole describe body has been executed.
    offer({});
  });

  // Autodetecting is on by default, so choosing an address asks for the nearest sale point.
  // Without it the service would take any address unasked.
  const offer = (changes: object) =>
    TestBed.inject(ShopSettingsStateService).setSettings({
      payment_types: {},
      interval_settings: { interval_days: {} },
      is_salepoint_autodetecting: true,
      ...changes,
    });
  const servedBy = (id: string, more = {}) => ({ success: true, result: { id, ...more } });
  // Holds answers back. Each call of wait() adds its resolver to open, so open[0] answers the
  // first request and open[1] the second, in whatever order the test likes.
  const answers = () => {
    const open: ((answer: unknown) => void)[] = [];
    return { open, wait: () => new Promise((answer) => open.push(answer)) };
  };

  it('orders for the last of two tapped addresses, whichever answer comes first', async () => {
    const { open, wait } = answers();
    getNearestSalePoint.mockImplementation(wait);
    const first = chooseAddressService.setDeliveryAddress(home);
    const second = chooseAddressService.setDeliveryAddress(work);
    // The later request is answered first. Both must have been sent synchronously by now, or
    // open[1] would not exist yet.
    open[1](servedBy('near work'));
    expect(await second).toBe(true);
    open[0](servedBy('near home'));
    expect(await first).toBe(false);

    expect([
      orderSalePointStateService.deliveryAddressId,
      orderSalePointStateService.deliverySalePointId,
    ]).toEqual(['work', 'near work']);
    // A single write and a single goal show that the overtaken choice never got as far as
    // takeAddress().
    expect(written).toEqual([{ address_id: 'work' }]);
    expect(goal).toHaveBeenCalledTimes(1);
    expect(chooseAddressService.getStoragePoint('lastDeliveryAddresses')).toEqual(work);
  });

  it('lets whoever made an overtaken choice hear no sooner than the last one counts', async () => {
    const { open, wait } = answers();
    salePointOrderTime.mockImplementation(wait);
    let heard = '';
    // Records which place counts at the moment when the first caller hears back. If that promise
    // resolved too early, there would be no sale point to read the id from.
    const first = chooseAddressService
      .setSalePoint(cafe)
      .then(() => (heard = orderSalePointStateService.orderSalePoint!.id));
    const second = chooseAddressService.setSalePoint(bar);
    // This answers for the overtaken cafe. applySalePoint() sees that and returns before it
    // touches the state, so the order still has no sale point below.
    open[0]({ order_time: hours });
    await Promise.resolve();
    expect(orderSalePointStateService.orderSalePoint).toBeNull();
    open[1]({ order_time: hours });
    await Promise.all([first, second]);
    expect(heard).toBe('bar');
    expect(written).toEqual([{ takeaway_physical_sale_point_id: 'bar' }]);
  });

  it.each([
    [{ success: false, error_description: 'Не возим' }, noDelivery],
    [noAnswer, noAnswer],
  ])(
    'takes an address that nobody confirms as one that nobody serves, and says why',
    async (failure, reason) => {
      // A sale point left from an earlier address makes the null below meaningful: it has to be
      // cleared and not just never set.
      orderSalePointStateService.setDeliverySalePointId('near the last address');
      getNearestSalePoint.mockRejectedValue(failure);
      // The choice still resolves with true. The order goes to the new address, only without a
      // sale point and marked as not served.
      expect(await chooseAddressService.setDeliveryAddress(home)).toBe(true);
      expect(tell.mock.calls.map(([told]) => told)).toEqual([reason]);
      expect([
        orderSalePointStateService.deliveryAddressId,
        orderSalePointStateService.deliverySalePointId,
        orderSalePointStateService.isSalePointWork,
      ]).toEqual(['home', null, false]);

      // A later confirmed answer for the same address has to lift that mark again.
      getNearestSalePoint.mockResolvedValue(servedBy('near home'));
      await chooseAddressService.setDeliveryAddress(home);
      expect([
        orderSalePointStateService.deliverySalePointId,
        orderSalePointStateService.isSalePointWork,
      ]).toEqual(['near home', true]);
    },
  );

  it('asks once more who delivers when nobody has answered, if the customer wants that', async () => {
    // The first request fails and the second succeeds. The message in between is answered with
    // 'repeat', which is what triggers the second request.
    getNearestSalePoint.mockRejectedValueOnce(noAnswer).mockResolvedValue(servedBy('near home'));
    tell.mockResolvedValueOnce('repeat');
    expect(await chooseAddressService.setDeliveryAddress(home)).toBe(true);
    expect([
      orderSalePointStateService.deliverySalePointId,
      orderSalePointStateService.isSalePointWork,
    ]).toEqual(['near home', true]);
  });

  it('leaves the order where it went when the found sale point does not deliver', async () => {
    // Only 'near work' belongs to a group that delivers. The answer 'near home' is therefore
    // refused, although the backend has found it.
    offer({
      is_individual_delivery_payment: true,
      delivery_payment_groups: [{ delivery: true, sale_point_ids: ['near work'] }],
    });
    getNearestSalePoint.mockResolvedValueOnce(servedBy('near work'));
    await chooseAddressService.setDeliveryAddress(work);
    getNearestSalePoint.mockResolvedValueOnce(servedBy('near home'));
    // False means that the former place still counts, so both the address and its sale point stay
    // as they were.
    expect(await chooseAddressService.setDeliveryAddress(home)).toBe(false);
    expect(tell).toHaveBeenCalledTimes(1);
    expect([
      orderSalePointStateService.deliveryAddressId,
      orderSalePointStateService.deliverySalePointId,
    ]).toEqual(['work', 'near work']);
  });

  it('sends no order to a deleted address, in whichever city it was the last one', () => {
    // Plain objects keyed by city. The deleted address may be remembered under a city other than
    // the current one, so every entry has to be searched.
    stored.set('lastDeliveryAddresses', { Казань: home, Москва: work });
    orderSalePointStateService.setDeliveryAddressId('work');
    chooseAddressService.forgetDeliveryAddress('home');
    // The order goes to 'work', so forgetting 'home' changes the stored places but neither the
    // order nor the server state.
    expect([orderSalePointStateService.deliveryAddressId, written]).toEqual(['work', []]);
    chooseAddressService.forgetDeliveryAddress('work');
    expect([orderSalePointStateService.deliveryAddressId, written]).toEqual([null, [{ address_id: null }]]);
    // The cities stay as keys with null, which reads back as no remembered address.
    expect(JSON.parse(stored.get('lastDeliveryAddresses') as string)).toEqual({ Казань: null, Москва: null });
  });

  it('asks about the day that it is where the order is made', async () => {
    const day = () => getNearestSalePoint.mock.lastCall![0].delivery_time;
    // It is 21:30 on 5 May in UTC. At an offset of 10 hours that is 07:30 on 6 May, and at an
    // offset of 0 it is still 5 May, hence the two different days expected below.
    const evening = new Date('2024-05-05T21:30:00Z');
    getNearestSalePoint.mockResolvedValue(servedBy('vladivostok', { timezone_offset: 10 }));
    await chooseAddressService.setDeliveryAddress(home, new Date(2024, 4, 5, 23, 59));
    // Until somebody has told his zone, the customer's own calendar counts.
    expect(day()).toBe('2024-05-05T00:00:00');
    // Null stands for the remembered address, which is the one the order already goes to. Together
    // with a date this changes only the day, so takeAddress() is skipped.
    await chooseAddressService.setDeliveryAddress(null, evening);
    expect(day()).toBe('2024-05-06T00:00:00');
    // The previous answer has set the offset to 10 again, so it is changed after that call and
    // before the next.
    TestBed.inject(OrderDateTimeStateService).setTimezoneOffset(0);
    await chooseAddressService.setDeliveryAddress(null, evening);
    expect(day()).toBe('2024-05-05T00:00:00');
    // Only the first of these was a choice of an address.
    expect([written.length, goal.mock.calls.length]).toEqual([1, 1]);
  });

  it('asks for a certain day only when the customer has picked one', async () => {
    const orderDateTimeStateService = TestBed.inject(OrderDateTimeStateService);
    // The clock stands at midnight on 5 May, which puts the date of 6 May, 10:00 in the future.
    const now = vi.spyOn(TestBed.inject(ClockService), 'now').mockReturnValue(+new Date(2024, 4, 5));
    getNearestSalePoint.mockResolvedValue(servedBy('near home'));
    // It was the nearest time of another address.
    orderDateTimeStateService.setDate(new Date(2024, 4, 6, 10));
    await chooseAddressService.setDeliveryAddress(home);
    // The order is still set to the nearest time, so the date is ignored and no delivery_time is
    // sent.
    expect(getNearestSalePoint).toHaveBeenLastCalledWith({ address_id: 'home' });
    // From here on the date counts as picked by the customer, and its day is sent without the
    // hour.
    orderDateTimeStateService.setIsNearestTime(false);
    await chooseAddressService.setDeliveryAddress(home);
    expect(getNearestSalePoint.mock.lastCall![0].delivery_time).toBe('2024-05-06T00:00:00');
    // The cart has waited for longer.
    now.mockReturnValue(+new Date(2024, 4, 7));
    await chooseAddressService.setDeliveryAddress(home);
    // The clock now stands at 7 May, so the picked 6 May is over and pickedDay gives null again.
    expect(getNearestSalePoint).toHaveBeenLastCalledWith({ address_id: 'home' });
  });

  it('shows the delivery time as on its way until all that follows the address has settled', async () => {
    // The loading flag goes down only after a delay, which the test passes by advancing the timers
    // instead of waiting.
    vi.useFakeTimers();
    const orderDateTimeStateService = TestBed.inject(OrderDateTimeStateService);
    // Subscribes and leaves at once, so it reads the current value only if the stream emits on
    // subscription. Otherwise the result is undefined.
    const isLoading = () => {
      let value;
      orderDateTimeStateService.isLoadingNearestSalePoint$
        .subscribe((latest) => (value = latest))
        .unsubscribe();
      return value;
    };
    getNearestSalePoint.mockResolvedValue(servedBy('near home', { order_time_all: hours }));
    const choice = chooseAddressService.setDeliveryAddress(home);
    expect(isLoading()).toBe(true);
    await choice;
    expect(isLoading()).toBe(true);
    // The single '09' has become a list, the list has stayed one, and the absent minutes are empty
    // objects.
    expect(orderDateTimeStateService.deliverySalePointOrderTime).toEqual({
      in_work: { mon: 1 },
      time_start_hours: { mon: ['09'] },
      time_start_minutes: {},
      time_end_hours: { mon: ['12', '18'] },
      time_end_minutes: {},
    });
    vi.advanceTimersByTime(250);
    expect(isLoading()).toBe(false);

    // Somebody who then picks the order up himself waits for no delivery.
    void chooseAddressService.setDeliveryAddress(work);
    // setSalePoint() lowers the flag as its first step, without waiting for the address that it
    // overtakes.
    await chooseAddressService.setSalePoint(bar);
    expect(isLoading()).toBe(false);
    vi.useRealTimers();
  });

  it('picks up at the remembered place of each brand, with its hours of now', async () => {
    TestBed.inject(OrderTypeStateService).setType(new OrderType(OrderType.TYPE_TAKE_AWAY));
    // Nothing is remembered yet, so there is no place to pick up at.
    expect(await chooseAddressService.setSalePoint()).toBe(false);
    await chooseAddressService.setSalePoint(cafe);
    // A failed request and an answer without hours must both fall back to the hours in the
    // remembered record.
    for (const answer of [
      Promise.reject(new Error('No connection')),
      Promise.resolve({ order_time: null }),
    ]) {
      salePointOrderTime.mockReturnValueOnce(answer);
      await chooseAddressService.setSalePoint();
      expect(orderSalePointStateService.orderSalePoint).toMatchObject({
        id: 'cafe',
        order_time: { in_work: { mon: 1 } },
      });
    }
    orderSalePointStateService.setBrandId('b1');
    // What was chosen before there were brands still counts, until a brand has a place of its own.
    expect(chooseAddressService.getStoragePoint('lastSalePoints')).toEqual(cafe);
    // The record now has two keys, one for no brand and one for 'b1'. From here on the place
    // without a brand no longer fills in for other brands, so 'b2' finds nothing and the order's
    // sale point is cleared.
    await chooseAddressService.setSalePoint(bar);
    orderSalePointStateService.setBrandId('b2');
    expect(await chooseAddressService.setSalePoint()).toBe(false);
    expect(orderSalePointStateService.orderSalePoint).toBeNull();

    orderSalePointStateService.setBrandId(null);
    // Even without a brand the old place is not returned, because getStoragePoint() accepts that
    // key only while it is the sole one.
    expect(chooseAddressService.getStoragePoint('lastSalePoints')).toBeNull();
  });

  it('takes a sale point only for orders that it is paid for, and always at its own tables', async () => {
    offer({ is_individual_delivery_payment: true });
    // Gives the result of the choice and the id that the order has afterwards. A refused place
    // clears the order's sale point, which shows as undefined.
    const accepts = async (type: number, point: SalePoint) => {
      TestBed.inject(OrderTypeStateService).setType(new OrderType(type));
      return [await chooseAddressService.setSalePoint(point), orderSalePointStateService.orderSalePoint?.id];
    };
    expect(await accepts(OrderType.TYPE_TAKE_AWAY, bar)).toEqual([true, 'bar']);
    expect(await accepts(OrderType.TYPE_PREORDER, bar)).toEqual([false, undefined]);
    // The cafe lists no payment for any order type, yet an order at a table is taken regardless.
    expect(await accepts(OrderType.TYPE_IN_INSTITUTION, cafe)).toEqual([true, 'cafe']);
  });
});

// Needs no mocks, so it stands outside the describe block and its setup.
it('writes an address in one line', () => {
  const deliveryAddressService = TestBed.inject(DeliveryAddressService);
  expect(deliveryAddressService.getAddressTitle([home, work], 'home')).toBe('Москва, Арбат 1');
  // House 1, bld 2 and str 3 join into '1к2с3', and the apartment follows after a comma.
  expect(deliveryAddressService.prettyPrint(work)).toBe('Москва, Арбат 1к2с3, кв. 4');
  expect(deliveryAddressService.prettyPrint({ ...home, building: 'Б' })).toBe('Москва, Арбат 1 строение Б');
  // An id that is not in the list gives an empty title instead of an error.
  expect(deliveryAddressService.getAddressTitle([home], 'gone')).toBe('');
});
