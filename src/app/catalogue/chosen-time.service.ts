import { Injectable, inject } from '@angular/core';
import { CartStore } from '../state/cart-store/cart-store';
import { LibraryFunctionService } from '../state/library/library-function.service';
import { OrderDateTimeStateService } from '../state/order-date-time/order-date-time-state.service';
import type { CafeTime } from '../state/order-time/cafe-clock';
import { calendarDay, clockTime, isSameDay } from '../state/order-time/calendar';

/** The time for which the customer orders, in words. */
@Injectable({ providedIn: 'root' })
export class ChosenTimeService {
  private readonly cartStore = inject(CartStore);
  private readonly libraryFunctionService = inject(LibraryFunctionService);
  private readonly orderDateTimeStateService = inject(OrderDateTimeStateService);

  /** Such as "05.01 в 14:30". Empty for as soon as possible, and while he has said nothing. */
  getText(): string {
    const { date, dateHasChanged, intervalPeriod, isNearestTime } = this.orderDateTimeStateService;
    const { id, start_period, end_period } = intervalPeriod;
    const clock = this.cartStore.cafeClock;
    const time = date && clock.read(date);
    if (id && start_period && end_period) {
      const interval = this.libraryFunctionService.getIntervalString({ start_period, end_period });
      // Hours alone would be taken for today's.
      return time && !isSameDay(time, clock.read()) ? `${formatDay(time)} ${interval}` : interval;
    }
    return dateHasChanged && time && !isNearestTime ? `${formatDay(time)} в ${clockTime(time)}` : '';
  }
}

const formatDay = (time: CafeTime) => calendarDay(time).slice(0, 5);
