/*
 * Loads the next page of whichever list `mode` names. Both the busy state and the click go through
 * the same test of the mode, so the button reports on the list that it extends. The lists
 * themselves live in `PurchasesStateService`.
 */
import { Component, computed, inject, input } from '@angular/core';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { HistoryDisplayType } from '../history-display';
import { PurchasesStateService } from '../purchases-state.service';

@Component({
  selector: 'app-button-more-history',
  imports: [VarTextPipe],
  template: `
    <button type="button" class="button more-button" [attr.aria-busy]="$isBusy()" (click)="loadMore()">
      {{ 'global.moreLabel' | var_text }}
    </button>
  `,
  styles: `
    .button {
      width: 100%;
      background: var(--color-surface);
      box-shadow: var(--shadow-low);
    }
  `,
})
export class ButtonMoreHistoryComponent {
  readonly mode = input.required<HistoryDisplayType>();
  private readonly purchasesStateService = inject(PurchasesStateService);
  private readonly $isOrders = computed(() => this.mode() === HistoryDisplayType.MOBILE);
  /**
   * Follows `isLoadingMore` only, so a first page being read anew doesn't mark this button as
   * busy.
   */
  protected readonly $isBusy = computed(
    () =>
      (this.$isOrders()
        ? this.purchasesStateService.$orderList()
        : this.purchasesStateService.$purchaseList()
      ).isLoadingMore,
  );

  protected loadMore(): void {
    // The promise is dropped on purpose: the result reaches the screen through the signals of the
    // service.
    void (this.$isOrders()
      ? this.purchasesStateService.moreOrders()
      : this.purchasesStateService.morePurchases());
  }
}
