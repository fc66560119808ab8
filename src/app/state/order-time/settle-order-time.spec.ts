/*
 * Checks the settling of order times by running literal cases through the real rules and comparing
 * the results as plain text. A case holds a fixed present moment and only the fields that differ
 * from a default café. It is split into a shop and a request, turned into rules, settled, and its
 * dates printed as local time. The groups cover clock times, delivery with a nearest time named by
 * the backend, delivery intervals, and nights on which the clocks change. Some tests set the
 * process time zone, which has to happen before a case is prepared, since its strings are parsed
 * then.
 */
import type { WorkingHours } from '../../core/api/records/sale-point';
import type { IntervalPeriod } from '../order-date-time/interval-period';
import { type ShopSettings, ShopSettingsDefaults } from '../shop-settings/shop-settings';
import { getDeliveryTime } from '../working-hours/delivery-windows';
import type { FullDeliveryTime } from '../working-hours/full-delivery-time';
import { WEEKDAYS } from '../working-hours/weekday-codes';
import type { OrderTimeRequest } from './order-time-result';
import { type OrderTimeShop, orderTimeRules } from './order-time-rules';
import { isOrderTimeCorrect, settleOrderTime } from './settle-order-time';

/**
 * Shop and request fields lie flat in one object, so a case can override either side without
 * nesting. `settings` and `date` are taken out and declared anew because a case gives them in a
 * looser form: a part of the settings, and a string instead of a Date.
 */
type Case = Partial<Omit<OrderTimeShop, 'settings'> & Omit<OrderTimeRequest, 'date'>> & {
  now: string;
  settings?: Partial<ShopSettings>;
  date?: string;
};

/** The same hours on every day, but for the closed ones. */
function open(from: string, till: string, closed: string[] = []): FullDeliveryTime {
  // Hours and minutes stay strings. A closed day keeps its hours below and is only left out of
  // `in_work`, so it is that map alone which closes it.
  const [startHour, startMinute] = from.split(':');
  const [endHour, endMinute] = till.split(':');
  const hours: WorkingHours = {
    in_work: Object.fromEntries(WEEKDAYS.filter((day) => !closed.includes(day)).map((day) => [day, 1])),
    time_start_hours: everyDay(startHour),
    time_start_minutes: everyDay(startMinute),
    time_end_hours: everyDay(endHour),
    time_end_minutes: everyDay(endMinute),
  };
  return getDeliveryTime(hours, WEEKDAYS);
}

/**
 * A const, unlike the function declarations around it, so nothing may call `open` or `openAgain`
 * before this line has run. The calls below sit in describe blocks, which come later.
 */
const everyDay = <Value>(value: Value) => Object.fromEntries(WEEKDAYS.map((day) => [day, value]));

/** Each list has a value for each time that the place opens on a day. */
function openAgain(startHours: string[], endHours: string[], endMinutes: string[]): FullDeliveryTime {
  // The lists are matched by position: ['09', '15'], ['14', '21'] and ['00', '00'] mean 09:00 to
  // 14:00 and 15:00 to 21:00. The start minutes are fixed at two entries, so the other lists need
  // exactly two as well.
  const hours: WorkingHours = {
    in_work: everyDay(1),
    time_start_hours: everyDay(startHours),
    time_start_minutes: everyDay(['00', '00']),
    time_end_hours: everyDay(endHours),
    time_end_minutes: everyDay(endMinutes),
  };
  return getDeliveryTime(hours, WEEKDAYS);
}

/**
 * Builds the windows directly, without going through `getDeliveryTime`, so the times can carry
 * seconds, such as '02:00:59'.
 */
function shopWide(from: string, till: string): FullDeliveryTime {
  return Object.fromEntries(
    WEEKDAYS.map((day) => [day, { delivery_time_from: from, delivery_time_till: till }]),
  );
}

function interval(id: number, from: string, till: string, next: number, nextDay = 0): IntervalPeriod {
  // The January date is a mere carrier: the cases play in spring and expect only the time of day
  // to count. `nextDay` is 1 where the interval named by `next` belongs to the following day, as
  // when the last one leads back to the first.
  return {
    id,
    start_period: `2024-01-31T${from}:00`,
    end_period: `2024-01-31T${till}:00`,
    is_active: true,
    next_period: String(next),
    next_day: nextDay,
  };
}

function prepare({ now, settings, date, ...rest }: Case) {
  // A string without an offset is read in the time zone of the process, so a test that stubs TZ
  // must do so before it gets here.
  const asked = date ? new Date(date) : null;
  // `date` and `time` are both set or both null, because an asked time counts only if both are
  // there and `isNearestTime` is false. A case without a date thus asks for the nearest time.
  // `rest` comes last, so a case can still set `isNearestTime` next to a date.
  const request: OrderTimeRequest = {
    date: asked,
    time: asked,
    isDelivery: false,
    isNearestTime: !date,
    intervalPeriod: {},
    timezoneOffset: null,
    nearestDeliveryTime: null,
    ...rest,
  };
  // The spread also copies keys whose value is undefined, so a setting given as undefined wipes
  // out its default. The case with every timing left out depends on this: the rules have to find
  // their own values, and still arrive at 12:45 from 12:07.
  const shop: OrderTimeShop = {
    settings: { ...ShopSettingsDefaults, ...settings },
    deliveryType: 'time',
    windows: open('10:00', '22:00'),
    remoteIntervals: null,
    isDeliveryOverride: false,
    ...rest,
  };
  // The present moment is passed in as a number, so the tests need no fake timers.
  return { request, rules: orderTimeRules(shop, request, Date.parse(now)) };
}

function settle(given: Case) {
  const { request, rules } = prepare(given);
  // The dates and intervals are pulled out to be replaced by text and ids. What stays in `rest`,
  // such as `isNearestTime` and the time options, is passed on as it is.
  const { date, minDate, maxDate, intervalPeriods, intervalPeriod, ...rest } = settleOrderTime(
    request,
    rules,
  );
  return {
    ...rest,
    date: local(date),
    minDate: local(minDate),
    maxDate: local(maxDate),
    chosen: intervalPeriod.id,
    selectable: intervalPeriods.map(({ id }) => id),
  };
}

function local(date: Date | null): string | null {
  // The Swedish locale prints year, month, day and a 24-hour time, as in '2024-05-06 12:45:20'. It
  // uses the process time zone, the same one in which the case strings were parsed, so input and
  // output can be compared digit by digit.
  return date?.toLocaleString('sv') ?? null;
}

// Without this a stubbed TZ would leak into the tests that follow and shift their dates.
afterEach(() => vi.unstubAllEnvs());

// 2024-05-06 is a Monday.
describe('order to a time', () => {
  it('gives the nearest time of a café that is open, and all that the wheels need', () => {
    const result = settle({ now: '2024-05-06T12:07:20' });

    // Half an hour after 12:07:20 is 12:37:20, and the next quarter is 12:45, with the seconds
    // kept. The last order is 30 minutes before closing at 22:00, and the last day lies 366 days
    // ahead.
    expect(result).toMatchObject({
      date: '2024-05-06 12:45:20',
      minDate: '2024-05-06 12:45:20',
      maxDate: '2025-05-07 21:30:00',
      isNearestTime: true,
    });
    // The wheel of a weekday holds its whole range of times. Cutting off what lies before the
    // earliest time is left to `offeredTimes`.
    const { sun = [] } = result.timeOptionsByDayCodes;
    expect([sun[0], sun[1], sun.at(-1)]).toEqual(['10:00', '10:15', '21:30']);
  });

  // Most rows add 30 minutes to now and round up. Rounding works on the minute within the hour: at
  // 12:25 with a step of 25, the order is ready at 12:55, and 55 goes up to 75, which is 13:15.
  // With a step of 20, 20:55 gives 21:25 and then 21:40; that is past the last order at 21:30, so
  // the next day's opening at 10:00 is due.
  it.each<[string, Case, string | null]>([
    [
      'past the last delivery of the day: tomorrow at the opening',
      { now: '2024-05-06T21:10:00', isDelivery: true, windows: shopWide('10:00:00', '22:00:00') },
      '2024-05-07 10:30:00',
    ],
    ['before the opening', { now: '2024-05-06T06:00:00' }, '2024-05-06 10:00:00'],
    [
      'at a place that never opens: none',
      { now: '2024-05-06T12:00:00', windows: open('10:00', '22:00', [...WEEKDAYS]) },
      null,
    ],
    [
      'on a closed day: the next open one',
      { now: '2024-05-05T12:00:00', windows: open('10:00', '22:00', ['sun']) },
      '2024-05-06 10:00:00',
    ],
    [
      'when the minute step leads behind the last order: the next day, not now',
      { now: '2024-05-06T20:55:00', settings: { deliveryTimeStepMinutes: 20 } },
      '2024-05-07 10:00:00',
    ],
    [
      'around the clock just before midnight: what can be made by then',
      { now: '2024-05-06T23:45:00', windows: open('00:00', '23:59') },
      '2024-05-07 00:15:00',
    ],
    [
      'around the clock with a short preparation',
      {
        now: '2024-05-06T12:00:00',
        windows: open('00:00', '00:00'),
        settings: { creatingOrderTimeMinutes: 15 },
      },
      '2024-05-06 12:15:00',
    ],
    [
      'after midnight in a bar that opened yesterday',
      { now: '2024-05-07T00:20:00', windows: open('18:00', '02:00') },
      '2024-05-07 01:00:00',
    ],
    [
      'in a break: when the place opens again',
      { now: '2024-05-06T13:50:00', windows: openAgain(['09', '15'], ['14', '21'], ['00', '00']) },
      '2024-05-06 15:00:00',
    ],
    [
      'across midnight, where the night stands as hours of its own',
      { now: '2024-05-06T23:40:00', windows: openAgain(['10', '00'], ['23', '02'], ['59', '00']) },
      '2024-05-07 00:15:00',
    ],
    [
      'a step that does not divide the hour',
      { now: '2024-05-06T12:25:00', settings: { deliveryTimeStepMinutes: 25 } },
      '2024-05-06 13:15:00',
    ],
    [
      'with every timing left out by the shop',
      {
        now: '2024-05-06T12:07:00',
        settings: {
          creatingOrderTimeMinutes: undefined,
          minOrderTimeFromOutletWork: undefined,
          timeDuringCloseOutlet: undefined,
          deliveryTimeStepMinutes: undefined,
          deliveryAddDays: undefined,
        },
      },
      '2024-05-06 12:45:00',
    ],
  ])('nearest time %s', (_, given, expected) => {
    const { date, minDate, isNearestTime } = settle(given);
    // With no time asked for, the result is the minimum itself, so both dates must agree. The flag
    // also stays true where there is no time at all, since it is then taken over from the request.
    expect([date, minDate, isNearestTime]).toEqual([expected, expected, true]);
  });

  // The boolean judges the time as picked, the string is what it is settled to, and the two can
  // differ. 14:05 is correct, because the check ignores the minute step, yet it is settled to
  // 14:15. With a step of 20, 21:25 has no later step before 21:30, so the day's last one, 21:20,
  // is used.
  it.each<[string, Case, boolean, string]>([
    [
      'two hours ahead',
      { now: '2024-05-06T12:00:00', date: '2024-05-06T14:00:00' },
      true,
      '2024-05-06 14:00:00',
    ],
    [
      'sooner than it can be made',
      { now: '2024-05-06T12:00:00', date: '2024-05-06T12:20:00' },
      false,
      '2024-05-06 12:30:00',
    ],
    [
      'after closing: the last one of that day',
      { now: '2024-05-06T12:00:00', date: '2024-05-08T23:00:00' },
      false,
      '2024-05-08 21:30:00',
    ],
    [
      'in a break: the next one of that day',
      {
        now: '2024-05-06T12:00:00',
        date: '2024-05-08T14:30:00',
        windows: openAgain(['09', '15'], ['14', '21'], ['00', '00']),
      },
      false,
      '2024-05-08 15:00:00',
    ],
    [
      'on a day off: the next day',
      {
        now: '2024-05-03T12:00:00',
        date: '2024-05-05T12:00:00',
        windows: open('10:00', '22:00', ['sun']),
      },
      false,
      '2024-05-06 10:00:00',
    ],
    [
      'off the minute step',
      { now: '2024-05-06T12:00:00', date: '2024-05-08T14:05:00' },
      true,
      '2024-05-08 14:15:00',
    ],
    [
      'whose next minute step lies behind the last order',
      {
        now: '2024-05-06T12:00:00',
        date: '2024-05-08T21:25:00',
        settings: { deliveryTimeStepMinutes: 20 },
      },
      true,
      '2024-05-08 21:20:00',
    ],
  ])('picked time %s', (_, given, isCorrect, expected) => {
    const { request, rules } = prepare(given);
    expect(isOrderTimeCorrect(rules.clock.read(request.date!), rules)).toBe(isCorrect);
    expect(settle(given).date).toBe(expected);
  });

  it('offers what the night still brings on the wheel of the day on which it comes', () => {
    // Sunday is closed, so its wheel holds only the end of Saturday's night, up to 01:30, half an
    // hour before closing. Monday has to begin at 18:30 for the same reason: no Sunday night runs
    // into it.
    const windows = { ...shopWide('18:00:00', '02:00:59'), sun: null };
    const { mon, sun } = settle({
      now: '2024-05-06T12:00:00',
      isDelivery: true,
      windows,
    }).timeOptionsByDayCodes;
    expect(sun).toEqual(['00:00', '00:15', '00:30', '00:45', '01:00', '01:15', '01:30']);
    expect(mon?.slice(0, 2)).toEqual(['18:30', '18:45']);
  });

  it('leaves the date it is given alone', () => {
    // 14:05 lies off the quarter-hour step, so settling has to move it. Rounding the given Date in
    // place would show up here.
    const { request, rules } = prepare({ now: '2024-05-06T12:00:00', date: '2024-05-06T14:05:00' });
    settleOrderTime(request, rules);
    expect(local(request.date)).toBe('2024-05-06 14:05:00');
  });
});

describe('delivery by a sale point that the backend finds', () => {
  const settings = { isSalepointAutodetecting: true };
  const found: Partial<Case> = { settings, isDelivery: true, nearestDeliveryTime: '2024-05-06T12:40:00' };
  // 09:00 lies before the opening at 10:00. A backend time outside the published hours is kept
  // rather than moved to the opening, which is what the rows with this base rely on.
  const tomorrow = { ...found, now: '2024-05-06T12:00:00', nearestDeliveryTime: '2024-05-07T09:00:00' };

  // The flag is true if the result is the earliest time and either the nearest was asked for or it
  // falls on today. So the earliest time of tomorrow, picked by hand, gives false, while the same
  // kind of time reached by asking for the nearest gives true. Once 12:40 has passed at 13:05, an
  // hour of delivery lead gives 14:05, rounded up to 14:15.
  it.each<[string, Case, string, boolean]>([
    ['its nearest time', { ...found, now: '2024-05-06T12:00:00' }, '2024-05-06 12:45:00', true],
    [
      'a nearest time tomorrow',
      { ...found, now: '2024-05-06T21:50:00', nearestDeliveryTime: '2024-05-07T10:40:00' },
      '2024-05-07 10:45:00',
      true,
    ],
    [
      'no nearest time: when an order can be made',
      { ...found, now: '2024-05-06T12:00:00', nearestDeliveryTime: null },
      '2024-05-06 13:00:00',
      true,
    ],
    [
      'a nearest time that has passed since: what can be made by then',
      { ...found, now: '2024-05-06T13:05:00' },
      '2024-05-06 14:15:00',
      true,
    ],
    [
      'a nearest time that has passed, and the shop has closed: tomorrow at the opening',
      { ...found, now: '2024-05-06T23:05:00' },
      '2024-05-07 10:30:00',
      true,
    ],
    [
      'a later time that the customer picked',
      { ...found, now: '2024-05-06T12:00:00', date: '2024-05-06T18:30:00' },
      '2024-05-06 18:30:00',
      false,
    ],
    // Told that it is to come soon, the shop would make it today.
    [
      'the earliest time of a later day',
      { ...tomorrow, date: '2024-05-07T09:00' },
      '2024-05-07 09:00:00',
      false,
    ],
    ['a time before that', { ...tomorrow, date: '2024-05-07T08:00' }, '2024-05-07 09:00:00', false],
  ])('%s', (_, given, date, isNearestTime) => {
    expect(settle(given)).toMatchObject({ date, isNearestTime });
  });

  it('knows what has passed on the device’s clock, wherever the sale point is', () => {
    vi.stubEnv('TZ', 'Europe/Moscow');
    // The nearest time is 09:40 UTC and now, read in Moscow, is 10:05 UTC, so it has passed.
    // Comparing 12:40 with London's wall clock, which shows 10:05, would wrongly leave it in the
    // future.
    const inLondon = {
      ...found,
      now: '2024-05-06T13:05:00',
      timezoneOffset: 0,
      nearestDeliveryTime: '2024-05-06T12:40:00+03:00',
    };
    expect(settle(inLondon).date).toBe('2024-05-06 14:15:00');
  });

  it('replaces a time that cannot be had by the nearest one, wherever the sale point is', () => {
    vi.stubEnv('TZ', 'Europe/Moscow');
    const inYekaterinburg = { ...found, now: '2024-05-06T12:00:00', timezoneOffset: 5 };
    // Both spellings mean 09:40 UTC: the second has no offset and is the sale point's own time at
    // +5. Either way the result prints as 12:45 in Moscow, the zone of the device.
    for (const nearestDeliveryTime of ['2024-05-06T12:40:00+03:00', '2024-05-06 14:40:00']) {
      const given = { ...inYekaterinburg, nearestDeliveryTime, date: '2024-05-06T11:00:00' };
      expect(settle(given).date).toBe('2024-05-06 12:45:00');
    }
  });
});

describe('order to a delivery interval', () => {
  // The intervals form a ring: 1 leads to 2, 2 to 3, and 3 back to 1 on the next day.
  const intervalPeriods = [
    interval(1, '10:00', '12:00', 2),
    interval(2, '12:00', '14:00', 3),
    interval(3, '14:00', '16:00', 1, 1),
  ];
  // A case that spreads `shop` and sets `settings` replaces the whole object, so it has to repeat
  // `intervalPeriods`.
  const shop: Partial<Case> = { deliveryType: 'interval', isDelivery: true, settings: { intervalPeriods } };

  // `date` is the start of the day's last selectable interval, not of the chosen one; only its day
  // matters. At 11:00 interval 1 has begun, so 2 and 3 are left, 2 is chosen, `minDate` is 12:00
  // and `date` is 14:00. If the search from the asked day finds nothing, as for 20 May with three
  // days allowed, it starts again from the earliest day.
  it.each<[string, Case, object]>([
    [
      'during the first interval the others are left',
      { ...shop, now: '2024-05-06T11:00:00' },
      { date: '2024-05-06 14:00:00', minDate: '2024-05-06 12:00:00', selectable: [2, 3], chosen: 2 },
    ],
    [
      'during the last one tomorrow begins',
      { ...shop, now: '2024-05-06T15:00:00' },
      { date: '2024-05-07 14:00:00', minDate: '2024-05-07 10:00:00', selectable: [1, 2, 3], chosen: 1 },
    ],
    [
      'in the morning the whole day is left',
      { ...shop, now: '2024-05-06T10:00:00' },
      { date: '2024-05-06 14:00:00', minDate: '2024-05-06 10:00:00', selectable: [1, 2, 3], chosen: 1 },
    ],
    [
      'in the evening tomorrow begins, also with orders taken for a whole year',
      { ...shop, now: '2024-05-06T20:00:00', settings: { intervalPeriods, deliveryAddDays: 366 } },
      { date: '2024-05-07 14:00:00', selectable: [1, 2, 3], chosen: 1 },
    ],
    [
      'a last interval that names one of the same morning offers nothing past',
      {
        ...shop,
        now: '2024-05-06T15:00:00',
        settings: { intervalPeriods: [intervalPeriods[0], interval(3, '14:00', '16:00', 1)] },
      },
      { date: '2024-05-07 14:00:00', selectable: [1, 3] },
    ],
    [
      'a closed day is passed over',
      { ...shop, now: '2024-05-04T15:00:00', windows: open('10:00', '22:00', ['sun']) },
      { date: '2024-05-06 14:00:00', selectable: [1, 2, 3] },
    ],
    [
      'who fetches his order himself is not sent to a closed door',
      { ...shop, isDelivery: false, now: '2024-05-06T09:00:00', windows: open('11:00', '14:00') },
      { date: '2024-05-06 12:00:00', selectable: [1, 2] },
    ],
    [
      'the chosen interval stays',
      { ...shop, now: '2024-05-06T11:00:00', intervalPeriod: intervalPeriods[2] },
      { date: '2024-05-06 14:00:00', chosen: 3, isNearestTime: false },
    ],
    [
      'a chosen interval that has begun gives way to the next',
      {
        ...shop,
        now: '2024-05-06T12:30:00',
        intervalPeriod: intervalPeriods[1],
        date: '2024-05-06T12:00:00',
      },
      { date: '2024-05-06 14:00:00', chosen: 3 },
    ],
    [
      'the nearest interval counts from now, whatever day was chosen before',
      { ...shop, now: '2024-05-06T11:00:00', date: '2024-05-09T12:00:00', isNearestTime: true },
      { date: '2024-05-06 14:00:00' },
    ],
    [
      'the same day of another month is another day',
      { ...shop, now: '2024-05-06T15:00:00', date: '2024-06-06T09:00:00' },
      { date: '2024-06-06 14:00:00', selectable: [1, 2, 3] },
    ],
    [
      'without intervals there is no time at all',
      { ...shop, now: '2024-05-06T15:00:00', settings: { intervalPeriods: [] } },
      { date: null, selectable: [], chosen: undefined },
    ],
    [
      'nor where the backend has none',
      { ...shop, now: '2024-05-06T15:00:00', remoteIntervals: [] },
      { date: null, selectable: [], chosen: undefined },
    ],
    [
      'a day beyond those that can be had gives way to the nearest',
      {
        ...shop,
        now: '2024-05-06T11:00:00',
        date: '2024-05-20T12:00:00',
        settings: { intervalPeriods, deliveryAddDays: 3 },
      },
      { date: '2024-05-06 14:00:00', selectable: [2, 3] },
    ],
  ])('%s', (_, given, expected) => {
    expect(settle(given)).toMatchObject(expected);
  });

  it('starts two days ahead, on a listed weekday, where showcases decide the order type', () => {
    // Weekdays count from Sunday as 0, so 1 is Monday. Two days after Friday 3 May is Sunday,
    // which is not listed, and the search goes on to 6 May.
    const intervalSettings = { hide_time_interval: false, interval_days: [1] };
    const onFriday = {
      ...shop,
      now: '2024-05-03T15:00:00',
      isDeliveryOverride: true,
      settings: { intervalPeriods, intervalSettings },
    };
    expect(settle(onFriday)).toMatchObject({ date: '2024-05-06 14:00:00', selectable: [1, 2, 3] });
  });

  it('takes days and intervals from the backend where it sends them', () => {
    // Start and end are numbers of milliseconds here, not strings as in `interval`, and there is
    // no link to a next interval.
    const remote = (id: number, from: string, till: string): IntervalPeriod => ({
      id,
      start_period: new Date(from).getTime(),
      end_period: new Date(till).getTime(),
    });
    // The gaps matter: 2 May and the days from 4 to 31 May have no intervals. The last day has
    // one, whose start becomes `maxDate`.
    const remoteIntervals = [
      remote(1, '2024-05-01T10:00', '2024-05-01T12:00'),
      remote(2, '2024-05-01T12:00', '2024-05-01T14:00'),
      remote(3, '2024-05-03T09:00', '2024-05-03T11:00'),
      remote(4, '2024-05-03T11:00', '2024-05-03T13:00'),
      remote(5, '2024-06-01T10:00', '2024-06-01T12:00'),
    ];
    const given = { ...shop, now: '2024-04-30T20:00:00', remoteIntervals };

    expect(settle(given)).toMatchObject({
      minDate: '2024-05-01 10:00:00',
      maxDate: '2024-06-01 10:00:00',
      selectable: [1, 2],
      chosen: 1,
    });
    // With intervals from the backend, `date` is the start of the chosen interval itself, here
    // 12:00 for the second.
    expect(settle({ ...given, intervalPeriod: remoteIntervals[1] })).toMatchObject({
      date: '2024-05-01 12:00:00',
      chosen: 2,
    });
    // Interval 2 belongs to 1 May and is not among those of 3 May, so the choice falls back to the
    // first of that day.
    expect(settle({ ...given, date: '2024-05-03T09:00', intervalPeriod: remoteIntervals[1] })).toMatchObject({
      selectable: [3, 4],
      chosen: 3,
    });
  });
});

describe('when the clocks change', () => {
  // In Berlin the night of 31 March 2024 has no 02:00 to 03:00, that of 27 October has it twice.
  beforeEach(() => vi.stubEnv('TZ', 'Europe/Berlin'));

  // The rows hold strings because the table is built before `beforeEach` sets the zone. Half an
  // hour after 01:40 is 03:10, as 02:00 to 03:00 is skipped, and the next quarter is 03:15. From
  // 22:00 to the opening at 10:00 only 11 hours pass in March but 13 in October, so adding a fixed
  // number of hours would miss it.
  it.each<[string, Case, string]>([
    [
      'a preparation across the missing hour',
      { now: '2024-03-31T01:40:00', windows: open('00:00', '23:59') },
      '2024-03-31 03:15:00',
    ],
    ['the opening after it', { now: '2024-03-30T22:00:00' }, '2024-03-31 10:00:00'],
    ['the opening after the double hour', { now: '2024-10-26T22:00:00' }, '2024-10-27 10:00:00'],
  ])('%s', (_, given, date) => {
    expect(settle(given).date).toBe(date);
  });

  it('does not fall back into the first of two equal hours', () => {
    // The offset picks the second 02:10 of that night, 01:10 UTC; without it the string would be
    // ambiguous.
    const now = '2024-10-27T02:10:00+01:00';
    const { request, rules } = prepare({ now, windows: open('00:00', '23:59') });
    // Compared in UTC, since both hours print as 02:45 locally. 01:10 plus 30 minutes rounds up to
    // 01:45, whereas the first 02:45 would be 00:45 UTC, already past.
    expect(settleOrderTime(request, rules).date?.toISOString()).toBe('2024-10-27T01:45:00.000Z');
  });
});
