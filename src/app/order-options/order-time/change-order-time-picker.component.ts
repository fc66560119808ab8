import { Component, computed, inject, input, output, viewChildren } from '@angular/core';
import { DeliveryTimeType } from '../../core/codes/order-time';
import { DateFieldComponent } from '../../core/overlay/date-field.component';
import { DatexPipe } from '../../core/texts/datex.pipe';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import type { ChosenIntervalPeriod } from '../../state/order-date-time/interval-period';
import { type CafeClock, parseCafeTime } from '../../state/order-time/cafe-clock';
import { clockTime } from '../../state/order-time/calendar';
import type { TimeOptionsByDayCodes } from '../../state/order-time/order-time-result';
import { offeredTimes } from '../../state/order-time/time-options';
import { weekdayCodeOf } from '../../state/working-hours/weekday-codes';
import { describeDay } from './describe-day';
import type { OrderTimeChange } from './order-time-change';

/** Shows the order's time and reports what the customer wants instead. */
@Component({
  selector: 'app-change-order-time-picker',
  imports: [DateFieldComponent, DatexPipe, VarTextPipe],
  templateUrl: './change-order-time-picker.component.html',
  styles: `
    .skeleton {
      height: 60px;
      border-radius: var(--radius-16);
    }

    /* Three in a row would break the hours of the chosen one. */
    .periods > button {
      flex-basis: 40%;
    }

    .note {
      color: var(--color-text-muted);
      font-size: var(--text-s);
    }
  `,
})
export class ChangeOrderTimePickerComponent {
  readonly date = input.required<Date | null>();
  /** The clock by which all times are shown. */
  readonly clock = input.required<CafeClock>();
  readonly minDate = input<Date | null>(null);
  /** Where each day has its own earliest time, days before that of the shown one can be picked too. */
  readonly firstDay = input<Date | null>(null);
  readonly maxDate = input<Date | null>(null);
  readonly isNearestTime = input(true);
  readonly deliveryType = input<DeliveryTimeType | null>(DeliveryTimeType.TIME);
  readonly intervalPeriod = input<ChosenIntervalPeriod | null>(null);
  readonly intervalPeriods = input<readonly ChosenIntervalPeriod[]>([]);
  readonly timeOptionsByDayCodes = input<TimeOptionsByDayCodes | null>(null);
  /** For orders that are for a day, without a time. `weekdays` holds the numbers of those that can be picked; all without it. */
  readonly isDateOnly = input(false);
  readonly weekdays = input<readonly number[] | null>(null);
  /** The backend is being asked who delivers, and when. */
  readonly isLoading = input(false);
  readonly changeEvent = output<OrderTimeChange>();

  private readonly locale = inject(VariablesStateService).getVariable('global.locale');
  private readonly wheels = viewChildren(DateFieldComponent);

  protected readonly $isInterval = computed(() => this.deliveryType() === DeliveryTimeType.INTERVAL);
  protected readonly isTimeShown = computed(() => !this.isDateOnly() && !this.$isInterval());
  protected readonly $value = computed(() => this.write(this.date()) ?? '');
  protected readonly $firstDay = computed(() => this.write(this.firstDay() ?? this.minDate()));
  protected readonly $max = computed(() => this.write(this.maxDate()));
  protected readonly $time = computed(() => this.$value().slice(11));
  protected readonly $day = computed(() => {
    const clock = this.clock();
    // Without "today" where the café's clock differs from the phone's: it could be either one's.
    const today = clock.isElsewhere ? null : clock.read();
    return describeDay(clock.read(this.date()!), today, this.locale);
  });
  protected readonly $now = computed(() => clockTime(this.clock().read()));
  protected readonly $times = computed(() => {
    const [day, min, max] = [this.date(), this.minDate(), this.maxDate()].map((date) =>
      this.clock().read(date!),
    );
    const times = offeredTimes(day, this.timeOptionsByDayCodes(), min, max);
    // The backend may have named a time that the published hours don't know of.
    return times.includes(this.$time()) ? times : [...times, this.$time()].sort();
  });

  /** Opens the last wheel, that of the time: without one, the order isn't for a certain time. */
  protected openWheel(): void {
    this.wheels().at(-1)?.open();
  }

  protected readonly isDateEnabled = (date: string): boolean => {
    const day = parseCafeTime(`${date.slice(0, 10)}T00:00`);
    if (this.isDateOnly()) return this.weekdays()?.includes(day.getUTCDay()) ?? true;
    // With `firstDay`, any day can be picked: another café may deliver then.
    return !!this.firstDay() || this.timeOptionsByDayCodes()?.[weekdayCodeOf(day)]?.length !== 0;
  };

  /** The time of day stays if it can. */
  protected pickDay(day: string): void {
    this.pick({ date: this.clock().parse(`${day}T${this.$time()}`) });
  }

  protected pickTime(time: string): void {
    this.pick({ date: this.clock().parse(`${this.$value().slice(0, 10)}T${time}`) });
  }

  protected pick(change: Partial<OrderTimeChange>): void {
    this.changeEvent.emit({
      date: this.date()!,
      isNearestTime: false,
      intervalPeriod: this.intervalPeriod(),
      ...change,
    });
  }

  private write(date: Date | null): string | undefined {
    return date ? this.clock().write(date) : undefined;
  }
}
