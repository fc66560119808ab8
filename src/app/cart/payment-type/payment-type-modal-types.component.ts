/*
 * Lists the ways to pay other than online, in a fixed order, and reports the code of the tapped
 * one. Names come from the cart store, while the mark follows the parent's `selection`. With
 * nothing to list, the dividing line is left out too.
 */
import { Component, inject, input, output } from '@angular/core';
import { PaymentTypeCode } from '../../core/codes/payment';
import { ChoiceComponent } from '../../core/field/choice.component';
import { CartStore } from '../../state/cart-store/cart-store';

export const PaymentTypeDisplayOrder = [
  PaymentTypeCode.CARD_ONLINE,
  PaymentTypeCode.CARD_COURIER,
  PaymentTypeCode.CASH,
];

/**
 * Online payment needs no entry, because it is filtered out before icons are looked up.
 */
const PaymentTypeIcons: Readonly<Record<string, string>> = {
  [PaymentTypeCode.CARD_COURIER]: 'card',
  [PaymentTypeCode.CASH]: 'funds',
};

/** What is paid when the order is handed over. Online payment shows as the cards themselves. */
@Component({
  selector: 'app-payment-type-modal-types',
  imports: [ChoiceComponent],
  template: `
    @if (types.length > 0) {
      <hr />
    }
    @for (type of types; track type.code) {
      <button
        type="button"
        app-choice
        [icon]="type.icon"
        [isChosen]="type.code === selection()"
        (click)="changePaymentTypeEvent.emit(type.code)"
      >
        {{ type.name }}
      </button>
    }
  `,
  styles: `
    hr {
      margin: var(--space-8) 0 var(--space-16);
      border: 0;
      border-top: 1px solid var(--color-line);
    }
  `,
})
export class PaymentTypeModalTypesComponent {
  readonly selection = input<string>();
  readonly changePaymentTypeEvent = output<PaymentTypeCode>();

  private readonly names = inject(CartStore).correctPaymentTypes;
  /**
   * Worked out once, at creation, so later changes in the store do not reach an open list. Names
   * for 100, 200 and 300 leave 300 and then 100.
   */
  protected readonly types = PaymentTypeDisplayOrder.filter(
    (code) => code !== PaymentTypeCode.CARD_ONLINE && code in this.names,
  ).map((code) => ({ code, name: this.names[code], icon: PaymentTypeIcons[code] }));
}
