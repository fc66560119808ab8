/*
 * Renders nothing unless card payment is both enabled and selected. Then it shows a row with the
 * chosen card, or an invitation to choose one, and above it a text that depends on whether there
 * are codes and whether they charge the card. A tap on the row only emits an event: the parent
 * changes the card, and the new id comes back as an input.
 */
import { Component, computed, inject, input, output } from '@angular/core';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { AcquiringCardsStateService } from '../../state/acquiring-cards/acquiring-cards-state.service';
import { OrderCodeMessageComponent } from './order-code-message.component';
import { OrderCodeMap } from './order-code';

/** Which bank card the till charges, and the way to another one. */
@Component({
  selector: 'app-order-code-payment',
  imports: [OrderCodeMessageComponent, VarTextPipe],
  template: `
    @if (cardPaymentEnabled() && cardPaymentSelected()) {
      @if (list() && !isCommonCode()) {
        <app-order-code-message path="order-code.card-payment-message" />
      } @else if (!list() && !selectedCardId()) {
        <p>{{ 'modal.orderCode.header.text' | var_text }}</p>
      }
      <button type="button" class="row row-link" (click)="changeAcquiringCardEvent.emit()">
        <span class="app-icon app-icon-credit-card" aria-hidden="true"></span>
        <span class="row-text">
          <small>{{ 'modal.orderCode.buttonLabel' | var_text }}</small>
          @if (selectedCardId()) {
            {{ title() }}
          } @else {
            {{ 'modal.orderCode.noCartMessage' | var_text }}
          }
        </span>
      </button>
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-16);
    }

    p {
      text-align: center;
    }

    .row {
      border-radius: var(--radius-16);
      background: var(--color-fill);
    }
  `,
})
export class OrderCodePaymentComponent {
  readonly selectedCardId = input<string | null>();
  readonly cardPaymentEnabled = input(false);
  readonly cardPaymentSelected = input(false);
  /**
   * Without a list and without a card, the header text stands above the row; codes that charge the
   * card bring their own message instead.
   */
  readonly list = input<OrderCodeMap | null>();
  /** The codes charge no card. */
  readonly isCommonCode = input(false);
  readonly changeAcquiringCardEvent = output();
  private readonly acquiringCardsStateService = inject(AcquiringCardsStateService);
  /**
   * Only the id comes from the parent, so the number is looked up among the loaded cards:
   * 411111******1111 becomes "**** 1111". An id that isn't among them gives an empty title.
   */
  protected readonly title = computed(() => {
    const card = this.acquiringCardsStateService.$list().find(({ id }) => id === this.selectedCardId());
    return card ? `**** ${card.card_number.slice(-4)}` : '';
  });
}
