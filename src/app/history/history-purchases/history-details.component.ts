/*
 * Shows one entry with its products, status and expected delivery, and emits `openEvent` when the
 * customer wants to open it. The component changes nothing itself: the texts are derived from
 * `entry`, and the parent decides what opening means.
 */
import { DatePipe } from '@angular/common';
import { Component, computed, input, output } from '@angular/core';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { GetCorrectWeightOrPricePipe } from '../get-correct-weight-or-price.pipe';
import type { HistoryEntry, HistoryProduct } from '../history-entry';
import { ProductThumbnailComponent } from '../product-thumbnail.component';
import { ButtonRepeatOrderComponent } from './button-repeat-order.component';
import { HistoryStatusPipe } from './history-status.pipe';
import { prepareInterval } from './prepare-interval';

/** A purchase in full, for brands whose customers read all of it in the list. */
@Component({
  selector: 'app-history-details',
  imports: [
    ButtonRepeatOrderComponent,
    DatePipe,
    GetCorrectWeightOrPricePipe,
    HistoryStatusPipe,
    ProductThumbnailComponent,
    VarTextPipe,
  ],
  templateUrl: './history-details.component.html',
  styleUrl: './history-details.component.scss',
  host: { class: 'card' },
})
export class HistoryDetailsComponent {
  readonly entry = input.required<HistoryEntry>();
  /** With a label before the status, and the prices apart from the names. */
  readonly isLabelled = input(false);
  readonly openEvent = output<void>();

  /**
   * Empty when the interval is missing or unreadable, so the delivery day can still be shown
   * without hours.
   */
  protected readonly $interval = computed(() => prepareInterval(this.entry().dueInterval));

  /**
   * Price and quantity arrive as texts, hence the conversions. A quantity of 2 at 330 gives "2.00
   * x 330.00 ₽", while 0.5 at 320 gives just "320.00 ₽", since a count is written only above 1.
   */
  protected priceOf({ price, quantity }: HistoryProduct): string {
    const count = Number(quantity) > 1 ? `${Number(quantity).toFixed(2)} x ` : '';
    return `${count}${Number(price).toFixed(2)} ₽`;
  }
}
