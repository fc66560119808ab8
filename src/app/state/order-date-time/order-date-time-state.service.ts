/*
 * Keeps the time that an order is wanted for and passes it on to the backend's copy of the order.
 * `wish` says what to aim for, and a settled result comes back through setOrderDateTime, which
 * stores the time, informs the backend and then stores the limits and options. agreeToTime records
 * the customer's consent separately, so a later result can differ from the picked time without
 * erasing it. Whether a time or an interval is sent depends on the shop's delivery type at the
 * moment of the call.
 */
import { Injectable, inject } from '@angular/core';
import { ClockService } from '../../core/clock/clock.service';
import { DeliveryTimeType } from '../../core/codes/order-time';
import { stateFacade } from '../../core/store/state-facade';
import { DeliveryOverrideFlagService } from '../delivery-override/delivery-override-flag.service';
import { CafeClock } from '../order-time/cafe-clock';
import { addDays } from '../order-time/calendar';
import type { OrderTimeResult, OrderTimeWish } from '../order-time/order-time-result';
import type { ServerStateItems } from '../server-state/server-state-items';
import { ServerStateService } from '../server-state/server-state.service';
import { ShopSettingsStateService } from '../shop-settings/shop-settings-state.service';
import type { ChosenIntervalPeriod } from './interval-period';
import {
  OrderDateTimeState,
  SetCorrectIntervalPeriods,
  SetDate,
  SetDateHasChanged,
  SetDeliverySalePointOrderTime,
  SetIntervalPeriod,
  SetIsLoadingNearestSalePoint,
  SetIsNearestTime,
  SetMaxDate,
  SetMinDate,
  SetNearestDeliveryTime,
  SetPickedTime,
  SetTime,
  SetTimeOptionsByDayCodes,
  SetTimezoneOffset,
} from './order-date-time.state';

/** When the order is to be ready, and what the time pickers offer. */
@Injectable({ providedIn: 'root' })
export class OrderDateTimeStateService extends stateFacade(
  OrderDateTimeState,
  'date',
  'time',
  'intervalPeriod',
  'isNearestTime',
  'pickedTime',
  'minDate',
  'maxDate',
  'dateHasChanged',
  'correctIntervalPeriods',
  'deliverySalePointOrderTime',
  'timezoneOffset',
  'nearestDeliveryTime',
  'timeOptionsByDayCodes',
  'isLoadingNearestSalePoint',
) {
  private readonly clockService = inject(ClockService);
  private readonly deliveryOverrideFlagService = inject(DeliveryOverrideFlagService);
  private readonly serverStateService = inject(ServerStateService);
  private readonly shopSettingsStateService = inject(ShopSettingsStateService);

  readonly setTime = this.setter(SetTime, 'time');
  readonly setDate = this.setter(SetDate, 'date');
  readonly setIsNearestTime = this.setter(SetIsNearestTime, 'isNearestTime');
  readonly setPickedTime = this.setter(SetPickedTime, 'pickedTime');
  readonly setMinDate = this.setter(SetMinDate, 'minDate');
  readonly setMaxDate = this.setter(SetMaxDate, 'maxDate');
  readonly setDateHasChanged = this.setter(SetDateHasChanged, 'dateHasChanged');
  readonly setDeliverySalePointOrderTime = this.setter(
    SetDeliverySalePointOrderTime,
    'deliverySalePointOrderTime',
  );
  readonly setTimezoneOffset = this.setter(SetTimezoneOffset, 'timezoneOffset');
  readonly setNearestDeliveryTime = this.setter(SetNearestDeliveryTime, 'nearestDeliveryTime');
  readonly setIsLoadingNearestSalePoint = this.setter(
    SetIsLoadingNearestSalePoint,
    'isLoadingNearestSalePoint',
  );
  readonly setTimeOptionsByDayCodes = this.setter(SetTimeOptionsByDayCodes, 'timeOptionsByDayCodes');

  /**
   * An empty or missing period is ignored, not stored; removing a chosen one takes
   * clearIntervalPeriod.
   */
  setIntervalPeriod(period: ChosenIntervalPeriod | null | undefined): void {
    if (!period || isEmpty(period)) return;
    this.store.dispatch(SetIntervalPeriod({ intervalPeriod: copyPeriod(period) }));
  }

  clearIntervalPeriod(): void {
    this.store.dispatch(SetIntervalPeriod({ intervalPeriod: {} }));
  }

  /**
   * Replaces the whole list, so passing an empty one leaves no intervals on offer.
   */
  setCorrectIntervalPeriods(periods: readonly ChosenIntervalPeriod[]): void {
    this.store.dispatch(SetCorrectIntervalPeriods({ correctIntervalPeriods: periods.map(copyPeriod) }));
  }

  /** A picked time stays wanted while the shop can't have it: another place may, or the one before. */
  get wish(): OrderTimeWish {
    const { pickedTime, date, time, isNearestTime, intervalPeriod } = this;
    // Without an agreed time the current state is the wish, as it is after clearState.
    if (!pickedTime) return { date, time, isNearestTime, intervalPeriod };
    const { moment, intervalId } = pickedTime;
    const picked = new Date(moment);
    // Only the id is kept with a picked time. The check is for undefined, so an id of 0 still
    // names an interval.
    const period = intervalId === undefined ? {} : { id: intervalId };
    return { date: picked, time: picked, isNearestTime: false, intervalPeriod: period };
  }

  /** To be called when the customer has picked the time that the order is for now, or has been told of it. */
  agreeToTime(): void {
    const { date, isNearestTime, intervalPeriod } = this;
    // Gives false for the nearest time and null without a date; both end as null below, so an
    // earlier pick is dropped. Otherwise intervalId is undefined when no interval is chosen, which
    // `wish` turns back into an empty record.
    const pickedTime = !isNearestTime && date && { moment: date.getTime(), intervalId: intervalPeriod.id };
    this.setPickedTime(pickedTime || null);
  }

  /** Takes over a settled order time, here and in the backend's copy of the order. */
  setOrderDateTime(result: OrderTimeResult | null): void {
    // Without a result the former time stays, both in the store and in the backend.
    if (!result) return;
    this.setDate(result.date);
    this.setTime(result.time);
    this.setIsNearestTime(result.isNearestTime);
    // The interval of another day must not stay beside the new date.
    if (isEmpty(result.intervalPeriod)) this.clearIntervalPeriod();
    // Does nothing for an empty interval, which is why that case needs the clearing above.
    this.setIntervalPeriod(result.intervalPeriod);
    this.setDateHasChanged(true);
    // Has to come after the interval is stored, because getServerItems reads it from the store and
    // not from the result. The call is not awaited, so the limits below are set without waiting
    // for the backend.
    void this.serverStateService.set(this.getServerItems(result));

    this.setMinDate(this.getMinDate(result.minDate));
    this.setMaxDate(result.maxDate);
    this.setTimeOptionsByDayCodes(result.timeOptionsByDayCodes);
    this.setCorrectIntervalPeriods(result.intervalPeriods);
  }

  /** Where showcases decide the order type, intervals start two days ahead. */
  getMinDate(minDate: Date | null): Date | null {
    if (!minDate || !this.deliveryOverrideFlagService.isNeedOverride || !this.isIntervalMode) return minDate;
    // The two days count from now and not from the given minDate: at 12:30 on 1 May the result is
    // 12:30 on 3 May, whatever limit came in.
    const clock = new CafeClock(this.clockService.now());
    return clock.toDate(addDays(clock.read(), 2));
  }

  /** Date, time and interval stay: they are the start of the next recomputation. */
  clearState(): void {
    this.setIsNearestTime(true);
    // As long as a picked time is left, `wish` goes on returning it instead of the current state.
    this.setPickedTime(null);
    this.setDateHasChanged(false);
    this.setMinDate(null);
    this.setMaxDate(null);
    this.setTimeOptionsByDayCodes(null);
  }

  /** For an order that is wanted now. Also clears the backend's copy, where an earlier order's time may stand. */
  forgetOrderDateTime(): void {
    this.clearState();
    this.clearIntervalPeriod();
    this.setDate(null);
    this.setTime(null);
    // These items fit both modes, so the delivery type need not be looked at.
    void this.serverStateService.set({
      delivery_interval: null,
      delivery_date: null,
      is_nearest_delivery_time: true,
    });
  }

  /**
   * Read anew at each use: a changed delivery type counts from the next call on, but doesn't
   * resend what the backend already has.
   */
  private get isIntervalMode(): boolean {
    return this.shopSettingsStateService.$deliveryType() === DeliveryTimeType.INTERVAL;
  }

  /**
   * Fills at most one of delivery_interval and delivery_date and sends null for the other, so that
   * no value of the other mode lingers. Without a date both are null.
   */
  private getServerItems({ date, isNearestTime }: OrderTimeResult): ServerStateItems {
    // The date must carry the time of day too, as the result's time is not read here. The text is
    // in UTC, cut after the seconds: 12:30 at +03:00 on 1 May 2024 becomes 2024-05-01T09:30:00.
    if (!this.isIntervalMode) {
      return {
        delivery_interval: null,
        delivery_date: date?.toISOString().slice(0, 19) ?? null,
        is_nearest_delivery_time: isNearestTime,
      };
    }
    // The fields are picked by name, so is_active, next_day and next_period are not sent.
    const { start_period, end_period, id } = this.intervalPeriod;
    return {
      delivery_interval: date && { start_period, end_period, id, actual_day: date.getTime() },
      delivery_date: null,
      is_nearest_delivery_time: isNearestTime,
    };
  }
}

/**
 * Counts keys, not values: a record made by copyPeriod has six keys even where the values are
 * undefined, and so doesn't count as empty.
 */
function isEmpty(period: ChosenIntervalPeriod): boolean {
  return Object.keys(period).length === 0;
}

/**
 * Takes over the known fields alone, so extra ones don't reach the store and the caller's object
 * isn't shared with it.
 */
function copyPeriod(period: ChosenIntervalPeriod): ChosenIntervalPeriod {
  const { end_period, id, is_active, next_day, next_period, start_period } = period;
  return { end_period, id, is_active, next_day, next_period, start_period };
}
