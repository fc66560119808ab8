/*
 * Sums up one entry at the top of its card and emits `openEvent` to have it opened, leaving the
 * navigation to the parent.
 */
import { DatePipe } from '@angular/common';
import { Component, computed, input, output } from '@angular/core';
import { PricePipe } from '../../core/texts/price.pipe';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { type HistoryEntry, isUnderWay } from '../history-entry';
import { GetActiveOrderTypeNamePipe } from '../order-status/get-active-order-type-name.pipe';
import { HistoryStatusPipe } from './history-status.pipe';

/** The head of a card: when and how something was bought, for how much, and how it stands. */
@Component({
  selector: 'app-history-main-order-info',
  imports: [DatePipe, GetActiveOrderTypeNamePipe, HistoryStatusPipe, PricePipe, VarTextPipe],
  templateUrl: './history-main-order-info.component.html',
  styleUrl: './history-main-order-info.component.scss',
})
export class HistoryMainOrderInfoComponent {
  readonly entry = input.required<HistoryEntry>();
  readonly openEvent = output<void>();
  /**
   * Goes by the internal status where there is one and by `isInWork` otherwise, so it can differ
   * from `isOver`, which is true for every purchase made by `fromPurchase`.
   */
  protected readonly $isUnderWay = computed(() => isUnderWay(this.entry()));
}
