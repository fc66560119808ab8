/*
 * Runs the sheet in which the customer changes the order's day and time. State from the order's
 * services goes down to the picker as signals, and its changes come back through
 * onChangeOrderTime. Opening the sheet and each pick go through start, which first asks who
 * delivers that day, where this depends on the day, and then settles the time in the cart. The
 * latest run's promise stays in picking until it settles, so that the continue button can wait for
 * its verdict; false keeps the sheet open.
 */
import { Component, DestroyRef, computed, inject, input, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ClockService } from '../../core/clock/clock.service';
import { DeliveryTimeType } from '../../core/codes/order-time';
import { MarketingPageVisit } from '../../core/marketing/marketing-page-visit';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { CartStore } from '../../state/cart-store/cart-store';
import { DeliveryOverrideFlagService } from '../../state/delivery-override/delivery-override-flag.service';
import { OrderDateTimeStateService } from '../../state/order-date-time/order-date-time-state.service';
import { isSameDay } from '../../state/order-time/calendar';
import { OrderSalePointStateService } from '../../state/order-sale-point/order-sale-point-state.service';
import { OrderTimeService } from '../../state/order-time/order-time.service';
import { OrderTypeStateService } from '../../state/order-type/order-type-state.service';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';
import { ChooseAddressService } from '../choose-address/choose-address.service';
import { LastChoice } from '../../core/async/last-choice';
import { ChangeOrderTimePickerComponent } from './change-order-time-picker.component';
import type { OrderTimeChange } from './order-time-change';

/** When the order is to come or to be ready. Each pick counts at once, and what the shop made of it is shown. */
@MarketingPageVisit('change-change-order-time-picker-modal')
@Component({
  selector: 'app-change-change-order-time-picker-modal',
  imports: [ChangeOrderTimePickerComponent, SheetComponent, VarTextPipe],
  template: `
    <app-sheet>
      <header data-qa-order-time-modal="body">
        <span class="app-icon app-icon-time2" data-qa-order-time-modal="icon" aria-hidden="true"></span>
        <h2 data-qa-order-time-modal="title">{{ titleKey | var_text }}</h2>
      </header>
      <app-change-order-time-picker
        class="form"
        [clock]="$clock()"
        [date]="$date()"
        [minDate]="$minDate()"
        [firstDay]="isEachDayAsked ? now : null"
        [maxDate]="$maxDate()"
        [isNearestTime]="$isNearestTime()"
        [deliveryType]="$deliveryType()"
        [intervalPeriod]="$intervalPeriod()"
        [intervalPeriods]="$intervalPeriods()"
        [timeOptionsByDayCodes]="$timeOptions()"
        [isDateOnly]="isDateOnly"
        [weekdays]="$weekdays()"
        [isLoading]="$isLoading()"
        (changeEvent)="onChangeOrderTime($event)"
      />
      <footer>
        <button
          type="button"
          class="button button-main"
          data-qa-order-time-modal="continue-button"
          [attr.aria-busy]="$isWaiting()"
          [disabled]="isSmall() && cartStore.isImportantParamsEmpty"
          (click)="onSaveChangedOrderTime()"
        >
          {{ 'modal.orderTime.continueOrder' | var_text }}
        </button>
      </footer>
    </app-sheet>
  `,
  styles: `
    header {
      display: flex;
      align-items: center;
      gap: var(--space-12);
    }

    .app-icon {
      font-size: 24px;
    }
  `,
})
export class ChangeOrderTimeModalComponent {
  readonly isSmall = input(false);

  protected readonly cartStore = inject(CartStore);
  private readonly alertService = inject(AlertService);
  private readonly chooseAddressService = inject(ChooseAddressService);
  private readonly clockService = inject(ClockService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly orderDateTimeStateService = inject(OrderDateTimeStateService);
  private readonly navigationService = inject(NavigationService);
  private readonly orderTimeService = inject(OrderTimeService);
  private readonly orderTypeStateService = inject(OrderTypeStateService);
  private readonly orderSalePointStateService = inject(OrderSalePointStateService);
  private readonly shopSettingsStateService = inject(ShopSettingsStateService);
  private readonly variablesStateService = inject(VariablesStateService);

  protected readonly $clock = computed(() => this.cartStore.cafeClock);
  /**
   * With requireSync, toSignal throws if the stream has no value at the moment of subscribing. In
   * return, the template needs no check for a first value that is still to come.
   */
  protected readonly $date = toSignal(this.orderDateTimeStateService.date$, { requireSync: true });
  protected readonly $minDate = toSignal(this.orderDateTimeStateService.minDate$, { requireSync: true });
  protected readonly $maxDate = toSignal(this.orderDateTimeStateService.maxDate$, { requireSync: true });
  protected readonly $isNearestTime = toSignal(this.orderDateTimeStateService.isNearestTime$, {
    requireSync: true,
  });
  protected readonly $intervalPeriod = toSignal(this.orderDateTimeStateService.intervalPeriod$, {
    requireSync: true,
  });
  protected readonly $intervalPeriods = toSignal(this.orderDateTimeStateService.correctIntervalPeriods$, {
    requireSync: true,
  });
  protected readonly $timeOptions = toSignal(this.orderDateTimeStateService.timeOptionsByDayCodes$, {
    requireSync: true,
  });
  protected readonly $isLoading = toSignal(this.orderDateTimeStateService.isLoadingNearestSalePoint$, {
    requireSync: true,
  });
  protected readonly $deliveryType = this.shopSettingsStateService.$deliveryType;
  protected readonly isDateOnly = inject(DeliveryOverrideFlagService).isNeedOverride;
  /**
   * Null lets the picker accept every weekday. Only a day-only order with interval delivery is
   * narrowed, to the interval_days of the settings; without these it is null again.
   */
  protected readonly $weekdays = computed(() =>
    this.isDateOnly && this.$deliveryType() === DeliveryTimeType.INTERVAL
      ? (this.shopSettingsStateService.$settings().intervalSettings?.interval_days ?? null)
      : null,
  );
  protected readonly titleKey = this.isDateOnly
    ? 'modal.orderTime.dateTakeAway'
    : this.orderTypeStateService.isDelivery
      ? 'modal.orderTime.timeDelivery'
      : 'modal.orderTime.timeTakeAway';

  /** The backend is asked for each day which sale point delivers, and when. */
  protected readonly isEachDayAsked =
    this.shopSettingsStateService.$settings().isSalepointAutodetecting &&
    this.orderTypeStateService.isDelivery;
  /**
   * Taken once, so the picker's first day stays put while the sheet is open. It is also the day to
   * ask about on opening when the order is for the nearest time or has no date.
   */
  protected readonly now = new Date(this.clockService.now());

  /** "Continue" has been pressed while a pick is still on its way. */
  protected readonly $isWaiting = signal(false);
  private readonly lastPick = new LastChoice();
  /** Gives false for a time that was refused. */
  private picking: Promise<boolean> | null = null;
  private askedDay: Date | null = null;

  constructor() {
    const { date, isNearestTime } = this.orderDateTimeStateService;
    // Worked out anew, since the last picked time may have passed.
    this.start((!isNearestTime && date) || this.now, async () => {
      // A failed update is logged and still counts as kept, because nothing was picked that could
      // be refused. Let through, the rejection would reach the bare await in
      // onSaveChangedOrderTime and leave $isWaiting on true.
      await this.cartStore.updateOrderTime().catch((error) => console.warn('[ChangeOrderTime]', error));
      return true;
    });
  }

  protected onChangeOrderTime(change: OrderTimeChange): void {
    // For the nearest time, the picker may send along the date shown so far, so the current moment
    // gives the day instead. The clock is read again, as midnight may have passed since the sheet
    // opened.
    const day = change.isNearestTime ? new Date(this.clockService.now()) : change.date;
    this.start(day, () => this.checkAndChangeOrderTime(change));
  }

  /** What the customer has just picked may be refused yet: then he must see what he gets instead. */
  protected async onSaveChangedOrderTime(): Promise<void> {
    this.$isWaiting.set(true);
    // Null means that no run is under way and the time on show can be confirmed. So a pick refused
    // earlier doesn't block the button: once its run has ended, a further press accepts what was
    // settled instead.
    const isKept = (await this.picking) ?? true;
    this.$isWaiting.set(false);
    // Whoever has closed the sheet meanwhile must not lose the one below it, or the one that he has opened since.
    if (!isKept || this.destroyRef.destroyed) return;
    this.orderDateTimeStateService.agreeToTime();
    await this.navigationService.closeModal();
  }

  private start(day: Date, pick: () => Promise<boolean>): void {
    const picking = this.lastPick.make(async (isOvertaken) => {
      await this.askWhoDelivers(day);
      // Asked only after the wait, in which a newer pick may have begun. The older one then gives
      // false and leaves the cart's time alone, so that it can't overwrite the newer.
      return !isOvertaken() && pick();
    });
    this.picking = picking;
    // Compared before clearing: if pick A ends while pick B is running, picking holds B's promise,
    // and the button must go on waiting for that.
    void picking.then(() => {
      if (this.picking === picking) this.picking = null;
    });
  }

  /** Asked once for each day: on another one, another sale point may deliver. */
  private async askWhoDelivers(day: Date): Promise<void> {
    if (!this.isEachDayAsked || (this.askedDay && this.isSameDay(day, this.askedDay))) return;
    // Set before the wait, so that a second pick of this day, made while the answer is on its way,
    // sends no second request.
    this.askedDay = day;
    await this.chooseAddressService.setDeliveryAddress(null, day);
    // After a failure the next pick asks again.
    if (!this.orderSalePointStateService.isSalePointWork) this.askedDay = null;
  }

  private async checkAndChangeOrderTime(change: OrderTimeChange): Promise<boolean> {
    const { date, isNearestTime } = change;
    // Read before settleOrderTime, which may replace the state's date: the comparison of days
    // further down needs the one from before the pick.
    const shown = this.orderDateTimeStateService.date;
    this.cartStore.setFullDeliveryTime();
    this.cartStore.settleOrderTime({ ...change, time: date });
    // Here the time of day doesn't count, so the pick is kept without the checks below. A day-only
    // order by intervals still goes through them.
    const isOnlyDayPicked = this.isDateOnly && this.$deliveryType() === DeliveryTimeType.TIME;
    if (isOnlyDayPicked) this.orderDateTimeStateService.setIsNearestTime(isNearestTime);
    this.orderDateTimeStateService.agreeToTime();
    if (
      isOnlyDayPicked ||
      isNearestTime ||
      this.orderTimeService.getNearestTimeValue(date) ||
      this.orderTimeService.isDateCorrect(date)
    )
      return true;
    // When the customer has picked another day and gets that day, the time may differ without a notice.
    const isDayPicked = shown && !this.isSameDay(date, shown);
    // Say 12 May 18:00 was shown and 13 May 18:00 is refused. If the state now holds 13 May 11:00,
    // there is no alert; if it holds 14 May, there is one. A refused hour on 12 May itself alerts
    // too, and so does a refusal when no date was shown.
    if (!isDayPicked || !this.isSameDay(date, this.orderDateTimeStateService.date))
      await this.alertIfSalePointNotInPeriod();
    // False even without an alert, so a press on the button that waited for this pick leaves the
    // sheet open with the settled time in view.
    return false;
  }

  /**
   * Days are split at midnight on the café's clock. For a café three hours ahead of UTC, 20:30 and
   * 21:30 UTC on 12 May are different days, since the second is already 00:30 on 13 May there.
   */
  private isSameDay(a: Date, b: Date): boolean {
    return isSameDay(this.$clock().read(a), this.$clock().read(b));
  }

  private async alertIfSalePointNotInPeriod(): Promise<void> {
    const text = (key: string, fallback?: string) => this.variablesStateService.getVariable(key, fallback);
    const reason = this.orderTypeStateService.isDelivery
      ? text('helper.deliveryNotWorking')
      : text('order.takeAwayNotWork.text', text('helper.takeAwayNotWorking'));
    await this.alertService.alert('', reason);
  }
}
