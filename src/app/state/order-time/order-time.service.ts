import { Injectable, inject, signal } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { ClockService } from '../../core/clock/clock.service';
import { OrgService } from '../../core/org/org.service';
import { DeliveryOverrideFlagService } from '../delivery-override/delivery-override-flag.service';
import type { IntervalPeriod } from '../order-date-time/interval-period';
import { ShopSettingsStateService } from '../shop-settings/shop-settings-state.service';
import type { FullDeliveryTime } from '../working-hours/full-delivery-time';
import { isSameMinute } from './calendar';
import type { OrderTimeRequest, OrderTimeResult } from './order-time-result';
import { type OrderTimeContext, type OrderTimeRules, orderTimeRules } from './order-time-rules';
import { readRemoteIntervals } from './remote-intervals';
import { earliestOrderTime, isOrderTimeCorrect, settleOrderTime } from './settle-order-time';

/** Finds the order time that the shop can accept for the one that the customer asks for. */
@Injectable({ providedIn: 'root' })
export class OrderTimeService {
  private readonly apiService = inject(ApiService);
  private readonly clockService = inject(ClockService);
  private readonly deliveryOverrideFlagService = inject(DeliveryOverrideFlagService);
  private readonly orgService = inject(OrgService);
  private readonly shopSettingsStateService = inject(ShopSettingsStateService);

  /** The backend has been asked in vain for its intervals: nobody knows when an order can come. */
  readonly $isTimeUnknown = signal(false);
  private remoteIntervals: IntervalPeriod[] | null = null;
  // Picked times are tested for the order that was settled last.
  private context: OrderTimeContext = {
    isDelivery: false,
    nearestDeliveryTime: null,
    timezoneOffset: null,
  };

  /** Gives null while the order has no delivery windows. */
  updateOrderTime(request: OrderTimeRequest): OrderTimeResult | null {
    const windows = this.shopSettingsStateService.$fullDeliveryTime();
    if (!windows) return null;
    this.context = request;
    return settleOrderTime(request, this.getRules(windows));
  }

  /** Fetches the intervals anew where the backend gives them and an order can use them. */
  async loadRemoteIntervals(): Promise<void> {
    if (!this.orgService.isDorrisk || !this.shopSettingsStateService.$hasDeliveryTime()) return;
    try {
      this.remoteIntervals = readRemoteIntervals(await this.apiService.deliveryInterval({}));
    } finally {
      this.$isTimeUnknown.set(!this.remoteIntervals);
    }
  }

  isDateCorrect(date: Date): boolean {
    const windows = this.shopSettingsStateService.$fullDeliveryTime();
    if (!windows) return false;
    const rules = this.getRules(windows);
    return isOrderTimeCorrect(rules.clock.read(date), rules);
  }

  getNearestTimeValue(date: Date): boolean {
    const windows = this.shopSettingsStateService.$fullDeliveryTime();
    if (!windows) return false;
    const rules = this.getRules(windows);
    const earliest = earliestOrderTime(rules);
    return !rules.isIntervalMode && !!earliest && isSameMinute(rules.clock.read(date), earliest);
  }

  private getRules(windows: FullDeliveryTime): OrderTimeRules {
    return orderTimeRules(
      {
        settings: this.shopSettingsStateService.$settings(),
        deliveryType: this.shopSettingsStateService.$deliveryType(),
        windows,
        remoteIntervals: this.orgService.isDorrisk ? (this.remoteIntervals ?? []) : null,
        isDeliveryOverride: this.deliveryOverrideFlagService.isNeedOverride,
      },
      this.context,
      this.clockService.now(),
    );
  }
}
