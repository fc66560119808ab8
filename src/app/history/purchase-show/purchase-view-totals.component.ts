/*
 * Holds the purchase whose sums are shown and whether their parts are unfolded. That choice is
 * kept in this component alone, so the parts are open again whenever it is created anew.
 */
import { Component, input, signal } from '@angular/core';
import { PricePipe } from '../../core/texts/price.pipe';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import type { PurchaseDetail } from './purchase-info';

/** The sum. A tap on it folds away what it is made of. */
@Component({
  selector: 'app-purchase-view-totals',
  imports: [PricePipe, VarTextPipe],
  templateUrl: './purchase-view-totals.component.html',
  styleUrl: './purchase-view-totals.component.scss',
})
export class PurchaseViewTotalsComponent {
  readonly purchase = input.required<PurchaseDetail>();
  protected readonly isSumOpened = signal(true);

  protected toggleSumOpened(): void {
    this.isSumOpened.update((isOpened) => !isOpened);
  }
}
