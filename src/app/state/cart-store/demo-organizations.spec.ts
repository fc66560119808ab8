/*
 * Runs the real CartStore and its state services against the demo backend's organisations and
 * checks which order types, dates, intervals and payment types come out. Only the clock, the API,
 * the server state and the window token are replaced. Each test first calls open, which sets up
 * the TestBed and loads one organisation's settings. Most then call order, which picks a type and
 * a place, waits for the order time and reads the result from the shared state services.
 */
import { TestBed } from '@angular/core/testing';
import { placeOperations } from '../../../../demo-backend/operations/places.ts';
import type { Call } from '../../../../demo-backend/operation.ts';
import { bakery } from '../../../../demo-backend/organizations/bakery.ts';
import { clientOrganizations } from '../../../../demo-backend/organizations/clients.ts';
import { coffee } from '../../../../demo-backend/organizations/coffee.ts';
import { foodCourt } from '../../../../demo-backend/organizations/food-court.ts';
import { grill } from '../../../../demo-backend/organizations/grill.ts';
import type { DemoOrganization } from '../../../../demo-backend/organizations/organization.ts';
import { pizza } from '../../../../demo-backend/organizations/pizza.ts';
import { briefSalePoint } from '../../../../demo-backend/organizations/sale-point.ts';
import { ApiService } from '../../core/api/api.service';
import { ClockService } from '../../core/clock/clock.service';
import { OrderType } from '../../core/codes/order-type';
import { GlobalWindowToken } from '../../core/start/tokens';
import { AppSettingsStateService } from '../app-settings/app-settings-state.service';
import { OrderDateTimeStateService } from '../order-date-time/order-date-time-state.service';
import { OrderSalePointStateService } from '../order-sale-point/order-sale-point-state.service';
import { ServerStateService } from '../server-state/server-state.service';
import { ShopSettingsStateService } from '../shop-settings/shop-settings-state.service';
import { YandexDeliveryService } from '../yandex-delivery/yandex-delivery.service';
import { CartStore } from './cart-store';

/** What a customer of a demo organisation is offered at noon of a Monday in Moscow. */
describe('ordering from the demo organisations', () => {
  // The offset is written out, so the instant is the same on any machine; the dates expected below
  // are counted from it.
  const now = new Date('2024-05-06T12:07:00+03:00').getTime();

  // Dates are formatted in the local zone further down, so the expected strings hold only while
  // that zone is Moscow.
  beforeEach(() => vi.stubEnv('TZ', 'Europe/Moscow'));
  afterEach(() => vi.unstubAllEnvs());

  // A name that no client has gives undefined in spite of the exclamation mark, and open would
  // then throw on reading it.
  const ofClient = (name: string) => clientOrganizations.find(({ client }) => client === name)!;

  // The returned types are a snapshot taken before any order type is chosen, while cart and
  // shopSettings stay live.
  function open(organization: DemoOrganization) {
    // The demo backend's own handler answers here, with the same fixed moment as the clock. The
    // call holds nothing but world.now, hence the cast.
    const deliveryIntervals = () =>
      Promise.resolve(placeOperations['delivery-intervals']({ world: { now: () => now } } as Call));
    // This has to come before the first inject, because TestBed accepts no more providers once it
    // has created its injector.
    TestBed.configureTestingModule({
      providers: [
        { provide: ClockService, useValue: { now: () => now } },
        { provide: ApiService, useValue: { deliveryInterval: deliveryIntervals } },
        { provide: ServerStateService, useValue: { set: () => Promise.resolve({ success: true }) } },
        { provide: GlobalWindowToken, useValue: { ORGANIZATION_ID: organization.id, location } },
      ],
    });
    // Both kinds of settings are handed over before CartStore is injected and its order types are
    // read.
    void TestBed.inject(AppSettingsStateService).setData(organization.appSettings);
    const shopSettingsStateService = TestBed.inject(ShopSettingsStateService);
    // The sale points come after the spread, so the ones built from the venues at the fixed moment
    // replace any in the shop settings.
    shopSettingsStateService.setSettings({
      ...organization.shopSettings,
      sale_points: organization.venues.map((venue) => briefSalePoint(venue, now)),
    });
    const cartStore = TestBed.inject(CartStore);
    return {
      cart: cartStore,
      shopSettings: shopSettingsStateService,
      types: cartStore.correctOrderTypes.map(({ name }) => name),
    };
  }

  // Chooses a type and a place as a customer would and returns what he is then offered. It can run
  // several times on one cart, each time starting from what the previous order left.
  async function order(cart: CartStore, code: number, salePointId: string) {
    const orderSalePointStateService = TestBed.inject(OrderSalePointStateService);
    cart.setOrderType(new OrderType(code));
    // Delivery takes an address and the sale point that delivers, set on the state service; other
    // types name the place to collect from, through the cart.
    if (code === OrderType.TYPE_DELIVERY) {
      orderSalePointStateService.setDeliveryAddressId('home');
      orderSalePointStateService.setDeliverySalePointId(salePointId);
    } else {
      cart.setOrderSalePoint({ takeaway_physical_sale_point_id: salePointId });
    }
    // The date and the intervals are read only after this has finished, otherwise they would
    // belong to the previous choice.
    await cart.updateOrderTime();
    const { date, maxDate, isNearestTime, intervalPeriod, correctIntervalPeriods } =
      TestBed.inject(OrderDateTimeStateService);
    // The Swedish locale writes dates as 2024-05-06 13:15:00, which is easy to compare. Payment
    // codes are integer-like keys, so they are listed in ascending order however they were added.
    return {
      date: date?.toLocaleString('sv'),
      lastDay: maxDate?.toLocaleDateString('sv'),
      isNearestTime,
      interval: intervalPeriod.id,
      intervals: correctIntervalPeriods.map(({ id }) => id),
      payment: Object.keys(cart.correctPaymentTypes),
    };
  }

  // From 12:07 the nearest delivery is 68 minutes away, at 13:15, and the nearest takeaway 38
  // minutes, at 12:45. The last day is two weeks ahead.
  it('an ordinary café', async () => {
    const { cart, types } = open(coffee);
    expect(types).toEqual(['Доставка', 'Самовывоз', 'Предзаказ']);
    expect(await order(cart, OrderType.TYPE_DELIVERY, 'tverskaya')).toMatchObject({
      date: '2024-05-06 13:15:00',
      lastDay: '2024-05-20',
      isNearestTime: true,
      payment: ['100', '200', '300'],
    });
    // Checked apart, because order returns only the codes and not the names shown to the customer.
    expect(cart.correctPaymentTypes['300']).toBe('Картой курьеру');
    expect(await order(cart, OrderType.TYPE_TAKE_AWAY, 'tverskaya')).toMatchObject({
      date: '2024-05-06 12:45:00',
    });
  });

  // The date is the start of an interval and not the nearest time. Arrays must match in full, so 3
  // is the only interval left at noon.
  it('delivery in intervals', async () => {
    const { cart, types } = open(bakery);
    expect(types).toEqual(['Доставка', 'Самовывоз']);
    expect(await order(cart, OrderType.TYPE_DELIVERY, 'tverskaya')).toMatchObject({
      date: '2024-05-06 16:00:00',
      isNearestTime: false,
      interval: 3,
      intervals: [3],
    });
  });

  it('an outside courier, who needs no sale point near the address', async () => {
    const { cart } = open(grill);
    cart.setOrderType(new OrderType(OrderType.TYPE_DELIVERY));
    // Together with the empty sale point id below, this leaves the order without a place of the
    // shop's own.
    TestBed.inject(YandexDeliveryService).setIsYandexDeliveryEnable(null);
    // That was for an order which he wanted to fetch himself.
    TestBed.inject(OrderDateTimeStateService).setPickedTime({ moment: now + 24 * 3_600_000 });
    // The picked moment was 12:07 on the next day. Getting 13:15 today shows that the leftover
    // pick does not carry over.
    expect(await order(cart, OrderType.TYPE_DELIVERY, '')).toMatchObject({
      date: '2024-05-06 13:15:00',
      isNearestTime: true,
    });
    expect(cart.isImportantParamsEmpty).toBe(false);
  });

  it('sale points with order and payment types of their own', async () => {
    const { cart, types } = open(pizza);
    expect(types).toEqual(['Доставка', 'Самовывоз', 'Предзаказ']);
    // One shop, two places: the payment types follow the chosen place and have no code in common
    // here.
    expect((await order(cart, OrderType.TYPE_DELIVERY, 'pokrovka')).payment).toEqual(['200']);
    expect((await order(cart, OrderType.TYPE_TAKE_AWAY, 'bauman')).payment).toEqual(['100', '300']);
    // Asked by id, so the answer for pokrovka does not depend on bauman having been chosen last.
    expect([cart.isDeliveryActualSalePoint('pokrovka'), cart.isDeliveryActualSalePoint('bauman')]).toEqual([
      true,
      false,
    ]);
  });

  it('showcases that decide the order type', async () => {
    const { cart, shopSettings } = open(ofClient('kaltrimo'));
    // The order type is taken from the showcase's settings and not fixed by the test; the first of
    // its types is used.
    const [code] = shopSettings.getDeliveryOverrideTypeItems('kaltrimo-preorder');
    expect(await order(cart, code, 'pokrovka')).toMatchObject({
      date: '2024-05-08 10:00:00',
      interval: 1,
      payment: ['100', '200', '300'],
    });
  });

  it('several brands and cities', async () => {
    const { cart } = open(foodCourt);
    const offered: Record<string, string[]> = {};
    for (const cityId of ['1', '2']) {
      // The city's name and brands are read after the change has finished, so each list is stored
      // under its own city.
      await cart.setCityId(cityId);
      offered[cart.cityName!] = cart.brands.map(({ id }) => id);
    }
    expect(offered).toEqual({ Москва: ['juicy', 'rolls'], Казань: ['juicy', 'sweets'] });
    // The showcase follows from the brand alone; the test never sets it.
    await cart.setBrandId('rolls');
    expect(cart.showCaseId).toBe('rolls-menu');
  });

  it('intervals that the backend sends', async () => {
    const { cart } = open(ofClient('dorrisk'));
    // These interval ids are strings that begin with the day, unlike the plain numbers of the
    // shops above.
    expect(await order(cart, OrderType.TYPE_DELIVERY, 'tverskaya')).toMatchObject({
      lastDay: '2024-05-19',
      interval: '2024-05-06-14',
      intervals: ['2024-05-06-14', '2024-05-06-16', '2024-05-06-18', '2024-05-06-20'],
    });

    const orderDateTimeStateService = TestBed.inject(OrderDateTimeStateService);
    // Deliberately not awaited: the customer picks an interval while the update is still running.
    const isLoading = cart.updateOrderTime();
    // The list from the previous update can still be picked from; index 2 is the interval ending
    // in 18.
    orderDateTimeStateService.setIntervalPeriod(orderDateTimeStateService.correctIntervalPeriods[2]);
    await isLoading;
    // The finished update must keep the pick and not fall back to the first interval.
    expect(orderDateTimeStateService.intervalPeriod.id).toBe('2024-05-06-18');

    // The next order doesn't inherit it.
    await cart.clear(true);
    // With the pick cleared, the same update chooses the first interval again.
    await cart.updateOrderTime();
    expect(orderDateTimeStateService.intervalPeriod.id).toBe('2024-05-06-14');
  });
});
