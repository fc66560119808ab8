/*
 * Runs the order time sheet together with the real cart, date and shop settings state, and mocks
 * the backend, clock, storage and overlays. `order` sets the moment, the order type and the
 * opening hours, lets the cart choose a first time, and only then creates the sheet. Tests then
 * pick on the date and time wheels and compare the chosen date with what the wheels offer, what is
 * written to the server state and whether the sheet closes.
 */
import type { ComponentFixture } from '@angular/core/testing';
import { TestBed } from '@angular/core/testing';
import { By } from '@angular/platform-browser';
import { ApiService } from '../../core/api/api.service';
import type { NearestSalePointResult, WorkingHours } from '../../core/api/records/sale-point';
import { AppStateService } from '../../core/app-state/app-state.service';
import { ClockService } from '../../core/clock/clock.service';
import { OrderType } from '../../core/codes/order-type';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { DateFieldComponent } from '../../core/overlay/date-field.component';
import { SettingsService } from '../../core/storage/settings.service';
import { CartStore } from '../../state/cart-store/cart-store';
import { OrderDateTimeStateService } from '../../state/order-date-time/order-date-time-state.service';
import { OrderSalePointStateService } from '../../state/order-sale-point/order-sale-point-state.service';
import type { ServerStateItems } from '../../state/server-state/server-state-items';
import { ServerStateService } from '../../state/server-state/server-state.service';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';
import { ChangeOrderTimeModalComponent } from './change-order-time-modal.component';

/**
 * Builds a new object per call, so a test can change one day of one field without touching the
 * others.
 */
const everyDay = <Value>(value: Value) =>
  Object.fromEntries(['mon', 'tue', 'wed', 'thu', 'fri', 'sat', 'sun'].map((day) => [day, value]));
/**
 * Whole hours, the same each day. An end before the start, as in 12 to 02, runs past midnight.
 */
const open = (from: string, till: string): WorkingHours => ({
  in_work: everyDay(1),
  time_start_hours: everyDay(from),
  time_start_minutes: everyDay('00'),
  time_end_hours: everyDay(till),
  time_end_minutes: everyDay('00'),
});

describe('ChangeOrderTimeModalComponent', () => {
  const alert = vi.fn<(header: string, text: string) => Promise<boolean>>();
  const closeModal = vi.fn<() => Promise<void>>();
  const getNearestSalePoint = vi.fn<() => Promise<NearestSalePointResult>>();
  // The clock mock reads this at each call, so `order` can set it after the module is configured.
  let now: Date;
  // Collects everything set on the server state; a later write to the same key replaces the
  // earlier one.
  let written: ServerStateItems;
  let sheet: ComponentFixture<ChangeOrderTimeModalComponent>;

  beforeEach(() => {
    written = {};
    // A reset drops return values as well as calls, so one test's nearest place cannot answer in
    // the next.
    [alert, closeModal, getNearestSalePoint].forEach((mock) => mock.mockReset());
    // The settings mock returns the same text for any key; its entry "org" matches the
    // organisation id given by `AppStateService`.
    TestBed.configureTestingModule({
      providers: [
        { provide: AlertService, useValue: { alert } },
        { provide: ApiService, useValue: { getNearestSalePoint } },
        { provide: AppStateService, useValue: { getOrganizationId: () => 'org' } },
        { provide: ClockService, useValue: { now: () => now.getTime() } },
        { provide: NavigationService, useValue: { closeModal } },
        {
          provide: ServerStateService,
          useValue: { set: async (items: ServerStateItems) => Object.assign(written, items) },
        },
        {
          provide: SettingsService,
          useValue: { get: () => '{"org":{"id":"home","city":"Владивосток"}}', set: () => undefined },
        },
      ],
    });
  });
  // One test changes the time zone, which would shift the local dates of those after it.
  afterEach(() => vi.unstubAllEnvs());

  // `settings` is spread last, so it overrides the defaults of delivery from 10 to 22. `hours`
  // adds a pickup place; without them no order sale point is set.
  async function order(at: string, type: number, settings: object, hours?: WorkingHours) {
    now = new Date(at);
    TestBed.inject(ShopSettingsStateService).setSettings({
      payment_types: {},
      interval_settings: { interval_days: {} },
      delivery_type: 'time',
      delivery_time_from: '10:00:00',
      delivery_time_till: '22:00:00',
      ...settings,
    });
    if (hours) {
      const point = { id: 'bar', name: 'Бар', order_time: hours };
      TestBed.inject(OrderSalePointStateService).setOrderSalePoint(point);
    }
    TestBed.inject(CartStore).setOrderType(new OrderType(type));
    // Has to precede the creation of the sheet, which then opens with a time already chosen.
    await TestBed.inject(CartStore).updateOrderTime();
    sheet = TestBed.createComponent(ChangeOrderTimeModalComponent);
    await sheet.whenStable();
  }

  // The first wheel holds the day, the second the time.
  const wheels = () => sheet.debugElement.queryAll(By.directive(DateFieldComponent));
  const wheel = (place: number) => wheels()[place].componentInstance as DateFieldComponent;
  // Emits on the wheel's output directly, so the wheel's own interaction plays no part in these
  // tests.
  const pick = async (place: number, value: string) => {
    wheel(place).selectDateEvent.emit(value);
    await sheet.whenStable();
  };
  const press = (name: string) => {
    const buttons = [...(sheet.nativeElement as HTMLElement).querySelectorAll('button')];
    buttons.find(({ textContent }) => textContent.trim() === name)!.click();
  };
  // The Swedish format gives "2024-05-06 21:00:00" in local time; 16 characters keep it up to the
  // minute.
  const chosen = () => TestBed.inject(OrderDateTimeStateService).date!.toLocaleString('sv').slice(0, 16);

  it('lets tomorrow’s early hours be picked in the evening, and tells the backend the same minute', async () => {
    await order('2024-05-06T19:50:20', OrderType.TYPE_DELIVERY, {});
    expect(chosen()).toBe('2024-05-06 21:00');
    const offered = () => [wheel(1).times()?.[0], wheel(1).times()?.at(-1)];
    // At 19:50 two times remain for today, the last being half an hour before delivery ends at
    // 22:00.
    expect(offered()).toEqual(['21:00', '21:30']);
    await pick(0, '2024-05-08');
    // Another day starts from the morning again, not from this evening's 21:00.
    expect(offered()).toEqual(['10:30', '21:30']);
    await pick(1, '11:15');
    expect(chosen()).toBe('2024-05-08 11:15');
    // The backend gets UTC without milliseconds or zone. The expected value is computed from local
    // time, so the test holds in whichever zone it runs.
    expect(written).toMatchObject({
      delivery_date: new Date('2024-05-08T11:15').toISOString().slice(0, 19),
      is_nearest_delivery_time: false,
    });
  });

  it('takes an order for the night from a place that closes at two, and none for later', async () => {
    await order('2024-05-06T23:10:00', OrderType.TYPE_TAKE_AWAY, {}, open('12', '02'));
    await pick(0, '2024-05-07');
    // 01:15 on the 7th belongs to the working day that began at 12:00 on the 6th and ends at
    // 02:00.
    await pick(1, '01:15');
    expect(chosen()).toBe('2024-05-07 01:15');
    expect(alert).not.toHaveBeenCalled();

    await pick(1, '04:00');
    expect(alert).toHaveBeenCalledTimes(1);
    // 04:00 lies between closing at 02:00 and opening at 12:00, so the choice falls to the opening
    // of the same date.
    expect(chosen()).toBe('2024-05-07 12:00');
  });

  it('stays on the picked day, whose hours may be others than those of today', async () => {
    const hours = open('08', '22');
    // Only Saturday opens later, at 10 instead of 08.
    Object.assign(hours.time_start_hours!, { sat: '10' });
    // A Friday.
    await order('2024-05-03T08:10:00', OrderType.TYPE_TAKE_AWAY, {}, hours);
    expect(chosen()).toBe('2024-05-03 08:45');
    await pick(0, '2024-05-04');
    // The time moves to Saturday's opening and not to a further day, and no alert is shown.
    expect(chosen()).toBe('2024-05-04 10:00');
    expect(alert).not.toHaveBeenCalled();
  });

  it('asks once for each day who delivers, and goes on only when it is known', async () => {
    // The dates below carry a Z while the expectations are local: this zone is ten hours ahead,
    // like the `timezone_offset` of the answer.
    vi.stubEnv('TZ', 'Asia/Vladivostok');
    const answer = (time: string) => ({
      result: {
        id: 'sea',
        order_time_all: open('10', '23'),
        timezone_offset: 10,
        nearest_delivery_time: time,
      },
    });
    getNearestSalePoint.mockResolvedValue(answer('2024-05-06T02:30:00Z'));
    await order('2024-05-06T01:00:00Z', OrderType.TYPE_DELIVERY, { is_salepoint_autodetecting: true });
    await vi.waitFor(() => expect(wheels()).toHaveLength(2));
    // 02:30 UTC plus ten hours.
    expect(chosen()).toBe('2024-05-06 12:30');
    await pick(1, '15:00');
    expect(chosen()).toBe('2024-05-06 15:00');
    // A second pick on the same day reuses the answer already received.
    expect(getNearestSalePoint).toHaveBeenCalledTimes(1);

    let tell!: (result: NearestSalePointResult) => void;
    // The executor runs as soon as the promise is constructed, so `tell` is assigned before it is
    // used.
    getNearestSalePoint.mockReturnValue(new Promise((resolve) => (tell = resolve)));
    // Emitted without waiting, so that the button is pressed while the new day's answer is still
    // open.
    wheel(0).selectDateEvent.emit('2024-05-07');
    press('Продолжить');
    await Promise.resolve();
    expect(closeModal).not.toHaveBeenCalled();
    // The earliest time for the 7th is 11:00 local, so the 15:00 picked before remains possible
    // and is kept.
    tell(answer('2024-05-07T01:00:00Z'));
    await vi.waitFor(() => expect(closeModal).toHaveBeenCalledTimes(1));
    expect(chosen()).toBe('2024-05-07 15:00');
    // Tomorrow's earliest time must not take today off the wheel.
    await vi.waitFor(() => expect(wheels()).toHaveLength(2));
    // 11:00 is the mocked present, 01:00 UTC, on the first day.
    expect(wheel(0).min()).toBe('2024-05-06T11:00');
  });

  it('leaves other sheets alone when the customer closes this one before his pick counts', async () => {
    await order('2024-05-06T12:00:00', OrderType.TYPE_DELIVERY, {});
    press('Продолжить');
    // Destroyed in the same turn as the press, before any continuation can run; the timer below
    // gives a late close the chance to show up.
    sheet.destroy();
    await new Promise((resolve) => setTimeout(resolve));
    expect(closeModal).not.toHaveBeenCalled();
  });
});
