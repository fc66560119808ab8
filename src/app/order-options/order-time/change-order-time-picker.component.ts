import { DatePipe } from '@angular/common';
import { Component, computed, inject, input, output, viewChildren } from '@angular/core';
import { ClockService } from '../../core/clock/clock.service';
import { DeliveryTimeType } from '../../core/codes/order-time';
import { DateFieldComponent } from '../../core/overlay/date-field.component';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import type { ChosenIntervalPeriod } from '../../state/order-date-time/interval-period';
import type { TimeOptionsByDayCodes } from '../../state/order-time/order-time-result';
import { weekdayCodeOf } from '../../state/working-hours/weekday-codes';
import { describeDay, localDateTime } from './local-date-time';
import type { OrderTimeChange } from './order-time-change';

/** Shows the order's time and reports what the customer wants instead. */
@Component({
  selector: 'app-change-order-time-picker',
  imports: [DateFieldComponent, DatePipe, VarTextPipe],
  templateUrl: './change-order-time-picker.component.html',
  styles: `
    .skeleton {
      height: 60px;
      border-radius: var(--radius-16);
    }
  `,
})
export class ChangeOrderTimePickerComponent {
  readonly date = input.required<Date | null>();
  readonly minDate = input<Date | null>(null);
  /** Where each day has its own earliest time, days before that of the shown one can be picked too. */
  readonly firstDay = input<Date | null>(null);
  readonly maxDate = input<Date | null>(null);
  readonly isNearestTime = input(true);
  readonly deliveryType = input<DeliveryTimeType | null>(DeliveryTimeType.TIME);
  readonly intervalPeriod = input<ChosenIntervalPeriod | null>(null);
  readonly intervalPeriods = input<readonly ChosenIntervalPeriod[]>([]);
  readonly timeOptionsByDayCodes = input<TimeOptionsByDayCodes | null>(null);
  /** Some orders are for a day. Then these weekday numbers can be picked; all without them. */
  readonly isDateOnly = input(false);
  readonly weekdays = input<readonly number[] | null>(null);
  /** Who delivers, and when, is still being asked. */
  readonly isLoading = input(false);
  readonly changeEvent = output<OrderTimeChange>();

  private readonly now = new Date(inject(ClockService).now());
  private readonly locale = inject(VariablesStateService).getVariable('global.locale');
  private readonly wheels = viewChildren(DateFieldComponent);

  protected readonly isTimeShown = computed(
    () => !this.isDateOnly() && this.deliveryType() !== DeliveryTimeType.INTERVAL,
  );
  protected readonly $value = computed(() => formatDate(this.date()) ?? '');
  protected readonly $min = computed(() => formatDate(this.minDate()));
  protected readonly $firstDay = computed(() => formatDate(this.firstDay() ?? this.minDate()));
  protected readonly $max = computed(() => formatDate(this.maxDate()));
  protected readonly $day = computed(() => describeDay(this.date()!, this.now, this.locale));
  protected readonly $time = computed(() => this.$value().slice(11));
  protected readonly $timeOptions = computed(
    () => this.timeOptionsByDayCodes()?.[weekdayCodeOf(this.date()!)],
  );
  /** The earliest time only bounds its own day, the closing every one. */
  protected readonly $maxTime = computed(() => {
    const closing = `${this.$value().slice(0, 10)}T${this.$timeOptions()?.max.slice(0, 5) ?? '23:59'}`;
    return [closing, this.$max() ?? closing].sort()[0];
  });
  protected readonly isDateEnabled = computed(() => {
    const weekdays = this.weekdays();
    return weekdays ? (day: string) => weekdays.includes(new Date(day).getDay()) : undefined;
  });

  /** Nothing but a time makes an order one for a certain time. */
  protected openWheel(): void {
    this.wheels().at(-1)?.open();
  }

  /** The time of day stays. */
  protected pickDay(day: string): void {
    this.pick({ date: new Date(`${day}T${this.$time()}`) });
  }

  protected pickTime(time: string): void {
    this.pick({ date: new Date(`${this.$value().slice(0, 10)}T${time}`) });
  }

  protected pick(change: Partial<OrderTimeChange>): void {
    this.changeEvent.emit({
      date: this.date()!,
      isNearestTime: false,
      intervalPeriod: this.intervalPeriod(),
      ...change,
    });
  }
}

const formatDate = (date: Date | null) => (date ? localDateTime(date) : undefined);
