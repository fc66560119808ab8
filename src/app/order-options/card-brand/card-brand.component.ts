/*
 * Shows a short text sign for a card brand. The template walks through the known brands and lets
 * the pipe pick the one that equals the card type, so an unknown or absent type renders nothing.
 */
import { Component, input } from '@angular/core';
import { CanShowCardPipe } from './can-show-card.pipe';

/**
 * Must be in lower case: the pipe turns 'VISA' into 'visa' before it compares.
 */
export const CardTypeList = ['visa', 'mastercard', 'mir', 'jcb'] as const;

/** The sign by which people know their bank card; nothing for brands without one. */
@Component({
  selector: 'app-card-brand',
  imports: [CanShowCardPipe],
  template: `
    @for (brand of brands; track brand) {
      @if (cardType() | canShowCard: brand) {
        <span class="payment__card-icon card-{{ brand }}">{{ signs[brand] }}</span>
      }
    }
  `,
  styles: `
    :host {
      display: contents;
    }

    .payment__card-icon {
      flex: none;
      min-width: 40px;
      padding: 3px 6px;
      border-radius: 4px;
      font-size: var(--text-xs);
      font-weight: var(--weight-bold);
      text-align: center;
      background: color-mix(in srgb, currentcolor 12%, transparent);
    }
  `,
})
export class CardBrandComponent {
  readonly cardType = input<string>();
  protected readonly brands = CardTypeList;
  /**
   * The template looks signs up by brand, so a brand added to the list needs one here too.
   */
  protected readonly signs = { visa: 'VISA', mastercard: 'MasterCard', mir: 'МИР', jcb: 'JCB' };
}
