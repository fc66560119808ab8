/*
 * Draws a repeat button for an entry that has an `orderId` and hands that id to
 * `PurchasesStateService.copyOrder`. The date goes into the accessible label, because several
 * buttons with the same visible word can stand in one list; an unreadable date leaves that part
 * empty.
 */
import { DatePipe } from '@angular/common';
import { Component, computed, inject, input } from '@angular/core';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import type { HistoryEntry } from '../history-entry';
import { PurchasesStateService } from '../purchases-state.service';

/** Puts the same into the cart again. Purchases that did not come from the app have no such button. */
@Component({
  selector: 'app-button-repeat-order',
  imports: [DatePipe, VarTextPipe],
  template: `
    @if (order().orderId; as id) {
      @let label = 'global.repeatLabel' | var_text;
      <button
        type="button"
        class="purchase-list__button"
        [attr.aria-busy]="$isBusy()"
        [attr.aria-label]="label + ': ' + ((order().date | date: 'dd.MM.yyyy, HH:mm') ?? '')"
        (click)="purchasesStateService.copyOrder(id)"
      >
        <span [class]="$isBusy() ? 'wait' : 'app-icon app-icon-repeat'" aria-hidden="true"></span>
        {{ label }}
      </button>
    }
  `,
  styleUrl: './button-repeat-order.component.scss',
})
export class ButtonRepeatOrderComponent {
  readonly order = input.required<HistoryEntry>();
  protected readonly purchasesStateService = inject(PurchasesStateService);
  /**
   * The service holds one repeated id at a time, so the wait sign appears at the matching order
   * and not at the others.
   */
  protected readonly $isBusy = computed(
    () => this.purchasesStateService.$repeatedOrderId() === this.order().orderId,
  );
}
