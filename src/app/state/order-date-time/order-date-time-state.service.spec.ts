/*
 * Checks how a settled order time is taken over: what the backend is sent in time mode and in
 * interval mode, that an old interval gives way, and when the earliest date is moved. The server
 * state, the override flag and the clock are mocked, while the shop settings and the store are
 * real, so the mode is switched through the settings service.
 */
import { TestBed } from '@angular/core/testing';
import { ClockService } from '../../core/clock/clock.service';
import { DeliveryOverrideFlagService } from '../delivery-override/delivery-override-flag.service';
import type { OrderTimeResult } from '../order-time/order-time-result';
import { ServerStateService } from '../server-state/server-state.service';
import { ShopSettingsStateService } from '../shop-settings/shop-settings-state.service';
import { OrderDateTimeStateService } from './order-date-time-state.service';

describe('OrderDateTimeStateService', () => {
  const set = vi.fn();
  // The provider hands out this very object, so a test can switch the flag after the module is
  // configured.
  const flag = { isNeedOverride: false };
  // 09:30 in UTC, as Moscow is three hours ahead.
  const noonInMoscow = new Date('2024-05-01T12:30:00+03:00');
  const evening = { id: 3, start_period: '2024-01-01T18:00', end_period: '2024-01-01T20:00' };

  beforeEach(() => {
    set.mockReset();
    flag.isNeedOverride = false;
    TestBed.configureTestingModule({
      providers: [
        { provide: ServerStateService, useValue: { set } },
        { provide: DeliveryOverrideFlagService, useValue: flag },
        { provide: ClockService, useValue: { now: () => noonInMoscow.getTime() } },
      ],
    });
  });

  // The delivery type comes first, because setOrderDateTime reads the mode while it takes the
  // result over. Within one test the injected service stays the same, so a second call goes on
  // from the state that the first one left.
  function store(changes: Partial<OrderTimeResult>, deliveryType: 'time' | 'interval' = 'time') {
    TestBed.inject(ShopSettingsStateService).setDeliveryType(deliveryType);
    const orderDateTimeStateService = TestBed.inject(OrderDateTimeStateService);
    orderDateTimeStateService.setOrderDateTime({
      date: noonInMoscow,
      time: noonInMoscow,
      minDate: noonInMoscow,
      maxDate: noonInMoscow,
      isNearestTime: true,
      intervalPeriod: {},
      intervalPeriods: [],
      timezoneOffset: null,
      timeOptionsByDayCodes: {},
      ...changes,
    });
    return orderDateTimeStateService;
  }

  it('tells the backend the time in UTC, or the interval with its day', () => {
    store({});
    expect(set).toHaveBeenLastCalledWith({
      delivery_interval: null,
      delivery_date: '2024-05-01T09:30:00',
      is_nearest_delivery_time: true,
    });
    // The interval's own dates, here 1 January, count only for their times of day, so actual_day
    // has to name the day.
    store({ intervalPeriod: evening, isNearestTime: false }, 'interval');
    expect(set).toHaveBeenLastCalledWith({
      delivery_interval: { ...evening, actual_day: noonInMoscow.getTime() },
      delivery_date: null,
      is_nearest_delivery_time: false,
    });
  });

  it('does not leave the interval of an earlier day beside a new one', () => {
    store({ intervalPeriod: evening }, 'interval');
    const service = store({}, 'interval');
    expect(service.intervalPeriod).toEqual({});
    expect(set).toHaveBeenLastCalledWith(
      expect.objectContaining({ delivery_interval: { actual_day: noonInMoscow.getTime() } }),
    );
  });

  it('lets intervals start two days ahead where showcases decide the order type', () => {
    flag.isNeedOverride = true;
    expect(store({}).minDate).toEqual(noonInMoscow);
    // Counted from the mocked clock: 1 May 12:30 plus two days is 3 May 12:30.
    expect(store({}, 'interval').minDate).toEqual(new Date('2024-05-03T12:30:00+03:00'));
  });
});
