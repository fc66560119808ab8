import type { ChosenIntervalPeriod } from '../../state/order-date-time/interval-period';

/** One pick of the customer. */
export interface OrderTimeChange {
  date: Date;
  isNearestTime: boolean;
  intervalPeriod: ChosenIntervalPeriod | null;
}
