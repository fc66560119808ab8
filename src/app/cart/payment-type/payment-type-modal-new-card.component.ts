/*
 * Offers to pay with another card and, once that is chosen, a checkbox for saving it. Both states
 * come from the parent, and taps go back as events without a value.
 */
import { Component, input, output } from '@angular/core';
import { ChoiceComponent } from '../../core/field/choice.component';
import { VarTextPipe } from '../../core/texts/var-text.pipe';

@Component({
  selector: 'app-payment-type-modal-new-card',
  imports: [ChoiceComponent, VarTextPipe],
  template: `
    <button type="button" app-choice icon="add" [isChosen]="isNewCardMethod()" (click)="addCardEvent.emit()">
      {{ 'modal.shop.anotherCard' | var_text }}
    </button>
    @if (isNewCardMethod() && !isSupportedFlexiblePaymentFlow()) {
      <label class="check">
        <input type="checkbox" [checked]="isCardBound()" (change)="changeBindCardEvent.emit()" />
        {{ 'global.saveLabel' | var_text }}
      </label>
    }
  `,
})
export class PaymentTypeModalNewCardComponent {
  readonly isNewCardMethod = input.required<boolean>();
  readonly isCardBound = input.required<boolean>();
  /**
   * Hides the checkbox even while another card is chosen, so in this flow the customer is not
   * asked about saving.
   */
  readonly isSupportedFlexiblePaymentFlow = input.required<boolean>();
  readonly addCardEvent = output();
  readonly changeBindCardEvent = output();
}
