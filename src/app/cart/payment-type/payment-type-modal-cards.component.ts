import { Component, input, output } from '@angular/core';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { CardChoiceComponent } from '../../order-options/card-choice/card-choice.component';
import type { AcquiringCard } from '../../state/acquiring-cards/acquiring-card';
import { PrettyCardNumberPipe } from './pretty-card-number.pipe';

@Component({
  selector: 'app-payment-type-modal-cards',
  imports: [CardChoiceComponent, PrettyCardNumberPipe, VarTextPipe],
  template: `
    @for (card of cardList(); track card.id) {
      <button
        type="button"
        app-card-choice
        [cardType]="card.card_type"
        [isChosen]="card.id === selection()"
        (click)="chooseCardEvent.emit(card)"
      >
        {{ card.card_number | getPrettyCardNumber }}
        @if (isSupportedFlexiblePaymentFlow() && !card.is_recurrent) {
          <small>{{ 'modal.shop.recurrentCard.isNotRecurrent' | var_text }}</small>
        }
      </button>
    }
  `,
})
export class PaymentTypeModalCardsComponent {
  readonly cardList = input.required<readonly AcquiringCard[]>();
  readonly isSupportedFlexiblePaymentFlow = input.required<boolean>();
  readonly selection = input<string>();
  readonly chooseCardEvent = output<AcquiringCard>();
}
