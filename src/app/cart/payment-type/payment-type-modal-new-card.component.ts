import { Component, input, output } from '@angular/core';
import { VarTextPipe } from '../../core/texts/var-text.pipe';

@Component({
  selector: 'app-payment-type-modal-new-card',
  imports: [VarTextPipe],
  template: `
    <button
      type="button"
      class="row choice"
      role="radio"
      [attr.aria-checked]="isNewCardMethod()"
      (click)="addCardEvent.emit()"
    >
      <span class="app-icon app-icon-add" aria-hidden="true"></span>
      <span class="row-text">{{ 'modal.shop.anotherCard' | var_text }}</span>
      <i class="mark"></i>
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
  readonly isSupportedFlexiblePaymentFlow = input.required<boolean>();
  readonly addCardEvent = output();
  readonly changeBindCardEvent = output();
}
