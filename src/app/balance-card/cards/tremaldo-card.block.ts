/*
 * Puts the bonuses, the card status and the code sign in one row, and the customer's stars in a
 * ruled row below. The status is not the raw group: a function at the end of the file shortens it
 * when the value is needed. The first two cells lead to the profile.
 */
import { Component } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import { capitalizeFirstLetter, splitWord } from '../card-values';
import { type CardData, type CardView, across, codeSign } from '../card-view';
import { CardViewComponent } from '../card-view.component';

@Component({
  selector: 'block-card-tremaldo',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class TremaldoCardBlock extends CardBlockBase {
  readonly langData = {
    balanceBonuses: 'Баланс бонусов',
    cardStatus: 'Статус карты',
    stars: 'Ваши звезды',
    starsMore: 'Подробнее',
  };
  override readonly pictures = {
    auth_block: { width: 1146, height: 600, margins: 2, fallbackMargin: 10 },
  };
  /**
   * The status function is declared after the class, which works because function declarations are
   * hoisted.
   */
  readonly view: CardView = {
    ruled: true,
    rows: [
      [
        {
          tap: 'profile',
          valueLine: 'second',
          lines: [[{ label: this.langData.balanceBonuses }, { icon: 'arrow' }], [{ value: 'balance_total' }]],
        },
        {
          tap: 'profile',
          valueLine: 'second',
          lines: [[{ label: this.langData.cardStatus }, { icon: 'arrow' }], [{ value: status }]],
        },
        codeSign,
      ],
      across(
        [{ icon: 'app-icon-star' }, { label: this.langData.stars }],
        [{ label: this.langData.starsMore }, { icon: 'arrow' }, { value: 'balance_present' }],
      ),
    ],
  };
}

/** "GOLD CARD PLUS" as "Gold CARD". A group of one word has no status. */
function status({ group }: CardData): string {
  // Just the first two words are taken, so a third such as "PLUS" is dropped. The first word is
  // recased, and the second stays as it came.
  const [first, second] = splitWord(group);
  return second === undefined ? '' : `${capitalizeFirstLetter(first)} ${second}`;
}
