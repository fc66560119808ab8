import { DeliveryTimeType } from '../../core/codes/order-time';
import type { IntervalPeriod } from '../order-date-time/interval-period';
import { type ShopSettings, ShopTimingDefaults } from '../shop-settings/shop-settings';
import type { FullDeliveryTime } from '../working-hours/full-delivery-time';
import type { OrderTimeRequest } from './order-time-result';
import { isBeforeMinute } from './calendar';

/** What the shop says about order times. */
export interface OrderTimeShop {
  settings: ShopSettings;
  deliveryType: DeliveryTimeType | null;
  windows: FullDeliveryTime;
  /** The intervals of each day, first day first, where the backend gives them instead of the settings. */
  remoteIntervals: IntervalPeriod[] | null;
  /** Intervals start two days ahead and only on the days that the shop lists. */
  isDeliveryOverride: boolean;
}

/** The part of a request that picked times are tested against later. */
export type OrderTimeContext = Pick<OrderTimeRequest, 'isDelivery' | 'nearestDeliveryTime'>;

/** Everything that decides about an order time at one moment. */
export interface OrderTimeRules {
  now: Date;
  isDelivery: boolean;
  isIntervalMode: boolean;
  windows: FullDeliveryTime;
  /** Minutes from now, from the opening and to the closing that an order needs. */
  wait: number;
  openingShift: number;
  closingShift: number;
  step: number;
  daysAhead: number;
  /** The time that the backend names for a delivery address, if it is still ahead. The shop's hours are in it. */
  nearestDeliveryTime: Date | null;
  intervalPeriods: readonly IntervalPeriod[];
  remoteIntervals: readonly IntervalPeriod[] | null;
  /** Weekday numbers, while intervals start two days ahead. */
  overrideDays: readonly number[] | null;
}

export function orderTimeRules(
  { settings, deliveryType, windows, remoteIntervals, isDeliveryOverride }: OrderTimeShop,
  { isDelivery, nearestDeliveryTime }: OrderTimeContext,
  now: Date,
): OrderTimeRules {
  const minutes = (field: keyof typeof ShopTimingDefaults) => settings[field] ?? ShopTimingDefaults[field];
  const isIntervalMode = deliveryType === DeliveryTimeType.INTERVAL;
  const isAutodetected = isDelivery && settings.isSalepointAutodetecting;
  const named = isAutodetected ? readDate(nearestDeliveryTime) : null;
  const hasPassed = !!named && isBeforeMinute(named, now);
  const nearest = hasPassed ? null : named;
  // An interval contains its preparation, and so does the time that the backend names, until it has passed.
  const hasLeadTimes = !isIntervalMode && (!isAutodetected || hasPassed);

  return {
    now,
    isDelivery,
    isIntervalMode,
    windows,
    wait: hasLeadTimes ? minutes(isDelivery ? 'deliveryTimeMinMinutes' : 'creatingOrderTimeMinutes') : 0,
    openingShift: hasLeadTimes ? minutes('minOrderTimeFromOutletWork') : 0,
    closingShift: hasLeadTimes ? minutes('timeDuringCloseOutlet') : 0,
    step: isIntervalMode ? 0 : minutes('deliveryTimeStepMinutes'),
    daysAhead: minutes('deliveryAddDays'),
    nearestDeliveryTime: nearest,
    intervalPeriods: settings.intervalPeriods,
    remoteIntervals: remoteIntervals?.length ? remoteIntervals : null,
    overrideDays:
      isDeliveryOverride && isIntervalMode ? (settings.intervalSettings?.interval_days ?? []) : null,
  };
}

function readDate(value: OrderTimeRequest['nearestDeliveryTime']): Date | null {
  const date = new Date(value ?? NaN);
  return Number.isNaN(date.getTime()) ? null : date;
}
