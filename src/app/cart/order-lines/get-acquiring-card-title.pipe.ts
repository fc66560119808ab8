/*
 * Turns a card id into a masked label that ends in the last four characters of the card number, or
 * into an empty string when no card in the list has that id.
 */
import { Pipe, PipeTransform } from '@angular/core';
import type { AcquiringCard } from '../../state/acquiring-cards/acquiring-card';

/** "**** 4242" */
@Pipe({ name: 'getAcquiringCardTitle' })
export class GetAcquiringCardTitlePipe implements PipeTransform {
  transform(cardId: string | null | undefined, cards: readonly AcquiringCard[]): string {
    const card = cards.find(({ id }) => id === cardId);
    return card ? `**** ${card.card_number.slice(-4)}` : '';
  }
}
