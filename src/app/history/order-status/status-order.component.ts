/*
 * Derives from its inputs what the status line shows: how many segments the bar has, the date, and
 * whether the details can be told. These values are computed signals, so they follow a changed
 * input without any call. The imported pipes add the status text, the position and the product
 * count.
 */
import { Component, computed, input } from '@angular/core';
import { readMoment } from '../../core/texts/backend-date';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { GetOrderStatusNamePathPipe } from './get-order-status-name-path.pipe';
import { GetStatusPositionPipe } from './get-status-position.pipe';
import {
  ActiveOrderIcons,
  OrderStatus,
  PROGRESS_BAR_AMOUNT_ITEM_DELIVERY,
  PROGRESS_BAR_AMOUNT_ITEM_TAKEAWAY,
} from './order-status';
import { PluralizePipe } from './pluralize.pipe';

/** How an order is doing: its status, what it is about and how much of the way it has behind it. */
@Component({
  selector: 'app-status-order',
  imports: [GetOrderStatusNamePathPipe, GetStatusPositionPipe, PluralizePipe, VarTextPipe],
  templateUrl: './status-order.component.html',
  styleUrl: './status-order.component.scss',
})
export class StatusOrderComponent {
  readonly orderStatus = input<string | null>(null);
  readonly orderTime = input<Date | number | string | null>(null);
  readonly orderType = input<string | null>(null);
  readonly paymentAmount = input<number | string | null>(null);
  readonly itemsCount = input<number | null>(null);

  /**
   * Widened to any string key, because the status input is a plain string: one without an icon
   * gives undefined.
   */
  protected readonly activeOrderIcons: Readonly<Record<string, string | undefined>> = ActiveOrderIcons;
  protected readonly $isDelivery = computed(() => this.orderType() === 'delivery');
  protected readonly $isCancelled = computed(() => this.orderStatus() === OrderStatus.Cancelled);
  /**
   * Seven segments for a delivery, four for any other type, one for a cancelled order. The values
   * count from 0, as the positions of getStatusPosition do.
   */
  protected readonly $segments = computed(() => {
    const delivery = PROGRESS_BAR_AMOUNT_ITEM_DELIVERY;
    const count = this.$isDelivery() ? delivery : PROGRESS_BAR_AMOUNT_ITEM_TAKEAWAY;
    return Array.from({ length: this.$isCancelled() ? 1 : count }, (_, segment) => segment);
  });
  protected readonly $date = computed(() => {
    const date = readMoment(this.orderTime());
    // Without a readable time this is an empty string, which also turns $isDetailed off.
    return date?.toLocaleDateString('ru', { day: '2-digit', month: 'short' }) ?? '';
  });
  protected readonly $isDetailed = computed(
    () => !!this.$date() && !!this.itemsCount() && !!this.paymentAmount(),
  );
}
