/*
 * Holds the chosen order time together with the limits and options for choosing another. Each
 * action replaces one field and leaves the others, so taking over a settled time needs several
 * dispatches, and a reader in between can see old and new fields side by side. Rules that tie
 * fields together, such as dropping an interval that belongs to another day, are therefore kept by
 * OrderDateTimeStateService and not by the handlers here.
 */
import { PickedTime } from '../../core/api/records/cart';
import { WorkingHours } from '../../core/api/records/sale-point';
import { action, on, state } from '../../core/store/define-state';
import { TimeOptionsByDayCodes } from '../order-time/order-time-result';
import { ChosenIntervalPeriod } from './interval-period';

/**
 * Dates are stored as the objects handed in. Replace them through an action: changing one in place
 * alters the record without any dispatch.
 */
export interface OrderDateTimeStateRecord {
  /**
   * Null when no moment is set, as after forgetOrderDateTime. In time mode the backend's delivery
   * date is made from this value's counterpart in the result, time of day included.
   */
  date: Date | null;
  time: Date | null;
  /**
   * Replaced as a whole and not merged, so no field of an earlier interval survives.
   */
  intervalPeriod: ChosenIntervalPeriod;
  /**
   * While this is true, agreeToTime records no picked time, even if a date is set.
   */
  isNearestTime: boolean;
  /** The time that the customer has agreed to last, if it wasn't the nearest one. The shop may only offer another. */
  pickedTime: PickedTime | null;
  deliverySalePointOrderTime: WorkingHours | null;
  /**
   * Can differ from the limit in the settled result, as getMinDate may move it.
   */
  minDate: Date | null;
  maxDate: Date | null;
  /**
   * Turned on by setOrderDateTime for any result, even one with the same date, and off by
   * clearState.
   */
  dateHasChanged: boolean;
  /**
   * Outlives clearState and forgetOrderDateTime; the next settled result replaces it.
   */
  correctIntervalPeriods: readonly ChosenIntervalPeriod[];
  /**
   * Neither clearState nor forgetOrderDateTime resets this or the nearest delivery time.
   */
  timezoneOffset: number | null;
  nearestDeliveryTime: string | null;
  isLoadingNearestSalePoint: boolean;
  /**
   * Goes back to null in clearState, along with both limits.
   */
  timeOptionsByDayCodes: TimeOptionsByDayCodes | null;
}

export const SetTime = action<{ time: Date | null }>('[OrderDateTime] Set Time');
export const SetDate = action<{ date: Date | null }>('[OrderDateTime] Set Date');
export const SetIsNearestTime = action<{ isNearestTime: boolean }>('[OrderDateTime] Set isNearestTime');
export const SetPickedTime = action<{ pickedTime: PickedTime | null }>('[OrderDateTime] Set Picked Time');
export const SetIntervalPeriod = action<{ intervalPeriod: ChosenIntervalPeriod }>(
  '[OrderDateTime] Set IntervalPeriod',
);
export const SetMinDate = action<{ minDate: Date | null }>('[OrderDateTime] Set MinDate');
export const SetMaxDate = action<{ maxDate: Date | null }>('[OrderDateTime] Set MaxDate');
export const SetCorrectIntervalPeriods = action<{
  correctIntervalPeriods: readonly ChosenIntervalPeriod[];
}>('[OrderDateTime] Set CorrectIntervalPeriods');
export const SetDateHasChanged = action<{ dateHasChanged: boolean }>('[OrderDateTime] Set DateHasChanged');
export const SetDeliverySalePointOrderTime = action<{
  deliverySalePointOrderTime: WorkingHours | null;
}>('[OrderDateTime] Set DeliverySalePointOrderTime');
export const SetTimezoneOffset = action<{ timezoneOffset: number | null }>(
  '[OrderDateTime] Set timezoneOffset',
);
export const SetNearestDeliveryTime = action<{ nearestDeliveryTime: string | null }>(
  '[OrderDateTime] Set nearestDeliveryTime',
);
export const SetIsLoadingNearestSalePoint = action<{ isLoadingNearestSalePoint: boolean }>(
  '[OrderDateTime] Set isLoadingNearestSalePoint',
);
export const SetTimeOptionsByDayCodes = action<{
  timeOptionsByDayCodes: TimeOptionsByDayCodes | null;
}>('[OrderDateTime] Set timeOptionsByDayCode');

/**
 * Starts as an order for the nearest time without an interval, the same choice that
 * forgetOrderDateTime returns to.
 */
export const OrderDateTimeState = state<OrderDateTimeStateRecord>(
  'OrderDateTimeState',
  {
    date: null,
    time: null,
    intervalPeriod: {},
    isNearestTime: true,
    pickedTime: null,
    deliverySalePointOrderTime: null,
    minDate: null,
    maxDate: null,
    dateHasChanged: false,
    correctIntervalPeriods: [],
    timezoneOffset: null,
    nearestDeliveryTime: null,
    isLoadingNearestSalePoint: false,
    timeOptionsByDayCodes: null,
  },
  [
    on(SetTime, (record, { time }) => ({ ...record, time })),
    on(SetDate, (record, { date }) => ({ ...record, date })),
    on(SetIsNearestTime, (record, { isNearestTime }) => ({ ...record, isNearestTime })),
    on(SetPickedTime, (record, { pickedTime }) => ({ ...record, pickedTime })),
    on(SetIntervalPeriod, (record, { intervalPeriod }) => ({ ...record, intervalPeriod })),
    on(SetMinDate, (record, { minDate }) => ({ ...record, minDate })),
    on(SetMaxDate, (record, { maxDate }) => ({ ...record, maxDate })),
    on(SetCorrectIntervalPeriods, (record, { correctIntervalPeriods }) => ({
      ...record,
      correctIntervalPeriods,
    })),
    on(SetDateHasChanged, (record, { dateHasChanged }) => ({ ...record, dateHasChanged })),
    on(SetDeliverySalePointOrderTime, (record, { deliverySalePointOrderTime }) => ({
      ...record,
      deliverySalePointOrderTime,
    })),
    on(SetTimezoneOffset, (record, { timezoneOffset }) => ({ ...record, timezoneOffset })),
    on(SetNearestDeliveryTime, (record, { nearestDeliveryTime }) => ({
      ...record,
      nearestDeliveryTime,
    })),
    on(SetIsLoadingNearestSalePoint, (record, { isLoadingNearestSalePoint }) => ({
      ...record,
      isLoadingNearestSalePoint,
    })),
    on(SetTimeOptionsByDayCodes, (record, { timeOptionsByDayCodes }) => ({
      ...record,
      timeOptionsByDayCodes,
    })),
  ],
);
