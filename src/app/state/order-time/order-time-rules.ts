import { DeliveryTimeType } from '../../core/codes/order-time';
import { hasZone, readMoment } from '../../core/texts/backend-date';
import type { IntervalPeriod } from '../order-date-time/interval-period';
import { type ShopSettings, ShopTimingDefaults } from '../shop-settings/shop-settings';
import type { FullDeliveryTime } from '../working-hours/full-delivery-time';
import { CafeClock, type CafeTime } from './cafe-clock';
import { addMinutes, isBeforeMinute } from './calendar';
import type { OrderTimeRequest } from './order-time-result';

/** What the shop says about order times. */
export interface OrderTimeShop {
  settings: ShopSettings;
  deliveryType: DeliveryTimeType | null;
  windows: FullDeliveryTime;
  /** The intervals of each day, first day first, where the backend gives them instead of the settings. */
  remoteIntervals: readonly IntervalPeriod[] | null;
  /** Intervals start two days ahead and only on the days that the shop lists. */
  isDeliveryOverride: boolean;
}

/** The part of a request that picked times are tested against later. */
export type OrderTimeContext = Pick<
  OrderTimeRequest,
  'isDelivery' | 'nearestDeliveryTime' | 'timezoneOffset'
>;

/** Everything that decides about an order time at one moment, on the café's clock. */
export interface OrderTimeRules {
  clock: CafeClock;
  now: CafeTime;
  isDelivery: boolean;
  /** From when on the customer could have an order, if the shop were always open. */
  ready: CafeTime;
  /** The same for the soonest order of all: `ready` may be about a later day, which the backend was asked about. */
  soonest: CafeTime;
  isIntervalMode: boolean;
  windows: FullDeliveryTime;
  /** Minutes from the opening to the first order, and from the last one to the closing. */
  firstOrderAfter: number;
  lastOrderBefore: number;
  step: number;
  daysAhead: number;
  /** The time that the backend names for a delivery address, if it is still ahead. The shop's hours are in it. */
  nearestDeliveryTime: CafeTime | null;
  intervalPeriods: readonly IntervalPeriod[];
  remoteIntervals: readonly IntervalPeriod[] | null;
  /** Weekday numbers, while intervals start two days ahead. */
  overrideDays: readonly number[] | null;
}

export function orderTimeRules(
  { settings, deliveryType, windows, remoteIntervals, isDeliveryOverride }: OrderTimeShop,
  { isDelivery, nearestDeliveryTime, timezoneOffset }: OrderTimeContext,
  moment: number,
): OrderTimeRules {
  const clock = new CafeClock(moment, timezoneOffset);
  const now = clock.read();
  const minutes = (field: keyof typeof ShopTimingDefaults) => settings[field] ?? ShopTimingDefaults[field];
  const isIntervalMode = deliveryType === DeliveryTimeType.INTERVAL;
  const isAutodetected = isDelivery && settings.isSalepointAutodetecting;
  const named = isAutodetected ? readCafeMoment(nearestDeliveryTime, clock) : null;
  const hasPassed = !!named && isBeforeMinute(named, new Date(moment));
  // An interval contains its preparation, and so does the time that the backend names, until it has passed.
  const hasLeadTimes = !isIntervalMode && (!named || hasPassed);
  const lead = minutes(isDelivery ? 'deliveryTimeMinMinutes' : 'creatingOrderTimeMinutes');
  const wait = hasLeadTimes ? lead : 0;
  const nearest = named && !hasPassed ? clock.read(named) : null;

  return {
    clock,
    now,
    isDelivery,
    ready: nearest ?? addMinutes(now, wait),
    soonest: addMinutes(now, isIntervalMode ? 0 : lead),
    isIntervalMode,
    windows,
    firstOrderAfter: hasLeadTimes ? minutes('minOrderTimeFromOutletWork') + wait : 0,
    lastOrderBefore: hasLeadTimes ? minutes('timeDuringCloseOutlet') : 0,
    step: isIntervalMode ? 0 : minutes('deliveryTimeStepMinutes'),
    daysAhead: minutes('deliveryAddDays'),
    nearestDeliveryTime: nearest,
    intervalPeriods: settings.intervalPeriods,
    remoteIntervals,
    overrideDays:
      isDeliveryOverride && isIntervalMode ? (settings.intervalSettings?.interval_days ?? []) : null,
  };
}

/** Without a zone it is meant by the café's clock. */
function readCafeMoment(value: OrderTimeRequest['nearestDeliveryTime'], clock: CafeClock): Date | null {
  const moment = readMoment(value);
  const isByCafe = typeof value === 'string' && !hasZone(value);
  return moment && isByCafe ? clock.toDate(new CafeClock(0).read(moment)) : moment;
}
