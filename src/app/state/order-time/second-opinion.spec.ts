/*
 * Plays random cafés and orders through the app and compares its answers with those of a plain
 * model that counts whole minutes from one Monday. Each trial draws a situation, lets the model
 * find the earliest order, sets up fresh services with that moment and asks both sides the same
 * questions. The phone's zone has to be stubbed before local times are computed, and the nearest
 * time is settled before single dates are tested. Answers that differ are collected as text, and
 * the test expects none.
 */
import { TestBed } from '@angular/core/testing';
import { Random } from '../../../testing/ordering/random';
import { type PlainCafe, canHaveOrderAt, earliestOrder, hoursInForce } from '../../../testing/plain-cafe';
import { clock, publishHours, randomDay } from '../../../testing/random-cafe';
import { ApiService } from '../../core/api/api.service';
import type { SalePoint } from '../../core/api/records/sale-point';
import { ClockService } from '../../core/clock/clock.service';
import { OrderType } from '../../core/codes/order-type';
import { CartStore } from '../cart-store/cart-store';
import { OrderDateTimeStateService } from '../order-date-time/order-date-time-state.service';
import { OrderSalePointStateService } from '../order-sale-point/order-sale-point-state.service';
import { ServerStateService } from '../server-state/server-state.service';
import { ShopSettingsStateService } from '../shop-settings/shop-settings-state.service';
import { findClosingTime } from '../working-hours/find-opening';
import { ShopSettingsUtilsService } from '../working-hours/shop-settings-utils.service';
import { WEEKDAYS } from '../working-hours/weekday-codes';
import type { CafeTime } from './cafe-clock';
import { OrderTimeService } from './order-time.service';
import { offeredTimes } from './time-options';

/** A long trial: `CASES=5000 SEED=7 npm run unit -- --include=src/app/state/order-time/second-opinion.spec.ts`. */
const CASES = Number(process.env['CASES'] ?? 150);
const seed = Number(process.env['SEED'] ?? 1);

const MINUTE_MS = 60_000;
const DAY = 24 * 60;
/** 4 January 2027, from where the plain café counts its minutes. */
const MONDAY = Date.UTC(2027, 0, 4);
/**
 * London and New York put their clocks forward and back within a year, so days of 23 or 25 hours
 * can come up.
 */
const PHONE_ZONES = ['Europe/Moscow', 'Asia/Vladivostok', 'Europe/London', 'America/New_York'];

type Kind = 'pick-up' | 'delivery by the hours of the shop' | 'delivery by the café that the backend finds';

/** An order, made up by chance. */
function makeUp(random: Random) {
  const kind = random.pick<Kind>([
    'pick-up',
    'delivery by the hours of the shop',
    'delivery by the café that the backend finds',
  ]);
  const isFound = kind === 'delivery by the café that the backend finds';
  const lead = random.pick([0, 15, 30, 45, 60, 90]);
  const [openingShift, closingShift] = random.pick([
    [-30, 30],
    [0, 0],
    [-30, 60],
    [0, 30],
  ]);
  const usual = randomDay(random);
  const isEachDayOther = random.chance(0.6);
  const cafe: PlainCafe = {
    week: WEEKDAYS.map(() => {
      // The shop itself has one period for all days.
      if (kind === 'delivery by the hours of the shop') return usual.slice(0, 1);
      return isEachDayOther ? randomDay(random) : usual;
    }),
    // The backend has counted them in when it names the nearest time.
    firstOrderAfter: isFound ? 0 : openingShift + lead,
    lastOrderBefore: isFound ? 0 : closingShift,
    step: random.pick([5, 10, 15, 20, 30]),
    daysAhead: random.pick([0, 1, 3, 366]),
  };
  // Only a café that the backend finds has its zone told; for the others null makes both sides go
  // by the phone's clock.
  const zone = isFound ? random.between(0, 12) : null;
  const now = MONDAY + random.between(0, 360 * DAY) * MINUTE_MS;
  return { kind, cafe, lead, openingShift, closingShift, zone, now, phoneZone: random.pick(PHONE_ZONES) };
}

type Situation = ReturnType<typeof makeUp>;

/** A café whose zone nobody has told is where the phone is, whose clock may be put forward or back one night. */
function wallClock(zone: number | null) {
  // getTimezoneOffset counts minutes west of UTC, hence the minus: at UTC+3 it gives -180, which
  // becomes 180, like 3 * 60 for a told zone.
  const offsetAt = (moment: number) => (zone === null ? -new Date(moment).getTimezoneOffset() : zone * 60);
  return {
    // Minute 0 is Monday 00:00 on the wall. With zone 3, Sunday 21:00 UTC lies 180 minutes before
    // MONDAY, and -180 + 180 gives 0.
    toMinute: (moment: number) => Math.floor((moment - MONDAY) / MINUTE_MS) + offsetAt(moment),
    // Without a zone the local Date constructor carries surplus minutes into hours and days, so
    // 1500 becomes Tuesday 01:00. A wall time that a spring night skips comes back from toMinute
    // as another minute.
    toDate: (minute: number) =>
      zone === null ? new Date(2027, 0, 4, 0, minute) : new Date(MONDAY + (minute - zone * 60) * MINUTE_MS),
  };
}

/** Puts the app into the situation. */
function order(
  { kind, cafe, lead, openingShift, closingShift, zone, now }: Situation,
  nearest: Date,
  random: Random,
) {
  // The services keep state between calls, and a test module cannot be configured again once
  // something was injected from it, so each trial needs a new one.
  TestBed.resetTestingModule();
  TestBed.configureTestingModule({
    providers: [
      { provide: ServerStateService, useValue: { set: async () => undefined } },
      { provide: ApiService, useValue: {} },
      { provide: ClockService, useValue: { now: () => now } },
    ],
  });
  // Monday's first period stands for the shop's hours: where those count, all days share it. On a
  // day off it is undefined.
  const [shopWide] = cafe.week[0];
  // The lead goes into both fields, since delivery reads one and pick-up the other. The shifts are
  // passed as drawn even where the model has 0: with a nearest time still ahead, the rules
  // themselves have to leave them out.
  TestBed.inject(ShopSettingsStateService).setSettings({
    payment_types: {},
    interval_settings: { interval_days: {} },
    delivery_type: 'time',
    is_salepoint_autodetecting: kind === 'delivery by the café that the backend finds',
    delivery_time_from: shopWide && `${clock(shopWide.from)}:00`,
    delivery_time_till: shopWide && `${clock(shopWide.till)}:00`,
    delivery_time_min_minutes: lead,
    creating_order_time_minutes: lead,
    min_order_time_from_outlet_work: openingShift,
    time_during_close_outlet: closingShift,
    delivery_time_step_minutes: cafe.step,
    delivery_add_days: cafe.daysAhead,
  });
  const hours = publishHours(cafe.week, random);
  const orderDateTimeStateService = TestBed.inject(OrderDateTimeStateService);
  orderDateTimeStateService.setDeliverySalePointOrderTime(hours);
  orderDateTimeStateService.setTimezoneOffset(zone);
  orderDateTimeStateService.setNearestDeliveryTime(nearest.toISOString());
  const place = { id: '1', name: 'Кафе', order_time: hours };
  TestBed.inject(OrderSalePointStateService).setOrderSalePoint(place);
  const cartStore = TestBed.inject(CartStore);
  cartStore.setOrderType(
    new OrderType(kind === 'pick-up' ? OrderType.TYPE_TAKE_AWAY : OrderType.TYPE_DELIVERY),
  );
  cartStore.setFullDeliveryTime();
  return {
    cart: cartStore,
    dateTime: orderDateTimeStateService,
    orderTime: TestBed.inject(OrderTimeService),
    place,
  };
}

/** Open or not, in the words of a list, and when a table there must be left. */
function tellDoor(place: SalePoint, now: CafeTime): unknown {
  const shopSettingsUtilsService = TestBed.inject(ShopSettingsUtilsService);
  const [shown] = shopSettingsUtilsService.getWorkingTime([place]);
  const { isOpen, text } = shopSettingsUtilsService.describeOpening(shown)!;
  // The model calls a period from 00:00 to 23:59 round the clock, so the app's text for it is
  // brought to the same word.
  const hours = text.replace('Открыто с 00:00 до 23:59', 'Круглосуточно');
  return [isOpen && hours, findClosingTime(place.order_time!, now)?.toISOString() ?? null];
}

function tellPlainDoor(cafe: PlainCafe, minute: number): unknown {
  const { isOpen, periods } = hoursInForce(cafe, minute);
  const last = periods.at(-1);
  // Such a period lasts 1439 minutes, as from 00:00 to 23:59, and has no closing time to tell.
  const isEndless = !!last && last.till - last.from === DAY - 1;
  const hours = periods.map(({ from, till }) => `с ${clock(from)} до ${clock(till)}`).join(', ');
  return [
    isOpen && (isEndless ? 'Круглосуточно' : `Открыто ${hours}`),
    last && !isEndless ? new Date(MONDAY + last.till * MINUTE_MS).toISOString() : null,
  ];
}

/** What the app says otherwise than the plain model. */
function findDifferences(random: Random): string[] {
  const situation = makeUp(random);
  const { cafe, lead, now, phoneZone, zone } = situation;
  // Node takes up a changed TZ at once, and both toDate and toMinute depend on it where no zone is
  // told.
  vi.stubEnv('TZ', phoneZone);
  const { toDate, toMinute } = wallClock(zone);
  // The lead is added to the moment and not to the wall minute, so it keeps its length when the
  // clocks change in between.
  const earliest = earliestOrder(cafe, toMinute(now + lead * MINUTE_MS));
  // Such a café is shut all week.
  if (earliest === null) return [];

  const { cart, dateTime, orderTime, place } = order(situation, toDate(earliest), random);
  const day = Math.floor(toMinute(now) / DAY) + random.between(0, 4);
  const wish = day * DAY + random.between(0, 95) * 15;
  const minutes = Array.from({ length: DAY }, (_, minute) => day * DAY + minute);
  // The night in which clocks are put forward has tests of its own.
  if (minutes.some((minute) => toMinute(toDate(minute).getTime()) !== minute)) return [];
  const possible = minutes.filter((minute) => canHaveOrderAt(cafe, minute, earliest));
  const tell = (minute?: number) =>
    minute === undefined ? null : `${WEEKDAYS[Math.floor(minute / DAY) % 7]} ${clock(minute % DAY)}`;
  const tellDate = (date: Date | null) => date && tell(toMinute(date.getTime()));

  const answers: [question: string, app: unknown, model: unknown][] = [];
  cart.settleOrderTime({ date: null, time: null, isNearestTime: true, intervalPeriod: null });
  answers.push(['the nearest time', tellDate(dateTime.date), tell(earliest)]);
  // isDateCorrect judges by the request settled last, so this follows the nearest time. Minutes
  // off the step are dropped before asking: a step of 20 leaves :00, :20 and :40.
  const accepted = minutes
    .filter((minute) => (minute % 60) % cafe.step === 0)
    .filter((minute) => orderTime.isDateCorrect(toDate(minute)));
  answers.push(['all times of a day', accepted.map(tell), possible.map(tell)]);

  const door = tellDoor(place, cart.cafeClock.read());
  // Lists go by the phone's clock.
  if (zone === null) answers.push(['the door', door, tellPlainDoor(cafe, toMinute(now))]);

  const date = toDate(wish);
  if (possible.length) {
    cart.settleOrderTime({ date, time: date, isNearestTime: false, intervalPeriod: null });
    const { date: shown, minDate, maxDate, timeOptionsByDayCodes } = dateTime;
    // The first offer at or after the wish counts, else the day's last. With offers every 30
    // minutes from 10:00 to 21:30, a wish for 10:15 gives 10:30 and one for 21:45 gives 21:30.
    const expected = possible.find((minute) => minute >= wish) ?? possible.at(-1);
    answers.push([`closest to ${tell(wish)}`, tellDate(shown), tell(expected)]);
    const [time, min, max] = [shown, minDate, maxDate].map((moment) => cart.cafeClock.read(moment!));
    answers.push([
      'the wheel of that day',
      offeredTimes(time, timeOptionsByDayCodes, min, max),
      possible.map((minute) => clock(minute % DAY)),
    ]);
  }
  // Both sides build new lists, so they are compared by content as JSON. A reported difference
  // carries its whole situation, the moment and the phone's zone included.
  return answers
    .filter(([, app, model]) => JSON.stringify(app) !== JSON.stringify(model))
    .map(([question, app, model]) => JSON.stringify({ question, app, model, ...situation }));
}

afterEach(() => vi.unstubAllEnvs());

it(`takes orders for just those minutes that the café can make (SEED=${seed})`, () => {
  const random = new Random(seed);
  const differences = Array.from({ length: CASES }, () => findDifferences(random)).flat();
  expect(differences).toEqual([]);
}, 600_000);
