/*
 * Shows the time of the order, as a button where it can be changed and as plain text where it
 * can't. The mode given by the parent decides how the date, time and interval from the state are
 * worded, but a missing time puts a message in place of all that. A tap opens the time sheet or,
 * when the free times couldn't be learned, asks for them again. The cart is recalculated after
 * either. Both forms draw the same inner template, so a change to the line's content belongs
 * there.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, LOCALE_ID, computed, inject, input, signal } from '@angular/core';
import { RecalcCartLocation } from '../../core/codes/app-codes';
import { ChangeTimeMode } from '../../core/codes/order-time';
import { NavigationService } from '../../core/navigation/navigation.service';
import { DatexPipe } from '../../core/texts/datex.pipe';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { CartStore } from '../../state/cart-store/cart-store';
import { OrderDateTimeStateService } from '../../state/order-date-time/order-date-time-state.service';
import { OrderSalePointStateService } from '../../state/order-sale-point/order-sale-point-state.service';
import { BY_CAFE_CLOCK } from '../../state/order-time/cafe-clock';
import { calendarDay, clockTime } from '../../state/order-time/calendar';
import { OrderTimeService } from '../../state/order-time/order-time.service';
import { ShopCartStateService } from '../../state/shop-cart/shop-cart-state.service';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';

const NO_TIME = 'Сейчас заказы не принимают, пожалуйста, зайдите позже';
const TIME_UNKNOWN = 'Не удалось узнать свободное время. Повторить';

/** When the order comes or is ready. */
@Component({
  selector: 'app-shop-order-change-time',
  imports: [NgTemplateOutlet],
  template: `
    <ng-template #line>
      <span class="app-icon app-icon-time2" aria-hidden="true"></span>
      <span class="row-text">
        <small>{{ timeHeader() }}</small>
        @if ($isLoading()) {
          <span class="skeleton"></span>
        } @else {
          {{ $time() }}
        }
      </span>
    </ng-template>
    @if ($isShown()) {
      @if ($canChangeOrderTime()) {
        <button
          type="button"
          class="row row-link value"
          [class.missing]="cartStore.isTimeMissing"
          (click)="setOrderTime()"
        >
          <ng-container [ngTemplateOutlet]="line" />
        </button>
      } @else {
        <div
          class="row value"
          [class.missing]="cartStore.isTimeMissing || !orderSalePointStateService.isSalePointWork"
        >
          <ng-container [ngTemplateOutlet]="line" />
        </div>
      }
    }
  `,
})
export class ShopOrderChangeTimeComponent {
  readonly timeHeader = input<string | null>(null);
  readonly hideDeliveryTime = input(false);
  /**
   * Without a mode the line can still appear, but its text stays empty unless the time is missing.
   */
  readonly mode = input<ChangeTimeMode | null>(null);
  readonly location = input<RecalcCartLocation>(RecalcCartLocation.DEFAULT);

  protected readonly cartStore = inject(CartStore);
  /**
   * Created by hand with the app's locale, because the times are formatted in the class and not in
   * the template.
   */
  private readonly dates = new DatexPipe(inject(LOCALE_ID));
  private readonly orderDateTimeStateService = inject(OrderDateTimeStateService);
  private readonly orderTimeService = inject(OrderTimeService);
  private readonly navigationService = inject(NavigationService);
  protected readonly orderSalePointStateService = inject(OrderSalePointStateService);
  private readonly shopCartStateService = inject(ShopCartStateService);
  private readonly shopSettingsStateService = inject(ShopSettingsStateService);
  private readonly variablesStateService = inject(VariablesStateService);

  /**
   * Kept apart from the loading flag of the date state, which counts in INTERVAL mode alone, so
   * that asking again shows the skeleton in the other modes too.
   */
  private readonly $isAskingAgain = signal(false);
  /** An outside courier comes as soon as he can, and a shop that takes no orders has no other time either. */
  protected readonly $canChangeOrderTime = computed(
    () =>
      this.mode() !== ChangeTimeMode.YANDEX &&
      (!this.cartStore.isTimeMissing || this.orderTimeService.$isTimeUnknown()),
  );
  /**
   * In YANDEX mode the line depends on a delivery address alone, and hideDeliveryTime has no
   * effect. The other modes need a shop with delivery times and something to say: either a date or
   * the message that the time is missing.
   */
  protected readonly $isShown = computed(() =>
    this.mode() === ChangeTimeMode.YANDEX
      ? !!this.orderSalePointStateService.deliveryAddressId
      : !this.hideDeliveryTime() &&
        this.shopSettingsStateService.$hasDeliveryTime() &&
        (!!this.orderDateTimeStateService.date || this.cartStore.isTimeMissing),
  );
  protected readonly $isLoading = computed(
    () =>
      this.$isAskingAgain() ||
      (this.mode() === ChangeTimeMode.INTERVAL && this.orderDateTimeStateService.isLoadingNearestSalePoint),
  );

  protected readonly $time = computed(() => {
    // Comes before the mode, so the switch below can count on a time that isn't missing. Outside
    // YANDEX mode, the text that offers to try again appears on a button and the other one as
    // plain text, by the same two conditions as in $canChangeOrderTime.
    if (this.cartStore.isTimeMissing) return this.orderTimeService.$isTimeUnknown() ? TIME_UNKNOWN : NO_TIME;
    const text = (name: string) => this.variablesStateService.getVariable(`shop.order.time.${name}`);
    const { date, time, intervalPeriod } = this.orderDateTimeStateService;
    const clock = this.cartStore.cafeClock;
    // The date passes through the cafe's clock before its day is taken, as the single time does
    // below. Without a date there is nothing to read, and the empty value is dropped when the
    // parts are joined.
    const day = date && calendarDay(clock.read(date));
    const timeOf = (value: Date | number | string | null | undefined) => this.dates.transform(value, 'HH:mm');
    switch (this.mode()) {
      case ChangeTimeMode.YANDEX:
        return text(this.orderSalePointStateService.isSalePointWork ? 'yandexNearTime' : 'saleNotWorkNow');
      case ChangeTimeMode.DATE_ONLY:
        return day;
      case ChangeTimeMode.INTERVAL: {
        // With a start, a period from 10:00 to 12:00 reads as the day, the word for from, 10:00,
        // the word for to, 12:00. Without one, the day and the single time stand around a
        // separator, followed by a note on the cafe's clock when that clock is elsewhere. Absent
        // parts are filtered out before joining, so they leave no double spaces.
        const { start_period: start, end_period: end } = intervalPeriod;
        return (
          start
            ? [day, text('fromPeriod'), timeOf(start), text('toPeriod'), timeOf(end)]
            : [
                day,
                text('separator'),
                time && clockTime(clock.read(time)),
                clock.isElsewhere && BY_CAFE_CLOCK,
              ]
        )
          .filter(Boolean)
          .join(' ');
      }
      default:
        return '';
    }
  });

  /**
   * The button is also there while the time is unknown, so a tap has to tell the two cases apart
   * before it opens the sheet.
   */
  protected async setOrderTime(): Promise<void> {
    if (this.orderTimeService.$isTimeUnknown()) await this.askAgain();
    else await this.navigationService.openChangeOrderTimeModal();
    // Waits for the sheet or the new request, so that the cart is priced with the time that came
    // out of it. It also runs after a failed request, because askAgain catches the error.
    await this.shopCartStateService.recalcCartByLocation(this.location());
  }

  private async askAgain(): Promise<void> {
    this.$isAskingAgain.set(true);
    // After a failure the line goes on saying that there is no time.
    await this.cartStore.updateOrderTime().catch((error) => console.warn('[ShopOrderChangeTime]', error));
    // Reached after a failure as well, since the error is caught above. If it were skipped, the
    // skeleton would stay and hide the message.
    this.$isAskingAgain.set(false);
  }
}
