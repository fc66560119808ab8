/*
 * Draws saved cards as choices and hands a tapped one to the parent as a whole object. It keeps no
 * choice of its own: the mark follows `selection`, so it moves when the parent passes a new id.
 */
import { Component, input, output } from '@angular/core';
import { ChoiceComponent } from '../../core/field/choice.component';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { CardBrandComponent } from '../../order-options/card-brand/card-brand.component';
import type { AcquiringCard } from '../../state/acquiring-cards/acquiring-card';
import { PrettyCardNumberPipe } from './pretty-card-number.pipe';

@Component({
  selector: 'app-payment-type-modal-cards',
  imports: [CardBrandComponent, ChoiceComponent, PrettyCardNumberPipe, VarTextPipe],
  template: `
    @for (card of cardList(); track card.id) {
      <button
        type="button"
        app-choice
        [isChosen]="card.id === selection()"
        (click)="chooseCardEvent.emit(card)"
      >
        <app-card-brand [cardType]="card.card_type" />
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
  /**
   * With this on, a card that is not recurrent gets a small note but can still be tapped.
   */
  readonly isSupportedFlexiblePaymentFlow = input.required<boolean>();
  /**
   * Null or undefined equals no card's id, so then no card is marked.
   */
  readonly selection = input<string | null>();
  readonly chooseCardEvent = output<AcquiringCard>();
}
